/*
 * Registers the quest start, quest result and main story event responses at a point where the
 * records that their header names through Shared, such as the arena, race, temple and boss states,
 * are complete types.
 */
#include "game/server/responses/quest_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/games/player_bow.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_monster_arena.h"
#include "game/player/records/people/player_clan.h"
#include "game/server/responses/gacha_responses.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DQuestStart)
REGISTER(DQuestResult)
REGISTER(DMainstoryEvents)

}  // namespace game
