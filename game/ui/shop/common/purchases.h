// Lookups, texts and purchase steps that all shop screens share.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

using MallProductPtr = Shared<MallData>;

// The values of MallData::priceType that are not item ids.
inline constexpr int freePriceType = 0, moneyPriceType = 1;
inline constexpr int maxBuyCount = 99;  // per purchase of an unlimited product

template <class Map, class Key> int CountIn(const Map& counts, const Key& key) {
    auto* count = counts.Find(key);
    return count ? *count : 0;
}
// What is left of a limit. Never negative, whatever numbers the server sends.
inline int LeftOf(int limit, int used) {
    used = std::max(used, 0);
    return limit > used ? limit - used : 0;
}

MallProductPtr FindMallProduct(int mallId);  // null if unknown
int BoughtCount(const std::string& purchaseKey);
int RemainingCount(const MallData& product);  // never negative
int BuyableCount(const MallData& product);    // the most that one purchase may hold
std::int64_t HeldAmount(int itemId);
bool IsCashItemLocked();
// The id after the "&" of a red dot node. Empty if it is not a number, or if no player is logged in.
std::optional<int> PromptSubId(const PromptNode& node);

std::string StorePriceText(const MallData& product);  // "0" if the store does not know the product
std::string ResetPeriodText(EShopResetType period);
std::string SaleEndText(std::int64_t offTime);  // empty without an end
std::string StockText(int remaining, int limit);

// Red while the player cannot pay.
void ColorPrice(NorvaneText& label, int currencyId, std::int64_t price);
// Shows a badge with its text, or hides it if the text is empty.
void ShowBadge(Object& badge, NorvaneText& label, const std::string& text);
// Fills a button face that holds either a store price, or a currency icon and an amount shifted by `iconRoom`.
void ShowPriceLabel(const MallData& product, NorvaneText& label, ItemIcon& icon, Image& plate, float iconRoom);

// Runs the store purchase while `seller` is active; a second call meanwhile does nothing. onBought also follows a delayed
// purchase.
void BuyWithMoney(Component& seller, const MallData& product, Action<> onBought);
void BuyWithCoins(const MallData& product, int count, Action<DBuyProductWithCoins&> onResponse);
// These two need no caller, so they also work after a sold-out card has destroyed itself.
void ShowBoughtItems(const Amounts& items);
void ShowCoinPurchaseResult(const MallData& product, const DBuyProductWithCoins& response);
void ShowSubscribed(const MallData& product);
void ShowReceivedGift(const Amounts& items);

// Downloads a banner for as long as `owner` lives. onLoaded gets null if the download fails, and does not run for an empty
// address, which only ends a download that it replaces.
void LoadBanner(Component& owner, const std::string& url, IfRunning ifRunning, Action<SpritePtr> onLoaded);
// Disables the image until its banner has loaded.
void LoadBannerInto(Component& owner, const Ref<Image>& image, const std::string& url, IfRunning ifRunning);

// For a screen that refuses to open: its caller still waits for the close callback.
void CallBackNextFrame(Action<> onClosed);

}  // namespace game
