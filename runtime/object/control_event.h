// An event of a UI control. It runs the calls listed in the template first, then the handlers added by code.
//
//   confirmButton->OnClick += {this, &UIShop::Buy};
//
// FIELDS serializes only the template calls, so only those are copied with the control.
#pragma once
#include "runtime/base/action.h"
#include "runtime/object/template_call.h"

namespace rt {

template <class... Args> class ControlEvent {
public:
    using RtStored = TemplateCalls;

    void operator+=(Action<Args...> handler) { handlers += std::move(handler); }
    void operator-=(const Action<Args...>& handler) { handlers -= handler; }
    void Clear() { handlers.Clear(); }  // keeps the template calls
    std::size_t CallCount() const { return calls.size(); }
    std::size_t HandlerCount() const { return handlers.Count(); }

    void operator()(Component& sender, Args... args) const {
        if (!calls.empty()) Call(sender, ValueText(args)...);
        handlers(args...);
    }
    // For events whose argument is the control itself.
    template <std::derived_from<Component> C>
        requires(sizeof...(Args) == 1)
    void operator()(C& control) const {
        (*this)(control, control);
    }

private:
    void Call(Component& sender, std::string_view value = {}) const {
        for (std::size_t i = 0; i < calls.size(); ++i) calls[i](&sender, value);
    }
    template <class V> static std::string ValueText(const V& value) {
        if constexpr (std::is_same_v<V, std::string>) return value;
        else if constexpr (std::is_arithmetic_v<V>) return std::to_string(value);
        else return {};
    }

    TemplateCalls calls;
    Event<Args...> handlers;
};

}  // namespace rt
