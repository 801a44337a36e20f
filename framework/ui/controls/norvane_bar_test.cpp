/*
 * Builds small layouts from XML, sets values on the bars and the slider, and reads back what is
 * stored and drawn. The shared fixture supplies the layout and mask helpers; the slider fixture
 * adds a log of onValueChanged, so tests can check which values were raised and in what order.
 * Tweens need frames stepped before their effect can be read, while setters are checked at once.
 */
#include "framework/ui/controls/norvane_bar.h"

#include <gtest/gtest.h>

#include "framework/ui/controls/norvane_slider.h"
#include "framework/ui/controls/test_finger.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/format.h"
#include "runtime/content/template.h"
#include "runtime/layouts/layout_reader.h"

namespace Norvane {
namespace {

class AmountTest : public testing::Test {
protected:
    template <class T> static T& Make(const char* xml) { return *Instantiate(*ReadLayout(xml, "bar")).template Get<T>(); }
    // z is the width cut off the fill: on a 400 wide bar, a value of 0.25 gives 300.
    static float Padding(const Ref<RectMask>& mask) { return mask->Padding().z; }
};

TEST_F(AmountTest, BarShowsAFraction) {
    auto& bar = Make<NorvaneBar>(R"(
        <node name="bar" at="center" size="400 20">
          <NorvaneBar barRange="." barMask="mask" handle="knob"/>
          <node name="mask"><RectMask/></node>
          <node name="knob" at="center" size="100"/>
        </node>)");
    // Above 1 the stored and the drawn value differ: 1.25 is kept but drawn as 0.25, while 2 and
    // infinity draw an empty bar. Negative input and NaN are stored as 0.
    struct {
        float set, stored, cut;
    } cases[] = {{0.25f, 0.25f, 300},     {-0.2f, 0, 400},          {1, 1, 0}, {1.25f, 1.25f, 300}, {2, 2, 400},
                 {std::nanf(""), 0, 400}, {INFINITY, INFINITY, 400}};
    for (auto& c : cases) {
        bar.SetValue(c.set);
        EXPECT_EQ(bar.Value(), c.stored);
        EXPECT_FLOAT_EQ(Padding(bar.barMask), c.cut) << c.set;
        EXPECT_FLOAT_EQ(bar.handle->AnchoredPosition().x, 400 - c.cut);
    }
    bar.SetValue(0.5f);
    // No value is set after this, so the resize alone must cause the redraw that cuts half of 200.
    bar.barRange->SetSizeDelta({200, 20});
    StepFrame();
    EXPECT_FLOAT_EQ(Padding(bar.barMask), 100);

    // Halfway through the tween the value is halfway from 0.5 to 1. The second step passes the
    // end, where it must be exactly 1.
    bar.PlayBar(1, 0.5f);
    StepFrames(0.25);
    EXPECT_NEAR(bar.Value(), 0.75f, 0.02f);
    StepFrames(0.3);
    EXPECT_EQ(bar.Value(), 1);
}

// This layout gives neither barRange nor handle, so the bar must draw without them. A tween aimed
// at 7 ends at the limit of 1.
TEST_F(AmountTest, DoubleBarShowsTwo) {
    auto& bar = Make<NorvaneDoubleBar>(R"(
        <object name="bar">
          <NorvaneDoubleBar bar1Mask="a" bar2Mask="b"/>
          <node name="a" at="center" size="100"><RectMask/></node>
          <node name="b" at="center" size="100"><RectMask/></node>
        </object>)");
    bar.SetValue1(0.3f);
    bar.PlayBar2(7, 0.1f);
    StepFrames(0.2);
    EXPECT_FLOAT_EQ(Padding(bar.bar1Mask), 70);
    EXPECT_FLOAT_EQ(Padding(bar.bar2Mask), 0);
    EXPECT_EQ(bar.Value2(), 1);
}

class SliderTest : public AmountTest {
protected:
    SliderTest() {
        // Subscribed after both members exist, so nothing raised while the layout is built reaches
        // the log.
        slider.onValueChanged += {&slider, [this](float v) { events += ToText(v) + " "; }};
    }
    std::string TakeEvents() { return std::exchange(events, {}); }
    static constexpr const char* xml = R"(
        <node name="slider" at="center" size="400 40">
          <Graphic/><NorvaneSlider barMask="mask" bar="fill" handle="knob" valueText="text"/>
          <node name="mask" at="center" size="0">
            <node name="fill" at="center" size="100"/>
          </node>
          <object name="knob">
            <RectTransform anchorMin="0 0.5" anchorMax="0 0.5"/><Image raycastTarget="false"/>
          </object>
          <node name="text" at="center" size="100"><Label raycastTarget="false"/><NorvaneText/></node>
        </node>)";
    NorvaneSlider& slider = Make<NorvaneSlider>(xml);
    std::string events;
};

TEST_F(SliderTest, StaysWithinItsBounds) {
    slider.Set(5, 10, 0);
    slider.Set(5);
    EXPECT_EQ(TakeEvents(), "5 5 ");  // unchanged, but notified
    slider.SetValue(5);
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_EQ(slider.GetObject().Find("text")->Get<NorvaneText>()->Text(), "5/10");

    slider.SetWholeNumbers(true);
    // Halves round to the even neighbour, so 7.5 gives 8 but 6.5 gives 6. NaN lands on the lower
    // bound.
    struct {
        float set, stored;
    } cases[] = {{7.5f, 8}, {6.5f, 6}, {-3, 0}, {99, 10}, {std::nanf(""), 0}};
    for (auto& c : cases) {
        slider.SetValue(c.set);
        EXPECT_EQ(slider.Value(), c.stored) << c.set;
    }
    TakeEvents();
    slider.Set(-2, 10, -3);
    EXPECT_EQ(TakeEvents(), "-2 ");  // the input, clamped before the bounds were corrected
    EXPECT_EQ(slider.Value(), 0);
    EXPECT_EQ(slider.MinValue(), 0);
    // The value 0 is lifted to the new minimum 20, then the maximum 10 is raised to match. Bounds
    // that coincide count as full.
    slider.SetMinValue(20);
    EXPECT_EQ(slider.MaxValue(), 20);
    EXPECT_EQ(slider.NormalizedValue(), 1);
}

TEST_F(SliderTest, FollowsTheFinger) {
    slider.Set(0, 10, 0);
    TakeEvents();
    Finger finger;
    // The press lands at 200 of 400, half of the range. Moving 120 right makes it 320 of 400,
    // which is 8.
    finger.Down("slider");
    EXPECT_EQ(TakeEvents(), "5 ");
    finger.Move({120, 0});
    EXPECT_EQ(TakeEvents(), "8 ");
    EXPECT_FLOAT_EQ(slider.GetObject().Find("mask")->GetTransform().AsRect()->Size().x, 320);
    EXPECT_FLOAT_EQ(slider.GetObject().Find("knob")->GetTransform().AsRect()->AnchoredPosition().x, 320);
    finger.Move({500, 0});
    finger.Move({-900, 300});
    EXPECT_EQ(TakeEvents(), "10 0 ");
    slider.interactable = false;
    finger.Move({300, 0});
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(SliderTest, FillsFromTheRightAndStaysOffItsEnds) {
    auto& turned = Make<NorvaneSlider>(R"(
        <node name="turned" at="center" size="400 40">
          <NorvaneSlider barMask="mask" direction="RightToLeft" handleLeftPadding="40" handleRightPadding="20"/>
          <node name="mask" at="center" size="0"/>
        </node>)");
    auto& mask = *turned.GetObject().Find("mask")->GetTransform().AsRect();
    // The paddings take 40 and 20 of the 400, so the fill runs from 40 to 380 wide, held at the
    // right edge.
    turned.Set(0, 4, 0);
    EXPECT_FLOAT_EQ(mask.Size().x, 40);
    turned.SetValue(4);
    EXPECT_FLOAT_EQ(mask.Size().x, 380);
    EXPECT_FLOAT_EQ(mask.AnchorMax().x, 1);
    turned.Set(0, 0, 0);
    EXPECT_FLOAT_EQ(mask.Size().x, 380);  // an empty range shows a full bar

    // A stretched slider has no sizeDelta to go by.
    auto& rect = rt::RectTransform::Of(turned);
    rect.Fill();
    // The padding is divided by the laid-out width and later multiplied by it, so 40 is expected
    // at any width.
    turned.Set(0, 4, 0);
    EXPECT_NEAR(mask.Size().x, 40, 0.01f);
}

}  // namespace
}  // namespace Norvane
