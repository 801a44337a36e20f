// Text size and color presets: label->SetTextColor(ETextColor::Red)
#pragma once
#include "framework/ui/controls/text/value_attributes.h"
#include "game/common.h"

namespace game {

// Names the sizes and colors for labels, and ties each name to its value through ATTRIBUTES, so a
// new name needs an entry there as well. Size35 stands for 35. A color with one value is plain,
// and the Gradient names carry two. Values have six hex digits, or eight with the alpha last: in
// #FFFFFF7F the alpha is 127 of 255, about half. GradientVictory restarts the numbering at 100, so
// GradientDefeat is 101 and DarkBlue 104. A name inserted in the middle shifts the numbers after
// it, up to the next explicit one.
ENUM(EFontSize, Size25, Size28, Size30, Size35, Size40, Size45, Size50, Size55, Size60, Size70, Size80, Size100, Size125, Size150,
     Size180)
ATTRIBUTES(EFontSize, IntegerAttribute, {Size25, 25}, {Size28, 28}, {Size30, 30}, {Size35, 35}, {Size40, 40}, {Size45, 45},
           {Size50, 50}, {Size55, 55}, {Size60, 60}, {Size70, 70}, {Size80, 80}, {Size100, 100}, {Size125, 125}, {Size150, 150},
           {Size180, 180})

ENUM(ETextColor, White, Black, Orange, Red, Gray, Green, Blue, GradientGold, GradientPurple, GradientPurpleVictory, Yellow,
     GradientWhite, GradientBlue, GradientVictory = 100, GradientDefeat, GradientPositiveBuff, GradientNegativeBuff, DarkBlue,
     Gray2, GradientOffenseQuest, GradientDefenseQuest, GradientLockedQuest, GradientCounter, WhiteHalfTransparent, DarkRed,
     GrayHalfTransparent, LightBlue, LightRed)
ATTRIBUTES(ETextColor, TextColorAttribute, {White, "#FFFFFF"}, {Black, "#292929"}, {Orange, "#FF6F30"}, {Red, "#E53C39"},
           {Gray, "#7780B1"}, {Green, "#23EDA1"}, {Blue, "#39D6FF"}, {GradientGold, "#F9D049", "#FBA125"},
           {GradientPurple, "#F773E4FF", "#B43DEAFF"}, {GradientPurpleVictory, "#D87CFFFF", "#FFFFFFFF"}, {Yellow, "#FEBF49"},
           {GradientWhite, "#FFFFFFFF", "#B7D2FFFF"}, {GradientBlue, "#44D4FEFF", "#765BF6FF"},
           {GradientVictory, "#FFE323FF", "#FFFFFFFF"}, {GradientDefeat, "#1ED8FAFF", "#FFFFFFFF"},
           {GradientPositiveBuff, "#55EA97FF", "#39D6FFFF"}, {GradientNegativeBuff, "#FF9D73FF", "#EA3C45FF"},
           {DarkBlue, "#2E5E9F"}, {Gray2, "#30343E"}, {GradientOffenseQuest, "#3E323EFF", "#7F304AFF"},
           {GradientDefenseQuest, "#29313CFF", "#2B5690FF"}, {GradientLockedQuest, "#2E2E2EFF", "#5A5A5AFF"},
           {GradientCounter, "#F9C22F", "#FD3D3D"}, {WhiteHalfTransparent, "#FFFFFF7F"}, {DarkRed, "#8B304C"},
           {GrayHalfTransparent, "#7780B17F"}, {LightBlue, "#73FDFC"}, {LightRed, "#FF6B70"})

}  // namespace game
