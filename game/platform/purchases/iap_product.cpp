#include "game/platform/purchases/iap_product.h"

#include "framework/net/json_utils.h"
#include "runtime/base/type.h"

namespace game {

std::string VaskIAPProduct::GetSerializedData() const {
    OrderedMap<std::string, std::string> data{{"id", product.id},
                                              {"storeSpecificId", product.storeId},
                                              {"title", product.title},
                                              {"description", product.description},
                                              {"currency", product.currency},
                                              {"price", product.priceText},
                                              {"transactionId", product.transaction}};
    return JsonUtils::Serialize(data, true);
}

}  // namespace game
