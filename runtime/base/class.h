// Reflection for classes that are instantiated by name: components and polymorphic field values.
#pragma once
#include <array>
#include <charconv>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include "runtime/base/each.h"
#include "runtime/base/fields.h"
#include "runtime/base/reflected.h"

namespace rt {

// The argument of a handler that a layout names: the calling control and a constant.
struct CallArgument {
    Reflected* sender = nullptr;
    std::string_view constant;
};
struct Method {
    const char* name;
    void (*call)(Reflected& object, const CallArgument& argument);
};

// The frame hooks that a component overrides; only those are called.
enum Hook : unsigned {
    HasUpdate = 1,
    HasLateUpdate = 2,
    HasFixedUpdate = 4,
    HasStart = 8,
    HasChildrenChanged = 16,
    HasRectChanged = 32,
    HasLayoutDone = 64
};

struct Class {
    const Type* base;
    Reflected* (*create)();
    std::span<const Method> methods;  // excluding inherited ones
    unsigned hooks;
};
const Method* FindMethod(const Type& type, std::string_view name);  // includes inherited methods

template <class C>
concept MadeByName = requires { typename C::RtBase; };

template <class V> V ConstantFrom(std::string_view text) {
    if constexpr (std::is_same_v<V, bool>) return text == "true" || text == "1";
    else if constexpr (std::is_enum_v<V>) return static_cast<V>(ConstantFrom<int>(text));
    else {
        V value{};
        std::from_chars(text.data(), text.data() + text.size(), value);
        return value;
    }
}
template <class C, class B, class R> void CallWith(C& c, R (B::*m)(), const CallArgument&) { (c.*m)(); }
template <class C, class B, class R, class A> void CallWith(C& c, R (B::*m)(A), const CallArgument& a) {
    using V = std::remove_cvref_t<A>;
    if constexpr (std::is_same_v<V, std::string>) (c.*m)(std::string(a.constant));
    else if constexpr (std::is_arithmetic_v<V> || std::is_enum_v<V>) (c.*m)(ConstantFrom<V>(a.constant));
    else if constexpr (std::is_pointer_v<V>) (c.*m)(dynamic_cast<V>(a.sender));
    else if (auto* sender = dynamic_cast<V*>(a.sender)) (c.*m)(*sender);
}

struct MethodMaker {
    template <std::size_t n> static constexpr std::array<Method, n> Table(const Method (&all)[n]) { return std::to_array(all); }
};
template <class C> inline constexpr auto methodsOf = C::template RtMethods<C, MethodMaker>();

template <class C> constexpr Class ClassOf() {
    static_assert(std::is_same_v<typename C::RtSelf, C>, "COMPONENT or CLASS is missing");
    static_assert(std::is_base_of_v<typename C::RtBase, C>, "COMPONENT or CLASS names a wrong parent");
    Class description{&C::RtBase::rtType, nullptr, {}, C::template RtHooks<C>()};
    if constexpr (!std::is_abstract_v<C>) description.create = []() -> Reflected* { return new C; };
    if constexpr (requires { requires std::is_same_v<typename C::RtMethodsOf, C>; }) description.methods = methodsOf<C>;
    return description;
}
template <class C> inline constexpr Class classOf = ClassOf<C>();

}  // namespace rt

// The first line of a class that is instantiated by name. FIELDS must follow, even if empty.
#define CLASS(Name, Parent) \
public:                     \
    using RtSelf = Name;    \
    using RtBase = Parent;  \
    RT_GET_TYPE(Name)       \
    template <class C> static constexpr unsigned RtHooks() { return 0; }

// The methods that layouts and animation events may call.
#define METHODS(...)            \
    using RtMethodsOf = RtSelf; \
    template <class C, class Make> static constexpr auto RtMethods() { return Make::Table({RT_EACH(RT_METHOD, __VA_ARGS__)}); }
#define RT_METHOD(f) {#f, [](::rt::Reflected& c, const ::rt::CallArgument& a) { ::rt::CallWith(static_cast<C&>(c), &C::f, a); }},
