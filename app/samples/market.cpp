// A market: kinds of goods on the left, the goods themselves, and what the player owns.
#include "app/samples/data.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"
#include "runtime/ui/rect_transform.h"
#include "runtime/ui/scroll_view.h"

namespace samples {

using namespace Norvane;

// Fills the market screen with sample goods. Start makes its lists by one pattern: copy a sample
// component with AddCopy, then write texts and sprites through the references of the copy it gets
// back. That yields six category toggles, twelve products and three owned amounts. The bill is a
// part of the same screen that two handlers show and hide.
class AmountView : public Component {
    COMPONENT(AmountView, Component)
    FIELDS(icon, amount)

public:
    Ref<Image> icon;
    Ref<NorvaneText> amount;
};
REGISTER(AmountView)
[[maybe_unused]] static const bool sketched = AddControl(AmountView::rtType, ControlKind::Counter);

class MarketToggle : public Component {
    COMPONENT(MarketToggle, Component)
    FIELDS(toggle, titleText)

public:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> titleText;
};
REGISTER(MarketToggle)

class MarketProduct : public Component {
    COMPONENT(MarketProduct, Component)
    FIELDS(productName, productIcon, limitText, resetTimeText, currencyIcon, priceText, buyButton, tipButton, soldOutLock)

public:
    Ref<NorvaneText> productName, limitText, resetTimeText, priceText;
    Ref<Image> productIcon, currencyIcon;
    Ref<NorvaneButton> buyButton, tipButton;
    Ref<Object> soldOutLock;
};
REGISTER(MarketProduct)

class MarketBill : public Component {
    COMPONENT(MarketBill, Component)
    FIELDS(closeButton, monthText, totalCostText, hintText)

public:
    Ref<NorvaneButton> closeButton;
    Ref<NorvaneText> monthText, totalCostText, hintText;
};
REGISTER(MarketBill)

class SampleMarket : public UICanvasBase {
    COMPONENT(SampleMarket, UICanvasBase)
    FIELDS(tabGroup, martTabToggle, shopTabToggle, worldWarTabToggle, worldWarTabDisableButton, subscriptionButton, closeButton,
           billButton, bill, toggleScroll, toggleGroup, toggleSample, productScroll, productSample, itemLayoutGroup,
           itemLayoutSample, lockIcon, emptyHint, tabDiscountBadge, tabDiscountText, worldWarTipButton)

protected:
    void Start() override {
        UICanvasBase::Start();
        closeButton->OnClick += {this, &UICanvasBase::Close};
        for (auto* title : {"추천", "충전", "패키지", "다이아", "프리미엄", "토파즈"}) {
            auto& toggle = AddCopy(*toggleSample);
            toggle.titleText->SetText(title);
            // Each copy joins toggleGroup here, so the loop has to come before NotifyToggles
            // below; called earlier, it would run before these six were bound.
            toggle.toggle->BindToggleGroup(*toggleGroup);
        }
        toggleGroup->NotifyToggles(0);
        tabGroup->NotifyToggles(0);
        for (int i = 0; i < 12; ++i) {
            auto& product = AddCopy(*productSample);
            product.productName->SetText(NameOf(i));
            product.productIcon->SetSprite(GetContent<Sprite>("ic_item_" + std::to_string(i)));
            product.limitText->SetText("5회 남음");
            // The remainder keeps the minutes at two digits: product 9 shows 02:19:45, and product
            // 10 starts over at 02:10:45. Without it product 10 would read 02:110:45.
            product.resetTimeText->SetText("02:1" + std::to_string(i % 10) + ":45");
            // Prices rise by 450 a step, and the pattern groups thousands: product 0 costs 300,
            // product 2 costs 1,200 and product 11 costs 5,250.
            product.priceText->SetText(ToText(300 + i * 450, "#,0"));
        }
        // The first entry names std::pair so that the list's element type can be deduced; the bare
        // braces after it are then converted to that type. The amounts are ready-made texts,
        // commas included, and do not pass through ToText.
        for (auto& [icon, amount] : {std::pair{"ic_diamond", "12,480"}, {"ic_coin", "3,150"}, {"ic_energy", "96"}}) {
            auto& view = AddCopy(*itemLayoutSample);
            view.amount->SetText(amount);
            view.icon->SetSprite(GetContent<Sprite>(icon));
        }
        // A fixed text: the product prices are computed without it.
        tabDiscountText->SetText("-30%");
        // The bill is only switched on and off. Its own closeButton hides the bill, while the
        // screen's closeButton above calls Close on the whole screen.
        billButton->OnClick += {this, [this] { bill->GetObject().SetActive(true); }};
        bill->closeButton->OnClick += {this, [this] { bill->GetObject().SetActive(false); }};
    }

private:
    Ref<NorvaneToggleGroup> tabGroup, toggleGroup;
    Ref<NorvaneToggle> martTabToggle, shopTabToggle, worldWarTabToggle;
    Ref<NorvaneButton> worldWarTabDisableButton, subscriptionButton, closeButton, billButton, worldWarTipButton;
    Ref<MarketBill> bill;
    Ref<ScrollView> toggleScroll, productScroll;
    Ref<MarketToggle> toggleSample;
    Ref<MarketProduct> productSample;
    Ref<RectTransform> itemLayoutGroup;
    Ref<AmountView> itemLayoutSample;
    Ref<Image> lockIcon;
    Ref<NorvaneText> emptyHint, tabDiscountText;
    Ref<Object> tabDiscountBadge;
};
REGISTER(SampleMarket)
HINTS(SampleMarket, {.caption = "mart"})

}  // namespace samples
