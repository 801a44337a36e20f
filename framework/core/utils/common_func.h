// Identifiers of this device.
#pragma once
#include <string>

namespace Norvane {

class CommonFunc {
public:
    struct Guid {
        bool created;  // else it was stored before
        std::string guid;
    };
    // The one that is stored under the key, or a new one. It may log a guest in: it appears in no log.
    static Guid GetIntGuidString(const std::string& key, bool savePrefs = false);
    static std::string CreateGuid();  // 32 hexadecimal digits
};

}  // namespace Norvane
