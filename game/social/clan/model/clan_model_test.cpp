/*
 * Checks clan logic at two levels. The first fixture edits the player's data in place and reads it
 * back through ClanModel and the red dot checks. The second runs ClanViewModel against a sample
 * model and a server that records requests, acting through the event callbacks that the view model
 * publishes, as a screen would.
 */
#include "game/social/clan/model/clan_samples.h"
#include "game/social/clan/model/clan_view_model.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

class ClanModelTest : public ScreensTest {
protected:
    // A reference into the player's data, so an edit is seen by the next model call. Do not use it
    // once the clan is set to null.
    static PlayerClan& Clan() { return *Game::PlayerData()->clan; }
    static bool IsLit(bool (*check)(PromptNode&)) { return check(*Game::GetClanNode()); }
};

TEST_F(ClanModelTest, OrdersDonorsByTheAmountsShown) {
    // The player's own amount is expected from this daily record and not from the member entry,
    // which is set to 30 below.
    Clan().dailyClan.donateValue = 500;
    Clan().info->memberList[0]->dailyDonate = 30;  // ties with the second member, who donated earlier
    std::vector<std::int64_t> amounts;
    auto record = ClanModel().GetContributionRecord();
    for (auto& donor : record.MemberRecords) amounts.push_back(donor.amount);
    EXPECT_EQ(amounts, (std::vector<std::int64_t>{500, 30, 30}));
    EXPECT_EQ(record.MemberRecords[1].name, Clan().info->memberList[1]->username);
}

TEST_F(ClanModelTest, ListsAClanOnceAndTheApplicationsFirst) {
    // Clan b is in both lists and must come out once, still marked as applied to.
    FromJson(R"({"suggestList": [{"uid": "a"}, {"uid": "b"}], "applyList": [{"uid": "b"}]})", Clan());
    auto clans = ClanModel().GetSuggestClanList();
    ASSERT_EQ(clans.size(), 2u);
    EXPECT_TRUE(clans[0].Uid == "b" && clans[0].IsReviewing);
    EXPECT_TRUE(clans[1].Uid == "a" && !clans[1].IsReviewing);
}

TEST_F(ClanModelTest, SummarizesTheBossAndToleratesItsAbsence) {
    // The damage doubles as the time key, which keeps the five battles apart. The best three are
    // 40, 30 and 20, so the last one shown is 20.
    for (int damage : {5, 40, 10, 30, 20}) Clan().Boss().battleHistory[damage] = {4502, damage};
    auto boss = ClanModel::GetClanBossInfoData();
    EXPECT_EQ(boss.Banner, "banner_boss_05");
    ASSERT_EQ(boss.MyRecords.size(), 3u);
    EXPECT_EQ(boss.MyRecords[2].damage, 20);

    Clan().boss = nullptr;
    // No member has this id, so the leader's name must come out empty.
    Clan().info->leaderUserId = "gone";
    auto clan = ClanModel().GetClanData();
    EXPECT_EQ(clan.ClanBossInfo, ClanBossInfoData());
    EXPECT_EQ(clan.LeaderUserName, "");
}

TEST_F(ClanModelTest, RedDotsFollowPositionDonationsAndMissions) {
    // An applicant is waiting throughout; only the change of position to sub-leader lights the
    // dot.
    Clan().info->auditList = std::vector{MakeShared<ClanBasicUser>()};
    EXPECT_FALSE(IsLit(&ClanViewModel::CheckMember));
    Clan().permission = EClanPosition::SubLeader;
    EXPECT_TRUE(IsLit(&ClanViewModel::CheckMember));

    EXPECT_TRUE(IsLit(&ClanViewModel::CheckDonate));
    Clan().dailyClan.donateCount = 3;
    EXPECT_FALSE(IsLit(&ClanViewModel::CheckDonate));

    EXPECT_FALSE(IsLit(&ClanViewModel::CheckWeeklyQuest));
    Clan().info->weeklyGiftMap.recordMap[12001] = 3;
    EXPECT_TRUE(IsLit(&ClanViewModel::CheckWeeklyQuest));

    // The checks must also cope with a player who has no clan record.
    Game::PlayerData()->clan = nullptr;
    for (auto check : {&ClanViewModel::CheckMember, &ClanViewModel::CheckDonate, &ClanViewModel::CheckWeeklyQuest})
        EXPECT_FALSE(IsLit(check));
}

// Records some commands, and can hold back the response to a refresh.
class WatchedClanServer : public ClanTestServer {
public:
    using ClanTestServer::ClanTestServer;
    void RequestGetClan(const UGetClan& u, Action<DGetClan&> callback) override {
        ++fetches;
        ClanTestServer::RequestGetClan(u, callback);
    }
    void RequestEditClan(const UEditClan& u, Action<DEditClan&> callback) override {
        edits.push_back(u.Command() + " " + u.Data());
        ClanTestServer::RequestEditClan(u, callback);
    }
    // Neither answers nor refreshes the model; the response stays pending until a test calls the
    // stored callback.
    void RequestRefreshSuggest(const URefreshSuggest&, Action<DRefreshSuggest&> callback) override { heldRefresh = callback; }

    int fetches = 0;
    std::vector<std::string> edits;
    Action<DRefreshSuggest&> heldRefresh;
};

class ClanViewModelTest : public GameTest {
protected:
    // Call this first in each test, since the model and server are null until then. They are
    // handed over before Init so that it already works with them.
    ClanEventData Start(EClanPosition position) {
        model = MakeShared<ClanTestModel>(position);
        watched = MakeShared<WatchedClanServer>(model);
        viewModel.SetTest(model, watched);
        viewModel.Init();
        return viewModel.UnionData.Value().Event;
    }
    Shared<ClanTestModel> model;
    Shared<WatchedClanServer> watched;
    ClanViewModel viewModel;
};

TEST_F(ClanViewModelTest, FetchesAgainOnlyAfterAnHourAndSendsOnlyAChangedJoinMode) {
    auto actions = Start(EClanPosition::Leader);
    auto fetchedAt = DateTimeUtils::UtcNowTimestampSync();
    actions.EditClanReviewTypeEvent(EReviewType::Free);
    // Exactly 3600 seconds after the fetch the data still counts as fresh, and one second later it
    // does not. The sample clan starts as Free, so the first edit changes nothing and must not be
    // sent.
    DateTimeUtils::SetServerTimeCorrection(fetchedAt + 3600);
    actions.EditClanReviewTypeEvent(EReviewType::Approval);
    EXPECT_EQ(watched->fetches, 1);
    DateTimeUtils::SetServerTimeCorrection(fetchedAt + 3601);
    actions.EditClanSymbolEvent({{"board", 2, "#FF0000"}});
    EXPECT_EQ(watched->fetches, 2);
    EXPECT_EQ(watched->edits,
              (std::vector<std::string>{"editAuditType 1", R"(editSymbol [{"name":"board","index":2,"color":"#FF0000"}])"}));
}

TEST_F(ClanViewModelTest, AssigningTheSubLeaderAgainDismisses) {
    auto actions = Start(EClanPosition::Leader);
    for (auto expected : {EClanPosition::SubLeader, EClanPosition::Member}) {
        // The sample model would make member2 sub-leader again on a repeated request, so the
        // return to Member has to come from what the view model sends.
        actions.AssignSubLeaderEvent("member2");
        EXPECT_EQ(viewModel.ClanMemberPreview.Value().ClanPosition, expected);
    }
}

TEST_F(ClanViewModelTest, ALateSuggestionListDoesNotReplaceTheJoinedClan) {
    auto actions = Start(EClanPosition::None);
    // The held request does not reach the model, so the suggestions needed for the automatic join
    // are created here.
    model->Refresh();
    actions.RefreshSuggestClanEvent();
    actions.AutoJoinClanEvent();
    ASSERT_NE(viewModel.ClanInfoData.Value().Uid, "");

    auto shown = viewModel.SuggestClanList.Value();
    DRefreshSuggest late;
    late.SetReturnInfo(200, "");
    watched->heldRefresh(late);
    // Lists compare by identity, so even a rebuilt list with equal content would fail here.
    EXPECT_TRUE(viewModel.SuggestClanList.Value() == shown);
}

}  // namespace
}  // namespace game
