#include "game/social/clan/panels/clan_player_info.h"

#include "game/social/chat_player_info.h"

namespace game {

REGISTER(ClanPlayerInfo)

void ClanPlayerInfo::Awake() {
    closeBtn->OnClick += {this, &ClanPlayerInfo::Close};
    chatBtn->OnClick += {this, [this] { OnChat(std::string(memberInfo.Userid())); }};
    friendBtn->OnClick += {this, [this] { OnFriend(std::string(memberInfo.Userid())); }};
    blockBtn->OnClick += {this, [this] { OnBlock(std::string(memberInfo.Userid())); }};
    // "Appoint {0} as the sub-leader?"
    assignVicePresidentBtn->OnClick += {this, [this] { Ask("2815", &ClanPlayerInfo::OnAssignVicePresident); }};
    // "Dismiss {0} as the sub-leader?"
    removeVicePresidentBtn->OnClick += {this, [this] { Ask("2912", &ClanPlayerInfo::OnAssignVicePresident); }};
    // "Make {0} the leader? You will become a member"
    transferPresidentBtn->OnClick += {this, [this] { Ask("2818", &ClanPlayerInfo::OnTransferPresident); }};
    removeBtn->OnClick += {this, [this] { Ask("2814", &ClanPlayerInfo::OnRemove); }};  // "Expel {0} from the clan?"
}

// The id is captured now: a late response may show another member while the question is open.
void ClanPlayerInfo::Ask(const char* questionId, ClanIdEvent ClanPlayerInfo::* event) {
    Action<> onConfirm(this, [this, event, userId = memberInfo.Userid()] {
        (this->*event)(userId);
        if (event == &ClanPlayerInfo::OnRemove) Close();
    });
    Game::ShowMessageBox(questionId, onConfirm, Action<>([] {}), EscapeMarkup(memberInfo.UserName()));
}

void ClanPlayerInfo::OnMyClanMemberInfo(const MyClanMemberInfo&, const MyClanMemberInfo& newValue) {
    myInfo = newValue;
    UpdateRelationshipButtons();
    UpdatePositionButtons();
}

void ClanPlayerInfo::OnMemberPreview(const ClanMemberInfo&, const ClanMemberInfo& newValue) {
    memberInfo = newValue;
    if (memberInfo.Userid().empty()) return;
    nameText->SetText(EscapeMarkup(memberInfo.UserName()));
    levelText->SetText(useLevelPrefix ? LevelLabel(memberInfo.Lv()) : ToText(memberInfo.Lv()));
    symbol->UpdateSymbolData(memberInfo.Symbols());
    loginText->SetText(memberInfo.OnlineMsg());
    introText->SetText(social::IntroText(memberInfo.UserInfo));
    relationShip = memberInfo.RelationShip;
    isInvitingFriend = memberInfo.IsInviting;
    ShowArenaMedal(memberInfo.UserInfo, *pvpBadgeObj, *pvpBadge);
    UpdateRelationshipButtons();
    UpdatePositionButtons();
}

void ClanPlayerInfo::UpdateRelationshipButtons() {
    bool isStranger = myInfo.IsSocialUnlock && relationShip == ERelationShip::None && !isInvitingFriend;
    social::SetUsable(*chatBtn, !myInfo.IsSocialUnlock || relationShip != ERelationShip::Black);
    social::SetUsable(*friendBtn, isStranger);
    social::SetUsable(*blockBtn, isStranger);
}

void ClanPlayerInfo::UpdatePositionButtons() {
    constexpr float heightWithoutButtons = 525;
    using enum EClanPermission;
    auto mine = myInfo.ClanPosition, theirs = memberInfo.ClanPosition;
    SetShown(assignVicePresidentBtn, Holds(mine, AssignSubLeader) && theirs == EClanPosition::Member);
    SetShown(removeVicePresidentBtn, Holds(mine, AssignSubLeader) && theirs == EClanPosition::SubLeader);
    SetShown(transferPresidentBtn, Holds(mine, TransferClanLeader));
    SetShown(removeBtn, Holds(mine, ReviewClanMember) && !Holds(theirs, ReviewClanMember));
    RebuildLayoutNow(*grid);
    panel->SetSize(Axis::Vertical, grid->Size().y + heightWithoutButtons);
}

}  // namespace game
