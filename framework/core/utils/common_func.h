// Identifiers of this device, and a search by name.
#pragma once
#include <string>
#include <string_view>
#include "framework/forward.h"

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

    // Searches depth first, unlike Object::FindAnywhere, which prefers direct children. Null if there is no such descendant.
    static Object* GetGObjChildByName(const Object& source, std::string_view name);
};

}  // namespace Norvane
