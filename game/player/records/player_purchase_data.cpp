/*
 * Registers the purchase record along with its contract and package types.
 */
#include "game/player/records/player_purchase_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ContractData)
REGISTER(PackageData)
REGISTER(PlayerPurchaseData)

}  // namespace game
