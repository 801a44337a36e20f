// The script step "arena SCREEN", which opens the lobby, or a filled leaderboard hub, challenge board or world boss.
#include "app/driver.h"
#include "game/competitive/arena/ui_pvp_lobby.h"
#include "game/competitive/boards/lord_leaderboards.h"
#include "game/competitive/boards/ui_world_leaderboard.h"
#include "game/competitive/boss/ui_world_boss.h"

namespace game {

namespace {

void ArenaStep(Driver&, std::string_view screen) {
    if (screen == "lobby") OpenScreen<UIPVPLobby>();
    else if (screen == "boards")
        WithScreen<UIWorldLeaderBoard>([](UIWorldLeaderBoard& hub) {
            hub.CheckMainToggle();
            hub.SetMainToggle(UIWorldLeaderBoard::Lord);
            hub.OpenLeaderBoard(UIWorldLeaderBoard::Lord);
            hub.Open();
        });
    else if (screen == "tower")
        WithScreen<UIChallengeLeaderBoard>([](UIChallengeLeaderBoard& board) {
            board.Init(EQuestType::Tower);
            board.Open();
        });
    else if (screen == "boss")
        WithScreen<UIWorldBoss>([](UIWorldBoss& boss) {
            boss.Set(201);
            boss.Open();
        });
    else throw std::invalid_argument("there is no arena screen " + std::string(screen));
}

[[maybe_unused]] const bool arenaStep = Driver::AddStep("arena", &ArenaStep);

}  // namespace

}  // namespace game
