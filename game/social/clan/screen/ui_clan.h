// The clan screen. Without a clan it lists clans to join; a member sees the clan, its boss and its panels. It holds no rules: it
// redraws from a ClanViewModel and forwards every action to it. Open it with the command "open", or with OpenWhenReady.
#pragma once
#include "game/social/clan/model/clan_view_model.h"
#include "game/social/forward.h"
#include "game/ui/common/forward.h"

namespace game {

class UIClan : public UIViewBase {
    COMPONENT(UIClan, UIViewBase)
    FIELDS(overview, joinPanel, notJoinPanel, closeButton, memberCloseButton, tipButton, createButton, autoJoinButton,
           clanPreview, filter, create, announcement, setting, member, playerInfo, donate, leaderboard, symbol, searchButton,
           refreshButton, filterButton, refreshCoolDownText, searchField, clanScroll, clanToggleGroup, clanEntry, emptyText,
           questButton, battleButton, leaderboardButton, rankText, scoreText, ticketText, bossImg, bossFigure)

public:
    static constexpr const char* AssetName = "ui_clan";

    // Binds a new view-model, and opens once it has its data.
    Routine OpenWhenReady(Action<> closed);
    Action<> GetCommand(const std::string& command) override;
    void GetBackButtonClick() override;

    void ShowTip();
    void Refresh();
    void Search();
    void OpenFilter();
    void GenerateClanList();
    void OpenCreate();
    void CreateClan(const std::string& name, bool isReview) { unionData.Event.CreateClanEvent(name, isReview); }
    void AutoJoin() { unionData.Event.AutoJoinClanEvent(); }
    void JoinClan(const std::string& uid) { unionData.Event.JoinClanEvent(true, uid); }
    void RevokeClan(const std::string& uid) { unionData.Event.JoinClanEvent(false, uid); }

    void OpenLeaderboard();
    void OpenQuest();
    void OpenBoss();
    void OpenSymbol();
    void SaveSymbol(const std::vector<PlayerSymbolData>& layers) { unionData.Event.EditClanSymbolEvent(layers); }
    void OpenDonate();
    void Donate(int index) { unionData.Event.ContributeResourceEvent(index); }
    void EditAnnouncement();
    void SaveAnnouncement(const std::string& text) { unionData.Event.EditClanAnnouncementEvent(text); }
    void OpenSetting();
    void SaveSetting(EReviewType type) { unionData.Event.EditClanReviewTypeEvent(type); }
    void LeaveClan();
    void DisbandClan();

    void OpenMember();
    void CloseMember();
    void RejectNewMemberAll() { unionData.Event.ApproveClanMemberEvent(EClanReviewAction::RefuseAll, ""); }
    void AcceptNewMember(const std::string& uid) { unionData.Event.ApproveClanMemberEvent(EClanReviewAction::Approve, uid); }
    void RejectNewMember(const std::string& uid) { unionData.Event.ApproveClanMemberEvent(EClanReviewAction::Refuse, uid); }
    void SelectMember(const std::string& uid);
    void ChatToMember(const std::string& uid) { unionData.Event.OpenPrivateChatEvent(uid); }
    void InviteFriend(const std::string& uid) { unionData.Event.AddFriendEvent(uid); }
    void Block(const std::string& uid) { unionData.Event.BlockUserEvent(uid); }
    void AssignVicePresident(const std::string& uid) { unionData.Event.AssignSubLeaderEvent(uid); }
    void TransferPresident(const std::string& uid) { unionData.Event.TransferClanLeaderEvent(uid); }
    void RemoveMember(const std::string& uid) { unionData.Event.RemoveClanMemberEvent(uid); }

protected:
    void Awake() override;
    void AfterOpen() override;
    void OnBindingVMChanged(const ViewModel& oldModel, const ViewModel& newModel) override;

private:
    void ConnectButtons();
    void ConnectPanels();
    void OpenByCommand();
    void HidePanels();
    void OnUnionDataChanged(const ClanUnionData& oldValue, const ClanUnionData& newValue);
    void OnMyDataChanged(const MyClanMemberInfo&, const MyClanMemberInfo& newValue) { myData = newValue; }
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);
    void OnClanListChanged(const List<SuggestClanData>& oldValue, const List<SuggestClanData>& newValue);
    void OnClanReviewChanged(const SuggestClanData& oldValue, const SuggestClanData& newValue);
    void OnLevelLeaderBoard(const ClanBoard& oldValue, const ClanBoard& newValue);  // receives the damage board
    void SetSearching(bool on);
    void Select(const std::string& uid);
    Routine RunRefreshCoolDown();

    Ref<Object> overview;  // the whole page, which the members panel replaces
    Ref<Object> joinPanel, notJoinPanel;
    Ref<NorvaneButton> closeButton, memberCloseButton, tipButton, createButton, autoJoinButton;
    Ref<ClanPreview> clanPreview;
    Ref<ClanFilter> filter;
    Ref<ClanCreate> create;
    Ref<ClanAnnouncement> announcement;
    Ref<ClanSetting> setting;
    Ref<ClanMember> member;
    Ref<ClanPlayerInfo> playerInfo;
    Ref<ClanDonate> donate;
    Ref<ClanLeaderboard> leaderboard;
    Ref<ClanSymbol> symbol;
    Ref<NorvaneButton> searchButton, refreshButton, filterButton;
    Ref<NorvaneText> refreshCoolDownText, emptyText;
    Ref<InputField> searchField;
    Ref<ScrollView> clanScroll;
    Ref<NorvaneToggleGroup> clanToggleGroup;
    Ref<ClanListEntry> clanEntry;
    Ref<NorvaneButton> questButton, battleButton, leaderboardButton;
    Ref<NorvaneText> rankText, scoreText, ticketText;
    Ref<Image> bossImg;
    Ref<HeroCg> bossFigure;

    ClanUnionData unionData;
    MyClanMemberInfo myData;
    List<SuggestClanData> suggestList;
    std::string currentSuggestClan;                             // the selected row's uid
    int searchCoolDown = 0;                                     // seconds
    bool isSearching = false;                                   // the list is a search result, which is not filtered
    std::optional<PlaceablePool<ClanListEntry>> clanEntryPool;  // created on first use, which precedes Awake
    std::vector<Ref<ClanListEntry>> entryList;
};

}  // namespace game
