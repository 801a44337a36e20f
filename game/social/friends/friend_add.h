// The tab for adding friends: suggestions, sent requests and a search by name or id.
#pragma once
#include "game/social/friends/friend_rows.h"

namespace game {

class FriendAdd : public Component {
    COMPONENT(FriendAdd, Component)
    FIELDS(scroll, friendAddModule, switchBtn, inputField, placeholder, searchBtn, updateListBtn, cdTimeText)

public:
    enum class EFriendSearchType { Name, Id };

    void Init();

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void RefreshUserList();
    void GenerateSuggestList();
    void GenerateApplyList();
    enum class AfterRequest { KeepRows, RefreshRows };
    FriendAddInfo& AddRow(const UserInfo& user, bool isRequested, AfterRequest after);
    void DropRequestedSuggestions();
    void OnRequestFriend(AfterRequest after);

    void OnSwitchSearchType();
    void ShowSearchType();
    void OnValueChanged(const std::string& text) { SetSearchButton(!social::IsBlank(text)); }
    void OnEndEdit(const std::string& text) { message = text; }
    void SetSearchButton(bool on) { EnableCaptionedButton(*searchBtn, on); }
    void ClearSearch();
    void OnSendSearch();
    void OnSearchResponse(DSearch& response);
    void ShowSearchResult(const UserInfo& user);

    void OnRequestSuggestList();
    void StartCdTimer();
    void OnCdTimerUpdate(RealTimer& timer);
    void OnCdTimerComplete();

    Ref<ScrollView> scroll;
    Ref<FriendAddInfo> friendAddModule;
    Ref<NorvaneButton> switchBtn, searchBtn, updateListBtn;
    Ref<InputField> inputField;
    Ref<NorvaneText> placeholder, cdTimeText;
    EFriendSearchType friendSearchType = EFriendSearchType::Name;
    std::string message;  // the search text when editing last ended
    Shared<RealTimer> cdTimer;
    Users suggestList;
};

}  // namespace game
