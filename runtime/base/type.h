// Run-time type descriptions for serialization and copying, built at compile time.
// Include this only to use REGISTER or to serialize a type without FIELDS.
#pragma once
#include <array>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <typeinfo>
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/shared.h"
#include "runtime/base/values.h"
#include "runtime/forward.h"

namespace rt {

enum class Kind : unsigned char {
    Bool,
    Signed,
    Unsigned,
    Float,
    Double,
    Text,
    Bytes,
    Color,
    Record,
    Array,
    List,
    Map,
    Set,
    Pointer,
    Maybe,
    Polymorphic,  // a polymorphic value with its class name
    Reference,    // to an object or component of the same tree
    Content,      // an asset, given by its address
    Raw,          // unparsed JSON
    UnusedField,
    Time,
    RawMsgpack  // MessagePack only
};

struct Key {
    std::string_view text;
    std::int64_t number = 0;
};
using Visit = void (*)(void* context, const Key& key, const void* value);

struct Field {
    const char* name;
    const Type* type;
    std::size_t offset;
    const char* key = nullptr;        // if it differs from the name
    const char* writeKey = nullptr;   // if it differs from the key
    std::size_t (*base)() = nullptr;  // for a base class: returns its offset
    unsigned char flags = 0;
    int from = 1;
};

struct Type {
    Kind kind;
    std::size_t size;
    const char* name = "";
    const Type* element = nullptr;  // for a Reference: the component type, or null for an Object
    const Type* key = nullptr;      // of maps and sets
    std::span<const Field> fields = {};
    const Enumeration& (*members)() = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;  // null: use memcpy
    void (*clear)(void*) = nullptr;                      // null for records
    void* (*add)(void*, const Key&) = nullptr;           // appends an entry, finds or inserts a key, or allocates a pointee
    void (*each)(const void*, void*, Visit) = nullptr;
    std::size_t count = 0;  // of a fixed array
    void (*afterRead)(void*) = nullptr;
    const ContentKind* content = nullptr;
    void (*adopt)(void*, Reflected* made) = nullptr;  // transfers ownership of a new value to a Polymorphic
    const Class* description = nullptr;               // for classes instantiated by name
    mutable const FieldTable* fieldTable = nullptr;   // built on first use

    // Whether this class is `other` or derives from it.
    bool Is(const Type& other) const {
        for (auto* type = this; type; type = type->description ? type->description->base : nullptr)
            if (type == &other) return true;
        return false;
    }
};

// The tag that selects the overload of Describe for a type.
template <class T> struct TypeTag {};

template <class T> struct Described {
    static const Type type;
};
template <class T> constinit const Type Described<T>::type = Describe(TypeTag<T>());

template <class T>
concept HasFields = requires { T::rtType; };
// A class may inherit its FIELDS only if it adds no data.
template <class T> constexpr bool LosesFields() {
    if constexpr (requires { typename FieldsOwner<T>; }) return __datasizeof(T) > __datasizeof(FieldsOwner<T>);
    else return false;
}
template <class T> constexpr const Type* TypeOf() {
    static_assert(!LosesFields<T>(), "this class adds members to its base, and needs FIELDS of its own");
    if constexpr (requires { typename T::RtStored; }) return TypeOf<typename T::RtStored>();  // stored as its first member
    else if constexpr (HasFields<T>) return &T::rtType;
    else return &Described<T>::type;
}

struct FieldMaker {
    struct Empty {};
    template <std::size_t n> static constexpr std::array<rt::Field, n> Table(const rt::Field (&all)[n]) {
        return std::to_array(all);
    }
    static constexpr std::array<rt::Field, 0> Table(Empty) { return {}; }
    template <class T, class... O> static constexpr rt::Field Field(const char* name, std::size_t offset, O... options) {
        rt::Field f{name, TypeOf<T>(), offset};
        (Apply(f, options), ...);
        return f;
    }
    template <class C, class B> static constexpr rt::Field Base() {
        return {"", &B::rtType, 0, nullptr, nullptr, [] {
                    alignas(C) static char room[sizeof(C)];
                    return std::size_t(reinterpret_cast<char*>(static_cast<B*>(reinterpret_cast<C*>(room))) - room);
                }};
    }

private:
    static constexpr void Apply(rt::Field& f, const char* key) { f.key = key; }
    static constexpr void Apply(rt::Field& f, field::WriteAs o) { f.writeKey = o.key; }
    static constexpr void Apply(rt::Field& f, field::From o) { f.from = o.number; }
    static constexpr void Apply(rt::Field& f, field::Flag o) { f.flags |= o; }
};

template <class C> inline constexpr auto fieldsOf = C::template RtFields<C, FieldMaker>();

// The part of the description that all types share.
template <class T> constexpr Type BasicType(Kind kind, const Type* element = nullptr) {
    Type type{.kind = kind, .size = sizeof(T), .element = element};
    if constexpr (!std::is_trivially_copyable_v<T> && std::is_copy_assignable_v<T>)
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    if constexpr (!HasFields<T>) type.clear = [](void* value) { *static_cast<T*>(value) = T(); };
    return type;
}

template <class C> constexpr Type RecordType(const char* name) {
    Type type = BasicType<C>(Kind::Record);
    type.name = name;
    type.fields = fieldsOf<C>;
    if constexpr (requires(C& c) { c.AfterRead(); }) type.afterRead = [](void* c) { static_cast<C*>(c)->AfterRead(); };
    if constexpr (MadeByName<C>) type.description = &classOf<C>;
    return type;
}

constexpr Type Describe(TypeTag<bool>) { return BasicType<bool>(Kind::Bool); }
constexpr Type Describe(TypeTag<float>) { return BasicType<float>(Kind::Float); }
constexpr Type Describe(TypeTag<double>) { return BasicType<double>(Kind::Double); }
constexpr Type Describe(TypeTag<std::string>) { return BasicType<std::string>(Kind::Text); }
constexpr Type Describe(TypeTag<RawJson>) { return BasicType<RawJson>(Kind::Raw); }
constexpr Type Describe(TypeTag<UnusedField>) { return BasicType<UnusedField>(Kind::UnusedField); }
constexpr Type Describe(TypeTag<Time>) { return BasicType<Time>(Kind::Time); }
constexpr Type Describe(TypeTag<RawMsgpack>) { return BasicType<RawMsgpack>(Kind::RawMsgpack); }

template <std::integral T> constexpr Type Describe(TypeTag<T>) {
    return BasicType<T>(std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned);
}
template <class T>
    requires std::is_enum_v<T>
constexpr Type Describe(TypeTag<T>) {
    Type type = BasicType<T>(std::is_signed_v<std::underlying_type_t<T>> ? Kind::Signed : Kind::Unsigned);
    if constexpr (Enumerated<T>) type.members = &EnumerationOf<T>;
    return type;
}

// Ranges and optional holders are iterated through the same interface.
template <class R> void VisitAll(const void* range, void* context, Visit visit) {
    for (auto& one : *static_cast<const R*>(range)) visit(context, {}, &one);
}
template <class H> void VisitHeld(const void* holder, void* context, Visit visit) {
    if (auto& held = *static_cast<const H*>(holder)) visit(context, {}, &*held);
}

template <class T> constexpr Type Describe(TypeTag<std::vector<T>>) {
    using V = std::vector<T>;
    Type type = BasicType<V>(std::is_same_v<T, std::uint8_t> ? Kind::Bytes : Kind::List, TypeOf<T>());
    type.add = [](void* v, const Key&) -> void* { return &static_cast<V*>(v)->emplace_back(); };
    type.each = VisitAll<V>;
    return type;
}
Type Describe(TypeTag<std::vector<bool>>) = delete;  // its elements are not addressable

template <class T, std::size_t n> constexpr Type Describe(TypeTag<std::array<T, n>>) {
    using A = std::array<T, n>;
    Type type = BasicType<A>(Kind::Array, TypeOf<T>());
    type.each = VisitAll<A>;
    type.count = n;
    return type;
}

// Vectors are serialized as arrays of numbers; a color may also be a string: "#2A3553", "#2A355380".
template <class T>
concept MadeOfFloats = std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> || std::is_same_v<T, Vector4> ||
                       std::is_same_v<T, Quaternion> || std::is_same_v<T, Rect> || std::is_same_v<T, Color>;
template <MadeOfFloats T> constexpr Type Describe(TypeTag<T>) {
    using A = std::array<float, sizeof(T) / sizeof(float)>;
    Type type = BasicType<T>(std::is_same_v<T, Color> ? Kind::Color : Kind::Array, TypeOf<float>());
    type.each = VisitAll<A>;
    type.count = std::tuple_size_v<A>;
    return type;
}

template <class K> K KeyFrom(const Key& key) {
    if constexpr (std::is_same_v<K, std::string>) return K(key.text);
    else return static_cast<K>(key.number);
}
template <class K> Key KeyOf(const K& key) {
    if constexpr (std::is_same_v<K, std::string>) return {key};
    else return {{}, static_cast<std::int64_t>(key)};
}
template <class M> constexpr Type MapType() {
    using K = typename M::key_type;
    Type type = BasicType<M>(Kind::Map, TypeOf<typename M::mapped_type>());
    type.key = TypeOf<K>();
    type.add = [](void* m, const Key& key) -> void* {
        auto& map = *static_cast<M*>(m);
        if constexpr (requires { map[key.text]; }) return &map[key.text];
        else return &map[KeyFrom<K>(key)];
    };
    type.each = [](const void* m, void* context, Visit visit) {
        for (auto& [k, v] : *static_cast<const M*>(m)) visit(context, KeyOf(k), &v);
    };
    return type;
}
template <class K, class V> constexpr Type Describe(TypeTag<OrderedMap<K, V>>) { return MapType<OrderedMap<K, V>>(); }
template <class K, class V> constexpr Type Describe(TypeTag<std::map<K, V>>) { return MapType<std::map<K, V>>(); }

template <class K> constexpr Type Describe(TypeTag<std::set<K>>) {
    using S = std::set<K>;
    Type type = BasicType<S>(Kind::Set);
    type.key = TypeOf<K>();
    type.add = [](void* s, const Key& key) -> void* {
        static_cast<S*>(s)->insert(KeyFrom<K>(key));
        return nullptr;
    };
    type.each = [](const void* s, void* context, Visit visit) {
        for (auto& k : *static_cast<const S*>(s)) visit(context, KeyOf(k), nullptr);
    };
    return type;
}

// A content class is recognised by its static member rtContent.
template <class T> constexpr Type Describe(TypeTag<Shared<T>>) {
    using P = Shared<T>;
    using V = std::remove_const_t<T>;
    if constexpr (requires { V::rtContent; }) {
        Type type = BasicType<P>(Kind::Content);
        type.content = &V::rtContent;
        return type;
    } else {
        Type type = BasicType<P>(Kind::Pointer, TypeOf<V>());
        type.add = [](void* p, const Key&) -> void* {
            auto fresh = MakeShared<V>();
            *static_cast<P*>(p) = fresh;
            return fresh.get();
        };
        type.each = VisitHeld<P>;
        return type;
    }
}
template <class T> constexpr Type Describe(TypeTag<List<T>>) {
    Type type = BasicType<List<T>>(Kind::Pointer, TypeOf<std::vector<T>>());
    type.add = [](void* l, const Key&) -> void* { return &static_cast<List<T>*>(l)->Renew(); };
    type.each = VisitHeld<List<T>>;
    return type;
}
template <class T> constexpr Type Describe(TypeTag<Maybe<T>>) {
    Type type = BasicType<Maybe<T>>(Kind::Maybe, TypeOf<T>());
    type.add = [](void* m, const Key&) -> void* { return &static_cast<Maybe<T>*>(m)->Emplace(); };
    type.each = VisitHeld<Maybe<T>>;
    return type;
}
template <class T> constexpr Type Describe(TypeTag<Polymorphic<T>>) {
    Type type = BasicType<Polymorphic<T>>(Kind::Polymorphic, TypeOf<T>());
    type.each = VisitHeld<Polymorphic<T>>;
    type.adopt = [](void* o, Reflected* made) { *static_cast<Polymorphic<T>*>(o) = Polymorphic<T>(static_cast<T*>(made)); };
    return type;
}

template <class T> constexpr Type Describe(TypeTag<Ref<T>>) {
    if constexpr (std::is_same_v<T, Object>) return BasicType<Ref<T>>(Kind::Reference);
    else return BasicType<Ref<T>>(Kind::Reference, TypeOf<T>());
}

// Returns null if no class has this name.
const Type* FindClass(std::string_view name);

// Everything that REGISTER has seen. registration_test.cpp checks it against the compiler's own class hierarchy.
struct RegisteredType {
    const Type* type;
    const std::type_info* info;
};
const std::vector<RegisteredType>& RegisteredTypes();
bool AddClass(const Type& type, const std::type_info& info);

}  // namespace rt

#define REGISTER(Class)                                                         \
    constinit const ::rt::Type Class::rtType = ::rt::RecordType<Class>(#Class); \
    [[maybe_unused]] static const bool RT_JOIN(rtRegistered, __COUNTER__) = ::rt::AddClass(Class::rtType, typeid(Class));
