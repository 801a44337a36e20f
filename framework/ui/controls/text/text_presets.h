// Default font size and text color presets.
#pragma once
#include "framework/ui/controls/text/value_attributes.h"

namespace Norvane {

// The numbers are positions, not sizes: Default_25 is 1 and Default_35 is 4, so the size has to be
// read from the attribute. The member none has no size, which makes InitTextTypes throw for this
// enumeration. In the color enumeration below, the groups start at 1000, 2000 and 3000, so adding
// to the end of one does not renumber the next. Plain colors are given twice, as hex digits and as
// fractions, and both must be changed together: alpha B2 is 178 of 255, or 0.698. Gradients have a
// pair of hex colors instead.
ENUM(DefaultTextFontSize, none, Default_25, Default_28, Default_30, Default_35, Default_40, Default_45, Default_70, Default_80)
ATTRIBUTES(DefaultTextFontSize, IntegerAttribute, {Default_25, 25}, {Default_28, 28}, {Default_30, 30}, {Default_35, 35},
           {Default_40, 40}, {Default_45, 45}, {Default_70, 70}, {Default_80, 80})

ENUM(DefaultTextColor, none, Red, White, Green, Blue, Orange, Purple, Gold, WhiteDisabled, Black, EuipRed, GoldGradient = 1000,
     GreenGradient, LightGreenGradient, BlueGradient, PurpleRedGradient, OrangeRedGradient, BattleStart = 2000, BattleVictory,
     BattleCompleteVictory, BattleFailed, BattleHero, BattleNum_0 = 3000, BattleNum_1, BattleNum_2, BattleNum_3)
ATTRIBUTES(DefaultTextColor, StringAttribute, {none, "FFFFFFFF"}, {Red, "EF3536FF"}, {White, "FEECD8FF"}, {Green, "57D081FF"},
           {Blue, "48C1DEFF"}, {Orange, "FF8838FF"}, {Purple, "C777E6FF"}, {Gold, "FAC656FF"}, {WhiteDisabled, "FFEBD980"},
           {Black, "000000B2"}, {EuipRed, "F14B3DFF"})
ATTRIBUTES(DefaultTextColor, ColorAttribute, {none, 1, 1, 1, 1}, {Red, 0.9372f, 0.2078f, 0.2117f, 1},
           {White, 0.996f, 0.9254f, 0.847f, 1}, {Green, 0.3411f, 0.8156f, 0.5058f, 1}, {Blue, 0.2823f, 0.7568f, 0.8705f, 1},
           {Orange, 1, 0.5333f, 0.2196f, 1}, {Purple, 0.7803f, 0.4666f, 0.9019f, 1}, {Gold, 0.9803f, 0.7764f, 0.3372f, 1},
           {WhiteDisabled, 1, 0.9215f, 0.8509f, 0.5f}, {Black, 0, 0, 0, 0.698f}, {EuipRed, 0.945f, 0.294f, 0.239f, 1})
ATTRIBUTES(DefaultTextColor, ColorGradientAttribute, {GoldGradient, "#FBCA56FF", "#E49C49FF"},
           {GreenGradient, "#5CC782FF", "#A3CC7DFF"}, {LightGreenGradient, "#37D5D6FF", "#2595A0FF"},
           {BlueGradient, "#3D85DBFF", "#5CD4EBFF"}, {PurpleRedGradient, "#BF47B2FF", "#E35257FF"},
           {OrangeRedGradient, "#EC521EFF", "#F4BF4AFF"}, {BattleStart, "#F38C3DFF", "#B93729FF"},
           {BattleVictory, "#FBCA56FF", "#E49C49FF"}, {BattleCompleteVictory, "#FDCE5CFF", "#F06473FF"},
           {BattleFailed, "#CECDDDFF", "#717783FF"}, {BattleHero, "#F49D6FFF", "#EE5766FF"},
           {BattleNum_0, "#45E699FF", "#2CADC0FF"}, {BattleNum_1, "#FBCA56FF", "#E49C49FF"},
           {BattleNum_2, "#FFEBDAFF", "#FFEBDAFF"}, {BattleNum_3, "#EF3536FF", "#EF3536FF"})

}  // namespace Norvane
