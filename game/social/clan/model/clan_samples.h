// A clan model and server with generated data in memory, for trying the view-model and the screen without a server or a player:
//
//   auto model = MakeShared<ClanTestModel>(EClanPosition::Leader);
//   viewModel.SetTest(model, MakeShared<ClanTestServer>(model));
#pragma once
#include "game/social/clan/model/clan_model.h"
#include "game/social/clan/model/clan_server.h"

namespace game {

class ClanTestModel : public IClanModel {
public:
    static constexpr const char* ownUserId = "me";
    static ClanBossInfoData SampleBoss();

    explicit ClanTestModel(EClanPosition position);  // None is a player without a clan

    bool IsJoinClan() const override { return position != EClanPosition::None; }
    bool HasClanDetails() const override { return IsJoinClan(); }
    ClanPermissions GetPermissionTable() override { return clanTableModel.GetPermissionTable(); }
    List<ContributionInfoData> GetContributionTable() override { return clanTableModel.GetContributionTable(); }
    List<ClanLevelBonusData> GetClanLevelBonusTable() override { return clanTableModel.GetClanLevelBonusTable(); }
    ClanInfoData GetClanData() const override;
    MyClanMemberInfo GetMyClanMemberInfo() const override;
    List<SuggestClanData> GetSuggestClanList() const override { return std::vector<SuggestClanData>(); }
    ContributionRecordData GetContributionRecord() const override;
    List<ClanMemberInfo> GetReviewMemberList() const override { return applicants; }
    ClanBoard GetClanLvLeaderBoardData() const override { return SampleBoard(); }
    ClanBoard GetClanDamageLeaderBoardData() const override { return SampleBoard(); }
    ClanMemberInfo GetMemberInfo(const std::string& userId) const override;
    OwnedAmounts GetPlayerItemMapForContribution() override;
    void NoteRelationship(const URelationship& accepted) override;

    // The sample server calls these in place of sending commands.
    bool Search(const std::string& uid) const { return std::ranges::count(suggestions, uid, &SuggestClanData::Uid); }
    void Refresh();
    void Create(const std::string& name, EReviewType reviewType);
    bool JoinOrCancel(bool isJoin, const std::string& uid, int& status);
    void Donate(const std::string& donateType);
    bool Review(EClanReviewAction action, const std::string& userId);
    void Remove(const std::string& userId);
    void ChangeLeader(const std::string& userId);
    void AssignSubLeader(const std::string& userId);
    void Edit(const std::string& command, const std::string& data);

private:
    ClanMemberInfo NewUser(std::string userId, EClanPosition of);
    ClanProfileData NewClan();
    ClanBoard SampleBoard() const;
    void SetPosition(const std::string& userId, EClanPosition to);

    Random random{1};
    ClanTableModel clanTableModel;
    EClanPosition position;
    ClanInfoData clan;
    std::vector<ClanMemberInfo> members, applicants;
    std::vector<SuggestClanData> suggestions;
    int donations = 0;
};

// Calls back inside each call.
class ClanTestServer : public IClanServer {
public:
    explicit ClanTestServer(Shared<ClanTestModel> model) : model(std::move(model)) {}

    void RequestGetClan(const UGetClan& u, Action<DGetClan&> callback) override;
    void RequestSearchClan(const USearchClan& u, Action<DSearchClan&> callback) override;
    void RequestRefreshSuggest(const URefreshSuggest& u, Action<DRefreshSuggest&> callback) override;
    void RequestCreateClan(const UCreateClan& u, Action<DCreateClan&> callback) override;
    void RequestJoinClan(const UJoinClan& u, Action<DJoinClan&> callback) override;
    void RequestQuitClan(const UQuitClan& u, Action<DQuitClan&> callback) override;
    void RequestClanDonate(const UClanDonate& u, Action<DClanDonate&> callback) override;
    void RequestAuditMember(const UAuditMember& u, Action<DAuditMember&> callback) override;
    void RequestExpelMember(const UExpelMember& u, Action<DExpelMember&> callback) override;
    void RequestChangeLeader(const UChangeLeader& u, Action<DChangeLeader&> callback) override;
    void RequestSubLeader(const USubLeader& u, Action<DSubLeader&> callback) override;
    void RequestEditClan(const UEditClan& u, Action<DEditClan&> callback) override;
    void RequestRelationship(const URelationship& u, Action<DRelationship&> callback) override;

private:
    Shared<ClanTestModel> model;
};

}  // namespace game
