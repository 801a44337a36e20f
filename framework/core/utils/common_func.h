// Identifiers of this device.
#pragma once
#include <string>

namespace Norvane {

class CommonFunc {
public:
    struct Guid {
        bool created;  // false if it was already stored
        std::string guid;
    };
    // Returns the id stored under the key, or a new one. It can log a guest in, so it is never logged.
    static Guid GetIntGuidString(const std::string& key, bool savePrefs = false);
    static std::string CreateGuid();  // 32 hexadecimal digits
};

}  // namespace Norvane
