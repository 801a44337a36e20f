// Tweens for canvas graphics and materials.
#pragma once
#include "runtime/motion/tween.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace rt {

Tween ColorTo(const Ref<Graphic>& what, Color to, double seconds);
Tween FadeTo(const Ref<Graphic>& what, float alpha, double seconds);
Tween FadeTo(const Ref<CanvasGroup>& what, float alpha, double seconds);
Tween FillTo(const Ref<Image>& what, float amount, double seconds);
Tween CharacterSpacingTo(const Ref<Label>& what, float spacing, double seconds);

// Affects every user of the material. The main color is "_Color".
Tween ColorTo(const MaterialPtr& what, Color to, double seconds);
Tween FadeTo(const MaterialPtr& what, float alpha, double seconds);
Tween NumberTo(const MaterialPtr& what, std::string name, float to, double seconds);
Tween VectorTo(const MaterialPtr& what, std::string name, Vector4 to, double seconds);
// Texture offset and tiling.
Tween OffsetTo(const MaterialPtr& what, Vector2 to, double seconds);
Tween TilingTo(const MaterialPtr& what, Vector2 to, double seconds);

}  // namespace rt
