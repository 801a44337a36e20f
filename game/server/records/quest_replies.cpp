/*
 * Registers the replies to starting and finishing a quest, and the one with main story events. The
 * many player record headers come first, so that the types they define are complete where REGISTER
 * is applied.
 */
#include "game/server/records/quest_replies.h"

#include "game/player/records/player_bow.h"
#include "game/player/records/player_card_data.h"
#include "game/player/records/player_chicken_burn.h"
#include "game/player/records/player_chicken_racing.h"
#include "game/player/records/player_clan.h"
#include "game/player/records/player_deck_data.h"
#include "game/player/records/player_item_data.h"
#include "game/player/records/player_mailbox.h"
#include "game/player/records/player_monster_arena.h"
#include "game/player/records/player_pvp.h"
#include "game/player/records/player_temple.h"
#include "game/player/records/player_world_boss.h"
#include "game/player/records/player_world_war.h"
#include "game/server/records/gacha_replies.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DQuestStart)
REGISTER(DQuestResult)
REGISTER(DMainstoryEvents)

}  // namespace game
