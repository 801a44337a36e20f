#include "runtime/motion/graphic_tweens.h"

#include "runtime/motion/tween_run.h"

namespace rt {

Tween ColorTo(const Ref<Graphic>& what, Color to, double seconds) {
    static constexpr auto property = MethodsProperty<&Graphic::GetColor, &Graphic::SetColor>();
    return NewTween(what, property, nullptr, to, seconds);
}

Tween FadeTo(const Ref<Graphic>& what, float alpha, double seconds) {
    static constexpr TweenProperty property{
        [](void* target, const void*, Numbers& to) { to = static_cast<Graphic*>(target)->GetColor().a; },
        [](void* target, const void*, const Numbers& from) {
            auto& graphic = *static_cast<Graphic*>(target);
            Color color = graphic.GetColor();
            color.a = float(from.at[0]);
            graphic.SetColor(color);
        }};
    return NewTween(what, property, nullptr, alpha, seconds);
}

Tween FadeTo(const Ref<CanvasGroup>& what, float alpha, double seconds) {
    static constexpr auto property = MethodsProperty<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>();
    return NewTween(what, property, nullptr, alpha, seconds);
}

}  // namespace rt
