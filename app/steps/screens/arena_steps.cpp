// The script step "arena SCREEN", which opens the lobby, or a filled leaderboard hub, challenge board or world boss.
#include "app/driver.h"
#include "app/steps/screens/fill_and_open.h"
#include "game/competitive/arena/ui_pvp_lobby.h"
#include "game/competitive/boards/lord_leaderboards.h"
#include "game/competitive/boards/ui_world_leaderboard.h"
#include "game/competitive/boss/ui_world_boss.h"

namespace game {

namespace {

void ArenaStep(Driver&, std::string_view screen) {
    if (screen == "lobby") OpenScreen<UIPVPLobby>();
    else if (screen == "boards")
        FillAndOpen<UIWorldLeaderBoard>([](UIWorldLeaderBoard& hub) {
            hub.CheckMainToggle();
            hub.SetMainToggle(UIWorldLeaderBoard::Lord);
            hub.OpenLeaderBoard(UIWorldLeaderBoard::Lord);
        });
    else if (screen == "tower")
        FillAndOpen<UIChallengeLeaderBoard>([](UIChallengeLeaderBoard& board) { board.Init(EQuestType::Tower); });
    else if (screen == "boss") FillAndOpen<UIWorldBoss>([](UIWorldBoss& boss) { boss.Set(201); });
    else throw DriverError("there is no arena screen " + std::string(screen));
}

[[maybe_unused]] const bool arenaStep = Driver::AddStep("arena", &ArenaStep);

}  // namespace

}  // namespace game
