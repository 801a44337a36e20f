// The template of a screen, and the copies that were made of it.
#pragma once
#include <memory>
#include <string>
#include <vector>
#include "framework/core/asset_request.h"

namespace rt {
class Template;
}

namespace Norvane {

class UIAssetContainer : public Entity, public std::enable_shared_from_this<UIAssetContainer> {
public:
    UIAssetContainer(std::string uiAssetName, const Type& screenClass, Norvane::CacheMethod cacheMethod);
    // What is in memory is there inside the call; whoever hears of it may ask for this very container.
    void Load();
    bool IsLoading() const { return !sample; }
    void OnCompleted(Action<> call) { onCompleted.push_back(std::move(call)); }
    int Waiting() const { return int(onCompleted.size()); }

    // The component of that class on a copy that is not shown yet: always the same one while it lives, or a new one.
    Component& GetUICanvas(Object& parent, const Type& wanted);
    Component& GetInstance(Object& parent, const Type& wanted);
    // Closes and destroys the copies. Who still waits for one hears nothing more.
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
