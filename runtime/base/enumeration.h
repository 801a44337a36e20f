// Reflection for enumerations: names and values at run time.
#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <vector>

namespace rt {

class Enumeration {
public:
    struct Entry {
        std::string_view name;
        std::int64_t value;
    };
    Enumeration(std::string_view name, std::string_view members, void (*declare)());

    const std::string_view name;
    const std::vector<Entry>& Entries() const { return entries; }
    const Entry* Find(std::int64_t value) const;
    const Entry* Find(std::string_view name) const;

private:
    std::vector<Entry> entries;
};

// ENUM declares one Member per enumerator, so the compiler evaluates each initializer again.
class Member {
public:
    Member();
    Member(std::int64_t value);
    operator std::int64_t() const { return value; }

private:
    std::int64_t value;
};

template <class E>
concept Enumerated = std::is_enum_v<E> && requires(E e) { RtEnumeration(e); };
template <Enumerated E> const Enumeration& EnumerationOf() { return RtEnumeration(E{}); }
template <Enumerated E> std::string_view NameOf(E e) {
    auto* found = EnumerationOf<E>().Find(static_cast<std::int64_t>(e));
    return found ? found->name : "";
}

// Associates texts, sizes or colors with enumerators:
// constexpr Attached<ERarity, std::string_view> rarityMessages[] = {{ERarity::Blue, "1503"}, ...};
template <class E, class T> struct Attached {
    E member;
    T value;
};
template <class E, class T, std::size_t N>
constexpr const T* Find(const Attached<E, T> (&all)[N], std::type_identity_t<E> member) {
    for (auto& one : all)
        if (one.member == member) return &one.value;
    return nullptr;
}

}  // namespace rt

#define ENUM(Name, ...) ENUM_OF(int, Name, __VA_ARGS__)
#define ENUM_OF(Stored, Name, ...)            \
    enum class Name : Stored { __VA_ARGS__ }; \
    RT_ENUMERATION(inline, Name, __VA_ARGS__)
#define INNER_ENUM(Name, ...)              \
    enum class Name : int { __VA_ARGS__ }; \
    RT_ENUMERATION(friend, Name, __VA_ARGS__)
// A template, so that files which only use the enumeration do not compile the list.
#define RT_ENUMERATION(scope, Name, ...)                                                                 \
    template <class M = ::rt::Member> scope const ::rt::Enumeration& RtEnumeration(Name) {               \
        static const ::rt::Enumeration all(#Name, #__VA_ARGS__, [] { [[maybe_unused]] M __VA_ARGS__; }); \
        return all;                                                                                      \
    }
