#include "framework/ui/ui_asset_container.h"

#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/layouts/placeholder_screen.h"

namespace Norvane {
namespace {

Component* Find(const Object& object, const Type& wanted) {
    if (auto* found = object.Get(wanted)) return found;
    for (auto& child : object.Children())
        if (auto* found = Find(*child, wanted)) return found;
    return nullptr;
}

Component& Take(const Object& copy, const Type& wanted) {
    if (auto* found = Find(copy, wanted)) return *found;
    throw std::logic_error(copy.name + " is not a " + wanted.name);
}

void Release(const Ref<Object>& copy) {
    if (!copy) return;
    try {
        if (auto* screen = copy->IsActive() ? copy->GetInChildren<UICanvasBase>() : nullptr) screen->CloseAtOnce();
    } catch (const std::exception& e) { LogError(copy->name + " failed while it was closed: " + e.what()); }
    if (copy) copy->Destroy();
}

}  // namespace

UIAssetContainer::UIAssetContainer(std::string uiAssetName, const Type& screenClass, Norvane::CacheMethod cacheMethod)
    : CacheMethod(cacheMethod), name(std::move(uiAssetName)), screenClass(screenClass) {}

void UIAssetContainer::Load() {
    // Permanent, because this container controls the release itself.
    loader = AssetLoader::AssetRequest<Template>(name, CacheMethod::Permanent, &screenClass);
    loader->OnCompleted({this, &UIAssetContainer::OnLoaded})->Load();
}

// A request always yields a screen: a template that fails to load or has the wrong class is replaced by a placeholder.
void UIAssetContainer::OnLoaded() {
    auto loaded = loader->Result();
    if (loaded && !Find(*loaded->object, screenClass)) {
        LogError(name + " has no " + screenClass.name);
        loaded = nullptr;
    }
    if (!loaded) loaded = MakeShared<Template>(MakePlaceholder(screenClass));
    sample = std::move(loaded);
    // A callback may release this container, which drops the remaining callbacks.
    for (auto keep = shared_from_this(); !onCompleted.empty();) {
        auto call = onCompleted.front();
        onCompleted.erase(onCompleted.begin());
        try {
            call();
        } catch (const std::exception& e) { LogError(name + " failed when it was delivered: " + e.what()); }
    }
}

// Runs Awake and deactivates the copy, so it can be filled before it is shown.
Object& UIAssetContainer::MakeCopy(Object& parent) const {
    auto& copy = Instantiate(*sample->object, &parent);
    copy.name = name;
    copy.SetActive(true);
    copy.SetActive(false);
    return copy;
}

Component& UIAssetContainer::GetUICanvas(Object& parent, const Type& wanted) {
    if (!uniqueInstance) uniqueInstance = &MakeCopy(parent);
    return Take(*uniqueInstance, wanted);
}

Component& UIAssetContainer::GetInstance(Object& parent, const Type& wanted) {
    std::erase_if(listInstance, [](auto& copy) { return !copy; });
    return Take(*listInstance.emplace_back(&MakeCopy(parent)), wanted);
}

void UIAssetContainer::ReleaseAsset() {
    onCompleted.clear();
    Norvane::Release(std::exchange(uniqueInstance, {}));
    for (auto& copy : std::exchange(listInstance, {})) Norvane::Release(copy);
    if (IsLoading()) loader->Cancel();
    else loader->Release();
}

}  // namespace Norvane
