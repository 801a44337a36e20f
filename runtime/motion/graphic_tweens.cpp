/*
 * Builds tweens for the colors, alphas, fill amounts and text spacing of canvas graphics, and for
 * material properties. Each function pairs a getter with a setter and passes them on with the end
 * value and the duration. Fades of a color go through Fade, which adapts color accessors to a
 * single number, and the material offset and tiling go through VectorTo.
 */
#include "runtime/motion/graphic_tweens.h"

#include "runtime/motion/tween_run.h"

namespace rt {
namespace {

// Tweens the alpha of any color property.
template <class T, class Get, class Set> Tween Fade(T* what, Get get, Set set, float alpha, double seconds) {
    auto getAlpha = [get](T& t) { return get(t).a; };
    // Reads the color again at each write, so red, green and blue keep changes that other code
    // makes while the fade runs.
    auto setAlpha = [get, set](T& t, float a) {
        Color color = get(t);
        color.a = a;
        set(t, color);
    };
    return TweenTo(what, getAlpha, setAlpha, alpha, seconds);
}

Color MainColor(const Material& m) { return m.GetColor("_Color"); }
void SetMainColor(Material& m, Color to) { m.SetColor("_Color", to); }

}  // namespace

Tween ColorTo(const Ref<Graphic>& what, Color to, double seconds) {
    return MethodsTween<&Graphic::GetColor, &Graphic::SetColor>(what, to, seconds);
}
Tween FadeTo(const Ref<Graphic>& what, float alpha, double seconds) {
    // mem_fn makes the member functions callable as get(t) and set(t, color), the form in which
    // Fade uses them.
    return Fade(&*what, std::mem_fn(&Graphic::GetColor), std::mem_fn(&Graphic::SetColor), alpha, seconds);
}
Tween FadeTo(const Ref<CanvasGroup>& what, float alpha, double seconds) {
    return MethodsTween<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>(what, alpha, seconds);
}
Tween FillTo(const Ref<Image>& what, float amount, double seconds) {
    return MethodsTween<&Image::FillAmount, &Image::SetFillAmount>(what, amount, seconds);
}
Tween CharacterSpacingTo(const Ref<Label>& what, float spacing, double seconds) {
    auto get = [](Label& label) { return label.Style().characterSpacing; };
    return TweenTo(&*what, get, &Label::SetCharacterSpacing, spacing, seconds);
}

Tween ColorTo(const MaterialPtr& what, Color to, double seconds) {
    return TweenTo(what.get(), MainColor, SetMainColor, to, seconds);
}
Tween FadeTo(const MaterialPtr& what, float alpha, double seconds) {
    return Fade(what.get(), MainColor, SetMainColor, alpha, seconds);
}
Tween NumberTo(const MaterialPtr& what, std::string name, float to, double seconds) {
    // Both lambdas hold their own copy of the name, since the parameter is gone by the time the
    // tween runs.
    return TweenTo(
        what.get(), [name](Material& m) { return m.GetNumber(name); }, [name](Material& m, float v) { m.SetNumber(name, v); }, to,
        seconds);
}
Tween VectorTo(const MaterialPtr& what, std::string name, Vector4 to, double seconds) {
    return TweenTo(
        what.get(), [name](Material& m) { return m.GetVector(name); }, [name](Material& m, Vector4 v) { m.SetVector(name, v); },
        to, seconds);
}
Tween OffsetTo(const MaterialPtr& what, Vector2 to, double seconds) { return VectorTo(what, "_Offset", {to.x, to.y}, seconds); }
Tween TilingTo(const MaterialPtr& what, Vector2 to, double seconds) {
    // Gives a material without "_Tiling" a start of {1, 1}, so a tween to {3, 1} passes {2, 1}
    // halfway.
    if (what && !what->Has("_Tiling")) what->SetVector("_Tiling", {1, 1});
    return VectorTo(what, "_Tiling", {to.x, to.y}, seconds);
}

}  // namespace rt
