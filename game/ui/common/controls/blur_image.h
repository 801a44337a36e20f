// Shows a blurred capture of what is behind a window. It captures once each time it is enabled.
#pragma once
#include "game/ui/screen.h"
#include "runtime/draw/blur_source.h"

namespace game {

class BlurImage : public Component {
    COMPONENT(BlurImage, Component)
    FIELDS(Image, ImageSource, CanvasGroup, IgnoreTimeScale, FadeTime)

public:
    RawImage& TargetImage() const { return *Image; }
    float FadeSeconds() const { return FadeTime; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Routine Capture();

    Ref<RawImage> Image;
    Ref<BlurSource> ImageSource;       // defaults to the UI camera's
    Ref<rt::CanvasGroup> CanvasGroup;  // optional: fades the capture in
    bool IgnoreTimeScale = false;
    float FadeTime = 0.3f;
    Tween fade;
};

}  // namespace game
