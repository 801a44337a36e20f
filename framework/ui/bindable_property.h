// An observable value: notifies its handlers when it changes.
#pragma once
#include <utility>
#include "framework/forward.h"
#include "runtime/base/action.h"

namespace Norvane {

// Numbers and records are compared by value, so a record needs a defaulted operator==. Lists, decks and view-models are held
// as List or Shared and are compared by identity: setting one that was modified in place notifies no handler, unless
// IsForceUpdate is on.
template <class T> class BindableProperty {
public:
    using ValueChangedHandler = Action<const T&, const T&>;  // old value, new value

    const T& Value() const { return value; }
    void SetValue(T to) {
        if (!IsForceUpdate && value == to) return;
        // The handlers get copies: they may set the property again, or destroy its owner.
        T old = std::exchange(value, to);
        OnValueChanged(old, to);
    }

    bool IsForceUpdate = false;
    Event<const T&, const T&> OnValueChanged;

private:
    T value{};
};

}  // namespace Norvane
