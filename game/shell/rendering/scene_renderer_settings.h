// Applies a scene's own fog while it is enabled, and restores the previous fog afterwards.
#pragma once
#include <optional>
#include "runtime/draw/stage/lighting.h"

namespace game {

using namespace rt;

class SceneRendererSettings : public Component {
    COMPONENT(SceneRendererSettings, Component)
    FIELDS(fogSettings)

public:
    FogSettings fogSettings;

private:
    void OnEnable() override;
    void OnDisable() override;

    std::optional<FogSettings> defaultFogSettings;
    bool defaultActive = false;
};

}  // namespace game
