#include "game/player/records/belongings/player_purchase_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ContractData)
REGISTER(PackageData)
REGISTER(PlayerPurchaseData)

}  // namespace game
