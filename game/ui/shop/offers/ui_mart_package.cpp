#include "game/ui/shop/offers/ui_mart_package.h"

#include "game/ui/shop/mall/mart_buy_panel.h"

namespace game {

REGISTER_SCREEN(UIMartPackage, UIMartPackage::AssetName)
REGISTER_SCREEN(UIMartPackageBig, UIMartPackageBig::AssetName)
REGISTER(PackageBigInfo)

namespace {

// Buys the package in the way that its price requires. showResult presents a coin purchase; the store presents its own.
void BuyPackage(Component& seller, const MallProductPtr& product, Action<const DBuyProductWithCoins&> showResult,
                Action<> onBought) {
    if (!product) {
        LogError(Format("::{0}:: mallData不存在，檢查流程。", seller.GetType().name));  // there is no product
        return;
    }
    Action<DBuyProductWithCoins&> onResponse(&seller, [=](DBuyProductWithCoins& response) {
        LogInfo(Format(response.Succeeded() ? "buy mall={0} <b>SUCCESS</b>" : "buy mall={0} <b>FAIL</b>", product->id));
        if (!response.Succeeded()) return;
        showResult(response);
        onBought();
    });
    Action<int> buy(&seller, [=](int count) { BuyWithCoins(*product, count, onResponse); });
    if (product->priceType == freePriceType) buy(1);
    else if (product->priceType == moneyPriceType) BuyWithMoney(seller, *product, onBought);
    else
        MartBuyPanel::Offer(product->name, Game::GetMessage("2007"), product->priceType, product->priceAmount,
                            BuyableCount(*product), buy);
}

}  // namespace

void UIMartPackage::Awake() {
    UIPopupBase::Awake();
    buyButton->OnClick += {this, &UIMartPackage::OnBuy};
    buyFreeButton->OnClick += {this, &UIMartPackage::OnBuy};
}

void UIMartPackage::Set(MallProductPtr data) {
    mallData = std::move(data);
    name1->SetText(mallData->name);
    name2->SetText(mallData->title.empty() ? mallData->name2 : mallData->title);
    content->SetText(mallData->subTitle);
    ShowBadge(*discountBg, *discount, mallData->discountIcon);
    limit->SetText(mallData->productLimit < 1 ? "" : StockText(RemainingCount(*mallData), mallData->productLimit));

    for (auto& slot : rewards) SetShown(slot, false);
    auto slot = rewards.begin();
    for (auto& [id, amount] : mallData->bagReward) {
        if (slot == rewards.end() || !ItemReward::IsKnown(id)) continue;
        (*slot)->Init(id, amount);
        SetShown(*slot++, true);
    }
    ShowImage();

    bool isFree = mallData->priceType == freePriceType;
    SetShown(buyButton, !isFree);
    SetShown(buyFreeButton, isFree);
    if (!isFree) ShowPriceLabel(*mallData, *buyText, *buyIcon, *buyTextBg, 20);
}

void UIMartPackage::ShowImage() {
    if (!mallData->imgUrl.empty()) {
        SetShown(icon, false);
        iconBg->SetActive(false);
        banner->SetEnabled(false);
        auto onLoaded = [this](SpritePtr loaded) {
            banner->SetOverrideSprite(std::move(loaded));
            banner->SetEnabled(true);
        };
        LoadBanner(*this, mallData->imgUrl, IfRunning::Replace, {this, onLoaded});
    } else if (!mallData->icon.empty()) {
        banner->SetOverrideSprite(nullptr);
        SetShown(icon, true);
        icon->SetSprite(Game::GetWeaponIcon(mallData->icon));
        iconBg->SetActive(!mallData->icon.starts_with("ic_store"));
    }
}

void UIMartPackage::OnBuy() {
    auto showResult = [product = mallData](const DBuyProductWithCoins& response) { ShowCoinPurchaseResult(*product, response); };
    BuyPackage(*this, mallData, {this, showResult}, {this, &UIMartPackage::Close});
}

void PackageBigInfo::Set(MallProductPtr data, bool isLock) {
    mallData = std::move(data);
    name1->SetText(mallData->name2);
    name2->SetText(mallData->title);
    content->SetText(mallData->subTitle);
    packageValueTitle->SetText(mallData->name);
    ShowBadge(*packageValueBg, *packageValue, mallData->discountIcon);
    reset->SetText(ResetPeriodText(mallData->reset));

    ClearEntries(*scroll->content);
    scroll->SetNormalizedPosition(Axis::Horizontal, 0);
    for (auto& [id, amount] : mallData->bagReward) ItemReward::AddTo(*scroll->content, rewardRef, id, amount);
    SetPrice(*mallData, isLock);

    bool hasBanner = !mallData->imgUrl.empty();
    if (hasBanner) banner->SetEnabled(false);
    loadingEfx->SetActive(hasBanner);
    auto onLoaded = [this](SpritePtr loaded) {
        SetSpriteOrDisable(*banner, std::move(loaded));
        loadingEfx->SetActive(false);
    };
    LoadBanner(*this, mallData->imgUrl, IfRunning::Replace, {this, onLoaded});
}

void PackageBigInfo::SetPrice(const MallData& data, bool isLock) {
    // "Purchases:"
    limit->SetText(data.productLimit < 1 ? ""
                                         : Game::GetMessage("236") + " " + StockText(RemainingCount(data), data.productLimit));
    buyButton->SetInteractable(!isLock && data.InStock());
    auto& label = *buyButton->labelText;
    if (!isLock) {
        ShowPriceLabel(data, label, *buyIcon, *buyTextBg, 28);
        return;
    }
    SetShown(buyIcon, false);
    buyTextBg->SetEnabled(false);
    label.SetText(Game::GetMessage("3635"));  // buy the previous package first
}

void PackageBigInfo::OnBuy() {
    auto showResult = [product = mallData](const DBuyProductWithCoins& response) {
        if (product->type != EMallType::Subscription) {
            ShowCoinPurchaseResult(*product, response);
            return;
        }
        ShowSubscribed(*product);
        Game::AddOrUpdateMartSubsNode(product->id);
    };
    BuyPackage(*this, mallData, {this, showResult}, {this, [this] { SetPrice(*mallData, false); }});
}

void UIMartPackageBig::Awake() {
    UIPopupBase::Awake();
    closeButton->OnClick += {this, &UIMartPackageBig::Close};
}

std::vector<MallProductPtr> UIMartPackageBig::ChainFrom(MallProductPtr first) {
    std::vector<MallProductPtr> chain;
    std::set<int> listed;
    for (auto link = std::move(first); link && listed.insert(link->id).second; link = FindMallProduct(link->afterProduct))
        chain.push_back(link);
    return chain;
}

void UIMartPackageBig::Set(MallProductPtr data) {
    bool isChain = data->afterProduct >= 1;
    panel->SetSize(Axis::Horizontal, isChain ? 1773 : 1416);
    togglePanel->SetActive(isChain);
    if (!isChain) {
        mallData = std::move(data);
        info->Set(mallData, false);
        return;
    }
    toggleGroup->RemoveAllToggle();
    auto chain = ChainFrom(std::move(data));
    for (auto& link : chain) {
        auto& toggle = AddEntry(toggleRef, *toggleGroup);
        toggle.BindToggleGroup(*toggleGroup);
        toggle.labelText->SetText(link->name);
        auto onToggled = [this, link](NorvaneToggle& changed) {
            if (changed.IsOn()) ShowLink(link);
        };
        toggle.OnValueChanged += {this, onToggled};
        toggle.GetObject().Find("arrow")->SetActive(link != chain.back());
    }
    toggleGroup->NotifyToggles(0);
}

void UIMartPackageBig::ShowLink(const MallProductPtr& link) {
    mallData = link;
    auto& products = Game::ServerGeneralData()->mallData;
    auto previous = std::ranges::find_if(products, [&](auto& product) { return product->afterProduct == link->id; });
    info->Set(link, previous != products.end() && BoughtCount((*previous)->PurchaseKey()) == 0);
}

}  // namespace game
