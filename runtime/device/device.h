// Device properties and settings. The window fills them in and applies changes; headless, they keep their defaults
// unless a test sets them.
#pragma once
#include <string>
#include "runtime/base/enumeration.h"
#include "runtime/base/math.h"

namespace rt {

// The numeric values are persisted.
ENUM(SystemLanguage, Chinese = 6, English = 10, French = 14, German = 15, Indonesian = 20, Italian = 21, Japanese = 22,
     Korean = 23, Spanish = 34, Thai = 36, Vietnamese = 39, ChineseSimplified = 40, ChineseTraditional = 41, Unknown = 42)

// Parses a language tag such as "ko-KR", "zh_TW" or "en".
SystemLanguage LanguageOf(std::string_view tag);

struct Device {
    float dpi = 160;
    Vector4 safeAreaInsets;  // safe-area insets in pixels: left, bottom, right, top
    SystemLanguage language = SystemLanguage::Korean;
    std::string graphics = "none";  // the GL renderer name
    std::string model = "headless";
    std::string platform = "Android";  // as reported to the store and the servers
    std::string version = "1.0.0";     // the game's version
    int quality = 0;
    double frameRate = 60;      // upper limit
    bool sleeps = true;         // allow the screen to sleep when idle
    bool hasBrowser = false;    // if false, URLs are only recorded
    std::string openedAddress;  // the last URL opened

    Rect SafeArea() const;  // in screen pixels
};
Device& ThisDevice();

}  // namespace rt
