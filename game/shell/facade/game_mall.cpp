#include "game/shell/facade/game_mall.h"

#include "game/platform/analytics/event_log.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/mall_data.h"
#include "game/shell/game.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/open_screen.h"
#include "game/ui/shop/offers/ui_mart_package.h"

#include <set>

namespace game {
namespace {

using Product = Shared<MallData>;

// The first product that can still be bought. In a chain of products only the first counts. Unlisted positions sort first;
// products without a purchase limit are never promoted.
template <class Fits> Product FindOffer(std::initializer_list<EMallPosition> positions, Fits fits) {
    auto& general = Game::ServerGeneralData();
    if (!general) return nullptr;
    std::vector<Product> offers;
    for (auto& product : general->mallData)
        if (product->priceType != 0 && fits(*product) && product->Enable()) offers.push_back(product);
    std::ranges::stable_sort(offers, {}, [&](auto& product) {
        auto place = std::ranges::find(positions, product->position);
        int rank = place == positions.end() ? -1 : int(place - positions.begin());
        return std::tuple(rank, -std::int64_t(product->order), product->id);
    });
    std::set<int> later;
    for (auto& product : offers) later.insert(product->afterProduct);
    for (auto& product : offers)
        if (!later.contains(product->id) && product->productLimit > 0) return product;
    return nullptr;
}

Product FindProduct(int mallId) {  // null if unknown
    auto& general = Game::ServerGeneralData();
    if (!general) return nullptr;
    auto found = std::ranges::find_if(general->mallData, [=](auto& product) { return product->id == mallId; });
    return found == general->mallData.end() ? nullptr : *found;
}

}  // namespace

Product GameMall::TryGetFirstMallData() {
    return FindOffer({EMallPosition::First}, [](auto& product) { return product.position == EMallPosition::First; });
}

Product GameMall::TryGetRecommendMallData() {
    using enum EMallPosition;
    return FindOffer({Cash, EMallPosition::Diamond, DiamondFree, Topaz}, [](auto& product) {
        return product.recommend && product.position != Subscription && product.position != First;
    });
}

void GameMall::OpenMartPackageUI(Product data, Action<> onOpen, Action<> onClose) {
    // "The store is not ready yet"
    if (data->priceType == 1 && !Game::IAPManager().IsInitialized()) {
        Game::ShowMessageBox("397", {});
        return;
    }
    auto show = [=](auto& package) {
        package.Set(data);
        package.Open(onClose);
        Game::EventLogProcessor().SendEvent(EventLogPoint::ViewMallItem, data->id, int(data->type));
        onOpen();
    };
    if (data->imgUrl.empty()) WithScreen<UIMartPackage>(show);
    else WithScreen<UIMartPackageBig>(show);
}

void GameMall::ShowPurchaseResultMessageBox(int mallId, const ItemAmounts& itemDic, Action<> callback) {
    auto found = FindProduct(mallId);
    if (!found) {
        callback();
        return;
    }
    auto& product = *found;
    auto name = product.name + product.name2;
    if (product.type == EMallType::Pass) {
        ShowNews("396", callback, name, 0);  // "{0} is active now"
        return;
    }
    if (product.type == EMallType::Subscription) {
        ShowNews("2032", callback, name, 0);  // "You have subscribed to {0}"
        Game::AddOrUpdateMartSubsNode(mallId);
        return;
    }
    if (itemDic.empty()) {
        ShowNews("2029", callback, name);  // "You have bought {0}"
        return;
    }
    bool requested = WithScreen<UIItemCheckBox>([=](UIItemCheckBox& popup) {
        // "Purchase complete", "You received these items"
        popup.Set(Game::GetMessage("2030"), Game::GetMessage("2031"), itemDic, callback, true);
        popup.Open();
    });
    if (!requested) callback();
}

}  // namespace game
