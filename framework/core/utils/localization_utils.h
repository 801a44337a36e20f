#pragma once
#include "runtime/device/device.h"

namespace Norvane {

struct LocalizationUtils {
    // The language code used by the servers and in localized addresses: "kr", "jp", ...; "en" for unsupported languages.
    static std::string_view GetCountryCode(rt::SystemLanguage language);
};

}  // namespace Norvane
