// A blurred picture behind a part of the interface. It asks for one over the event bus, and stays hidden until somebody answers.
#pragma once
#include "game/common.h"
#include "runtime/object/component.h"

namespace Norvane {
class EventArguments;
}
namespace rt {
class CanvasGroup;
class CanvasLayer;
class RawImage;
}  // namespace rt

namespace game {

class AvendelBlur : public Component {
    COMPONENT(AvendelBlur, Component)
    FIELDS(Image, Canvas, CanvasGroup, UseOldTexture)

public:
    static constexpr int shared = -1;      // the id of the picture that all may use
    static inline bool ForceBlur = false;  // the next one that asks gets its own all the same

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void Show(bool on);
    void OnPicture(const EventArguments& answer);

    Ref<RawImage> Image;
    Ref<CanvasLayer> Canvas;
    Ref<rt::CanvasGroup> CanvasGroup;  // this one and the canvas may be none
    bool UseOldTexture = false;
    bool blur = false;  // a picture is still to be asked for
    int id = 0;         // under which it was; 0: no answer counts
};

}  // namespace game
