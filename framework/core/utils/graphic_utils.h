// Creates textures from cameras, sprites and other textures.
#pragma once
#include "framework/forward.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"

namespace Norvane {

class GraphicUtils {
public:
    // At the screen's size times scaleSample. The texture stays blank without a display.
    static TexturePtr GenerateScreenShot(const Camera& camera, float scaleSample = 1);
    static TexturePtr GenerateScreenShot(const Camera& camera, int width, int height);
    static TexturePtr GenerateBlurredTexture(const Texture& source, int radius = 2, int iterations = 2);

    // Returns null for a null texture.
    static SpritePtr GenerateSprite(const TexturePtr& texture, Vector2 pivot = {0.5f, 0.5f});

    static TexturePtr CreateSolidColorTexture(Color colour, int width = 1, int height = 1);
    static TexturePtr GenerateNewSize(const Texture& source, int width, int height);

    // Also sets the descendants, as far as each level has a sprite renderer. Accepts null.
    static void SetAllSpriteSortingOrder(rt::SpriteRenderer* spriteRenderer, int sortingOrder);

    // Unused interface (docs/architecture.md)
    static SpritePtr GenerateBlurredScreenShot(const Camera& camera, float scaleSample = 1);
    static TexturePtr GenerateTexture2D(const SpritePtr& sprite) { return sprite ? CopyPixels(*sprite) : nullptr; }
};

}  // namespace Norvane
