// The view-model of the clan screen. It publishes what the screen shows, carries out the player's actions, and holds the clan's
// red dot checks. Each opening of the screen uses a new one.
#pragma once
#include "game/social/clan/model/clan_model.h"
#include "game/social/clan/model/clan_server.h"
#include "game/ui/common/subscriptions.h"

namespace game {

struct ClanTable {
    List<ContributionInfoData> ContributionTable;
    ClanPermissions PermissionTable;
    List<ClanLevelBonusData> ClanLevelBonusTable;
    bool operator==(const ClanTable&) const = default;
};

struct ClanPropertyData {
    bool operator==(const ClanPropertyData&) const = default;
};

struct ClanEventData {
    using WithText = Action<const std::string&>;  // a clan id, a user id or an edited text

    WithText SearchClanEvent;
    Action<> RefreshSuggestClanEvent;
    WithText SwitchSelectClanEvent;
    Action<bool, const std::string&> JoinClanEvent;  // false withdraws the application
    Action<> AutoJoinClanEvent;
    Action<const std::string&, bool> CreateClanEvent;  // true if applicants need approval
    Action<> LeaveClanEvent, DisbandClanEvent;
    Action<int> ContributeResourceEvent;  // the index in ContributionTable
    Action<EClanReviewAction, const std::string&> ApproveClanMemberEvent;
    WithText RemoveClanMemberEvent, TransferClanLeaderEvent;
    WithText AssignSubLeaderEvent;  // dismisses the member who already is the sub-leader
    WithText EditClanIntroEvent, EditClanAnnouncementEvent;
    Action<const std::vector<PlayerSymbolData>&> EditClanSymbolEvent;
    Action<EReviewType> EditClanReviewTypeEvent;
    Action<> OpenClanMissionEvent;
    WithText SelectMemberEvent, OpenPrivateChatEvent, AddFriendEvent, BlockUserEvent;
    bool operator==(const ClanEventData&) const = default;
};

struct ClanUnionData {
    ClanTable Table;
    ClanPropertyData Property;
    ClanEventData Event;
    bool operator==(const ClanUnionData&) const = default;
};

class ClanViewModel : public UIViewModelBase {
public:
    static bool CheckMember(PromptNode& node);
    static bool CheckDonate(PromptNode& node);
    static bool CheckDailyQuest(PromptNode&) { return false; }
    static bool CheckWeeklyQuest(PromptNode& node);

    // Call after binding. It fetches the clan; the screen can open once IsWaitingDataUpdate is false.
    void Init();
    void SetTest(Shared<IClanModel> testModel, Shared<IClanServer> testServer);
    void Dispose() override;

    BindableProperty<ClanUnionData> UnionData;
    BindableProperty<game::MyClanMemberInfo> MyClanMemberInfo;
    BindableProperty<game::ClanInfoData> ClanInfoData;
    BindableProperty<List<SuggestClanData>> SuggestClanList;
    BindableProperty<SuggestClanData> SuggestClanPreview;
    BindableProperty<ContributionRecordData> ContributionRecord;
    BindableProperty<List<ClanMemberInfo>> ReviewMemberList;
    BindableProperty<ClanBoard> LevelLeaderBoard, DamageLeaderBoard;
    BindableProperty<ClanMemberInfo> ClanMemberPreview;
    BindableProperty<OwnedAmounts> PlayerItemMap;
    bool IsWaitingDataUpdate = false;

protected:
    bool IsDataExpired() const;
    bool IsInClan() const { return !ClanInfoData.Value().Uid.empty(); }

private:
    ClanTable GetTableData() const;
    ClanEventData GetEventData();
    // A response callback that runs `then` only on success. `then` may omit the response.
    template <class D, class F> Action<D&> OnSuccess(F then);

    // Calls back once the player's data is fresh: at once, or after fetching the clan.
    void ExaminePlayerClanInfo(Action<> callback);
    void RefreshClan() { ExaminePlayerClanInfo({this, &ClanViewModel::RefreshClanInfo}); }
    void RefreshClanAndPreview(const std::string& userId);
    void RefreshClanInfo();
    void RefreshSuggestClanView();
    void RefreshSuggestClanView(const std::string& uid);
    void UpdatePlayerItem() { PlayerItemMap.SetValue(model->GetPlayerItemMapForContribution()); }
    const SuggestClanData* FindSuggestion(const std::string& uid) const;

    void SearchClan(const std::string& clanUid);
    void RefreshSuggestClan();
    void SwitchSelectClan(const std::string& uid);
    void JoinClan(bool isJoin, const std::string& uid);
    void AutoJoinClan();
    void CreateClan(const std::string& clanName, bool isApproval);
    void LeaveClan() { QuitClan(0); }
    void DisbandClan() { QuitClan(1); }
    void QuitClan(int type);
    void ContributeResource(int index);
    void ApproveClanMember(EClanReviewAction reviewAction, const std::string& userId);
    void RemoveClanMember(const std::string& userId);
    void TransferClanLeader(const std::string& userId);
    void AssignSubLeader(const std::string& userId);
    void EditClanIntro(const std::string& content) { EditClan("editIntro", content); }
    void EditClanAnnouncement(const std::string& content) { EditClan("editPost", content); }
    void EditClanSymbol(const std::vector<PlayerSymbolData>& symbolDatas) { EditClan("editSymbol", ToJson(symbolDatas)); }
    void EditClanReviewType(EReviewType type);
    void EditClan(const char* command, const std::string& data);
    void OpenClanMission() { LogInfo("ClanViewModel.OpenClanMission: the clan screen opens the missions itself"); }
    void SelectMemeber(const std::string& userId);  // i.e. member
    void OpenPrivateChat(const std::string& userId);
    void AddFriend(const std::string& userId) { ChangeRelationship("applyFriend", userId); }
    void BlockUser(const std::string& userId) { ChangeRelationship("beBlack", userId); }
    void ChangeRelationship(const char* command, const std::string& userId);

    Shared<IClanModel> model;
    Shared<IClanServer> server;
    Subscriptions subscriptions;
    std::int64_t updatedTimeStamp = 0;  // of the last successful fetch

protected:
    // Unused interface (docs/architecture.md)
    const ClanEventData& eventData() const { return UnionData.Value().Event; }
};

}  // namespace game
