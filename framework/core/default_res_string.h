// The few texts that come with the program, for as long as the game's own have not been downloaded.
#pragma once
#include <string>
#include <vector>
#include "runtime/base/format.h"
#include "runtime/device/device.h"

namespace Norvane {

struct DefaultResString {
    // The text with its {0}, {1} ... filled. What cannot be found or filled is logged, and answered with the id.
    static std::string Get(const std::string& id, rt::SystemLanguage language, const std::vector<rt::Writable>& args = {});
};

}  // namespace Norvane
