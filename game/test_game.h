// Fixture for game tests: the framework root, the sample tables, and a local game server whose responses the test
// scripts.
#pragma once
#include <gtest/gtest.h>
#include <filesystem>
#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/net/auth_user.h"
#include "framework/net/network_manager.h"
#include "framework/net/network_manager_helper.h"
#include "framework/ui/ui_manager.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/ui/common/ui_message_box.h"
#include "localserver/game_server.h"
#include "localserver/served.h"
#include "runtime/base/json.h"
#include "runtime/base/test_log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

namespace game {

class GameTest : public testing::Test, public Entity {
protected:
    GameTest() {
        server.TakeOver();
        for (auto& name : ListFiles("content/tables"))
            GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
        Engine::PrepareEngine();
        StepFrames(0.1);  // lets the prompt map load
        Game::InitServerData();
    }
    ~GameTest() override { ClearAll(); }  // while the log still counts errors

    // Installs a player that has only these records, given as server JSON.
    static void Player(std::string_view json) {
        auto player = MakeShared<PlayerData>();
        FromJson(json, *player);
        player->OnParsed();
        Game::AssignPlayerData(player);
    }
    // Installs the player of content/served/players/sample: heroes, soldiers, weapons, all deck types, friends, a clan and more.
    static void SamplePlayer() { Player(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync())); }
    // Authorizes with the server so that commands can be sent.
    void Login() {
        bool done = false;
        Engine::NetworkManager()->Authorize({"device", ""}, {this, [&](const AuthUserInfo&) { done = true; }}, 0);
        Until([&] { return done; });
    }
    // The top screen, or null if it is not of that class.
    template <class Screen> static Screen* Top() { return dynamic_cast<Screen*>(Engine::UIManager()->GetLastUICanvas()); }
    // The text of the top message box, or empty if there is no box. Waits a few frames for the box to open.
    static std::string TopBox() {
        for (int i = 0; i < 5 && !FindBox(); ++i) StepFrame();
        return FindBox() ? FindBox()->Arguments().ContentMessage : "";
    }
    static void Confirm() { PressButton(&UIMessageBox::OnConfirmButtonClicked); }
    static void Cancel() { PressButton(&UIMessageBox::OnCancelButtonClicked); }
    template <class F> static void Until(F done) {
        for (int i = 0; i < 3000 && !done(); ++i) StepFrame();
        ASSERT_TRUE(done());
    }

    localserver::GameServer server;
    StrictLog log;  // declare errors with log.ExpectError

private:
    static UIMessageBox* FindBox() { return Top<UIMessageBox>(); }
    static void PressButton(void (UIMessageBox::*button)()) {
        ASSERT_NE(TopBox(), "");
        (FindBox()->*button)();
    }
};

}  // namespace game
