/*
 * Opens quests through Game with a sample player and checks what the screen shows, how input and
 * the tutorial are held meanwhile, and what appears when the field is missing, broken or loaded
 * too late.
 */
#include "game/shell/facade/game_quest_info.h"

#include "game/battle/records/battle_start_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/tables/battle/quest_table.h"
#include "game/test_game.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/quest/entry/ui_quest_info.h"
#include "runtime/content/content.h"
#include "runtime/input/event_system.h"

namespace game {
namespace {

class QuestInfoTest : public GameTest {
protected:
    QuestInfoTest() { SamplePlayer(); }
    static GameQuestInfo::Match Against(const char* field) {
        auto match = MakeShared<PVPMatchData>();
        match->defenseData.Emplace().battleFieldKey = field;
        match->rankData.Emplace().rankStar = 1;
        return match;
    }
    // Waits until input is enabled again; returns the quest that the screen shows, if it opened.
    static const QuestInfoData* Opened() {
        Until([] { return EventSystem::enabled; });
        // Release ends the tutorial wait before the input block, so the wait has to be over once
        // input is enabled.
        EXPECT_FALSE(*TutorialManager::ForceWait);
        auto* screen = Top<UIQuestInfo>();
        return screen ? &screen->BindingViewModel()->UnionData.Value().Info : nullptr;
    }
};

TEST_F(QuestInfoTest, OpensOnceTheFieldIsLoaded) {
    auto story = GameTable::QuestData(10111), temple = GameTable::QuestData(400);
    Game::OpenQuestInfoUI(story, false, 0);
    // The hold is set within the call itself, before a frame passes.
    EXPECT_TRUE(*TutorialManager::ForceWait);
    EXPECT_FALSE(EventSystem::enabled);
    auto* info = Opened();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->QuestData, story);

    auto rival = Against("pvp_defense_2");
    Game::OpenPVPQuestInfoUI(500, EPVPType::Offend, rival);
    info = Opened();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->MatchData, rival);

    // The rival still has its arena key here, so this call must rewrite it and take the field from
    // the new key.
    Game::OpenTempleQuestInfoUI(temple, rival);
    info = Opened();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->QuestData, temple);
    EXPECT_EQ(rival->defenseData->battleFieldKey, "temple_defense_2");
}

TEST_F(QuestInfoTest, AMissingFieldShowsAnError) {
    log.ExpectError("has no battle field");
    log.ExpectError("battle_field_01 is broken");
    // Scene 599 is absent, so this fails before a load starts; the broken asset below fails in the
    // load callback, after the hold was taken.
    Game::OpenPVPQuestInfoUI(500, EPVPType::Offend, Against("pvp_defense_99"));
    EXPECT_EQ(TopBox(), Game::GetMessage("252"));
    Confirm();

    DeclareBroken("battle_field_01");
    Game::OpenQuestInfoUI(GameTable::QuestData(10111), false, 0);
    EXPECT_FALSE(Opened());
    EXPECT_EQ(TopBox(), Game::GetMessage("252"));
}

TEST_F(QuestInfoTest, AFieldLoadedAfterARestartOpensNothing) {
    Game::OpenQuestInfoUI(GameTable::QuestData(10111), false, 0);
    Game::ClearData();
    // Gives the pending load time to finish, so that its callback runs with no player data.
    StepFrames(0.5);
    EXPECT_FALSE(Engine::UIManager()->GetLastUICanvas());
}

}  // namespace
}  // namespace game
