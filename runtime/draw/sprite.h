// An image for the UI: a region of a texture, or a subclass that paints itself at any size.
#pragma once
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/content/content.h"
#include "runtime/forward.h"

namespace rt {

class Sprite : public Content {
public:
    static const ContentKind rtContent;

    Sprite() = default;
    // The whole texture, or a region in pixels from its lower left corner. One pixel is one canvas unit.
    explicit Sprite(Shared<const Texture> texture);
    Sprite(Shared<const Texture> texture, Rect pixels);

    Vector2 size{100, 100};  // native size in canvas units
    Vector2 pivot{0.5f, 0.5f};
    Shared<const Texture> texture;  // null for a procedural sprite
    Rect area{0, 0, 1, 1};          // texture coordinates from the lower left
    Vector4 border;                 // nine-slice border: left, bottom, right, top

    virtual void Paint(Painter& painter, Rect to, Color tint) const;
};
using SpritePtr = Shared<Sprite>;

// Copies the sprite into a new texture. A procedural sprite is rendered at one pixel per unit.
Shared<Texture> CopyPixels(const Sprite& sprite);

// One image containing many sprites, described by a JSON sidecar file:
// {"sprites": [{"name": "frame", "area": [0, 64, 32, 32], "border": [8, 8, 8, 8]}]}
// Templates refer to them as "atlas/frame".
class SpriteAtlas : public Content {
public:
    static const ContentKind rtContent;
    SpritePtr Get(const std::string& name) const;  // null if absent
    std::map<std::string, SpritePtr> sprites;
    bool isPlaceholder = false;  // no file: Get returns a placeholder for any name
};

}  // namespace rt
