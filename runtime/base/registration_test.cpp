// Checks every registered type against the compiler's class hierarchy, to catch mistakes that would silently lose fields.
#include "runtime/base/field_table.h"

#include <cxxabi.h>
#include <gtest/gtest.h>

namespace rt {
namespace {

struct BaseClass {
    const std::type_info* info;
    std::ptrdiff_t offset;
};

std::vector<BaseClass> DirectBases(const std::type_info& info) {
    if (auto* single = dynamic_cast<const abi::__si_class_type_info*>(&info)) return {{single->__base_type, 0}};
    std::vector<BaseClass> bases;
    if (auto* multiple = dynamic_cast<const abi::__vmi_class_type_info*>(&info))
        for (auto& base : std::span(multiple->__base_info, multiple->__base_count))
            bases.push_back({base.__base_type, base.__offset()});
    return bases;
}

const Type* RegisteredAs(const std::type_info& info) {
    if (info == typeid(Reflected)) return &Reflected::rtType;
    for (auto& registered : RegisteredTypes())
        if (*registered.info == info) return registered.type;
    return nullptr;
}

// The nearest registered ancestors, looking through unregistered classes such as templates.
void CollectRegisteredBases(const std::type_info& info, std::vector<const Type*>& found) {
    for (auto& base : DirectBases(info))
        if (auto* type = RegisteredAs(*base.info)) found.push_back(type);
        else CollectRegisteredBases(*base.info, found);
}

// The offset of the Entity base; 0 if there is none.
std::ptrdiff_t EntityOffset(const std::type_info& info, std::ptrdiff_t offset = 0) {
    if (info == typeid(Entity)) return offset;
    for (auto& base : DirectBases(info))
        if (auto found = EntityOffset(*base.info, offset + base.offset)) return found;
    return 0;
}

bool Inherits(const Type& type, const Type& base) {
    if (type.description && type.description->base == &base) return true;
    return std::ranges::any_of(type.fields, [&](const Field& field) { return field.base && field.type == &base; });
}

// Returns an empty string for a correct type.
std::string FindMistake(const Type& type, const std::type_info& info) {
    if (type.description && FindClass(type.name) != &type) return "another class has the same name";
    if (EntityOffset(info) != 0) return "Entity is not the first base";
    std::vector<const Type*> bases;
    CollectRegisteredBases(info, bases);
    for (auto* base : bases)
        if (!Inherits(type, *base) && !FieldTable::Of(*base).columns.empty())
            return std::string("BASE or COMPONENT does not name the base ") + base->name;
    return "";
}

TEST(Registration, AllTypesAreRegisteredCorrectly) {
    for (auto& [type, info] : RegisteredTypes()) {
        EXPECT_EQ(FindMistake(*type, *info), "") << type->name;
        EXPECT_NO_THROW(FieldTable::Of(*type)) << type->name;
    }
}

struct RegisteredBase {
    int inherited = 0;
    FIELDS(inherited)
};
REGISTER(RegisteredBase)

// These two are deliberately wrong, and therefore not registered.
struct ForgotBase : RegisteredBase {};
struct Interface {
    virtual ~Interface() = default;
};
struct EntitySecond : Interface, Entity {};

TEST(Registration, MistakesAreDetected) {
    Type record{.kind = Kind::Record};
    EXPECT_EQ(FindMistake(record, typeid(ForgotBase)), "BASE or COMPONENT does not name the base RegisteredBase");
    EXPECT_EQ(FindMistake(record, typeid(EntitySecond)), "Entity is not the first base");
    Type shadow = *FindClass("Transform");
    EXPECT_EQ(FindMistake(shadow, typeid(Interface)), "another class has the same name");
}

}  // namespace
}  // namespace rt
