// Where heroes are won: a banner for each pool, chances and prices.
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

class SummonBanner : public Component {
    COMPONENT(SummonBanner, Component)
    FIELDS(image, toggle)

public:
    Ref<Image> image;
    Ref<SampleToggle> toggle;
};
REGISTER(SummonBanner)

class SampleSummon : public Component {
    COMPONENT(SampleSummon, Component)
    FIELDS(videoShowImage, buttonBack, textSummonCount, sliderSummonCount, scrollRectBanner, bannerContent, summonBannerItem,
           buttonBannerLeft, buttonBannerRight, textGuarantee, buttonExchange, exchangeItem, exchangeItemAmount, textContentName,
           textContentDes, textContentTime, buttonSummonDiscount, textSummonPriceDiscount, itemIconDiscount, textSummonNameOne,
           itemIconOne, textSummonPriceOne, buttonSummonOne, textSummonNameTen, itemIconTen, textSummonPriceTen, buttonSummonTen,
           buttonInfo)

protected:
    void Start() override {
        for (int i = 0; i < 5; ++i) {
            auto& banner = Show(*summonBannerItem);
            banner.image->SetSprite(GetContent<Sprite>("banner_" + std::to_string(i)));
            banner.toggle->SetOn(i == 0);
        }
        sliderSummonCount->Set(.65f);
        textContentName->SetText("별빛 기사단");
        textContentTime->SetText("02:12:45");
        textContentDes->SetText("은빛 방패단의 기사들이 나타날 확률이 오릅니다.");
        textSummonCount->SetText("65 / 100");
        textGuarantee->SetText("35");
        exchangeItemAmount->SetText("35");
        textSummonPriceDiscount->SetText("120");
        textSummonPriceOne->SetText("300");
        textSummonPriceTen->SetText("2,700");
    }

private:
    Ref<Image> videoShowImage, exchangeItem, itemIconDiscount, itemIconOne, itemIconTen;
    Ref<SampleButton> buttonBack, buttonBannerLeft, buttonBannerRight, buttonExchange, buttonSummonDiscount, buttonSummonOne,
        buttonSummonTen, buttonInfo;
    Ref<Label> textSummonCount, textGuarantee, exchangeItemAmount, textContentName, textContentDes, textContentTime,
        textSummonPriceDiscount, textSummonNameOne, textSummonPriceOne, textSummonNameTen, textSummonPriceTen;
    Ref<SampleBar> sliderSummonCount;
    Ref<ScrollView> scrollRectBanner;
    Ref<RectTransform> bannerContent;
    Ref<SummonBanner> summonBannerItem;
};
REGISTER(SampleSummon)
HINTS(SampleSummon, {.caption = "summon"})

}  // namespace samples
