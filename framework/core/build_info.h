// Version information.
#pragma once
#include <string>
#include "runtime/base/fields.h"

namespace Norvane {

// Generated at build time.
struct BuildInfo {
    FIELDS(buildVersion, buildDate)
    static BuildInfo Instance();
    std::string buildVersion = "n/a", buildDate = "n/a";
};

// Tracks whether the server has a newer patch or newer tables.
class AppConfig {
public:
    void UpdateServerInfo(const std::string& serverPatchVersion, int serverTableVersion);
    std::string GetVersionInfo() const;  // "v1.2.0_p3_t45"

    std::string PatchVersion = "1.0.0.0";
    int TableVersion = 0;
    bool NeedUpdatePatch = false, NeedUpdateTable = false;
};

}  // namespace Norvane
