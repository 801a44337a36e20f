#include "game/shell/facade/game_mini_games.h"

#include "framework/ui/controls/text/norvane_text.h"
#include "game/competitive/boss/ui_world_boss.h"
#include "game/minigames/archery/ui_archery_field.h"
#include "game/minigames/burn/ui_chicken_burn.h"
#include "game/minigames/island/ui_island_explore.h"
#include "game/minigames/racing/ui/ui_chicken_racing.h"
#include "game/minigames/stadium/ui_stadium.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/open_screen.h"
#include "game/ui/quest/challenge/ui_tower.h"
#include "runtime/ui/image.h"

namespace game {
namespace {

std::string KeyOf(int game) { return Format("MINI_GAME_{0}", game); }

void Refuse(const char* messageId) { Game::ShowMessageBox(messageId, {}); }

void OpenWorldBoss(int group) {
    auto& bosses = Game::PlayerData()->worldboss;
    if (!bosses || std::ranges::none_of(bosses->WorldBossList, [=](auto& boss) { return boss->groupId == group; })) {
        Refuse("2368");  // "This boss is not around at the moment"
        return;
    }
    WithScreen<UIWorldBoss>([=](UIWorldBoss& screen) {
        screen.Set(group);
        screen.Open();
    });
}

template <class Screen, class... T> void InitAndOpen(T... values) {
    WithScreen<Screen>([=](Screen& screen) {
        screen.Init(values...);
        screen.Open();
    });
}

}  // namespace

void GameMiniGames::OpenMiniGame(int mainstoryId) {
    auto* gate = Game::PlayerUnlock()->Item(KeyOf(mainstoryId));
    if (!gate) {
        Refuse("2055");  // "This is not open yet"
        return;
    }
    if (!gate->UnlockCheck()) return;
    switch (auto mode = EMiniGame(mainstoryId)) {
        case EMiniGame::ChickenRacing: InitAndOpen<UIChickenRacing>(); break;
        case EMiniGame::Explore: {
            auto& island = Game::PlayerData()->island;
            // "Nothing is happening here at the moment"
            if (island && island->groupId > 0) OpenScreen<UIIslandExplore>();
            else Refuse("2490");
            break;
        }
        case EMiniGame::ArcheryField: InitAndOpen<UIArcheryField>(-1); break;
        case EMiniGame::Tower: OpenScreen<UITower>(); break;
        case EMiniGame::Soldier:
        case EMiniGame::Monster: InitAndOpen<UIStadium>(mode); break;
        case EMiniGame::WorldBoss201: OpenWorldBoss(201); break;
        case EMiniGame::WorldBoss203: OpenWorldBoss(203); break;
        case EMiniGame::ChickenBurn: {
            auto quest = GameTable::Quest->Find(UIChickenBurn::QUEST_ID);
            // "This is closed today"
            if (quest && PlayerUnlock::CheckAvailablesDays(*quest)) OpenScreen<UIChickenBurn>();
            else Refuse("2769");
            break;
        }
    }
}

bool GameMiniGames::CheckMiniGameRequest(EMiniGame mode) {
    auto* gate = Game::PlayerUnlock()->Item(KeyOf(int(mode)));
    return gate && gate->IsUnlock();
}

void GameMiniGames::SetMiniGameBtnStatus(int stageId, GameProgressButton& button, NorvaneText* miniGameTitle) {
    button.SetKey(KeyOf(stageId));
    button.TargetImage().SetSprite(Game::GetMiniGameSprite(stageId));
    if (miniGameTitle)
        // "This is not open yet"
        miniGameTitle->SetText(Game::GetMessage(NameOf(EMiniGame(stageId)).empty() ? "2055" : Format("minigame{0}", stageId)));
}

}  // namespace game
