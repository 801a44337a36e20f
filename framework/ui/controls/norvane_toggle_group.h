// Toggles that belong together: tabs, of which exactly one is on; tabs that may all be off; or a choice of several.
#pragma once
#include <vector>
#include "runtime/base/action.h"
#include "runtime/object/object.h"

namespace Norvane {

using namespace rt;

class NorvaneToggle;

class NorvaneToggleGroup : public Component {
    COMPONENT(NorvaneToggleGroup, Component)
    FIELDS(AllowSwitchOff, AllowMultiSelect, MultiSelectMax, toggles, toggleMouldcast)

public:
    NorvaneToggle& Add();  // a new one, from the sample if there is one
    void Add(NorvaneToggle& toggle);
    void AddAndBind(NorvaneToggle& toggle, int handlerId);
    void Remove(NorvaneToggle& toggle);
    void RemoveAllToggle();  // destroys them
    void ResetAllToggle();   // switches them off

    // As if it had been tapped.
    void NotifyToggles(int toggleIndex);
    void NotifyToggles(NorvaneToggle& toggle);

    bool ManualBlock() const { return manualBlock; }
    void SetManualBlock(bool block);  // of all that are off

    // In the order that they have everywhere. What is destroyed is no member any more.
    const std::vector<Ref<NorvaneToggle>>& Toggles();
    NorvaneToggle& operator[](int index) { return *Toggles().at(std::size_t(index)); }
    int Count() { return int(Toggles().size()); }
    int IndexOf(const NorvaneToggle& toggle);
    int SelectCount();  // those that are on and can be seen

    // Raised by taps alone, also by one that changes nothing: before the toggles change, and with place and state afterwards.
    Event<NorvaneToggle&> OnValueChanged;
    Event<int, bool> OnToggleValueChanged;

    bool AllowSwitchOff = false, AllowMultiSelect = false;
    int MultiSelectMax = 0;  // where none need be on: once so many are, the others are blocked; 0 for no limit
    Ref<Object> toggleMouldcast;

protected:
    void SetUp() override;

private:
    void CheckBlocks();
    void CheckBlocksBeforeChange();

    std::vector<Ref<NorvaneToggle>> toggles;
    bool manualBlock = false;
};

}  // namespace Norvane
