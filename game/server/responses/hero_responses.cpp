/*
 * Registers the hero and equipment responses. The two shared bases, HeroGrowthResponse and
 * HeroResetResponse, are registered too, each ahead of the types derived from it. A new response
 * built on either base still needs its own line.
 */
#include "game/server/responses/hero_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/progress/career_quest_records.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DUpgradeHero)
REGISTER(DChgEquipment)
REGISTER(DUpgradeWeapon)
REGISTER(DhangeItemLock)
REGISTER(HeroGrowthResponse)
REGISTER(DLevelUpHero)
REGISTER(DLevelUpTalent)
REGISTER(DLinkEnable)
REGISTER(HeroResetResponse)
REGISTER(DResetTalent)
REGISTER(DResetHero)
REGISTER(DHeroKeepMaterial)
REGISTER(DChgLinkHero)
REGISTER(DExchangeSkin)
REGISTER(DUseSkin)
REGISTER(DWeaponBindHero)
REGISTER(DResolveWeapon)
REGISTER(DResolveItem)

}  // namespace game
