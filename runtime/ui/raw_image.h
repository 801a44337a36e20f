// Shows a region of a texture, such as a video frame, a photo or a render texture.
#pragma once
#include "runtime/draw/texture.h"
#include "runtime/ui/graphic.h"

namespace rt {

class RawImage : public Graphic {
    COMPONENT(RawImage, Graphic)
    FIELDS(texture, part)

public:
    const TexturePtr& GetTexture() const { return texture; }
    void SetTexture(TexturePtr to) { Change(texture, std::move(to)); }

    void Paint(Painter& painter) override;

private:
    TexturePtr texture;
    Rect part{0, 0, 1, 1};  // texture coordinates from the lower left
};

}  // namespace rt
