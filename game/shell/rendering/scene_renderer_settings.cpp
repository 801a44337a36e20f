#include "game/shell/rendering/scene_renderer_settings.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(SceneRendererSettings)

void SceneRendererSettings::OnEnable() {
    LogInfo("SceneRendererSettings: fog " + ToJson(fogOverride.settings) + ", scene fog " + ToJson(fogSettings));
    if (!fogSettings.IsSet()) {
        LogWarning("SceneRendererSettings: 需要設定此場景的預設fog");  // the scene needs a default fog
        return;
    }
    defaultFogSettings = fogOverride.settings;
    defaultActive = fogOverride.active;
    fogOverride = {fogSettings, true};
}

void SceneRendererSettings::OnDisable() {
    LogInfo("SceneRendererSettings: disabled");
    if (auto previous = std::exchange(defaultFogSettings, {})) fogOverride = {*previous, defaultActive};
}

}  // namespace game
