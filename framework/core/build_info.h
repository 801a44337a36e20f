// What the program knows of its own version.
#pragma once
#include <string>
#include "runtime/base/fields.h"

namespace Norvane {

// Written when the program is built.
struct BuildInfo {
    FIELDS(buildVersion, buildDate)
    static BuildInfo Instance();
    std::string buildVersion = "n/a", buildDate = "n/a";
};

// Whether the servers have something newer.
class AppConfig {
public:
    void UpdateServerInfo(const std::string& serverPatchVersion, int serverTableVersion);
    std::string GetVersionInfo() const;  // "v1.2.0_p3_t45"

    std::string PatchVersion = "1.0.0.0";
    int TableVersion = 0;
    bool NeedUpdatePatch = false, NeedUpdateTable = false;
};

}  // namespace Norvane
