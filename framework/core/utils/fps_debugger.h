// Settings of the frame rate display.
#pragma once
#include <string>
#include "framework/core/utils/norvane_gui_style.h"
#include "runtime/base/enumeration.h"
#include "runtime/object/component.h"

namespace Norvane {

ENUM(EScreenCorner, TopLeft, TopRight, BottomLeft, BottomRight)

// Unused interface (docs/architecture.md)
struct FPSInfo {
    std::string fps;
    // Opaque black until another color is assigned.
    Color color{0, 0, 0, 1};
};

// Unused interface (docs/architecture.md)
class FPSDebugger : public Component {
    COMPONENT(FPSDebugger, Component)
    FIELDS(screenCorner, updateInterval, showGUI, goodPerformanceColor, warningPerformanceColor, badPerformanceColor,
           targetFrameRate, fontsize)

public:
    EScreenCorner screenCorner = EScreenCorner::BottomLeft;
    float updateInterval = 0.5f;  // seconds
    bool showGUI = true;
    // The float divisors matter: with integers, 235 / 255 and 4 / 255 would both be 0.
    Color goodPerformanceColor{0, 1, 0, 1}, warningPerformanceColor{1, 235 / 255.f, 4 / 255.f, 1},
        badPerformanceColor{1, 0, 0, 1};
    // Only the first of these two is listed in FIELDS; count, like deltaTime, info, guiStyle and
    // guiRect below, is working state and not a setting.
    int targetFrameRate = 0, count = 0;
    float deltaTime = 0;
    // Listed in FIELDS, although it stands among the members that are not.
    int fontsize = 20;
    FPSInfo info;
    GUIStyle guiStyle;
    Rect guiRect;
};

}  // namespace Norvane
