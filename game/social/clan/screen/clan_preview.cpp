#include "game/social/clan/screen/clan_preview.h"

namespace game {

REGISTER(ClanPreview)

void ClanPreview::Awake() {
    editSymbolBtn->OnClick += {this, [this] { OnSymbol(); }};
    donateBtn->OnClick += {this, [this] { OnDonate(); }};
    settingBtn->OnClick += {this, [this] { OnSetting(); }};
    memberBtn->OnClick += {this, [this] { OnMember(); }};
    announcementBtn->OnClick += {this, [this] { OnEditAnnouncement(); }};
    joinBtn->OnClick += {this, [this] { OnJoin(std::string(Uid)); }};
    revokeBtn->OnClick += {this, [this] { OnRevoke(std::string(Uid)); }};
}

void ClanPreview::OnClanReviewChanged(const SuggestClanData&, const SuggestClanData& newValue) {
    if (ShowProfile(newValue)) SetShown(newValue.IsReviewing ? revokeBtn : joinBtn, true);
}

void ClanPreview::OnClanInfo(const ClanInfoData&, const ClanInfoData& newValue) {
    if (!ShowProfile(newValue)) return;
    for (auto& button : {settingBtn, memberBtn, donateBtn}) SetShown(button, true);
    SetShown(editSymbolBtn, Holds(myPosition, EClanPermission::EditClanSymbol));
    SetShown(announcementBtn, Holds(myPosition, EClanPermission::EditClanAnnouncement));
}

void ClanPreview::OnMyDataChanged(const MyClanMemberInfo&, const MyClanMemberInfo& newValue) {
    myPosition = newValue.ClanPosition;
    auto [left, limit] = newValue.MyContributionCount;
    donateBtnText->SetText(Format("{0} {1}/{2}", Game::GetMessage("2889"), left, limit));  // donate
}

bool ClanPreview::ShowProfile(const ClanProfileData& clan) {
    Uid = clan.Uid;
    bool exists = !Uid.empty() && Uid != SuggestClanData::noSelection;
    for (auto& button : {editSymbolBtn, joinBtn, revokeBtn, donateBtn, settingBtn, memberBtn, announcementBtn})
        SetShown(button, false);
    announcementTitle->SetActive(exists);
    SetShown(symbolModule, exists);
    if (!exists) {
        lvText->SetText(LevelLabel("-"));
        memberText->SetText("-/-");
        for (auto& text : {nameText, presidentNameText, announcementText}) text->SetText("");
        return false;
    }
    symbolModule->UpdateSymbolData(*clan.ClanSymbol);
    nameText->SetText(EscapeMarkup(clan.Name));
    presidentNameText->SetText(EscapeMarkup(clan.LeaderUserName));
    lvText->SetText(LevelLabel(clan.Level));
    memberText->SetText(clan.MemberNumber.Text());
    // "No announcement yet"
    announcementText->SetText(social::IsBlank(clan.Announcement) ? Game::GetMessage("2809") : EscapeMarkup(clan.Announcement));
    return true;
}

}  // namespace game
