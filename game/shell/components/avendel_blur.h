// A blurred backdrop for part of the UI. Requests a texture over the event bus and stays hidden until one arrives.
#pragma once
#include "game/common.h"
#include "runtime/object/component.h"

namespace game {

class AvendelBlur : public Component {
    COMPONENT(AvendelBlur, Component)
    FIELDS(Image, Canvas, CanvasGroup, UseOldTexture)

public:
    static constexpr int shared = -1;  // id of the shared texture
    static constexpr double FADE_TIME = 0.3;
    static inline bool ForceBlur = false;  // the next request gets its own texture even with UseOldTexture

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void Show(bool on);
    void OnTexture(const EventArguments& response);

    Ref<RawImage> Image;
    Ref<CanvasLayer> Canvas;
    Ref<rt::CanvasGroup> CanvasGroup;  // optional, like Canvas
    bool UseOldTexture = false;
    bool blur = false;  // a texture must still be requested
    int id = 0;         // id of the request; 0 ignores all responses
};

}  // namespace game
