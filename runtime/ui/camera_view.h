// Shows the live image of a 3D camera on a canvas, at the resolution of its rectangle.
#pragma once
#include "runtime/draw/camera.h"
#include "runtime/draw/texture.h"
#include "runtime/ui/graphic.h"

namespace rt {

// The camera needs `offscreen`, and usually a layer of its own and a transparent background.
class CameraView : public Graphic {
    COMPONENT(CameraView, Graphic)
    FIELDS(camera)

public:
    Ref<Camera> camera;
    void Paint(Painter& painter) override;

private:
    TexturePtr image;
};

}  // namespace rt
