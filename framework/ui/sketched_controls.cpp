// How the framework's controls and screens are put together where there is no template.
#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_empty_button.h"
#include "framework/ui/controls/norvane_multi_state_image.h"
#include "framework/ui/controls/norvane_slider.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/sub_canvas_base.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {
namespace {

void EquipEmpty(Component&, const ControlParts&) {}
void EquipText(Component& text, const ControlParts& parts) { SetReference(text, "targetText", parts.face); }
void EquipImage(Component& image, const ControlParts& parts) { SetReference(image, "baseImage", parts.face); }

void EquipClickable(Component& control, const ControlParts& parts) {
    SetReference(control, "targetImage", parts.face);
    SetReference(control, "sensorGraphic", parts.face);
    SetReference(control, "labelText", parts.text);
}

void EquipToggle(Component& control, const ControlParts& parts) {
    EquipClickable(control, parts);
    auto& toggle = static_cast<NorvaneToggle&>(control);
    toggle.OnObject = parts.on;
    toggle.OffObject = parts.off;
    toggle.togglePlaceable = true;
}

// Samples are no members: their copies join when they come.
void AddToggles(Component& group, Object& object) {
    if (!object.ActiveSelf()) return;
    if (object.Get<NorvaneToggle>()) SetReference(group, "toggles", &object);
    for (auto& child : object.Children()) AddToggles(group, *child);
}
void EquipGroup(Component& group, const ControlParts& parts) { AddToggles(group, *parts.face); }

void EquipBar(Component& bar, const ControlParts& parts) {
    SetReference(bar, "barRange", parts.range);
    SetReference(bar, "barMask", parts.range);
}
void EquipDoubleBar(Component& bar, const ControlParts& parts) {
    SetReference(bar, "barRange", parts.range);
    SetReference(bar, "bar1Mask", parts.range);
}
// It stands at its lower end until it gets a value.
void EquipSlider(Component& slider, const ControlParts& parts) {
    parts.range->Get<RectMask>()->SetPadding({});
    rt::RectTransform::Of(*parts.range->Get<RectMask>()).SetAnchors({0, 0}, {0, 1});
    SetReference(slider, "barMask", parts.range);
    SetReference(slider, "bar", parts.fill);
    SetReference(slider, "barImage", parts.fill);
    SetReference(slider, "handle", parts.handle);
    auto& handle = parts.handle->Get<Image>()->GetRectTransform();
    handle.SetAnchors({0, 0.5f}, {0, 0.5f});
    handle.SetAnchoredPosition({});
}

void EquipScreen(Component& screen, const ControlParts& parts) {
    if (parts.picture) SetReference(screen, "listIgnoreSafeArea", parts.picture);
}

[[maybe_unused]] const bool all[] = {
    AddControl(NorvaneText::rtType, ControlKind::Text, EquipText),
    AddControl(NorvaneMultiStateImage::rtType, ControlKind::Picture, EquipImage),
    AddControl(NorvaneButton::rtType, ControlKind::Button, EquipClickable),
    AddControl(NorvaneEmptyButton::rtType, ControlKind::Button, EquipEmpty),
    AddControl(NorvaneToggle::rtType, ControlKind::Toggle, EquipToggle),
    AddControl(NorvaneToggleGroup::rtType, ControlKind::Tabs, EquipGroup),
    AddControl(NorvaneBar::rtType, ControlKind::Bar, EquipBar),
    AddControl(NorvaneDoubleBar::rtType, ControlKind::Bar, EquipDoubleBar),
    AddControl(NorvaneSlider::rtType, ControlKind::Slider, EquipSlider),
    AddControl(UICanvasBase::rtType, ControlKind::Panel, EquipScreen),
    AddControl(SubCanvasBase::rtType, ControlKind::Panel, EquipEmpty),
    AddMethodButton(NorvaneButton::rtType),
    AddSketchHints(UICanvasBase::rtType, {.back = "GetBackButtonClick"}),
};

}  // namespace
}  // namespace Norvane
