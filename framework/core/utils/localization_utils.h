#pragma once
#include "runtime/device/device.h"

namespace Norvane {

struct LocalizationUtils {
    // What the servers and the addresses of translated content call a language: "kr", "jp", and "en" for all without a code.
    static std::string_view GetCountryCode(rt::SystemLanguage language);
};

}  // namespace Norvane
