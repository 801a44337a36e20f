// A picture as the game uses it: a part of a texture, or drawn anew at every size.
#pragma once
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/content/content.h"

namespace rt {

class Painter;
class Texture;

class Sprite : public Content {
public:
    static const ContentKind rtContent;

    Sprite() = default;
    // The whole texture, or a part of it in pixels from its lower left corner. A pixel is a canvas unit.
    explicit Sprite(Shared<const Texture> texture);
    Sprite(Shared<const Texture> texture, Rect pixels);

    Vector2 size{100, 100};  // its own, in canvas units
    Vector2 pivot{0.5f, 0.5f};
    Shared<const Texture> texture;  // none if it is drawn
    Rect area{0, 0, 1, 1};                   // of the texture, 0 to 1 from the lower left
    Vector4 border;                          // left, bottom, right, top: what keeps its size when the picture is stretched

    virtual void Paint(Painter& painter, Rect to, Color tint) const;
};
using SpritePtr = Shared<Sprite>;

// Its pixels as a texture of their own. What is drawn gets a pixel for each unit.
Shared<Texture> CopyPixels(const Sprite& sprite);

// One picture with many sprites in it. JSON beside its file names them:
// {"sprites": [{"name": "frame", "area": [0, 64, 32, 32], "border": [8, 8, 8, 8]}]}
// Templates use them as pictures by "atlas/frame".
class SpriteAtlas : public Content {
public:
    static const ContentKind rtContent;
    SpritePtr Get(const std::string& name) const;  // none if it has no such sprite
    std::map<std::string, SpritePtr> sprites;
    bool standIn = false;  // without a file: every sprite is there, each with its own stand-in
};

}  // namespace rt
