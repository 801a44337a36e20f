// The machine, as the game knows it. The window fills this in and does what is set here; without a window the values
// simply stand, and tests set them as they like.
#pragma once
#include <string>
#include "runtime/base/enumeration.h"
#include "runtime/base/math.h"

namespace rt {

// Stored by the game as numbers.
ENUM(SystemLanguage, Chinese = 6, English = 10, French = 14, German = 15, Indonesian = 20, Italian = 21, Japanese = 22,
     Korean = 23, Spanish = 34, Thai = 36, Vietnamese = 39, ChineseSimplified = 40, ChineseTraditional = 41, Unknown = 42)

// A language tag such as "ko-KR", "zh_TW" or "en".
SystemLanguage LanguageOf(std::string_view tag);

struct Device {
    float dpi = 160;
    Vector4 covered;  // left, bottom, right, top: pixels that a notch or round corners take from the screen
    SystemLanguage language = SystemLanguage::Korean;
    std::string graphics = "none";  // the name of what draws
    std::string model = "headless";
    std::string platform = "Android";  // which the game's store and servers take it for
    std::string version = "1.0.0";     // of the game
    int quality = 0;
    double frameRate = 60;  // at most
    bool sleeps = true;     // the screen goes dark when nobody touches it
    std::string clipboard;
    bool hasBrowser = false;    // else addresses are only noted
    std::string openedAddress;  // the last one

    Rect SafeArea() const;  // in pixels of the screen, whose size ScreenPixels tells
};
Device& ThisDevice();

}  // namespace rt
