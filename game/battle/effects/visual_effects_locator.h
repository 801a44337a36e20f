// Instantiates the effects recorded on a model at their places in its hierarchy.
#pragma once
#include "game/shell/rendering/hierarchy_information.h"
#include "game/ui/screen.h"

namespace game {

class VisualEffectsLocator : public Component {
    COMPONENT(VisualEffectsLocator, Component)
    FIELDS(defaultPrefabs, hierarchyInfo)

public:
    using Records = std::vector<HierarchyInformation>;
    using Handler = Action<const std::vector<Ref<Object>>&>;  // receives an empty list if no record matched

    void GenerateDefaultEffects();
    void InstantiateVisualEffects(std::string_view vfxNamePrefix, std::string_view vfxNameSuffix, Handler onAssetReadyHandler);
    void InstantiateVisualEffects(const Records& vfxInfoGroup, Handler onAssetReadyHandler);
    void UpdateHierarchyState(Transform& source);

    std::vector<std::string> defaultPrefabs;
    Records hierarchyInfo;
};

}  // namespace game
