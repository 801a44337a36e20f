// A market: kinds of goods on the left, the goods themselves, and what the player owns.
#include "app/samples/controls.h"
#include "app/samples/data.h"
#include "runtime/base/type.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"
#include "runtime/ui/scroll_view.h"

namespace samples {

using namespace rt;

class AmountView : public Component {
    COMPONENT(AmountView, Component)
    FIELDS(icon, amount)

public:
    Ref<Image> icon;
    Ref<Label> amount;
};
REGISTER(AmountView)
[[maybe_unused]] static const bool sketched = AddControl(AmountView::rtType, ControlKind::Counter);

class MarketToggle : public Component {
    COMPONENT(MarketToggle, Component)
    FIELDS(toggle, titleText)

public:
    Ref<SampleToggle> toggle;
    Ref<Label> titleText;
};
REGISTER(MarketToggle)

class MarketProduct : public Component {
    COMPONENT(MarketProduct, Component)
    FIELDS(productName, productIcon, limitText, resetTimeText, currencyIcon, priceText, buyButton, tipButton, soldOutLock)

public:
    Ref<Label> productName, limitText, resetTimeText, priceText;
    Ref<Image> productIcon, currencyIcon;
    Ref<SampleButton> buyButton, tipButton;
    Ref<Object> soldOutLock;
};
REGISTER(MarketProduct)

class MarketBill : public Component {
    COMPONENT(MarketBill, Component)
    FIELDS(closeButton, monthText, totalCostText, hintText)

public:
    Ref<SampleButton> closeButton;
    Ref<Label> monthText, totalCostText, hintText;
};
REGISTER(MarketBill)

class SampleMarket : public Component {
    COMPONENT(SampleMarket, Component)
    FIELDS(tabGroup, martTabToggle, shopTabToggle, worldWarTabToggle, worldWarTabDisableButton, subscriptionButton, closeButton,
           billButton, bill, toggleScroll, toggleGroup, toggleSample, productScroll, productSample, itemLayoutGroup,
           itemLayoutSample, lockIcon, emptyHint, tabDiscountBadge, tabDiscountText, worldWarTipButton)

protected:
    void Start() override {
        int i = 0;
        for (auto* title : {"추천", "충전", "패키지", "다이아", "프리미엄", "토파즈"}) {
            auto& toggle = Show(*toggleSample);
            toggle.titleText->SetText(title);
            toggle.toggle->SetOn(i++ == 0);
        }
        for (i = 0; i < 12; ++i) {
            auto& product = Show(*productSample);
            product.productName->SetText(NameOf(i));
            product.productIcon->SetSprite(GetContent<Sprite>("ic_item_" + std::to_string(i)));
            product.limitText->SetText("5회 남음");
            product.resetTimeText->SetText("02:1" + std::to_string(i % 10) + ":45");
            product.priceText->SetText(Grouped(300 + i * 450));
        }
        i = 0;
        for (auto* amount : {"12,480", "3,150", "96"}) {
            auto& view = Show(*itemLayoutSample);
            view.amount->SetText(amount);
            view.icon->SetSprite(GetContent<Sprite>(std::array{"ic_diamond", "ic_coin", "ic_energy"}[std::size_t(i++)]));
        }
        tabDiscountText->SetText("-30%");
        billButton->clicked += Action(this, [this] { bill->GetObject().SetActive(true); });
        bill->closeButton->clicked += Action(this, [this] { bill->GetObject().SetActive(false); });
    }

private:
    Ref<SampleTabs> tabGroup, toggleGroup;
    Ref<SampleToggle> martTabToggle, shopTabToggle, worldWarTabToggle;
    Ref<SampleButton> worldWarTabDisableButton, subscriptionButton, closeButton, billButton, worldWarTipButton;
    Ref<MarketBill> bill;
    Ref<ScrollView> toggleScroll, productScroll;
    Ref<MarketToggle> toggleSample;
    Ref<MarketProduct> productSample;
    Ref<RectTransform> itemLayoutGroup;
    Ref<AmountView> itemLayoutSample;
    Ref<Image> lockIcon;
    Ref<Label> emptyHint, tabDiscountText;
    Ref<Object> tabDiscountBadge;
};
REGISTER(SampleMarket)
HINTS(SampleMarket, {.caption = "mart"})

}  // namespace samples
