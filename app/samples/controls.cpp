/*
 * Gives the sample controls their behavior and registers them with the sketching code. A click on
 * a toggle flips it or, below SampleTabs, goes to Choose, which calls SetOn on each toggle of the
 * group. SetOn stores the state, updates the looks and then tells the listeners, in that order, so
 * they see the finished change.
 */
#include "app/samples/controls.h"

#include "runtime/base/type.h"
#include "runtime/standin/controls.h"

namespace samples {

REGISTER(SampleButton)
REGISTER(SampleToggle)
REGISTER(SampleTabs)
REGISTER(SampleBar)
REGISTER(SampleModel)

using namespace rt;

[[maybe_unused]] static const bool sketched[] = {
    AddControl(SampleButton::rtType, ControlKind::Button, [](Component&, const ControlParts&) {}),
    AddControl(SampleToggle::rtType, ControlKind::Toggle,
               [](Component& toggle, const ControlParts& parts) {
                   // The names must match those in the class's FIELDS, since the references are
                   // set by string.
                   SetReference(toggle, "onLook", parts.on);
                   SetReference(toggle, "offLook", parts.off);
               }),
    AddControl(SampleTabs::rtType, ControlKind::Tabs, [](Component&, const ControlParts&) {}),
    AddControl(SampleBar::rtType, ControlKind::Bar,
               [](Component& bar, const ControlParts& parts) { SetReference(bar, "fill", parts.fill); }),
    AddControl(SampleModel::rtType, ControlKind::Model, [](Component&, const ControlParts&) {}),
    AddMethodButton(SampleButton::rtType),
};

void SampleButton::OnPointerClick(const PointerEvent&) {
    clicked();
    for (auto& call : TemplateCalls(onClick)) call(*this);
}

void SampleToggle::Start() { Show(); }

void SampleToggle::Show() {
    if (onLook) onLook->SetActive(on);
    if (offLook) offLook->SetActive(!on);
}

void SampleToggle::SetOn(bool to) {
    // Choose relies on this return: it calls every toggle, but only those that really switch raise
    // changed.
    if (on == to) return;
    on = to;
    Show();
    changed(on);
    for (auto& call : TemplateCalls(onChanged)) call(*this);
}

void SampleToggle::OnPointerClick(const PointerEvent&) {
    if (auto* tabs = GetObject().GetInParents<SampleTabs>()) tabs->Choose(*this);
    else SetOn(!on);
}

void SampleBar::Set(float share) { fill->SetFillAmount(share); }

void SampleTabs::Start() {
    auto toggles = GetObject().GetAllInChildren<SampleToggle>(false);
    // A toggle that is already on is kept; otherwise the first one is chosen.
    if (!toggles.empty() && std::ranges::none_of(toggles, &SampleToggle::IsOn)) toggles[0]->SetOn(true);
}

void SampleTabs::Choose(SampleToggle& chosen) {
    // Goes in list order, so a newly chosen toggle may report before the old one is off.
    for (auto* toggle : GetObject().GetAllInChildren<SampleToggle>()) toggle->SetOn(toggle == &chosen);
}

}  // namespace samples
