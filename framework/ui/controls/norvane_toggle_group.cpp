/*
 * Keeps the ordered list of toggles and decides, on each tap, which of them are on and which are
 * blocked. A tap arrives through NotifyToggles, which raises the first event, sets the toggles,
 * raises the second event and then applies the block rules. Toggles hold a reference back to the
 * group, so they can join in Start and leave in OnDestroy.
 */
#include "framework/ui/controls/norvane_toggle_group.h"

#include "framework/ui/controls/norvane_toggle.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace Norvane {

REGISTER(NorvaneToggleGroup)

// Sets the back references, so a template only has to list the toggles.
void NorvaneToggleGroup::SetUp() {
    for (auto& toggle : Toggles())
        if (!toggle->toggleGroup) toggle->toggleGroup = this;
}

const std::vector<Ref<NorvaneToggle>>& NorvaneToggleGroup::Toggles() {
    // Calling this can shrink the list, so loops that run handlers must not hold on to the
    // returned reference.
    std::erase_if(toggles, [](auto& toggle) { return !toggle; });
    return toggles;
}

int NorvaneToggleGroup::IndexOf(const NorvaneToggle& toggle) {
    auto& all = Toggles();
    auto found = std::ranges::find(all, &toggle, &Ref<NorvaneToggle>::get);
    return found == all.end() ? -1 : int(found - all.begin());
}

int NorvaneToggleGroup::SelectCount() {
    return int(std::ranges::count_if(Toggles(), [](auto& toggle) { return toggle->GetObject().IsActive() && toggle->IsOn(); }));
}

void NorvaneToggleGroup::Add(NorvaneToggle& toggle) {
    if (IndexOf(toggle) >= 0) return;
    CheckBlocksBeforeChange();
    toggles.push_back(&toggle);
}

void NorvaneToggleGroup::AddAndBind(NorvaneToggle& toggle, int handlerId) {
    if (IndexOf(toggle) >= 0) return;
    toggle.handlerId = handlerId;
    toggle.BindToggleGroup(*this);
}

NorvaneToggle& NorvaneToggleGroup::Add() {
    auto& object = toggleMouldcast ? Instantiate(*toggleMouldcast, &GetObject()) : Object::Create("toggle", &GetObject());
    auto& toggle = object.GetOrAdd<NorvaneToggle>();
    toggle.BindToggleGroup(*this);
    object.SetActive(true);
    return toggle;
}

void NorvaneToggleGroup::Remove(NorvaneToggle& toggle) {
    bool destroyed = !Ref<NorvaneToggle>(&toggle);  // a destroyed toggle has already left the list
    // A destroyed toggle has to get past this test: its selection is gone, and the others may need
    // unblocking. With a limit of 2 and two toggles on, destroying one brings the count to 1.
    if (!destroyed && IndexOf(toggle) < 0) return;
    CheckBlocksBeforeChange();
    std::erase(toggles, Ref<NorvaneToggle>(&toggle));
}

void NorvaneToggleGroup::RemoveAllToggle() {
    // The list is emptied first, so a Remove call from a dying toggle cannot alter the sequence
    // being walked.
    for (auto& toggle : std::exchange(toggles, {}))
        if (toggle) toggle->GetObject().Destroy();
}

// Handlers may modify the list, so this and the functions below iterate over a copy.
void NorvaneToggleGroup::ResetAllToggle() {
    for (auto& toggle : std::vector(Toggles()))
        if (toggle) toggle->SetIsOn(false);
    CheckBlocks();
}

void NorvaneToggleGroup::NotifyToggles(int toggleIndex) {
    // "Index out of range"
    if (toggleIndex >= Count()) {
        LogWarning(Format("toggleIndex={0} 超過 toggles.Count()={1}", toggleIndex, Count()));
        return;
    }
    if (toggleIndex >= 0) NotifyToggles((*this)[toggleIndex]);
}

void NorvaneToggleGroup::NotifyToggles(NorvaneToggle& clicked) {
    // Remove leaves the toggle's reference to the group in place, so a removed toggle still sends
    // its clicks here. It flips alone, without group events.
    if (IndexOf(clicked) < 0) {
        clicked.SetIsOn(!clicked.IsOn());
        LogWarning(Format("::{0}:: toggle={1} isn't included.", GetType().name, clicked.Name()));
        return;
    }
    OnValueChanged(clicked);
    if (AllowMultiSelect) {
        clicked.SetIsOn(!clicked.IsOn());
    } else {
        // Must be computed before the loop changes the count. Without AllowSwitchOff the clicked
        // toggle ends up on. With it, a lone selected toggle goes off, but if a and b are both on,
        // tapping a gives a count of 2, so a stays on and b goes off.
        bool on = !AllowSwitchOff || SelectCount() > 1 || !clicked.IsOn();
        for (auto& toggle : std::vector(Toggles()))
            if (toggle) toggle->SetIsOn(toggle.get() == &clicked && on);
    }
    // The index is looked up again because handlers may have changed the list; it is -1 if the
    // toggle has left.
    OnToggleValueChanged(IndexOf(clicked), clicked.IsOn());
    CheckBlocks();
}

void NorvaneToggleGroup::SetManualBlock(bool block) {
    manualBlock = block;
    CheckBlocks();
}

void NorvaneToggleGroup::CheckBlocksBeforeChange() {
    // Without a rule in force, running the check would lift blocks set directly on toggles that
    // are off.
    if ((AllowSwitchOff && MultiSelectMax > 0) || manualBlock) CheckBlocks();
}

void NorvaneToggleGroup::CheckBlocks() {
    bool blocked = (AllowSwitchOff && MultiSelectMax > 0 && SelectCount() >= MultiSelectMax) || manualBlock;
    for (auto& toggle : std::vector(Toggles()))
        if (toggle && !toggle->IsOn() && toggle->IsBlocked() != blocked) toggle->SetIsBlocked(blocked);
}

}  // namespace Norvane
