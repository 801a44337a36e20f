#include "game/player/records/games/player_monster_arena.h"

#include "game/player/records/games/class_list.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(MonsterArenaData)
REGISTER(PlayerMonsterArena)
REGISTER(PlayerSoldierWar)

void PlayerMonsterArena::UpdateArenaList(int betNumber, Shared<MonsterArenaData> source) {
    UpdateClass(EMiniGame::Monster, ArenaList, betNumber, std::move(source));
}

void PlayerSoldierWar::UpdateArenaList(int betNumber, Shared<MonsterArenaData> source) {
    UpdateClass(EMiniGame::Soldier, ArenaList, betNumber, std::move(source));
}

}  // namespace game
