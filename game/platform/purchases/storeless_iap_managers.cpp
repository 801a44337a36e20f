#include "game/platform/purchases/storeless_iap_managers.h"

#include "game/server/command.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/responses/partner_responses.h"
#include "game/server/server_api.h"
#include "runtime/base/log.h"

namespace game {

Routine VaskEmptyIAPManager::Purchase(int, int, std::string, Callback onPurchased) {
    onPurchased(PurchaseResult::Success, nullptr, nullptr);
    co_await NextFrame();
}

Routine SelvarGoldIAPManager::Purchase(int mallId, int, std::string, Callback onPurchased) {
    LogInfo("[Test] (Purchase)");
    UBuyProductWithGold request;
    request.MallId(mallId);
    request.Amount(1);
    auto response = co_await ServerAPI::RequestBuyProductWithGold.SendAsync(request);
    if (response && response->Succeeded()) onPurchased(PurchaseResult::Success, nullptr, response.get());
    else onPurchased(PurchaseResult::ThirdPartyPurchaseFailed, nullptr, nullptr);
}

}  // namespace game
