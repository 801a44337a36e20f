// Runs content requests and tracks which results are held until scene exit and which permanently.
#pragma once
#include <map>
#include "framework/core/asset_request.h"
#include "framework/forward.h"

namespace Norvane {

ENUM(EKeyloadEvent, DownloadFailed, VersionNotMatch)

class IAssetManager : public IService {
public:
    static constexpr std::string_view Name = "IAssetManager";
    virtual void UpdateRemoteLoadPath(const std::string& sourceUrl) = 0;
    virtual Routine LoadAssetAsync(Shared<AssetRequestBase> request) = 0;
    virtual void ReleaseAsset(AnyLoad loader) = 0;
    virtual void ReleaseAllAsset() = 0;
};

class EngineKeyloadManager : public PermanentService<IAssetManager> {
    COMPONENT(EngineKeyloadManager, PermanentService<IAssetManager>)
    FIELDS()

public:
    static constexpr const char* BuildTarget = "android";  // on every platform

    static const std::string& RemoteLoadPath();
    void CleanUp() override;
    void UpdateRemoteLoadPath(const std::string& sourceUrl) override;
    Routine LoadAssetAsync(Shared<AssetRequestBase> request) override;
    void ReleaseAsset(AnyLoad loader) override;
    void ReleaseAllAsset() override;

private:
    std::map<AnyLoad, CacheMethod> assetLoaderMap;  // every finished load that is still held, failed ones too
};

}  // namespace Norvane
