#include "game/battle/effects/visual_effects_locator.h"

namespace game {

REGISTER(VisualEffectsLocator)

void VisualEffectsLocator::GenerateDefaultEffects() {
    Records records;
    for (auto& record : hierarchyInfo)
        if (std::ranges::count(defaultPrefabs, record.sourceName)) records.push_back(record);
    InstantiateVisualEffects(records, {});
}

void VisualEffectsLocator::InstantiateVisualEffects(std::string_view vfxNamePrefix, std::string_view vfxNameSuffix,
                                                    Handler onAssetReadyHandler) {
    Records records;
    for (auto& record : hierarchyInfo)
        if (record.sourceName.starts_with(vfxNamePrefix) && record.sourceName.ends_with(vfxNameSuffix)) records.push_back(record);
    InstantiateVisualEffects(records, std::move(onAssetReadyHandler));
}

void VisualEffectsLocator::InstantiateVisualEffects(const Records& vfxInfoGroup, Handler onAssetReadyHandler) {
    if (vfxInfoGroup.empty()) {
        onAssetReadyHandler(std::vector<Ref<Object>>());
        return;
    }
    std::vector<std::string> addresses;
    for (auto& record : vfxInfoGroup) addresses.push_back(record.sourceName);
    auto place = [this, onAssetReadyHandler](AssetListRequest<Template>& request) {
        std::vector<Ref<Object>> copies;
        for (auto& effect : request.Result()) {
            auto& copy = Instantiate(*effect->object);
            copy.name = effect->object->name;
            copies.emplace_back(&copy);
            UpdateHierarchyState(copy.GetTransform());
        }
        onAssetReadyHandler(copies);
    };
    AssetLoader::AssetListRequest<Template>(std::move(addresses), EMergeMode::Union, CacheMethod::CacheUntilSceneExit)
        ->OnCompleted({this, place})
        ->Load();
}

void VisualEffectsLocator::UpdateHierarchyState(Transform& source) {
    auto record = std::ranges::find(hierarchyInfo, source.GetObject().name, &HierarchyInformation::sourceName);
    if (record == hierarchyInfo.end()) return;
    auto& base = record->root ? record->root->GetObject() : GetObject();
    std::string_view path = record->hierarchyPath;
    if (path.ends_with('/')) path.remove_suffix(1);
    auto* parent = path.empty() ? nullptr : base.Find(path);
    source.GetObject().SetParent(parent ? parent : &base, false);
    source.SetLocalPosition(record->localPosition);
    source.SetLocalRotation(Quaternion::Euler(record->localEulerAngles));
    source.SetLocalScale({1, 1, 1});
    source.GetObject().SetActive(true);
}

}  // namespace game
