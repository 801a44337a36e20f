// Types as the readers, writers and copiers see them: plain tables, filled by the compiler.
// Only files that say REGISTER, or read a type that has no FIELDS, include this.
#pragma once
#include <array>
#include <atomic>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace rt {

struct Plan;
struct ContentKind;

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
    Own,        // a value that names its own class
    Reference,  // to an object or component of the same tree
    Content,    // a picture, a sound ... named by its address
    Raw,        // JSON that somebody else reads
    Nothing,
    Time,
    Packed  // MessagePack only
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
    const char* key = nullptr;        // where it differs from the name
    const char* writeKey = nullptr;   // where it differs from the key
    std::size_t (*base)() = nullptr;  // set for a base class: where it begins
    unsigned char flags = 0;
    int from = 1;
    bool off = false;  // the rest is for screens without a template
    int count = 0;
    const char* entries = nullptr;
    const char* on = nullptr;
};

struct Type {
    Kind kind;
    std::size_t size;
    const char* name = "";
    const Type* element = nullptr;  // of a Reference: the wanted component, or none for the object itself
    const Type* key = nullptr;      // of maps and sets
    std::span<const Field> fields = {};
    const Enumeration& (*members)() = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;  // none: byte by byte
    void (*clear)(void*) = nullptr;
    void* (*add)(void*, const Key&) = nullptr;  // a new entry, or the one that the key has; for pointers a new value
    void (*each)(const void*, void*, Visit) = nullptr;
    std::size_t count = 0;  // of a fixed array
    void (*afterRead)(void*) = nullptr;
    const ContentKind* content = nullptr;
    void (*adopt)(void*, Named* made) = nullptr;      // gives an Own the value that was made for it
    const Class* description = nullptr;               // of classes that are made by name
    mutable std::atomic<const Plan*> plan = nullptr;  // made by the first reader or writer

    // Whether an object of this class is one of the other's too.
    bool Is(const Type& other) const {
        for (auto* type = this; type; type = type->description ? type->description->base : nullptr)
            if (type == &other) return true;
        return false;
    }
};

template <class T> struct Describe;  // a specialisation makes the Type
template <class T> struct Described {
    static const Type type;
};
template <class T> constinit const Type Described<T>::type = Describe<T>::Make();

template <class T>
concept HasFields = requires { T::rtType; };
template <class T> constexpr const Type* TypeOf() {
    if constexpr (HasFields<T>) return &T::rtType;
    else return &Described<T>::type;
}

template <class T> constexpr auto CopyOf() -> void (*)(void*, const void*) {
    if constexpr (std::is_trivially_copyable_v<T> || !std::is_copy_assignable_v<T>) return nullptr;
    else return [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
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
    static constexpr void Apply(rt::Field& f, field::Look) { f.off = true; }
    static constexpr void Apply(rt::Field& f, field::Count o) { f.count = o.entries; }
    static constexpr void Apply(rt::Field& f, field::Entries o) { f.entries = o.names; }
    static constexpr void Apply(rt::Field& f, field::On o) { f.on = o.container; }
};

template <class C> inline constexpr auto fieldsOf = C::template RtFields<C, FieldMaker>();
template <class C> constexpr auto AfterRead() -> void (*)(void*) {
    if constexpr (requires(C& c) { c.AfterRead(); }) return [](void* c) { static_cast<C*>(c)->AfterRead(); };
    else return nullptr;
}
template <class C> constexpr const Class* DescriptionOf() {
    if constexpr (MadeByName<C>) return &classOf<C>;
    else return nullptr;
}
template <class C> constexpr Type RecordType(const char* name) {
    return {.kind = Kind::Record,
            .size = sizeof(C),
            .name = name,
            .fields = fieldsOf<C>,
            .copy = CopyOf<C>(),
            .afterRead = AfterRead<C>(),
            .description = DescriptionOf<C>()};
}

template <> struct Describe<bool> {
    static constexpr Type Make() { return {.kind = Kind::Bool, .size = 1}; }
};
template <std::integral T> struct Describe<T> {
    static constexpr Type Make() { return {.kind = std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned, .size = sizeof(T)}; }
};
template <class T>
    requires std::is_enum_v<T>
struct Describe<T> {
    static constexpr auto Members() -> const Enumeration& (*)() {
        if constexpr (Enumerated<T>) return &EnumerationOf<T>;
        else return nullptr;
    }
    static constexpr Type Make() {
        return {.kind = std::is_signed_v<std::underlying_type_t<T>> ? Kind::Signed : Kind::Unsigned,
                .size = sizeof(T),
                .members = Members()};
    }
};
template <> struct Describe<float> {
    static constexpr Type Make() { return {.kind = Kind::Float, .size = 4}; }
};
template <> struct Describe<double> {
    static constexpr Type Make() { return {.kind = Kind::Double, .size = 8}; }
};
template <> struct Describe<std::string> {
    static constexpr Type Make() { return {.kind = Kind::Text, .size = sizeof(std::string), .copy = CopyOf<std::string>()}; }
};
template <> struct Describe<std::vector<std::uint8_t>> {
    using V = std::vector<std::uint8_t>;
    static constexpr Type Make() { return {.kind = Kind::Bytes, .size = sizeof(V), .copy = CopyOf<V>()}; }
};
template <> struct Describe<Nothing> {
    static constexpr Type Make() { return {.kind = Kind::Nothing, .size = sizeof(Nothing)}; }
};
template <> struct Describe<Time> {
    static constexpr Type Make() { return {.kind = Kind::Time, .size = sizeof(Time)}; }
};
template <> struct Describe<Packed> {
    static constexpr Type Make() { return {.kind = Kind::Packed, .size = sizeof(Packed), .copy = CopyOf<Packed>()}; }
};
template <> struct Describe<RawJson> {
    static constexpr Type Make() { return {.kind = Kind::Raw, .size = sizeof(RawJson), .copy = CopyOf<RawJson>()}; }
};

// Vectors are lists of their numbers, a colour is such a list or a text: "#2A3553", "#2A355380".
template <class T, std::size_t n> constexpr Type NumbersType(Kind kind = Kind::Array) {
    static_assert(sizeof(T) == n * sizeof(float));
    return {.kind = kind,
            .size = sizeof(T),
            .element = TypeOf<float>(),
            .clear = [](void* v) { *static_cast<T*>(v) = T(); },
            .each =
                [](const void* v, void* context, Visit visit) {
                    for (std::size_t i = 0; i < n; ++i) visit(context, {}, static_cast<const float*>(v) + i);
                },
            .count = n};
}
template <> struct Describe<Vector2> {
    static constexpr Type Make() { return NumbersType<Vector2, 2>(); }
};
template <> struct Describe<Vector3> {
    static constexpr Type Make() { return NumbersType<Vector3, 3>(); }
};
template <> struct Describe<Vector4> {
    static constexpr Type Make() { return NumbersType<Vector4, 4>(); }
};
template <> struct Describe<Quaternion> {
    static constexpr Type Make() { return NumbersType<Quaternion, 4>(); }
};
template <> struct Describe<Rect> {
    static constexpr Type Make() { return NumbersType<Rect, 4>(); }
};
template <> struct Describe<Color> {
    static constexpr Type Make() { return NumbersType<Color, 4>(Kind::Color); }
};

template <class T> struct Describe<std::vector<T>> {
    using V = std::vector<T>;
    static constexpr Type Make() {
        return {.kind = Kind::List,
                .size = sizeof(V),
                .element = TypeOf<T>(),
                .copy = CopyOf<V>(),
                .clear = [](void* v) { static_cast<V*>(v)->clear(); },
                .add = [](void* v, const Key&) -> void* { return &static_cast<V*>(v)->emplace_back(); },
                .each =
                    [](const void* v, void* context, Visit visit) {
                        for (auto& one : *static_cast<const V*>(v)) visit(context, {}, &one);
                    }};
    }
};
// A vector of flags has no elements to point at.
template <> struct Describe<std::vector<bool>>;

template <class T, std::size_t n> struct Describe<std::array<T, n>> {
    using A = std::array<T, n>;
    static constexpr Type Make() {
        return {.kind = Kind::Array,
                .size = sizeof(A),
                .element = TypeOf<T>(),
                .copy = CopyOf<A>(),
                .clear = [](void* a) { *static_cast<A*>(a) = A(); },
                .each =
                    [](const void* a, void* context, Visit visit) {
                        for (auto& one : *static_cast<const A*>(a)) visit(context, {}, &one);
                    },
                .count = n};
    }
};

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
    return {.kind = Kind::Map,
            .size = sizeof(M),
            .element = TypeOf<typename M::mapped_type>(),
            .key = TypeOf<K>(),
            .copy = CopyOf<M>(),
            .clear = [](void* m) { static_cast<M*>(m)->clear(); },
            .add = [](void* m, const Key& key) -> void* {
                if constexpr (std::is_same_v<K, std::string> && requires { static_cast<M*>(m)->Add(key.text); })
                    return &(*static_cast<M*>(m))[key.text];
                else return &(*static_cast<M*>(m))[KeyFrom<K>(key)];
            },
            .each =
                [](const void* m, void* context, Visit visit) {
                    for (auto& [k, v] : *static_cast<const M*>(m)) visit(context, KeyOf(k), &v);
                }};
}
template <class K, class V> struct Describe<OrderedMap<K, V>> {
    static constexpr Type Make() { return MapType<OrderedMap<K, V>>(); }
};
template <class K, class V> struct Describe<std::map<K, V>> {
    static constexpr Type Make() { return MapType<std::map<K, V>>(); }
};

template <class K> struct Describe<std::set<K>> {
    using S = std::set<K>;
    static constexpr Type Make() {
        return {.kind = Kind::Set,
                .size = sizeof(S),
                .key = TypeOf<K>(),
                .copy = CopyOf<S>(),
                .clear = [](void* s) { static_cast<S*>(s)->clear(); },
                .add = [](void* s, const Key& key) -> void* {
                    static_cast<S*>(s)->insert(KeyFrom<K>(key));
                    return nullptr;
                },
                .each =
                    [](const void* s, void* context, Visit visit) {
                        for (auto& k : *static_cast<const S*>(s)) visit(context, KeyOf(k), nullptr);
                    }};
    }
};

// Content says what it is with a static member "rtContent".
template <class T>
concept IsContent = requires { T::rtContent; };

template <class T> struct Describe<std::shared_ptr<T>> {
    using P = std::shared_ptr<T>;
    using V = std::remove_const_t<T>;
    static constexpr Type Make() {
        constexpr auto clear = [](void* p) { static_cast<P*>(p)->reset(); };
        if constexpr (IsContent<V>)
            return {.kind = Kind::Content, .size = sizeof(P), .copy = CopyOf<P>(), .clear = clear, .content = &V::rtContent};
        else
            return {.kind = Kind::Pointer,
                    .size = sizeof(P),
                    .element = TypeOf<V>(),
                    .copy = CopyOf<P>(),
                    .clear = clear,
                    .add = [](void* p, const Key&) -> void* {
                        auto fresh = std::make_shared<V>();
                        *static_cast<P*>(p) = fresh;
                        return fresh.get();
                    },
                    .each =
                        [](const void* p, void* context, Visit visit) {
                            if (auto& v = *static_cast<const P*>(p)) visit(context, {}, v.get());
                        }};
    }
};
template <class T> struct Describe<List<T>> {
    using L = List<T>;
    static constexpr Type Make() {
        return {.kind = Kind::Pointer,
                .size = sizeof(L),
                .element = TypeOf<std::vector<T>>(),
                .copy = CopyOf<L>(),
                .clear = [](void* l) { *static_cast<L*>(l) = L(); },
                .add = [](void* l, const Key&) -> void* { return &static_cast<L*>(l)->Renew(); },
                .each =
                    [](const void* l, void* context, Visit visit) {
                        auto& list = *static_cast<const L*>(l);
                        if (list) visit(context, {}, &list.Values());
                    }};
    }
};
template <class T> struct Describe<Maybe<T>> {
    using M = Maybe<T>;
    static constexpr Type Make() {
        return {.kind = Kind::Maybe,
                .size = sizeof(M),
                .element = TypeOf<T>(),
                .copy = CopyOf<M>(),
                .clear = [](void* m) { *static_cast<M*>(m) = M(); },
                .add = [](void* m, const Key&) -> void* { return &static_cast<M*>(m)->Give(); },
                .each =
                    [](const void* m, void* context, Visit visit) {
                        auto& maybe = *static_cast<const M*>(m);
                        if (maybe) visit(context, {}, &*maybe);
                    }};
    }
};
template <class T> struct Describe<Own<T>> {
    using O = Own<T>;
    static constexpr Type Make() {
        return {.kind = Kind::Own,
                .size = sizeof(O),
                .element = &T::rtType,
                .copy = CopyOf<O>(),
                .clear = [](void* o) { *static_cast<O*>(o) = O(); },
                .each =
                    [](const void* o, void* context, Visit visit) {
                        if (const Named* v = static_cast<const O*>(o)->get()) visit(context, {}, v);
                    },
                .adopt = [](void* o, Named* made) { *static_cast<O*>(o) = O(static_cast<T*>(made)); }};
    }
};

class Object;
template <class T> struct Describe<Ref<T>> {
    static constexpr const Type* Wanted() {
        if constexpr (std::is_same_v<T, Object>) return nullptr;
        else return &T::rtType;
    }
    static constexpr Type Make() {
        return {.kind = Kind::Reference, .size = sizeof(Ref<T>), .element = Wanted(), .copy = CopyOf<Ref<T>>()};
    }
};

// What the readers, writers and copiers really walk: base classes and numbered columns laid flat.
struct Column {
    std::string key, writeKey;
    const Type* type;
    std::size_t offset;
    unsigned char flags;
};
struct Plan {
    std::vector<Column> columns;
    std::vector<std::uint16_t> places;  // by hash of the key without letter case
    struct Step {
        std::size_t offset, size;
        const Type* type;
    };
    std::vector<Step> copies;      // neighbours of plain bytes count as one
    std::vector<Step> references;  // all that may refer to other parts of a tree
    static const Plan& Of(const Type& record);
    const Column* Find(std::string_view key, bool& exact) const;
};

// Everything that FIELDS lists, base classes included. References still point to where they pointed.
void CopyFields(const Type& record, void* to, const void* from);
// Calls for each Ref in the fields of a record, however deep.
void EachReference(const Type& record, void* in, void* context, void (*visit)(void* context, AnyRef& reference));

// A class by its name, none if there is no such class.
const Type* FindClass(std::string_view name);
bool AddClass(const Type& type);

}  // namespace rt

#define REGISTER(Class)                                                         \
    constinit const ::rt::Type Class::rtType = ::rt::RecordType<Class>(#Class); \
    [[maybe_unused]] static const bool RT_JOIN(rtRegistered, __COUNTER__) = ::rt::AddClass(Class::rtType);
