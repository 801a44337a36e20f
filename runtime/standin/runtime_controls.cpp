// How the controls of the runtime itself are sketched.
#include "runtime/base/type.h"
#include "runtime/draw/texture.h"
#include "runtime/motion/skeleton.h"
#include "runtime/object/object.h"
#include "runtime/standin/art/surface.h"
#include "runtime/standin/controls.h"
#include "runtime/ui/image.h"
#include "runtime/ui/input_field.h"
#include "runtime/ui/label.h"
#include "runtime/ui/layout/line_layout_group.h"
#include "runtime/ui/raw_image.h"
#include "runtime/ui/scroll_view.h"

namespace rt {
namespace {

// Not the same as passing no function: without one, the fields of the class would be sketched.
void Nothing(Component&, const ControlParts&) {}

// Its own texture comes later; the picture beneath shows until then.
void EquipRawImage(Component& image, const ControlParts&) {
    // One texture serves all raw images.
    static const auto clear = std::make_shared<Texture>(1, 1);
    static_cast<RawImage&>(image).SetTexture(clear);
}

// The drawn figure becomes its data, until code gives it another.
void EquipSkeleton(Component& skeleton, const ControlParts& parts) {
    auto data = std::make_shared<Record<SkeletonData>>();
    auto* image = parts.face->Get<Image>();
    // The sprite has to be read before the next line replaces it. The face must therefore carry an
    // Image.
    data->value.picture = image->GetSprite();
    image->SetSprite(DrawSurface(style::nothing));
    static_cast<SkeletonGraphic&>(skeleton).SetData(data);
}

void EquipInput(Component& input, const ControlParts& parts) {
    // The names must match those in the field's FIELDS list, or SetReference throws.
    SetReference(input, "label", parts.text);
    SetReference(input, "placeholder", parts.hint);
}

void EquipScroll(Component& component, const ControlParts& parts) {
    auto& scroll = static_cast<ScrollView&>(component);
    // Only a horizontal group on the content makes it scroll sideways; with another layout, or no
    // content, it scrolls up and down. The builder finishes the parts before it equips their
    // control, so the group is there by now.
    scroll.horizontal = parts.content && parts.content->Get<HorizontalLayoutGroup>();
    scroll.vertical = !scroll.horizontal;
    SetReference(scroll, "viewport", parts.viewport);
    SetReference(scroll, "content", parts.content);
}

// The array exists for its initializers, which register the classes before main begins.
[[maybe_unused]] const bool all[] = {
    AddControl(Label::rtType, ControlKind::Text, Nothing),
    AddControl(Image::rtType, ControlKind::Picture, Nothing),
    AddControl(RawImage::rtType, ControlKind::Picture, EquipRawImage),
    AddControl(SkeletonGraphic::rtType, ControlKind::Model, EquipSkeleton),
    AddControl(InputField::rtType, ControlKind::Input, EquipInput),
    AddControl(ScrollView::rtType, ControlKind::Scroll, EquipScroll),
};

}  // namespace
}  // namespace rt
