#include "game/social/friends/friend_add.h"

#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"

namespace game {

REGISTER(FriendAdd)

void FriendAdd::Awake() {
    inputField->onValueChanged += {this, &FriendAdd::OnValueChanged};
    inputField->onEndEdit += {this, &FriendAdd::OnEndEdit};
    switchBtn->OnClick += {this, &FriendAdd::OnSwitchSearchType};
    searchBtn->OnClick += {this, &FriendAdd::OnSendSearch};
    updateListBtn->OnClick += {this, &FriendAdd::OnRequestSuggestList};
    ShowSearchType();
}

void FriendAdd::OnDestroy() {
    if (cdTimer) cdTimer->Remove();
}

void FriendAdd::Init() {
    suggestList = social::Lists().suggestList;
    DropRequestedSuggestions();
    RefreshUserList();
    ClearSearch();
}

void FriendAdd::DropRequestedSuggestions() {
    std::erase_if(suggestList, [](auto& user) { return bool(social::FindUser(social::Lists().applyList, user->userid)); });
}

void FriendAdd::RefreshUserList() {
    ClearEntries(*scroll->content);
    GenerateSuggestList();
    GenerateApplyList();
    ScrollToTop(*scroll);
}

void FriendAdd::GenerateSuggestList() {
    for (auto& user : suggestList) {
        auto& button = AddRow(*user, /*isRequested=*/false, AfterRequest::KeepRows).RequestButton();
        if (user == suggestList.front() && TutorialManager::CheckExist())
            TutorialUiTag::Attach(button->GetObject(), Format("friendAdd_{0:00}_btn", 1), button);
    }
}

void FriendAdd::GenerateApplyList() {
    constexpr std::size_t maxShown = 5;
    auto& sent = social::Lists().applyList;
    for (std::size_t i = 0; i < std::min(sent.size(), maxShown); ++i)
        AddRow(*sent[i], /*isRequested=*/true, AfterRequest::KeepRows);
}

FriendAddInfo& FriendAdd::AddRow(const UserInfo& user, bool isRequested, AfterRequest after) {
    auto& row = AddEntry(friendAddModule, *scroll->content);
    row.Set(user, isRequested, {this, [=, this] { OnRequestFriend(after); }});
    return row;
}

void FriendAdd::OnRequestFriend(AfterRequest after) {
    DropRequestedSuggestions();
    if (suggestList.empty()) OnRequestSuggestList();
    else if (after == AfterRequest::RefreshRows) RefreshUserList();
}

void FriendAdd::OnSwitchSearchType() {
    friendSearchType = friendSearchType == EFriendSearchType::Name ? EFriendSearchType::Id : EFriendSearchType::Name;
    ShowSearchType();
    ClearSearch();
}

// "Search by name", "Search by player ID"
void FriendAdd::ShowSearchType() { placeholder->SetMessageIndex(friendSearchType == EFriendSearchType::Name ? "2724" : "2662"); }

void FriendAdd::ClearSearch() {
    message.clear();
    inputField->SetText("");
    SetSearchButton(false);
}

void FriendAdd::OnSendSearch() {
    if (social::IsBlank(message)) return;
    USearch request;
    request.Type(friendSearchType == EFriendSearchType::Name ? "userName" : "uiid");
    request.Data(message);
    ServerAPI::RequestSearch(request, {this, &FriendAdd::OnSearchResponse});
}

void FriendAdd::OnSearchResponse(DSearch& response) {
    auto code = response.ReturnCode();
    if (!response.Succeeded() && code != EReturnCodeCommon::DATA_NOT_FOUND && code != EReturnCodeCommon::NOT_CORRECT) return;
    ClearSearch();
    auto& lists = social::Lists();
    auto& found = response.search;
    bool isStranger = response.Succeeded() && found && found->userid != Game::PlayerData()->userId &&
                      !social::FindUser(lists.friendList, found->userid) && !social::FindUser(lists.blackList, found->userid);
    if (isStranger) ShowSearchResult(*found);
    else Game::ShowMessageBox("2666", {});  // no such player
}

void FriendAdd::ShowSearchResult(const UserInfo& user) {
    ClearEntries(*scroll->content);
    AddRow(user, bool(social::FindUser(social::Lists().applyList, user.userid)), AfterRequest::RefreshRows);
    RebuildLayoutNow(*scroll->content);
    scroll->SetNormalizedPosition(Axis::Vertical, 0);
}

void FriendAdd::OnRequestSuggestList() {
    UGetSocial request;
    request.Type("refresh");
    auto onResponse = [this](DGetSocial& response) {
        if (!response.Succeeded()) return;
        suggestList = social::Lists().suggestList;
        DropRequestedSuggestions();
        RefreshUserList();
        updateListBtn->SetInteractable(false);
        SetShown(cdTimeText, true);
        StartCdTimer();
    };
    ServerAPI::RequestGetSocial(request, {this, onResponse});
}

void FriendAdd::StartCdTimer() {
    if (cdTimer) cdTimer->Remove();
    std::int64_t now = DateTimeUtils::UtcNowTimestampSync();
    std::int64_t end = now + int(Game::GetParameterTableValue("FRIEND_ADD_UPDATE_LIST_CD"));
    cdTimer = MakeShared<RealTimer>(Format("FriendAddUpdateListCdTimer{0}", end), EUpdateFrequency::PerSecond);
    cdTimer->Run(now, end);
    cdTimer->AddUpdateEvent({this, &FriendAdd::OnCdTimerUpdate});
    cdTimer->AddCompleteEvent({this, &FriendAdd::OnCdTimerComplete});
}

void FriendAdd::OnCdTimerUpdate(RealTimer& timer) {
    int seconds = int(timer.RemainingTime().TotalSeconds());
    cdTimeText->SetText(Game::GetMessage("2665", Format("{0:00}", seconds / 60 % 60), Format("{0:00}", seconds % 60)));
}

void FriendAdd::OnCdTimerComplete() {
    SetShown(cdTimeText, false);
    updateListBtn->SetInteractable(true);
}

}  // namespace game
