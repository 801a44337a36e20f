#include "game/test_game.h"
#include "game/ui/quest/entry/quest_utils.h"
#include "game/ui/quest/entry/ui_quest_info.h"
#include "localserver/player_server.h"

namespace game {

namespace {

class QuestEntryTest : public GameTest {
protected:
    QuestEntryTest() { SamplePlayer(); }

    static const QuestUnionData& Open(int questId) {
        Game::OpenQuestInfoUI(GameTable::QuestData(questId), false, 0);
        Until([] { return Top<UIQuestInfo>() != nullptr; });
        return Top<UIQuestInfo>()->BindingViewModel()->UnionData.Value();
    }
    Action<> Done() {
        return {this, [this] { ++completions; }};
    }
    int completions = 0;
};

TEST_F(QuestEntryTest, DeckPowerIsColouredAgainstTheReference) {
    using enum ETextColor;
    const std::tuple<int, int, ETextColor> cases[] = {{1000, 1201, Green}, {1000, 1200, White}, {1000, 800, White},
                                                      {1000, 799, Red},    {100, 121, White},   {100, 122, Green},
                                                      {0, 0, White}};
    for (auto [reference, power, color] : cases) EXPECT_EQ(DeckPowerColor(reference, power), color) << reference << " " << power;
}

TEST_F(QuestEntryTest, TheMapMarksNoNeutralWeapon) {
    using enum EWeapon;
    Open(10111);  // melee enemies: magic beats them, and they beat ranged
    auto& screen = Top<UIQuestInfo>()->GetObject();
    Until([&] { return screen.FindAnywhere("player_1") != nullptr; });
    std::map<EWeapon, bool> marked;
    int slot = 0;
    for (auto& card : Game::PlayerData()->cards->deckMap.At("1001")->GetCardData())
        marked[card->UnitData()->Weapon] =
            screen.FindAnywhere(Format("player_{0}", ++slot))->FindAnywhere("strengthIcon")->IsActive();
    EXPECT_EQ(marked, (std::map<EWeapon, bool>{{Melee, false}, {Magic, true}}));
}

TEST_F(QuestEntryTest, AnEmptyDeckEndsTheEnterFlow) {
    Game::PlayerData()->cards->deckMap.At("1001")->ClearAll();
    Open(2001).Event.EnterFunction(Done());
    EXPECT_EQ(TopBox(), Game::GetMessage("2190"));
    EXPECT_EQ(completions, 1);
}

TEST_F(QuestEntryTest, ASweepNeedsAllStars) {
    Open(2002).Event.SweepFunction(Done());
    EXPECT_EQ(TopBox(), Game::GetMessage("1343"));
    Confirm();
    EXPECT_EQ(completions, 1);
}

TEST_F(QuestEntryTest, ASkipNeedsMoreThanTheThreshold) {
    auto& data = Open(2003);
    int threshold = ToInt((Game::GetParameterTableValue("COMBAT_SUPPRESS_1") + 1) * float(data.Property.SkipPower));
    Top<UIQuestInfo>()->BindingViewModel()->DeckPower().SetValue(threshold);
    data.Event.SkipFunction(Done());
    EXPECT_EQ(TopBox(), Game::GetMessage("3582", threshold));
    EXPECT_EQ(completions, 1);
    EXPECT_FALSE(Game::DelayNotice());
}

TEST_F(QuestEntryTest, ARefusedSkipReleasesTheNotices) {
    localserver::ServePlayer(server, {.localPlayer = "returning"});
    Login();
    auto& data = Open(2003);
    Top<UIQuestInfo>()->BindingViewModel()->DeckPower().SetValue(1'000'000);
    auto skip = data.Event.SkipFunction;
    server.OnNextCommand(int(MessageMode::U_QUEST_RESULT),
                         [](auto&) { return localserver::CommandResponse{.returnCode = 1005}; });
    log.ExpectError("NOT_CORRECT");
    skip({});
    EXPECT_TRUE(Game::DelayNotice());
    Until([] { return Top<UIMessageBox>() != nullptr; });
    Confirm();
    Until([] { return !Game::DelayNotice(); });
}

TEST_F(QuestEntryTest, AFriendlyBattleUsesTheFriendsFirstDeck) {
    auto& match = *Game::PlayerData()->temple->matchData;
    EXPECT_FALSE(QuestInfoModel::GetFriendPVPQuestInitData(*match.rankData, {}).SceneData);
    auto info =
        QuestInfoModel::GetFriendPVPQuestInitData(*match.rankData, {{601, MakeShared<PVPDefenseData>(*match.defenseData)}});
    EXPECT_EQ(info.SceneData->Index, 501);
    EXPECT_EQ(info.SceneData->GetEnemyBattleUnitIndices(), (std::vector{1201, 1401}));
}

}  // namespace

}  // namespace game
