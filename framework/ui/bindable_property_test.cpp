/*
 * Checks when a property notifies its handlers: on a real change, on a forced update, and safely
 * when a handler changes or destroys the property during the notification.
 */
#include "framework/ui/bindable_property.h"

#include <gtest/gtest.h>

#include "runtime/base/values.h"

namespace Norvane {
namespace {

struct Member {
    std::string name;
    int level = 0;
    List<int> badges;
    friend bool operator==(const Member&, const Member&) = default;
};

// Records each old and new value as a pair, so tests can check order and content together.
template <class T> struct Listener : Entity {
    void OnEvent(const T& from, const T& to) { received.push_back({from, to}); }
    std::vector<std::pair<T, T>> received;
};

TEST(BindableProperty, NotifiesOnlyOnChange) {
    Listener<int> listener;
    BindableProperty<int> number;
    number.SetValue(5);
    // Added after the first SetValue, so the change from 0 to 5 is not recorded.
    number.OnValueChanged += {&listener, &Listener<int>::OnEvent};
    number.SetValue(5);
    number.SetValue(6);
    number.IsForceUpdate = true;
    number.SetValue(6);
    EXPECT_EQ(listener.received, (std::vector<std::pair<int, int>>{{5, 6}, {6, 6}}));
    number.OnValueChanged -= {&listener, &Listener<int>::OnEvent};
    number.SetValue(7);
    EXPECT_EQ(listener.received.size(), 2u);
    EXPECT_EQ(number.Value(), 7);
}

TEST(BindableProperty, ComparesRecordsByValueAndListsByIdentity) {
    Listener<Member> listener;
    BindableProperty<Member> member;
    member.OnValueChanged += {&listener, &Listener<Member>::OnEvent};
    List<int> badges(std::vector{1, 2});
    member.SetValue({"Ann", 3, badges});
    member.SetValue({"Ann", 3, badges});
    EXPECT_EQ(listener.received.size(), 1u);
    member.SetValue({"Ann", 4, badges});
    // An equal list that is a different object counts as a change. The three notifications are the
    // first record, level 4 and this list.
    member.SetValue({"Ann", 4, List<int>(std::vector{1, 2})});
    EXPECT_EQ(listener.received.size(), 3u);
}

TEST(BindableProperty, AHandlerMaySetItAgainOrDestroyIt) {
    Entity owner;
    auto number = std::make_unique<BindableProperty<int>>();
    std::string received;
    auto onChanged = [&](const int&, const int& to) {
        if (to == 1) number->SetValue(2);
        if (to == 2) number.reset();
    };
    number->OnValueChanged += {&owner, onChanged};
    number->OnValueChanged +=
        {&owner, [&](const int& from, const int& to) { received += std::to_string(from) + std::to_string(to) + " "; }};
    // Setting 1 makes the first handler set 2, and that nested call finishes first: it destroys
    // the property, then the second handler adds "12 ". The outer call resumes with its own copies
    // and adds "01 ".
    number->SetValue(1);
    EXPECT_EQ(received, "12 01 ");
}

}  // namespace
}  // namespace Norvane
