// Textures made from what is seen, from sprites, or from other textures.
#pragma once
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"

namespace rt {
class Camera;
}

namespace Norvane {

using namespace rt;

class GraphicUtils {
public:
    // In the size of the screen, or a part of it. Without a display they stay empty.
    static TexturePtr GenerateScreenShot(const Camera& camera, float scaleSample = 1);
    static TexturePtr GenerateScreenShot(const Camera& camera, int width, int height);
    static SpritePtr GenerateBlurredScreenShot(const Camera& camera, float scaleSample = 1);
    static TexturePtr GenerateBlurredTexture(const Texture& source, int radius = 2, int iterations = 2);

    // None makes none.
    static SpritePtr GenerateSprite(const TexturePtr& texture, Vector2 pivot = {0.5f, 0.5f});
    static TexturePtr GenerateTexture2D(const SpritePtr& sprite) { return sprite ? CopyPixels(*sprite) : nullptr; }

    static TexturePtr CreateSolidColorTexture(Color colour, int width = 1, int height = 1);
    static TexturePtr GenerateNewSize(const Texture& source, int width, int height);
};

}  // namespace Norvane
