// Persistent key-value settings. Every change is saved at once. The file is readable by its owner only, because the device
// id in it authenticates a guest.
#pragma once
#include <string>
#include <string_view>

namespace rt {

class Preferences {
public:
    static int GetInt(std::string_view key, int otherwise = 0);
    static std::string GetText(std::string_view key, std::string_view otherwise = {});
    static bool Has(std::string_view key);
    static void SetInt(std::string_view key, int value);
    static void SetText(std::string_view key, std::string_view value);
    static void Delete(std::string_view key);
    static void DeleteAll();
};

}  // namespace rt
