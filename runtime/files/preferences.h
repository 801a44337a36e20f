// Small values that the program wants to find again. Saved inside the call, and readable by their owner only: the device id
// among them logs a guest in.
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
