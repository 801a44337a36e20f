// Enumeration helpers: member order and attributes.
//
//  ENUM(ERarity, Blue, Gold)
//  ATTRIBUTES(ERarity, StringAttribute, {Blue, "1503"}, {Gold, "1504"})
//  ATTRIBUTES(ERarity, TextColorAttribute, {Gold, "#FBCA56", "#E49C49"})
//
//  EnumUtils::Attribute<StringAttribute>(ERarity::Gold)->Value
//
// Declare one ATTRIBUTES line per attribute class, directly below the enumeration.
#pragma once
#include <algorithm>
#include <typeinfo>
#include "framework/forward.h"
#include "runtime/base/enumeration.h"

#define ATTRIBUTES(Enum, Class, ...)                                            \
    inline const Class* RtAttribute(Enum member, const Class*) {                \
        using enum Enum;                                                        \
        static const ::Norvane::AttributeOf<Enum, Class> all[] = {__VA_ARGS__}; \
        for (auto& one : all)                                                   \
            if (one.member == member) return &one.attribute;                    \
        return nullptr;                                                         \
    }

namespace Norvane {

template <class E, class T> struct AttributeOf {
    template <class... Made> constexpr AttributeOf(E member, const Made&... made) : member(member), attribute(made...) {}
    E member;
    T attribute;
};

// A member of any enumeration. Equal numbers of two enumerations are different keys.
struct EnumKey {
    template <class E>
        requires std::is_enum_v<E>
    EnumKey(E value) : type(&typeid(E)), value(static_cast<long long>(value)) {}
    friend bool operator==(const EnumKey& a, const EnumKey& b) { return a.value == b.value && *a.type == *b.type; }

    const std::type_info* type;
    long long value;
};

struct DescriptionAttribute {
    std::string_view Description;
};

class EnumUtils {
public:
    // In ascending order.
    template <Enumerated E> static const std::vector<E>& AllValues() {
        static const std::vector<E> all = [] {
            std::vector<E> values;
            for (auto& entry : EnumerationOf<E>().Entries()) values.push_back(E(entry.value));
            std::ranges::stable_sort(values);
            return values;
        }();
        return all;
    }
    // The index in AllValues, or -1 for a non-member.
    template <Enumerated E> static int Index(E source) {
        auto& all = AllValues<E>();
        auto found = std::ranges::find(all, source);
        return found == all.end() ? -1 : int(found - all.begin());
    }
    template <class E> static int Number(E source) { return static_cast<int>(source); }

    // Returns null if the member has no such attribute.
    template <class T, Enumerated E> static const T* Attribute(E source) {
        return RtAttribute(source, static_cast<const T*>(nullptr));
    }
    // Defaults to the member's name.
    template <Enumerated E> static std::string_view Description(E source) {
        if constexpr (requires(const DescriptionAttribute* tag) { RtAttribute(source, tag); })
            if (auto* found = Attribute<DescriptionAttribute>(source)) return found->Description;
        return NameOf(source);
    }

    // The member at the given offset. Past either end it clamps, or with cycleable jumps to the other end.
    template <Enumerated E> static E Move(E source, int offset, bool cycleable = false) {
        auto& all = AllValues<E>();
        int last = int(all.size()) - 1, i = Index(source) + offset;
        if (i < 0) i = cycleable ? last : 0;
        else if (i > last) i = cycleable ? 0 : last;
        return all[std::size_t(i)];
    }
    template <Enumerated E> static E MoveNext(E source, bool cycleable = false) { return Move(source, 1, cycleable); }
    template <Enumerated E> static E MovePrev(E source, bool cycleable = false) { return Move(source, -1, cycleable); }
};

// The next member, wrapping around.
struct EnumExtension {
    template <Enumerated E> static E NextValue(E enumVal) { return EnumUtils::MoveNext(enumVal, true); }
};

}  // namespace Norvane
