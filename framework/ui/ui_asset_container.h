// Holds a screen's template and its instances.
#pragma once
#include <memory>
#include <string>
#include <vector>
#include "framework/core/asset_request.h"
#include "framework/forward.h"

namespace Norvane {

class UIAssetContainer : public Entity, public std::enable_shared_from_this<UIAssetContainer> {
public:
    UIAssetContainer(std::string uiAssetName, const Type& screenClass, Norvane::CacheMethod cacheMethod);
    // A cached template is delivered inside the call, and a callback may request this same container.
    void Load();
    bool IsLoading() const { return !sample; }
    void OnCompleted(Action<> call) { onCompleted.push_back(std::move(call)); }
    int Waiting() const { return int(onCompleted.size()); }

    // Return the wanted component of an inactive instance: the shared one, or a new one.
    Component& GetUICanvas(Object& parent, const Type& wanted);
    Component& GetInstance(Object& parent, const Type& wanted);
    // Closes and destroys the instances. Pending callbacks are dropped.
    void ReleaseAsset();

    const Norvane::CacheMethod CacheMethod;

private:
    void OnLoaded();
    Object& MakeCopy(Object& parent) const;

    const std::string name;
    const Type& screenClass;
    Shared<Norvane::AssetRequest<Template>> loader;
    Shared<Template> sample;
    std::vector<Action<>> onCompleted;
    Ref<Object> uniqueInstance;
    std::vector<Ref<Object>> listInstance;
};

}  // namespace Norvane
