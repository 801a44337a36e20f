/*
 * Reads the build's version record and takes over the patch and table versions that the server
 * reports, raising a flag for each one taken over.
 */
#include "framework/core/build_info.h"

#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/device/device.h"

namespace Norvane {

REGISTER(BuildInfo)

BuildInfo BuildInfo::Instance() { return rt::BuiltInOrDefault<BuildInfo>("DefaultRes/BuildInfo"); }

void AppConfig::UpdateServerInfo(const std::string& serverPatchVersion, int serverTableVersion) {
    // A different patch counts even if it is older, but tables count only when their number rises.
    if (serverPatchVersion != PatchVersion) {
        PatchVersion = serverPatchVersion;
        NeedUpdatePatch = true;
    }
    if (serverTableVersion > TableVersion) {
        TableVersion = serverTableVersion;
        NeedUpdateTable = true;
    }
}

std::string AppConfig::GetVersionInfo() const {
    auto patch = PatchVersion.substr(PatchVersion.rfind('.') + 1);  // the last of four parts
    return rt::Format("v{0}_p{1}_t{2}", rt::ThisDevice().version, patch, TableVersion);
}

}  // namespace Norvane
