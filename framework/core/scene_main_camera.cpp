/*
 * On Awake, corrects the object's tag, publishes this component as the instance and silences a
 * listener on the same object.
 */
#include "framework/core/scene_main_camera.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/camera.h"
#include "runtime/media/audio_source.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(SceneMainCamera)

void SceneMainCamera::Awake() {
    if (GetObject().tag != "MainCamera") {
        LogError("主照相機的tag需要設定成MainCamera");
        GetObject().tag = "MainCamera";
    }
    instance = this;
    // Adds a camera if there is none, because Cam() dereferences this.
    cam = &GetObject().GetOrAdd<Camera>();
    if (auto* listener = Get<AudioListener>()) listener->SetEnabled(false);  // the music's own one hears
}

}  // namespace Norvane
