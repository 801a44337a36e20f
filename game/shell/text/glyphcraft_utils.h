// Colors for labels, and numbers that count up to their value.
#pragma once
#include "framework/ui/controls/text/text_presets.h"
#include "game/common.h"
#include "runtime/motion/tween.h"

namespace game {

struct GlyphcraftUtils {
    static void SetColor(Label& source, DefaultTextColor textColor);  // from 1000 on it is a gradient
    static void SetColor(Label& source, Color color);

    // Unused interface (docs/architecture.md)

    // Counts from the number currently shown, or from the given start value.
    static Tween DOIntJump(Label& text, int endValue, float time);
    static Tween DOIntJump(Label& text, int startValue, int endValue, float time);
};

}  // namespace game
