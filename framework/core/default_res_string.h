// Built-in texts, used until the message table has been downloaded.
#pragma once
#include <string>
#include <vector>
#include "runtime/base/format.h"
#include "runtime/device/device.h"

namespace Norvane {

struct DefaultResString {
    // Formats the text with the arguments. An unknown id or a format error is logged and returns the id.
    static std::string Get(const std::string& id, rt::SystemLanguage language, const std::vector<rt::FormatArg>& args = {});
};

}  // namespace Norvane
