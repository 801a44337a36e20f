#include "game/ui/shop/mall/ui_mart.h"

#include "game/shell/daily_marks.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/shop/mall/mart_buy_panel.h"
#include "game/ui/shop/subscriptions/ui_mart_subs.h"

namespace game {

REGISTER_SCREEN(UIMart, UIMart::AssetName)
PROMPT_CHECKS(UIMart, IsChangeDate, CanGetSubsReward, IsFreeProduct, IsFreeProductRecommend)

namespace {

constexpr const char* mallTitles[] = {"2035", "2036", "2037", "2038", "2039", "2040"};  // by MallType

bool IsWorldWarShopOpen() {
    auto& wars = Game::ServerGeneralData()->warList;
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return !wars.empty() && wars[0]->start_time <= now && now < wars[0]->shop_end_time;
}

bool SellsSubscriptions() {
    return Game::GetParameterTableValue("CASHITEM_LOCK") == 0 && !Game::ServerGeneralData()->contractList.empty();
}

int WorldWarResourceOf(int shopId) {
    switch (shopId) {
        case 10006: return 10017;
        case 10007: return 10013;
        case 10008: return 10014;
        case 10009: return 10015;
        default: return 0;
    }
}

// The letters of a hero who has joined are no longer sold.
bool IsIdleLetter(const ItemData& item) {
    return item.Type == EItemType::CardFragment && Game::PlayerData()->cards->GetCardDataByGroup(item.Info01);
}

// Unlisted positions come first.
int RecommendRank(EMallPosition position) {
    using enum EMallPosition;
    constexpr std::array order = {First, Cash, Diamond, DiamondFree, Topaz};
    auto found = std::ranges::find(order, position);
    return found == order.end() ? -1 : int(found - order.begin());
}

// The recommended offer is shown once a day, and the day turns at 06:00.
bool TakeTodaysRecommendation() {
    if (!IsDailyDue(PlayerPrefsKey::SHOW_RECOMMEND_TIME)) return false;
    SetNextDaily(PlayerPrefsKey::SHOW_RECOMMEND_TIME, NextDailyReset());
    return true;
}

}  // namespace

void UIMart::Awake() {
    UICanvasBase::Awake();
    togglePool = {stripLayout->GetObject(), toggleRef->GetObject()};
    collabTogglePool = {stripLayout->GetObject(), collabToggleRef->GetObject()};
    closeBtn->OnClick += {this, &UIMart::Close};
    mallTab->OnValueChanged += {this, &UIMart::OnMallTab};
    shopTab->OnValueChanged += {this, &UIMart::OnShopTab};
    worldWarTab->OnValueChanged += {this, &UIMart::OnWorldWarTab};
    worldWarDisabledBtn->OnClick += [] { Game::ShowMessageBox("2595", {}); };  // "The war shop is closed at the moment"
    subsBtn->OnClick += {this, &UIMart::OnClickSubs};
    billBtn->OnClick += {bill.get(), &MartBill::Open};
    worldWarTipBtn->OnClick += [] { UITip::OpenMessage("2004", "382"); };  // "War shop", "War shops open during a world war"
    auto showNewOffers = [this] { StartRoutine(this, "new offers", IfRunning::Replace, StopWhen::Inactive, ShowNewOffers()); };
    FollowPlayerData(*this, {this, showNewOffers});
    Game::EventManager().AddEventHandler(EPlayerDataEvent::UpdateWorldWarConsumeMap, {this, &UIMart::ShowWorldWarLimit},
                                         CacheMethod::CacheUntilSceneExit);
}

void UIMart::Open(int tabIdx, Action<> closed) {
    if (Game::UIManager().GetLastUICanvas() != this) UICanvasBase::Open(std::move(closed));
    blockCashItem = IsCashItemLocked();
    initMallType = blockCashItem ? MallType::Diamond : MallType::Recommend;
    StartRoutine(this, "open", IfRunning::Refuse, StopWhen::Destroyed, StartOpen(tabIdx));
}

void UIMart::OpenMall(MallType mallType, Action<> closed) {
    Game::EventLogProcessor().SendEvent(EventLogPoint::ViewMallItem, 0, int(mallType));
    openMallType = mallType;
    Open(MallIndex, std::move(closed));
}

void UIMart::OpenShop(int shopId, Action<> closed) {
    openShopId = shopId;
    Open(ShopIndex, std::move(closed));
}

void UIMart::OpenWorldWar(int shopId, Action<> closed) {
    openWorldWarId = shopId;
    Open(WorldWarIndex, std::move(closed));
}

Routine UIMart::StartOpen(int index) {
    if (ChangeDate()) {
        SetChangeDate(false);
        co_await PendingResponse<DMallList>(&ServerAPI::RequestGetMall);
    }
    bool isWarShopOpen = IsWorldWarShopOpen();
    SetShown(worldWarTab, InWorldWar && isWarShopOpen);
    SetShown(worldWarDisabledBtn, InWorldWar && !isWarShopOpen);
    if (index == WorldWarIndex && !(isWarShopOpen && Game::SceneManager().MainSceneName() == "world_war")) index = MallIndex;

    tabGroup->ResetAllToggle();
    if (index < MallIndex || index > WorldWarIndex) co_return;
    SetShown(mallTab, index == MallIndex);
    SetShown(shopTab, index == ShopIndex);
    SetShown(subsBtn, index == MallIndex && SellsSubscriptions());
    tabGroup->NotifyToggles(*(index == MallIndex ? mallTab : index == ShopIndex ? shopTab : worldWarTab));
}

void UIMart::AfterOpen() {
    bool isStoreReady = Game::IAPManager().IsInitialized();
    if (!isStoreReady) Game::ShowMessageBox("397", {});  // "The store is not ready yet"
    auto offer = Game::TryGetFirstMallData() && TakeTodaysRecommendation() ? Game::TryGetRecommendMallData() : nullptr;
    if (offer && (isStoreReady || offer->priceType != moneyPriceType))
        Game::OpenMartPackageUI(offer, {this, &UIMart::AfterOpen}, {this, &UIMart::Refresh});
    else if (Game::UIManager().GetLastUICanvas() == this) UICanvasBase::AfterOpen();  // otherwise when the offer closes
}

void UIMart::Close() {
    UICanvasBase::Close();
    bill->Close();
}

void UIMart::Refresh() {
    if (currentToggle) currentToggle->OnValueChanged(*currentToggle);
}

// A new festival's shop replaces the one that has ended. A purchase that has begun needs its card until the end.
Routine UIMart::ShowNewOffers() {
    auto& connecting = UIRoot::Instance()->Connecting().GetObject();
    co_await Until([&] { return Game::UIManager().GetLastUICanvas() == this && !connecting.IsActive(); });
    if (tabIndex == ShopIndex) OnClickShop(shownShopId);
    else Refresh();
}

void UIMart::OpenBuyPanel(std::string content, int currencyId, int price, int limit, Action<int> onBuy) {
    MartBuyPanel::Offer(std::move(content), Game::GetMessage("2007"), currencyId, price, limit, std::move(onBuy));  // "Amount"
}

void UIMart::OnClickSubs() { OpenScreen<UIMartSubs>(); }

void UIMart::OnMallTab(NorvaneToggle& tab) {
    if (tab.IsOn()) OnClickMall(std::exchange(openMallType, initMallType));
}

void UIMart::OnShopTab(NorvaneToggle& tab) {
    if (tab.IsOn()) OnClickShop(std::exchange(openShopId, initShopId));
}

void UIMart::OnWorldWarTab(NorvaneToggle& tab) {
    SetShown(worldWarTipBtn, tab.IsOn());
    if (tab.IsOn()) OnClickWorldWar(std::exchange(openWorldWarId, initWorldWarId));
    else worldWarLimit->SetActive(false);
}

void UIMart::OnClickMall(MallType initType) {
    BeginSide(MallIndex);
    for (int i = 0; i < int(MallType::Max); ++i) {
        auto type = MallType(i);
        auto& toggle = togglePool.Get();
        AddToggle(toggle, type == initType, {this, [this, type] { OnClickMallToggle(type); }});
        toggle.Set(mallTitles[i], Format("shop_banner_{0:00}", i + 1),
                   type == MallType::Recommend ? Game::PromptManager().GetNode("martRecommend")
                                               : Game::PromptMallFreeProductGroup.GetNode(i));
    }
    SelectWantedToggle();
    SetItemLayouts({Currency::Money, Currency::Ore, Currency::FreeDiamond, Currency::Diamond}, false);
}

void UIMart::OnClickShop(int shopId) {
    BeginSide(ShopIndex);
    AddShopToggles(EShopType::Shop, shopId);
    auto& collabs = Game::ServerGeneralData()->collabList;
    for (auto& shop : GameTable::Shop->GetByType(EShopType::Collab)) {
        if (!IsCollabShopOpen(shop->Id)) continue;
        auto& collab = *std::ranges::find_if(collabs, [&](auto& one) { return one->shopId == shop->Id; });
        auto& toggle = collabTogglePool.Get();
        AddToggle(toggle, shop->Id == shopId, {this, [this, shop] { OnClickShopToggle(*shop); }});
        toggle.Set(shop->Name, shop->Banner, collab->shopEndTime, nullptr);
    }
    SelectWantedToggle();
}

void UIMart::OnClickWorldWar(int shopId) {
    BeginSide(WorldWarIndex);
    AddShopToggles(EShopType::WorldWar, shopId);
    if (InWorldWar) AddShopToggles(EShopType::WorldWar_Special, shopId);
    SelectWantedToggle();
}

void UIMart::BeginSide(int index) {
    tabIndex = index;
    currentToggle = nullptr;
    wantedToggle.reset();
    lockIcon->SetActive(false);
    SetShown(billBtn, index == WorldWarIndex);
    // Their old handlers restore the label colors.
    for (auto& toggle : std::exchange(stripToggles, {})) toggle->SetIsOn(false);
    togglePool.ReturnAll();
    collabTogglePool.ReturnAll();
    ClearProducts();
}

void UIMart::AddShopToggles(EShopType type, int wantedShopId) {
    for (auto& shop : GameTable::Shop->GetByType(type)) {
        auto& toggle = togglePool.Get();
        AddToggle(toggle, shop->Id == wantedShopId, {this, [this, shop] { OnClickShopToggle(*shop); }});
        toggle.Set(shop->Name, shop->Banner, nullptr);
    }
}

void UIMart::AddToggle(MartToggle& toggle, bool isWanted, Action<> showContent) {
    if (isWanted && !wantedToggle) wantedToggle = int(stripToggles.size());
    stripToggles.push_back(&toggle);
    toggle.GetObject().SetAsLast();
    toggle.GetObject().SetActive(true);
    toggle.BindToggleGroup(*stripGroup);
    auto onToggled = [this, showContent](NorvaneToggle& changed) {
        changed.labelText->SetTextColor(changed.IsOn() ? ETextColor::GradientGold : ETextColor::GradientWhite);
        if (!changed.IsOn()) return;
        currentToggle = static_cast<MartToggle*>(&changed);
        showContent();
    };
    SetToggleHandler(toggle, {this, onToggled});
}

void UIMart::SelectWantedToggle() {
    if (stripToggles.empty()) return;
    int index = wantedToggle.value_or(0);
    stripGroup->NotifyToggles(*stripToggles[std::size_t(index)]);
    SetToggleScrollPosition(index);
}

void UIMart::SetToggleScrollPosition(int toggleIdx) {
    constexpr float peek = 50;  // of the toggle above
    ComponentExtension::ForceRebuildLayoutRecursively(*stripScroll->content);
    float hidden = stripScroll->content->Size().y - stripScroll->viewport->Size().y;
    float height = RectTransform::Of(*stripToggles.front()).Size().y;
    float above =
        float(std::max(toggleIdx - 1, 0)) * stripLayout->Spacing() + stripLayout->Padding().w + height * float(toggleIdx);
    stripScroll->SetNormalizedPosition(Axis::Vertical, hidden <= 0 ? 1 : std::clamp(1 - (above - peek) / hidden, 0.f, 1.f));
}

std::vector<MallProductPtr> UIMart::ProductsOf(MallType type) {
    std::vector<MallProductPtr> products;
    std::set<int> followUps;
    for (auto& product : Game::ServerGeneralData()->mallData) {
        if (product->position == EMallPosition::Subscription || product->position == EMallPosition::Pass || !product->Enable())
            continue;
        products.push_back(product);
        followUps.insert(product->afterProduct);
    }
    auto& purchases = Game::PlayerData()->purchase;
    int spent = purchases ? purchases->cashSum : 0;
    std::erase_if(products, [&](auto& product) {
        bool belongs = type == MallType::Recommend ? product->recommend : int(product->position) == int(type);
        return !belongs || followUps.contains(product->id) || product->cashSum > spent;
    });
    std::ranges::stable_sort(products, {}, [](auto& product) {
        return std::tuple(product->priceType != freePriceType, RecommendRank(product->position), -std::int64_t(product->order),
                          product->id);
    });
    return products;
}

void UIMart::OnClickMallToggle(MallType type) {
    shownMallType = type;
    ClearProducts();
    bool isBlocked = blockCashItem && type != MallType::Diamond;
    lockIcon->SetActive(isBlocked);
    if (isBlocked) return;

    auto products = ProductsOf(type);
    auto& list = *productScroll->content;
    Action<> rebuild(this, [this, type] { OnClickMallToggle(type); });
    for (auto& product : products) {
        if (product->priceType != moneyPriceType) AddEntry(mallProductRef, list).Set(product, rebuild);
        else if (Game::IAPManager().IsInitialized()) AddEntry(mallCashProductRef, list).Set(product, rebuild);
    }
    emptyHint->SetActive(products.empty());
}

void UIMart::OnClickShopToggle(const ShopData& data) {
    shownShopId = data.Id;
    ClearProducts();
    if (data.Type == EShopType::Collab && !IsCollabShopOpen(data.Id)) return;

    auto products = data.Products;
    std::erase_if(products, [](auto& product) { return IsIdleLetter(*product.ItemData()); });
    std::ranges::stable_sort(products, {}, [](auto& product) { return std::pair(IsSoldOut(product), product.Index); });
    std::vector<int> currencies;
    for (auto& product : products) {
        AddEntry(shopProductRef, *productScroll->content).Set(product);
        if (!std::ranges::count(currencies, product.CurrencyId)) currencies.push_back(product.CurrencyId);
    }
    worldWarResourceId = WorldWarResourceOf(data.Id);
    worldWarLimit->SetActive(worldWarResourceId != 0);
    ShowWorldWarLimit();
    SetItemLayouts(currencies, true);
    emptyHint->SetActive(products.empty());
}

void UIMart::ClearProducts() {
    productScroll->StopMovement();
    productScroll->SetNormalizedPosition(Axis::Horizontal, 0);
    ClearEntries(*productScroll->content);
    emptyHint->SetActive(false);
}

void UIMart::SetItemLayouts(const std::vector<int>& itemIds, bool useWorldWarLimit) {
    for (auto& counter : std::exchange(itemLayouts, {})) counter->GetObject().Destroy();
    for (int id : itemIds) {
        auto& counter = itemLayouts.emplace_back(&AddEntry(itemLayoutRef, *currencyRow));
        counter->Set(id);
        counter->SetBigNumberFormat(!TableUtils::IsDiamondAll(id) && !TableUtils::IsOre(id));
    }
    if (useWorldWarLimit) worldWarLimit->SetAsLast();
    else worldWarLimit->SetActive(false);
}

void UIMart::ShowWorldWarLimit() {
    if (worldWarResourceId != 0) worldWarLimitText->SetText(Format("{0}/{1}", 0, HeldAmount(worldWarResourceId)));
}

void UIMart::SetChangeDate(bool changed) {
    *changeDate = changed && Game::PlayerData();  // a login fetches the products anyway
    if (auto node = Game::PromptManager().GetNode("mart")) node->Check();
}

bool UIMart::CanGetSubsReward(PromptNode& node) {
    auto mallId = PromptSubId(node);
    auto* contract = mallId ? Game::PlayerData()->purchase->GetActiveContract(*mallId) : nullptr;
    return contract && !contract->GetReward();
}

bool UIMart::IsFreeProduct(PromptNode& node) {
    auto mallId = PromptSubId(node);
    auto product = mallId ? FindMallProduct(*mallId) : nullptr;
    return product && product->Enable();
}

bool UIMart::IsFreeProductRecommend(PromptNode&) {
    if (!Game::PlayerData() || !Game::ServerGeneralData()) return false;
    return std::ranges::any_of(Game::ServerGeneralData()->mallData, [](auto& product) {
        return product->priceType == freePriceType && product->recommend && product->Enable();
    });
}

}  // namespace game
