/*
 * Presses a redirect button with various handler numbers and compares what opens: the name of a
 * screen or the text of a message box. The fixture unlocks every gate first, so a test locks only
 * the ones it is about. Press closes everything again before it returns, which lets one test make
 * many presses in a row. The last test covers the key, title and icon of the mini game buttons.
 */
#include "game/shell/redirect_button.h"

#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/test_screens.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace game {
namespace {

class RedirectTest : public ScreensTest {
protected:
    RedirectTest() {
        for (auto& [feature, gate] : Game::PlayerUnlock()->dic) gate->Status = PlayerUnlockStatus::Unlock;
    }
    // Returns the screen or message box that opens.
    std::string Press(int handler, int quest = 0) {
        // Must be set before the call, which reads the number from the button.
        button.handlerId = handler;
        SetAsRedirectButton(button, {this, [this] { ++refreshed; }}, quest);
        // Gives the screen some frames to open before the top canvas is read.
        StepFrames(0.2);
        auto* top = Engine::UIManager()->GetLastUICanvas();
        if (!top) return "";
        // Read before the loop below closes the screens. A message box is reported by its text and
        // any other canvas by its name.
        auto seen = Top<UIMessageBox>() ? TopBox() : top->Name();
        // The dungeon window lies inside the lobby's canvas, so the name alone would not tell
        // handler 25 from handler 20.
        if (auto* window = top->GetObject().FindAnywhere("dungeon"); window && window->IsActive()) seen += " dungeon";
        while (auto* screen = Engine::UIManager()->GetLastUICanvas()) screen->CloseAtOnce();
        return seen;
    }
    NorvaneButton& button = Object::Create("button").AddComponent<NorvaneButton>();
    int refreshed = 0;
};

TEST_F(RedirectTest, EachHandlerOpensItsScreen) {
    Game::PlayerData()->worldboss->WorldBossList = {MakeShared<WorldBossData>()};
    Game::PlayerData()->worldboss->WorldBossList[0]->groupId = 201;
    Game::PlayerData()->island->groupId = 0;
    // With no collaboration running, handler 110 must show message 3516 instead of a screen.
    Game::ServerGeneralData()->collabList.clear();
    log.AllowError("ServerGeneralData.gachaData");  // the sample player comes without summon pools
    // The clan request gets a default reply, so handler 100 can be tested without clan data.
    server.OnCommand(int(MessageMode::U_GET_CLAN), [](auto&) { return localserver::CommandResponse(); });
    Login();
    // 0 and 130 have no target, and 90 is pressed without a quest id, so these three must open
    // nothing. From 121 on, the mini game is the handler minus 20: 124 opens game 104.
    std::pair<int, std::string> cases[] = {{0, ""},
                                           {10, "ui_world"},
                                           {20, "ui_challenge_lobby"},
                                           {21, "ui_PVP_lobby"},
                                           {25, "ui_challenge_lobby dungeon"},
                                           {30, "ui_hero"},
                                           {43, "ui_mart"},
                                           {50, "ui_friend"},
                                           {60, "ui_gacha"},
                                           {70, "ui_patrol"},
                                           {90, ""},
                                           {100, "ui_clan"},
                                           {110, Game::GetMessage("3516")},
                                           {121, "ui_chicken_racing"},
                                           {122, Game::GetMessage("2490")},
                                           {123, "ui_archery_field"},
                                           {124, "ui_tower"},
                                           {127, "ui_stadium"},
                                           {126, "ui_worldBoss"},
                                           {128, Game::GetMessage("2368")},
                                           {129, "ui_chicken_burn"},
                                           {130, ""}};
    for (auto& [handler, where] : cases) EXPECT_EQ(Press(handler), where) << handler;
    // The counter runs through the whole loop: handlers 30, 50, 60 and 70 pass the callback on,
    // and each is pressed once.
    EXPECT_EQ(refreshed, 4) << "after the heroes, the friends, the summons and the patrols";
}

TEST_F(RedirectTest, ALockedFeatureShowsTheReason) {
    // The first two are refused by the gate check in SetAsRedirectButton. 123 has no feature
    // there, so its refusal comes from opening mini game 103.
    for (auto [handler, feature] : {std::pair{21, "PVP"}, {60, "GACHA"}, {123, "MINI_GAME_103"}}) {
        auto& gate = *Game::PlayerUnlock()->Item(feature);
        // The reason names the quest that unlocks the feature and its chapter, here quest 10111 in
        // chapter 101.
        gate.QuestId = 10111;
        gate.Status = PlayerUnlockStatus::Lock;
        EXPECT_EQ(Press(handler),
                  Game::GetMessage("2210", GameTable::MainStoryData(101)->NameMsg(), GameTable::QuestData(10111)->NameMsg()));
        // Maintenance has a message of its own, which does not mention the quest although QuestId
        // is still set.
        gate.Status = PlayerUnlockStatus::Maintain;
        EXPECT_EQ(Press(handler), Game::GetMessage("3709"));
    }
    // The loop leaves the gate of mini game 103 in maintenance, so a request for that game must be
    // refused too.
    EXPECT_FALSE(Game::CheckMiniGameRequest(EMiniGame::ArcheryField));
    // An id that belongs to no mini game ends in a message box.
    Game::OpenMiniGame(999);
    EXPECT_EQ(TopBox(), Game::GetMessage("2055"));
}

TEST_F(RedirectTest, SetsUpMiniGameButtons) {
    auto& object = Object::Create("game");
    auto& game = object.AddComponent<GameProgressButton>();
    auto& title = object.AddComponent<NorvaneText>();
    game.targetImage = &Object::Create("icon", &object).AddComponent<Image>();
    title.targetText = &Object::Create("title", &object).AddComponent<Label>();
    // 999 is unknown: its title falls back to message 2055, but the button still gets a key built
    // from the id.
    for (auto [id, text] : {std::pair{101, "minigame101"}, {999, "2055"}}) {
        Game::SetMiniGameBtnStatus(id, game, &title);
        EXPECT_EQ(game.Key(), Format("MINI_GAME_{0}", id));
        EXPECT_EQ(title.Text(), Game::GetMessage(text));
    }
    // Checked after both ids, so the icon must still have a sprite once the unknown one has been
    // set.
    EXPECT_TRUE(game.TargetImage().GetSprite());
}

}  // namespace
}  // namespace game
