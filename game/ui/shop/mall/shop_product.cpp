#include "game/ui/shop/mall/shop_product.h"

#include "game/ui/common/news_box.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(ShopProduct)

namespace {

// How many purchases the player has room for. Shows why if there is no room.
std::int64_t CheckRoomFor(const ShopProductData& product) {
    auto item = product.ItemData();
    std::int64_t units = product.Amount;
    if (item->Type == EItemType::Card_Resource) {
        units *= item->Info02;
        item = GameTable::ItemData(item->Info01);
    }
    if (!item->IsWeapon() && item->Limit < 1) return std::numeric_limits<int>::max();
    auto& inventory = *Game::PlayerData()->items;
    std::int64_t space = item->IsWeapon()
                             ? GameTable::ParameterDataInt("ARMORY_SPACE") - std::ssize(inventory.GetAllWeaponInventory())
                             : item->Limit - inventory.GetItemAmount(item->Index);
    auto room = units == 0 ? 0 : space / units;
    // "There is no room left in your bag", "You cannot hold any more of these"
    if (room < 1) Game::ShowMessageBox(item->IsWeapon() ? "1512" : "2010", {});
    return room;
}

void ShowItemPurchase(const Maybe<Amounts>& items) {
    if (items) ShowBoughtItems(*items);
    else ShowNews("2030", {});  // "Purchase complete"
}

}  // namespace

bool IsCollabShopOpen(int shopId) {
    return std::ranges::any_of(Game::ServerGeneralData()->collabList,
                               [=](auto& collab) { return collab->shopId == shopId && collab->IsShopOpened(); });
}

bool IsSoldOut(const ShopProductData& product) {
    return product.Limit >= 1 && BoughtCount(product.PurchaseKey()) >= product.Limit;
}

void ShopProduct::Awake() { subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &ShopProduct::OnCheckPrice}); }

void ShopProduct::Set(const ShopProductData& data) {
    productData = data;
    auto& item = *data.ItemData();
    productName->SetText(item.NameMsg());
    productIcon->Init(data.ItemId, item.Type == EItemType::SoldierType ? item.Info02 : data.Amount);
    reset->SetText(ResetPeriodText(data.ResetType));
    currencyIcon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(data.CurrencyId)->Icon));
    price = data.Price;
    priceText->SetText(std::to_string(price));
    OnCheckPrice();
    SetClickHandler(buyBtn, {this, &ShopProduct::OnClickBuy});
    SetLocks();
    BuyCheck();
}

void ShopProduct::SetLocks() {
    auto& player = *Game::PlayerData();
    int rank = productData.UnlockRank;
    bool isWarShop = productData.Type == EShopType::WorldWar || productData.Type == EShopType::WorldWar_Special;
    isPvpLock = rank >= 1 && productData.Type == EShopType::Shop && player.pvp->rankData.rankStar < rank;
    isWorldWarLock = rank >= 1 && isWarShop && rank < player.worldwar->rank.rank;  // a lower number is a higher rank
    pvpLock->SetActive(isPvpLock);
    worldWarLock->SetActive(isWorldWarLock);
    if (isPvpLock) pvpLockTierIcon->Set(rank);
    if (isWorldWarLock) worldWarRankIcon->RefreshByCamp(player.worldwar->campId, rank, player.worldwar->rank.leader > 0);
}

void ShopProduct::BuyCheck() {
    int stock = productData.Limit;
    limit->SetText(stock < 1 ? "" : StockText(LeftOf(stock, BoughtCount(productData.PurchaseKey())), stock));
    bool soldOut = IsSoldOut(productData);
    buyBtn->SetInteractable(!soldOut && !isPvpLock && !isWorldWarLock);
    if (!soldOut) return;
    priceText->SetText(Game::GetMessage("2021"));  // "Sold out"
    priceText->SetTextColor(ETextColor::White);
    subscriptions.Clear();
    if (productData.ResetType == EShopResetType::None) GetObject().Destroy();
    else GetObject().SetAsLast();
}

void ShopProduct::OnClickBuy() {
    if (productData.Type == EShopType::Collab && !IsCollabShopOpen(productData.ShopId)) {
        Game::ShowMessageBox("3516", {});  // "There is no collaboration now"
        return;
    }
    auto room = CheckRoomFor(productData);
    if (room < 1) return;
    int stock = productData.Limit < 1 ? MAX_BUY_COUNT : LeftOf(productData.Limit, BoughtCount(productData.PurchaseKey()));
    UIMart::OpenBuyPanel(productData.ItemData()->NameMsg(), productData.CurrencyId, price,
                         int(std::min<std::int64_t>(room, stock)), {this, &ShopProduct::OnBuy});
}

void ShopProduct::OnBuy(int buyCount) {
    auto* game = Game::UIManager().AsEntity();  // outlives a card that sells out
    auto onResponse = [game, card = Ref<ShopProduct>(this)](DBuyItem& response) {
        if (!response.Succeeded()) {
            LogInfo("buy shop <b>Fail</b>");
        } else {
            LogInfo("buy shop <b>SUCCESS</b>");
            if (card) card->BuyCheck();
            Action<> showItems(game, [items = response.DiffItems] { ShowItemPurchase(items); });
            if (response.armReplace) ShowNews("2558", showItems);  // "Soldiers that you own were converted"
            else showItems();
        }
    };
    UBuyItem request;
    request.ShopId(productData.ShopId);
    request.Index(productData.Index + 1);
    request.Amount(buyCount);
    ServerAPI::RequestBuyItem(request, {game, onResponse});
}

}  // namespace game
