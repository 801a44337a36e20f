// Where heroes are won: a banner for each pool, chances and prices.
#include "app/samples/data.h"
#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"
#include "runtime/ui/rect_transform.h"
#include "runtime/ui/scroll_view.h"

namespace samples {

using namespace Norvane;

// Fills the summon screen with sample values. Start attaches the close handler, makes five banners
// by copying summonBannerItem, and then writes fixed texts and one bar value. SummonBanner gives
// each copy its own image and toggle, which the loop sets through the reference from AddCopy.
class SummonBanner : public Component {
    COMPONENT(SummonBanner, Component)
    FIELDS(image, toggle)

public:
    Ref<Image> image;
    Ref<NorvaneToggle> toggle;
};
REGISTER(SummonBanner)

class SampleSummon : public UICanvasBase {
    COMPONENT(SampleSummon, UICanvasBase)
    FIELDS(videoShowImage, buttonBack, textSummonCount, sliderSummonCount, scrollRectBanner, bannerContent, summonBannerItem,
           buttonBannerLeft, buttonBannerRight, textGuarantee, buttonExchange, exchangeItem, exchangeItemAmount, textContentName,
           textContentDes, textContentTime, buttonSummonDiscount, textSummonPriceDiscount, itemIconDiscount, textSummonNameOne,
           itemIconOne, textSummonPriceOne, buttonSummonOne, textSummonNameTen, itemIconTen, textSummonPriceTen, buttonSummonTen,
           buttonInfo)

protected:
    void Start() override {
        UICanvasBase::Start();
        buttonBack->OnClick += {this, &UICanvasBase::Close};
        for (int i = 0; i < 5; ++i) {
            auto& banner = AddCopy(*summonBannerItem);
            // The index alone tells the copies apart: it gives the addresses banner_0 to banner_4.
            banner.image->SetSprite(GetContent<Sprite>("banner_" + std::to_string(i)));
            // No toggle group is bound here, so the loop sets each copy itself: the first on, the
            // other four off.
            banner.toggle->SetIsOn(i == 0);
        }
        // The bar, the count text and the guarantee are set separately but agree: .65 is 65 / 100,
        // and 100 - 65 leaves 35. Change them together.
        sliderSummonCount->SetValue(.65f);
        textContentName->SetText("별빛 기사단");
        textContentTime->SetText("02:12:45");
        textContentDes->SetText("은빛 방패단의 기사들이 나타날 확률이 오릅니다.");
        textSummonCount->SetText("65 / 100");
        textGuarantee->SetText("35");
        exchangeItemAmount->SetText("35");
        textSummonPriceDiscount->SetText("120");
        textSummonPriceOne->SetText("300");
        // Written by hand, not computed from the single price: 2,700 is nine times 300.
        textSummonPriceTen->SetText("2,700");
    }

private:
    Ref<Image> videoShowImage, exchangeItem, itemIconDiscount, itemIconOne, itemIconTen;
    Ref<NorvaneButton> buttonBack, buttonBannerLeft, buttonBannerRight, buttonExchange, buttonSummonDiscount, buttonSummonOne,
        buttonSummonTen, buttonInfo;
    Ref<NorvaneText> textSummonCount, textGuarantee, exchangeItemAmount, textContentName, textContentDes, textContentTime,
        textSummonPriceDiscount, textSummonNameOne, textSummonPriceOne, textSummonNameTen, textSummonPriceTen;
    Ref<NorvaneBar> sliderSummonCount;
    Ref<ScrollView> scrollRectBanner;
    Ref<RectTransform> bannerContent;
    Ref<SummonBanner> summonBannerItem;
};
REGISTER(SampleSummon)
HINTS(SampleSummon, {.caption = "summon"})

}  // namespace samples
