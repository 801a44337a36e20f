#include "game/platform/gateway/gateway_sign_in_messages.h"

#include "runtime/base/type.h"

namespace game::gateway {

REGISTER(MaintenanceCheckV2Req)
REGISTER(MaintenanceCheckV2Res)
REGISTER(GameCenterSignature)
REGISTER(AuthAppleReq)
REGISTER(AuthGoogleReq)
REGISTER(AuthFacebookReq)
REGISTER(AuthSteamReq)
REGISTER(AuthAppleIdReq)
REGISTER(ProviderAuthRes)
REGISTER(LineItem)
REGISTER(PurchasedInfo)

}  // namespace game::gateway
