/*
 * Holds the one device record, derives the safe area from its insets and maps language tags to
 * values.
 */
#include "runtime/device/device.h"

#include "runtime/ui/canvas.h"

namespace rt {

Device& ThisDevice() {
    static Device device;
    return device;
}

Rect Device::SafeArea() const {
    Vector2 screen = ScreenPixels();
    // On a 1000 by 2000 screen, insets of 10, 20, 30 and 40 leave 960 by 1940 at (10, 20).
    return {safeAreaInsets.x, safeAreaInsets.y, screen.x - safeAreaInsets.x - safeAreaInsets.z,
            screen.y - safeAreaInsets.y - safeAreaInsets.w};
}

SystemLanguage LanguageOf(std::string_view tag) {
    using enum SystemLanguage;
    static constexpr std::pair<std::string_view, SystemLanguage> languages[] = {
        {"en", English},  {"fr", French}, {"de", German},  {"id", Indonesian}, {"it", Italian},
        {"ja", Japanese}, {"ko", Korean}, {"es", Spanish}, {"th", Thai},       {"vi", Vietnamese}};
    // "ko_KR.UTF-8" becomes "ko". The whole part is compared, so "kok" is not Korean.
    auto language = tag.substr(0, tag.find_first_of("-_."));
    for (auto& [name, value] : languages)
        if (name == language) return value;
    if (language != "zh") return Unknown;
    for (auto* variant : {"TW", "HK", "MO", "Hant"})
        if (tag.find(variant) != tag.npos) return ChineseTraditional;
    // A bare "zh" stays unspecific; "zh-Hans-CN" is simplified.
    return tag == "zh" ? Chinese : ChineseSimplified;
}

}  // namespace rt
