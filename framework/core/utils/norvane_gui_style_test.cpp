/*
 * Checks that styles are cached by colour and size, and that a held reference follows a change of
 * scale.
 */
#include "framework/core/utils/norvane_gui_style.h"

#include <gtest/gtest.h>

namespace Norvane {
namespace {

TEST(GUIStyleTest, OneFactorScalesAll) {
    StyleData data;
    auto& label = data.GetLabelStyle();
    EXPECT_EQ(&label, &data.GetLabelStyle());
    EXPECT_NE(&label, &data.GetLabelStyle({}, 20));
    data.SetScale(1.25f);
    // 16 * 1.25, seen through the reference taken before SetScale.
    EXPECT_EQ(label.fontSize, 20);
    EXPECT_EQ(data.HorizontalSliderThumbStyle().fixedWidth, 12);  // 12.5 rounds half to even
    data.SetScale(1.5f);
    // 3 * 1.5 is 4.5, which rounds to the even 4.
    EXPECT_EQ(data.HorizontalSliderStyle().fixedHeight, 4);
}

}  // namespace
}  // namespace Norvane
