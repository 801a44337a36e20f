// A value that tells who is interested when it becomes another one.
#pragma once
#include <utility>
#include "runtime/base/action.h"

namespace Norvane {

using namespace rt;

// Numbers and records are compared by value, so a record declares its operator== as default. Lists, decks and view-models
// are held as List or shared_ptr, and only another object is another value: one that was changed in place and is set again
// tells nobody, unless IsForceUpdate is on.
template <class T> class BindableProperty {
public:
    using ValueChangedHandler = Action<const T&, const T&>;  // the old value, and the new one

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
