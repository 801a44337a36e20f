#include "game/ui/shop/common/purchases.h"

#include "framework/net/web_request_utils.h"
#include "game/tables/tokens.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/request_utils.h"
#include "runtime/frame/deferred.h"

namespace game {

MallProductPtr FindMallProduct(int mallId) {
    auto& products = Game::ServerGeneralData()->mallData;
    auto found = std::ranges::find_if(products, [=](auto& product) { return product->id == mallId; });
    return found == products.end() ? nullptr : *found;
}

int BoughtCount(const std::string& purchaseKey) {
    auto& purchases = Game::PlayerData()->purchase;
    return purchases ? CountIn(purchases->mallLimitMap, purchaseKey) : 0;
}

int RemainingCount(const MallData& product) { return LeftOf(product.productLimit, BoughtCount(product.PurchaseKey())); }
int BuyableCount(const MallData& product) { return product.productLimit < 1 ? maxBuyCount : RemainingCount(product); }
std::int64_t HeldAmount(int itemId) { return Game::PlayerData()->items->GetItemAmount(itemId); }
bool IsCashItemLocked() { return GameTable::ParameterDataInt("CASHITEM_LOCK") == 1; }

std::optional<int> PromptSubId(const PromptNode& node) {
    auto& player = Game::PlayerData();
    if (!player || !player->purchase || !player->items || !Game::ServerGeneralData()) return {};
    return TryParseInteger(PromptNodeExtension::GetSubID(node));
}

std::string StorePriceText(const MallData& product) {
    auto* listed = Game::IAPManager().GetProduct(product.productId);
    return listed ? listed->LocalizedPriceString() : "0";
}

std::string ResetPeriodText(EShopResetType period) {
    switch (period) {
        case EShopResetType::Day: return Game::GetMessage("2001");    // "Resets daily"
        case EShopResetType::Week: return Game::GetMessage("2002");   // "Resets weekly"
        case EShopResetType::Month: return Game::GetMessage("3599");  // "Resets monthly"
        default: return {};
    }
}

std::string SaleEndText(std::int64_t offTime) {
    if (offTime < 1) return {};
    auto end = DateTimeUtils::UnixToDataTimeLocal(offTime);
    // "Until {0}/{1} {2}:{3}"
    return Game::GetMessage("2014", end.Month(), end.Day(), ToText(end.Hour(), "00"), ToText(end.Minute(), "00"));
}

// "{0} of {1} left"
std::string StockText(int remaining, int limit) { return Game::GetMessage("2009", std::max(remaining, 0), limit); }

void ColorPrice(NorvaneText& label, int currencyId, std::int64_t price) {
    label.SetTextColor(HeldAmount(currencyId) < price ? ETextColor::Red : ETextColor::White);
}

void ShowBadge(Object& badge, NorvaneText& label, const std::string& text) {
    badge.SetActive(!text.empty());
    label.SetText(text);
}

void ShowPriceLabel(const MallData& product, NorvaneText& label, ItemIcon& icon, Image& plate, float iconRoom) {
    bool isMoney = product.priceType == moneyPriceType;
    icon.GetObject().SetActive(!isMoney);
    plate.SetEnabled(!isMoney);
    RectTransform::Of(label).SetAnchoredPosition({isMoney ? 0 : iconRoom, 0});
    if (isMoney) {
        label.SetText(StorePriceText(product));
        label.SetTextColor(ETextColor::White);
        return;
    }
    icon.Set(product.priceType);
    label.SetText(GeneralUtilities::ToBigNumberString(product.priceAmount));
    ColorPrice(label, product.priceType, product.priceAmount);
}

void BuyWithMoney(Component& seller, const MallData& product, Action<> onBought) {
    auto onPurchased = [onBought](PurchaseResult result, const IProduct*, const IResponse*) {
        if (result == PurchaseResult::Success || result == PurchaseResult::Delay) onBought();
    };
    StartRoutine(&seller, "purchase", IfRunning::Refuse, StopWhen::Inactive,
                 Game::IAPManager().Purchase(product.id, product.priceAmount, product.productId, {&seller, onPurchased}));
}

void BuyWithCoins(const MallData& product, int count, Action<DBuyProductWithCoins&> onResponse) {
    UBuyProductWithCoins request;
    request.MallId(product.id);
    request.Amount(count);
    ServerAPI::RequestBuyProductWithCoins(request, std::move(onResponse));
}

void ShowBoughtItems(const Amounts& items) { OpenRewardPopup("1648", "2030", items, true); }  // "Notice", "Purchase complete"

void ShowCoinPurchaseResult(const MallData& product, const DBuyProductWithCoins& response) {
    if (response.DiffItems) ShowBoughtItems(*response.DiffItems);
    else ShowNews("2029", {}, product.name + product.name2);  // you have bought {0}
}

void ShowSubscribed(const MallData& product) { ShowNews("2032", {}, product.name + product.name2, 0); }

void ShowReceivedGift(const Amounts& items) {
    if (items.empty()) {
        ShowNews("2729", {});  // the gift was sent by mail
        return;
    }
    OpenRewardPopup("2025", "", items, true);  // "Gift received"
}

void LoadBanner(Component& owner, const std::string& url, IfRunning ifRunning, Action<SpritePtr> onLoaded) {
    if (ifRunning == IfRunning::Replace) StopRoutines(&owner, "banner");
    if (url.empty()) return;
    StartRoutine(&owner, "banner", ifRunning, StopWhen::Destroyed, WebRequestUtils::GetSprite(url, {}, std::move(onLoaded)));
}

void LoadBannerInto(Component& owner, const Ref<Image>& image, const std::string& url, IfRunning ifRunning) {
    image->SetEnabled(false);
    LoadBanner(owner, url, ifRunning, {&owner, [image](SpritePtr banner) { SetSpriteOrDisable(*image, std::move(banner)); }});
}

void CallBackNextFrame(Action<> onClosed) {
    if (onClosed) RunNextFrame(std::move(onClosed));
}

}  // namespace game
