// For tests of the game: the framework's root, the sample tables, and a game server of its own that the test tells what to
// answer.
#pragma once
#include <gtest/gtest.h>
#include <filesystem>
#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/net/auth_user.h"
#include "framework/net/connect_settings.h"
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
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/frame.h"

namespace game {

class GameTest : public testing::Test, public Entity {
protected:
    GameTest() {
        Clock::SetStepped(true);
        ForgetConnectSettings();
        server.TakeOver();
        for (auto& name : ListFiles("content/tables"))
            GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
        Engine::PrepareEngine();
        StepFrames(0.1);  // the prompt map comes
        Game::InitServerData();
    }
    ~GameTest() override {
        Game::ClearData();
        ClearAll();
        NetworkManagerHelper::AuthInfo.reset();
        ForgetConnectSettings();
    }

    // A player with these records, in the server's words, and nothing else.
    static void Player(std::string_view json) {
        auto player = MakeShared<PlayerData>();
        FromJson(json, *player);
        player->Derive();
        Game::AssignPlayerData(player);
    }
    // The one of content/served/player.json: heroes, soldiers, weapons, decks of every type, friends, a clan and all else.
    static void SamplePlayer() { Player(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync())); }
    // Commands are understood from then on.
    void Login() {
        bool done = false;
        Engine::NetworkManager()->Authorize({"device", ""}, {this, [&](const AuthUserInfo&) { done = true; }}, 0);
        Until([&] { return done; });
    }
    // The screen on top, if it is one of that class.
    template <class Screen> static Screen* Top() { return dynamic_cast<Screen*>(Engine::UIManager()->GetLastUICanvas()); }
    // What the message box on top says; empty if there is none. Its window comes a frame or two after it was called for.
    static std::string TopBox() {
        for (int i = 0; i < 5 && !FindBox(); ++i) StepFrame();
        return FindBox() ? FindBox()->Arguments().ContentMessage : "";
    }
    static void Confirm() { Answer(&UIMessageBox::OnConfirmButtonClicked); }
    static void Cancel() { Answer(&UIMessageBox::OnCancelButtonClicked); }
    template <class F> static void Until(F done) {
        for (int i = 0; i < 3000 && !done(); ++i) StepFrame();
        ASSERT_TRUE(done());
    }

    localserver::GameServer server;
    LogWatch log;

private:
    static UIMessageBox* FindBox() { return Top<UIMessageBox>(); }
    static void Answer(void (UIMessageBox::*button)()) {
        ASSERT_NE(TopBox(), "");
        (FindBox()->*button)();
    }
};

}  // namespace game
