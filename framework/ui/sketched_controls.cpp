// How the framework's controls and screens are put together where there is no template.
#include "framework/ui/controls/gesture/hit_areas.h"
#include "framework/ui/controls/list/norvane_scroll.h"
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
#include "runtime/standin/art/icons.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/standin/style.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/layout/grid_layout_group.h"
#include "runtime/ui/layout/line_layout_group.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {
namespace {

// For controls that need nothing from the parts, but still have to be listed in the table below.
void EquipEmpty(Component&, const ControlParts&) {}
// SetReference takes the field's name as a string, so a renamed field has to be changed here as
// well.
void EquipText(Component& text, const ControlParts& parts) { SetReference(text, "targetText", parts.face); }

// Nobody knows how many states there are, or what they look like: they differ in their colours. Backgrounds stay plain.
void EquipStates(Component& component, const ControlParts& parts) {
    constexpr int usual = 8;
    SetReference(component, "baseImage", parts.face);
    auto& image = static_cast<NorvaneMultiStateImage&>(component);
    Words name = SplitName(image.Name()), words = Meaning(name);
    // Decided by the words in the object's name: a background gets plain pictures, anything else
    // an emblem.
    bool ground = HasAny(name, "bg background frame deco bar");
    // Without an icon for the name there would be nothing to draw, so a general one stands in.
    if (!FindIcon(words)) words = {"item"};
    for (int i = 0; i < usual; ++i) {
        // The number gives each state a name of its own to draw from: an image called rank gets
        // rank0 to rank7.
        std::string state = image.Name() + std::to_string(i);
        image.targetSprites.push_back(ground ? DrawPicture("item_bg_" + state) : DrawEmblem(state, words));
    }
}

void EquipClickable(Component& component, const ControlParts& parts) {
    // Made once, on the first call, and shared by all clickable controls.
    static const auto grey = [] {
        auto material = std::make_shared<Material>();
        material->SetNumber("_GreyScale", 1);
        return material;
    }();
    // The cast is unchecked, so only types derived from NorvaneClickableBase may be listed with
    // this function.
    auto& control = static_cast<NorvaneClickableBase&>(component);
    control.grayScaleMaterial = grey;
    SetReference(control, "targetImage", parts.face);
    // The same graphic is both what changes its look and what senses the touch.
    SetReference(control, "sensorGraphic", parts.face);
    // The label is optional. GetOrAdd gives it a NorvaneText if the sketch has made only a plain
    // text.
    if (parts.text) control.labelText = &parts.text->GetOrAdd<NorvaneText>();
}

void EquipToggle(Component& control, const ControlParts& parts) {
    // A toggle is a clickable control too, so it needs the material and graphics before its own
    // two objects.
    EquipClickable(control, parts);
    auto& toggle = static_cast<NorvaneToggle&>(control);
    toggle.OnObject = parts.on;
    toggle.OffObject = parts.off;
    toggle.togglePlaceable = true;
}

// Samples are no members: their copies join when they come.
void AddToggles(Component& group, Object& object) {
    // An inactive object ends the walk for everything below it as well.
    if (!object.ActiveSelf()) return;
    if (object.Get<NorvaneToggle>()) SetReference(group, "toggles", &object);
    // Toggles may lie at any depth, for instance inside a layout object.
    for (auto& child : object.Children()) AddToggles(group, *child);
}
void EquipGroup(Component& group, const ControlParts& parts) { AddToggles(group, *parts.face); }

void EquipBar(Component& bar, const ControlParts& parts) {
    SetReference(bar, "barRange", parts.range);
    SetReference(bar, "barMask", parts.range);
}
// The second value shows through behind the first.
void EquipDoubleBar(Component& bar, const ControlParts& parts) {
    // Copied before the fills are faded, so the first bar keeps its full colours.
    auto& second = parts.face->Add(parts.range->Copy());
    second.SetAsFirst();
    // Only the fills of the copy change, so the two values can be told apart where they overlap.
    for (auto* fill : second.GetAllInChildren<Image>()) fill->SetColor(fill->GetColor().Faded(0.4f));
    SetReference(bar, "barRange", parts.range);
    SetReference(bar, "bar1Mask", parts.range);
    SetReference(bar, "bar2Mask", &second);
}
// Where it lies is chance, so it must not cover what can be pressed.
void EquipSensor(Component& sensor, const ControlParts&) { static_cast<Graphic&>(sensor).SetRaycastTarget(false); }

// It stands at its lower end until it gets a value.
void EquipSlider(Component& slider, const ControlParts& parts) {
    parts.range->Get<RectMask>()->SetPadding({});
    // Both anchors have x = 0, so the width no longer stretches with the parent, while the height
    // still does from 0 to 1.
    rt::RectTransform::Of(*parts.range->Get<RectMask>()).SetAnchors({0, 0}, {0, 1});
    SetReference(slider, "barMask", parts.range);
    SetReference(slider, "bar", parts.fill);
    SetReference(slider, "barImage", parts.fill);
    SetReference(slider, "handle", parts.handle);
    auto& handle = parts.handle->Get<Image>()->GetRectTransform();
    // The left edge at half the height; with a position of zero the handle sits exactly there.
    handle.SetAnchors({0, 0.5f}, {0, 0.5f});
    handle.SetAnchoredPosition({});
}

// Its cells stand in one line. What they are, only whoever fills it can say.
void EquipRecords(Component& component, const ControlParts& parts) {
    auto& records = static_cast<NorvaneScroll&>(component);
    // A grid would put several cells side by side, so a vertical line takes its place.
    if (auto* grid = parts.content->Get<GridLayoutGroup>()) {
        grid->Destroy();
        parts.content->AddComponent<VerticalLayoutGroup>().SetSpacing(style::gap);
    }
    // Read after the exchange above: what was a grid has no horizontal group and scrolls
    // vertically, like any other content without one.
    records.axis = parts.content->Get<HorizontalLayoutGroup>() ? Axis::Horizontal : Axis::Vertical;
    SetReference(records, "scroll", parts.face);
    SetReference(records, "layoutGroup", parts.content);
}

void EquipScreen(Component& screen, const ControlParts& parts) {
    // A screen without a background picture leaves the list as it is.
    if (parts.picture) SetReference(screen, "listIgnoreSafeArea", parts.picture);
}

// Only the calls matter, not the values: they run as static initialisers and register each class
// with its kind and the function that equips it. The functions cast without a check, so a class
// must be paired with one that fits its type.
[[maybe_unused]] const bool all[] = {
    AddControl(NorvaneText::rtType, ControlKind::Text, EquipText),
    AddControl(NorvaneMultiStateImage::rtType, ControlKind::Picture, EquipStates),
    AddControl(NorvaneButton::rtType, ControlKind::Button, EquipClickable),
    AddControl(NorvaneEmptyButton::rtType, ControlKind::Button, EquipEmpty),
    AddControl(NorvaneToggle::rtType, ControlKind::Toggle, EquipToggle),
    AddControl(NorvaneToggleGroup::rtType, ControlKind::Tabs, EquipGroup),
    AddControl(NorvaneBar::rtType, ControlKind::Bar, EquipBar),
    AddControl(NorvaneDoubleBar::rtType, ControlKind::Bar, EquipDoubleBar),
    AddControl(NorvaneSlider::rtType, ControlKind::Slider, EquipSlider),
    AddControl(EmptyGraphicSensor::rtType, ControlKind::Holder, EquipSensor),
    AddControl(NorvaneScroll::rtType, ControlKind::Scroll, EquipRecords),
    AddControl(UICanvasBase::rtType, ControlKind::Panel, EquipScreen),
    AddControl(SubCanvasBase::rtType, ControlKind::Panel, EquipEmpty),
    AddMethodButton(NorvaneButton::rtType),
    AddSketchHints(UICanvasBase::rtType, {.back = "GetBackButtonClick"}),
};

}  // namespace
}  // namespace Norvane
