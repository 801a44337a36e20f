/*
 * Creates, looks up and stores identifiers, and finds an object among the descendants of another.
 */
#include "framework/core/utils/common_func.h"

#include "runtime/base/log.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/files/preferences.h"
#include "runtime/object/object.h"

namespace Norvane {

CommonFunc::Guid CommonFunc::GetIntGuidString(const std::string& key, bool savePrefs) {
    Guid found{false, rt::Preferences::GetText(key)};
    if (found.guid.empty()) found = {true, CreateGuid()};
    // An id that was found is simply written back. Without savePrefs a new id is not stored, so
    // the next call for that key creates a different one.
    if (savePrefs) {
        rt::Preferences::SetText(key, found.guid);
        rt::LogInfo("Save guid: key=" + key);
    }
    return found;
}

std::string CommonFunc::CreateGuid() {
    rt::LogInfo("CreateGuid");
    return rt::RandomId();
}

Object* CommonFunc::GetGObjChildByName(const Object& source, std::string_view name) {
    for (auto& child : source.Children()) {
        // Only descendants are tested, not the source itself.
        if (child->name == name) return child.get();
        if (auto* found = GetGObjChildByName(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace Norvane
