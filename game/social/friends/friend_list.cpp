#include "game/social/friends/friend_list.h"

#include "framework/ui/camera_helper.h"
#include "game/shell/facade/friendly_battle.h"
#include "game/social/friends/ui_friend.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/row_lists.h"

namespace game {

REGISTER(FriendListManager)
REGISTER(FriendInfo)
REGISTER(FriendListInfo)
REGISTER(FriendList)
PROMPT_CHECKS(FriendList, CheckNewFriendList)

namespace {

constexpr int friendPointItem = 10030;

std::int64_t SortValue(const UserInfo& user, EFriendInfoFilter column) {
    switch (column) {
        case EFriendInfoFilter::Level: return user.lv;
        case EFriendInfoFilter::OnlineTime: return -user.loginTime;
        case EFriendInfoFilter::Rating: return user.corpsScore;
        case EFriendInfoFilter::MainStory: return user.mainstoryId();
        case EFriendInfoFilter::PVP: return user.pvp.rankScore;
        case EFriendInfoFilter::Camp: return user.worldwar.campId != 0;
    }
    return 0;
}

std::string StoryName(const UserInfo& user) {
    auto story = GameTable::MainStory->Find(user.mainstoryId());
    return story ? story->NameMsg() : "";
}

// Shows the friend points received, if any, and calls back only on success.
void ExchangeGifts(Component& owner, const char* command, const std::vector<std::string>& userIds, Action<> onSuccess) {
    constexpr auto rewardsReceived = "1812";
    UGift request;
    request.Command(command);
    request.UserList(userIds);
    auto onResponse = [=](DGift& response) {
        if (!response.Succeeded()) return;
        if (response.friendPoint > 0) OpenRewardPopup(rewardsReceived, "", {{friendPointItem, response.friendPoint}}, true);
        onSuccess();
    };
    ServerAPI::RequestGift(request, {&owner, onResponse});
}

void Challenge(const UserInfo& user, const PlayerRecordCache::DefenseMap& decks) {
    PVPRankData opponent{.name = user.username,
                         .level = user.lv,
                         .symbol = user.symbols,
                         .rankScore = user.pvp.rankScore,
                         .rankNumber = user.pvp.rankNumber,
                         .rankStar = user.pvp.rankStar};
    if (!OpenFriendlyQuestInfoUI(opponent, decks))
        Game::ShowMessageBox("352", {});  // "This player has not set up a defense deck"
}

}  // namespace

Users SortFriends(Users friends, EFriendInfoFilter column, bool descending) {
    auto key = [=](const Shared<UserInfo>& user) { return std::tuple(SortValue(*user, column), user->corpsScore, user->lv); };
    std::ranges::stable_sort(friends, [&](auto& a, auto& b) { return descending ? key(b) < key(a) : key(a) < key(b); });
    return friends;
}

void FriendListManager::Init(Component& owner, Action<> refresh) {
    onRefresh = std::move(refresh);
    for (int column = 0; column < filterToggleGroup->Count(); ++column) {
        auto& toggle = (*filterToggleGroup)[column];
        auto& button = filterBtns.at(std::size_t(column));
        toggle.handlerId = button->handlerId = column;
        auto onToggled = [this](NorvaneToggle& changed) {
            if (changed.IsOn()) OnClickFilterToggle(changed.handlerId);
        };
        SetToggleHandler(toggle, {&owner, onToggled});
        SetClickHandler(button, {&owner, [this, column] { OnClickFilterButton(column); }});
    }
    filterToggleGroup->ResetAllToggle();
    filterToggleGroup->NotifyToggles(0);
}

void FriendListManager::OnClickFilterToggle(int filter) {
    Filter = EFriendInfoFilter(filter);
    IsDescending = true;
    sortSigns.at(std::size_t(filter))->SetSprite(signSprites.at(1));
    onRefresh();
}

void FriendListManager::OnClickFilterButton(int filter) {
    IsDescending = !IsDescending;
    sortSigns.at(std::size_t(filter))->SetSprite(signSprites.at(IsDescending));
    onRefresh();
}

void FriendInfo::Awake() {
    closeBtn->OnClick += {this, &FriendInfo::Close};
    Action<> confirmed(this, &FriendInfo::UnFriend);
    // "Remove this player from your friends?"
    unFriendBtn->OnClick += {this, [confirmed] { Game::ShowMessageBox("2648", confirmed, Action<>([] {})); }};
}

void FriendInfo::Open(const UserInfo& user) {
    info = user;
    GetObject().SetActive(true);
    playerInfo->Set(info);
    onlineTimeText->SetText(info.onlineMsg());
    introText->SetText(social::IntroText(info));
    playerIdText->SetText(EscapeMarkup(info.uiid));
    ratingText->SetText(GeneralUtilities::ToAmountString(info.corpsScore));
    clanText->SetText(social::ClanText(info));
    mainstoryText->SetText(StoryName(info));
    pvpRankNumberText->SetText(social::ArenaRankText(info));
}

void FriendInfo::UnFriend() {
    auto onRemoved = [this, user = MakeShared<UserInfo>(info)] {
        social::Lists().UpdateFriendList(false, user);
        Close();
    };
    social::ChangeRelationship(*this, "unFriend", info, {this, onRemoved});
}

void FriendListInfo::Awake() {
    friendInfoBtn->OnClick += {this, &FriendListInfo::OnFriendInfoBtnClicked};
    privateChatBtn->OnClick += {this, [this] { onPrivateBtnClicked(info); }};
    pvpBtn->OnClick += {this, &FriendListInfo::OnPVPBtnClicked};
    sendGiftBtn->OnClick += {this, &FriendListInfo::OnSendGift};
    receiveGiftBtn->OnClick += {this, &FriendListInfo::OnReceiveGift};
}

void FriendListInfo::Set(const UserInfo& user, EFriendInfoFilter filter, Action<const UserInfo&> onPrivate) {
    info = user;
    onPrivateBtnClicked = std::move(onPrivate);
    symbol->UpdateSymbolData(info.symbols);
    nameText->SetText(EscapeMarkup(info.username));
    combatPowerText->SetText(GeneralUtilities::ToAmountString(info.corpsScore));
    sendGiftBtn->SetInteractable(social::Lists().CanSendGift(info.userid));
    receiveGiftBtn->SetInteractable(social::Lists().CanReceiveGift(info.userid));
    ShowInfoByType(filter);
    prompt->Set(Game::GetFriendListNode(info.userid));
}

void FriendListInfo::ShowInfoByType(EFriendInfoFilter filter) {
    using enum EFriendInfoFilter;
    onlineObj->SetActive(filter == Level || filter == OnlineTime || filter == Rating);
    mainstoryObj->SetActive(filter == MainStory);
    pvpObj->SetActive(filter == PVP);
    campObj->SetActive(filter == Camp);
    if (filter == MainStory) {
        mainstoryIdText->SetText(ToText(info.mainstoryId() - 100));
        mainstoryText->SetText(StoryName(info));
    } else if (filter == PVP) {
        pvpTier->Set(info.pvp.rankStar);
        pvpRankNumberText->SetText(social::ArenaRankText(info));
    } else if (filter == Camp) {
        ShowCamp();
    } else {
        levelText->SetText(Game::GetMessage("2652", info.lv));
        onlineTimeText->SetText(info.onlineMsg());
    }
}

void FriendListInfo::ShowCamp() {
    int camp = info.worldwar.campId;
    hasCampObj->SetActive(camp != 0);
    noCampObj->SetActive(camp == 0);
    if (camp == 0) return;
    rankType->SetActive(false);
    campBtn->TargetImage().SetSprite(Game::GetWorldWarCampSprite(camp));
    campBtn->labelText->SetText(Game::GetCampName(EWorldWar_Camp(camp)));
}

void FriendListInfo::OnPVPBtnClicked() {
    if (auto* decks = Game::PlayerRecordCache()->GetFriendBattleMapCache(info.userid)) {
        Challenge(info, *decks);
        return;
    }
    USearch request;
    request.Type("userId");
    request.Data(info.userid);
    auto onResponse = [user = info](DSearch& response) {
        auto code = response.ReturnCode();  // other refusals have shown an error box
        if (code == EReturnCodeCommon::DATA_NOT_FOUND || code == EReturnCodeCommon::NOT_CORRECT)
            Game::ShowMessageBox("friend_not_found", {});
        if (!response.Succeeded()) return;
        Game::PlayerRecordCache()->SetFriendBattleMapCache(user.userid, response.battleMap);
        Challenge(user, response.battleMap);
    };
    ServerAPI::RequestSearch(request, {this, onResponse});
}

// The row may show another friend by the time of the response, so the buttons follow the current one.
void FriendListInfo::OnSendGift() {
    auto onSent = [this] { sendGiftBtn->SetInteractable(social::Lists().CanSendGift(info.userid)); };
    ExchangeGifts(*this, "oneSend", {info.userid}, {this, onSent});
}

void FriendListInfo::OnReceiveGift() {
    auto onReceived = [this] {
        receiveGiftBtn->SetInteractable(social::Lists().CanReceiveGift(info.userid));
        Game::AddOrUpdateFriendListNode(info.userid);
    };
    ExchangeGifts(*this, "oneGet", {info.userid}, {this, onReceived});
}

bool FriendList::CheckNewFriendList(PromptNode& node) {
    auto& player = Game::PlayerData();
    auto id = PromptNodeExtension::GetSubID(node);
    return player && player->social && Game::PromptCache() &&
           (player->social->isNewFriend(id) || player->social->CanReceiveGift(id));
}

void FriendList::Awake() {
    friendPool = {scroll->content->GetObject(), friendModule->GetObject()};
    giftAllBtn->OnClick += {this, &FriendList::OnGiftAll};
}

void FriendList::OnEnable() {
    subscriptions.Add(EPlayerDataEvent::UpdateSocial, {this, &FriendList::OnRefresh});
    subscriptions.Add(EUIEvent::UpdateFriendList, {this, &FriendList::OnRefresh});
    auto* top = Game::UIManager().GetLastUICanvas();
    if (top && top->Name() == UIFriend::AssetName) social::Lists().SetAllFriendListRead();
}

void FriendList::OnDisable() {
    subscriptions.Clear();
    auto* screens = Engine::GetService<IUIManager>();
    if (screens && Game::PlayerData() && !screens->UICameraHelper().IsRendering) Game::UpdateAllFriendListNode();
}

void FriendList::Init(Action<const UserInfo&> onPrivate) {
    onPrivateBtnClicked = std::move(onPrivate);
    manager.Init(*this, {this, &FriendList::RefreshFriendList});
}

void FriendList::RefreshFriendList() {
    friendPool.ReturnAll();
    for (auto& user : GetShowList()) {
        auto& row = TakeRow(friendPool);
        row.Set(*user, manager.Filter, onPrivateBtnClicked);
    }
    empty->SetActive(social::Lists().friendList.empty());
    ScrollToTop(*scroll);
}

void FriendList::OnRefresh() {
    social::Lists().SetAllFriendListRead();
    RefreshFriendList();
}

// Gifts are limited per day, so the friends seen most recently come first.
void FriendList::OnGiftAll() {
    auto& lists = social::Lists();
    auto friends = lists.friendList;
    std::ranges::stable_sort(friends, std::greater(), [](auto& user) { return user->loginTime; });
    std::vector<std::string> ids;
    for (auto& user : friends) ids.push_back(user->userid);
    if (std::ranges::any_of(ids, [&](auto& id) { return lists.CanSendGift(id) || lists.CanReceiveGift(id); }))
        ExchangeGifts(*this, "all", ids, {this, &FriendList::OnRefresh});
}

}  // namespace game
