// The FIELDS macro, which declares a class's reflection table. It expands to a template, so including it is cheap: the table
// is only compiled where REGISTER is used.
#pragma once
#include <type_traits>
#include "runtime/base/each.h"
#include "runtime/forward.h"

namespace rt {

// Options that may follow a field's name:  FIELDS(BASE(DBase), level, (created, "create_at"), (power, Local))
// A string is the serialized key. "#" in it is a zero-padded index, giving one column per entry of a fixed array;
// "*" is replaced by the keys of the records in such an array, (items, "*_##"), or of a single record, (cost, "cost_*").
namespace field {
enum Flag : unsigned char { Unread = 1, Unwritten = 2, Local = 3, InPlace = 4 };
struct WriteAs {
    const char* key;
};
struct From {
    int number;
};  // the first index of numbered columns, if not 1
}  // namespace field

// The class whose FIELDS apply to C: C itself, or the base from which it inherits them.
template <class Owner> Owner* OwnerOfMethod(void (Owner::*)() const);
template <class C> using FieldsOwner = std::remove_pointer_t<decltype(OwnerOfMethod(&C::RtFieldsOwner))>;

}  // namespace rt

#define FIELDS(...)                                                   \
    static const ::rt::Type rtType;                                   \
    void RtFieldsOwner() const {}                                     \
    template <class C, class Make> static constexpr auto RtFields() { \
        using namespace ::rt::field;                                  \
        return Make::Table({RT_EACH(RT_FIELD, __VA_ARGS__)});         \
    }
#define BASE(Class) ((Class))

// The GetType override of CLASS and COMPONENT.
#define RT_GET_TYPE(Name)                                                                                  \
    const ::rt::Type& GetType() const override {                                                           \
        static_assert(std::is_same_v<decltype(this), const Name*>, "the macro must name its own class");   \
        static_assert(std::is_same_v<::rt::FieldsOwner<Name>, Name>, "FIELDS must follow, even if empty"); \
        return rtType;                                                                                     \
    }

#define RT_FIELD(x) RT_JOIN(RT_FIELD_, RT_SECOND(RT_PROBE x, NAME, ))(x)
#define RT_FIELD_NAME(f) Make::template Field<decltype(C::f)>(#f, __builtin_offsetof(C, f)),
#define RT_FIELD_LIST(x) RT_FIELD_WITH x
#define RT_FIELD_WITH(f, ...) RT_JOIN2(RT_WITH_, RT_SECOND2(RT_PROBE f, NAME, ))(f, __VA_ARGS__)
#define RT_WITH_NAME(f, ...) Make::template Field<decltype(C::f)>(#f, __builtin_offsetof(C, f), __VA_ARGS__),
#define RT_WITH_LIST(f, ...) Make::template Base<C, RT_BARE f>(),
#define RT_BARE(x) x
#define RT_PROBE(...) , LIST
#define RT_SECOND(...) RT_SECOND_(__VA_ARGS__)
#define RT_SECOND_(a, b, ...) b
#define RT_SECOND2(...) RT_SECOND2_(__VA_ARGS__)
#define RT_SECOND2_(a, b, ...) b
#define RT_JOIN(a, b) RT_JOIN_(a, b)
#define RT_JOIN_(a, b) a##b
#define RT_JOIN2(a, b) RT_JOIN2_(a, b)
#define RT_JOIN2_(a, b) a##b
