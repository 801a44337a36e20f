// The shop window. Its three sides are the mall, the item shops and the world war shops; each has a strip of toggles and a list
// of product cards.
#pragma once
#include "game/ui/shop/mall/mall_products.h"
#include "game/ui/shop/mall/mart_widgets.h"
#include "game/ui/shop/mall/shop_product.h"

namespace game {

class UIMart : public UICanvasBase {
    COMPONENT(UIMart, UICanvasBase)
    FIELDS(tabGroup, mallTab, shopTab, worldWarTab, worldWarDisabledBtn, subsBtn, closeBtn, billBtn, bill, stripScroll,
           stripLayout, stripGroup, toggleRef, collabToggleRef, productScroll, shopProductRef, mallProductRef, mallCashProductRef,
           currencyRow, itemLayoutRef, lockIcon, emptyHint, worldWarLimit, worldWarLimitText, worldWarTipBtn)

public:
    static constexpr const char* AssetName = "ui_mart";
    static constexpr int MallIndex = 0, ShopIndex = 1, WorldWarIndex = 2;
    // Tab n lists the products of EMallPosition n, whatever the two are called.
    INNER_ENUM(MallType, Recommend, Deposit, Cash, Diamond, PremiumDiamond, Topaz, Max)

    void Open(Action<> closed = {}) override { Open(MallIndex, std::move(closed)); }
    void Open(int tabIdx, Action<> closed);  // an open window only switches sides
    void OpenMall(MallType mallType, Action<> closed = {});
    void OpenShop(int shopId, Action<> closed = {});
    void OpenWorldWar(int shopId, Action<> closed = {});
    void Refresh();
    void Test() { Refresh(); }
    void Close() override;
    static void OpenBuyPanel(std::string content, int currencyId, int price, int limit, Action<int> onBuy);

    MallType ShownMallType() const { return shownMallType; }
    static std::vector<MallProductPtr> ProductsOf(MallType type);  // in display order

    // Set at midnight; the next opening fetches the products again.
    static bool ChangeDate() { return *changeDate; }
    static void SetChangeDate(bool changed);

    static bool IsChangeDate(PromptNode&) { return ChangeDate(); }
    static bool CanGetSubsReward(PromptNode& node);
    static bool IsFreeProduct(PromptNode& node);
    static bool IsFreeProductRecommend(PromptNode& node);

    bool InWorldWar = false;  // set by the caller; it keeps its value between openings

protected:
    void Awake() override;
    void AfterOpen() override;

private:
    Routine StartOpen(int index);
    void OnMallTab(NorvaneToggle& tab);
    void OnShopTab(NorvaneToggle& tab);
    void OnWorldWarTab(NorvaneToggle& tab);
    void OnClickSubs();

    Routine ShowNewOffers();
    void OnClickMall(MallType initType);
    void OnClickShop(int shopId);
    void OnClickWorldWar(int shopId);
    void BeginSide(int index);
    void AddShopToggles(EShopType type, int wantedShopId);
    void AddToggle(MartToggle& toggle, bool isWanted, Action<> showContent);
    void SelectWantedToggle();
    void SetToggleScrollPosition(int toggleIdx);

    void OnClickMallToggle(MallType type);
    void OnClickShopToggle(const ShopData& data);
    void ClearProducts();
    void SetItemLayouts(const std::vector<int>& itemIds, bool useWorldWarLimit);
    void ShowWorldWarLimit();

    static inline PerSession<bool> changeDate;

    Ref<NorvaneToggleGroup> tabGroup, stripGroup;
    Ref<NorvaneToggle> mallTab, shopTab, worldWarTab;
    Ref<NorvaneButton> worldWarDisabledBtn, subsBtn, closeBtn, billBtn, worldWarTipBtn;
    Ref<MartBill> bill;
    Ref<ScrollView> stripScroll, productScroll;
    Ref<VerticalLayoutGroup> stripLayout;
    Ref<MartToggle> toggleRef;
    Ref<MartCollabToggle> collabToggleRef;
    Ref<ShopProduct> shopProductRef;
    Ref<MallProduct> mallProductRef;
    Ref<MallCashProduct> mallCashProductRef;
    Ref<RectTransform> currencyRow;
    Ref<ItemLayout> itemLayoutRef;
    Ref<Object> lockIcon, emptyHint, worldWarLimit;
    Ref<NorvaneText> worldWarLimitText;

    PlaceablePool<MartToggle> togglePool;
    PlaceablePool<MartCollabToggle> collabTogglePool;
    std::vector<Ref<MartToggle>> stripToggles;
    std::optional<int> wantedToggle;
    Ref<MartToggle> currentToggle;
    std::vector<Ref<ItemLayout>> itemLayouts;
    int tabIndex = MallIndex;
    // The "open" values select an entry once; afterwards a side falls back to its "init" value.
    MallType initMallType{}, openMallType{}, shownMallType{};
    int initShopId = 0, openShopId = 0, shownShopId = 0, initWorldWarId = 0, openWorldWarId = 0;
    int worldWarResourceId = 0;
    bool blockCashItem = false;
};

}  // namespace game
