/*
 * Polls the content load of a request once a frame, passes the progress on to the request, and
 * files the ended load in assetLoaderMap before the request runs its callbacks. ReleaseAsset()
 * takes out one load, CleanUp() takes out those that are not permanent, and ReleaseAllAsset()
 * takes out the permanent ones as well.
 */
#include "framework/core/asset_manager.h"

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/bundles.h"

namespace Norvane {

REGISTER(EngineKeyloadManager)

const std::string& EngineKeyloadManager::RemoteLoadPath() { return Bundles::Base(); }

void EngineKeyloadManager::UpdateRemoteLoadPath(const std::string& sourceUrl) {
    // The slash is added here, so the source "content" gives the base "content/android".
    Bundles::SetBase(sourceUrl + "/" + BuildTarget);
    LogInfo("UpdateRemoteLoadPath=" + RemoteLoadPath());
}

Routine EngineKeyloadManager::LoadAssetAsync(Shared<AssetRequestBase> request) {
    AnyLoad load = request->Start();
    while (!load.Done()) {
        if (!request->isList) LogInfo(Format("Load Asset ({0}) Progress: {1}", request->Keys(), load.Fraction()));
        request->Report(load.Fraction());
        co_await NextFrame();
    }
    if (load.Status() != LoadStatus::Succeeded) {
        auto keys = request->Keys(), error = load.Error();
        Log(request->isList ? LogLevel::Error : LogLevel::Info,
            Format("Load Asset{3} ({0}) Failed: {1}\n{2}", request->TypeName(), keys, error, request->isList ? "s" : ""));
        Engine::EventManager()->SendEvent(EKeyloadEvent::VersionNotMatch, keys, error);
    }
    // The entry must exist before Finish(), which releases a cancelled request and thereby erases
    // the entry again. Entered afterwards, the released load would stay in the map. A failed load
    // takes the same path.
    assetLoaderMap[load] = request->CacheMethod();
    request->Finish(load);
}

void EngineKeyloadManager::ReleaseAsset(AnyLoad loader) {
    if (loader.Valid()) loader.Release();
    else LogWarning("ReleaseAsset: invalid loader");
    assetLoaderMap.erase(loader);
}

void EngineKeyloadManager::CleanUp() {
    std::erase_if(assetLoaderMap, [](auto& entry) {
        auto [loader, cacheMethod] = entry;
        if (cacheMethod == CacheMethod::Permanent) return false;
        if (loader.Valid()) loader.Release();
        return true;
    });
}

void EngineKeyloadManager::ReleaseAllAsset() {
    for (auto& [loader, cacheMethod] : std::exchange(assetLoaderMap, {})) {
        LogWarning("ReleaseAllAsset: " + loader.DebugName());
        if (loader.Valid()) loader.Release();
    }
}

}  // namespace Norvane
