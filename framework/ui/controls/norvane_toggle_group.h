// A group of toggles: radio tabs, tabs that may all be off, or a multiple choice.
#pragma once
#include <vector>
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/object/object.h"

namespace Norvane {

class NorvaneToggleGroup : public Component {
    COMPONENT(NorvaneToggleGroup, Component)
    FIELDS(AllowSwitchOff, AllowMultiSelect, MultiSelectMax, toggles, toggleMouldcast)

public:
    NorvaneToggle& Add();  // creates one, from toggleMouldcast if that is set
    void Add(NorvaneToggle& toggle);
    void AddAndBind(NorvaneToggle& toggle, int handlerId);
    void Remove(NorvaneToggle& toggle);
    void RemoveAllToggle();  // destroys them
    void ResetAllToggle();   // switches them off

    // Acts as if the toggle had been tapped.
    void NotifyToggles(int toggleIndex);
    void NotifyToggles(NorvaneToggle& toggle);

    void SetManualBlock(bool block);  // blocks every toggle that is off

    // In index order. Destroyed toggles are dropped.
    const std::vector<Ref<NorvaneToggle>>& Toggles();
    NorvaneToggle& operator[](int index) { return *Toggles().at(std::size_t(index)); }
    int Count() { return int(Toggles().size()); }
    int IndexOf(const NorvaneToggle& toggle);
    int SelectCount();  // toggles that are on and active

    // Raised on every tap: the first before the toggles change, the second afterwards with the index and the state.
    Event<NorvaneToggle&> OnValueChanged;
    Event<int, bool> OnToggleValueChanged;

    bool AllowSwitchOff = false, AllowMultiSelect = false;
    int MultiSelectMax = 0;  // with AllowSwitchOff: at this many selections the rest are blocked; 0 for no limit
    Ref<Object> toggleMouldcast;

protected:
    void SetUp() override;

private:
    void CheckBlocks();
    void CheckBlocksBeforeChange();

    std::vector<Ref<NorvaneToggle>> toggles;
    bool manualBlock = false;

public:
    // Unused interface (docs/architecture.md)
    bool ManualBlock() const { return manualBlock; }
};

}  // namespace Norvane
