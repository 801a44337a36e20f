// The command line. A play script adds its own options in its first line:  # options: --player veteran
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/device/device.h"

namespace app {

extern const char* const usage;

struct UsageError : std::runtime_error {
    using runtime_error::runtime_error;
};

struct Options {
    std::string scene = "bootup";
    std::string script, shots, record;
    std::string scriptText;  // read only once, because a pipe can be
    std::string content, data;
    std::string player;
    std::string pack, index;
    std::string battle;
    int seeds = 0, soak = 0, newcomerDays = 0;
    std::string habits = "ordinary";
    std::optional<rt::SystemLanguage> language;
    bool help = false, headless = false, embeddedServer = true;
    rt::Vector2 size{1280, 720};
    double seconds = 0;  // 0: run until the player quits
};

// Reads the script's first line, then the arguments, which override it. Throws UsageError.
Options ParseOptions(const std::vector<std::string>& arguments);

}  // namespace app
