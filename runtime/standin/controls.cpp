/*
 * Keeps the registry of which component class is sketched as which kind of control, and sets
 * reference fields by their name. Registrations run while statics are initialized, in no fixed
 * order between files, so the map is made on first use and the button pointer starts as a
 * constant.
 */
#include "runtime/standin/controls.h"

#include "runtime/base/plan.h"
#include "runtime/object/object.h"

#include <unordered_map>

namespace rt {
namespace {

std::unordered_map<const Type*, ControlClass>& All() {
    static std::unordered_map<const Type*, ControlClass> all;
    return all;
}

const Type* methodButton = nullptr;

}  // namespace

void SetReference(Component& control, std::string_view field, Object* to) {
    bool exact;
    auto* column = Plan::Of(control.GetType()).Find(field, exact);
    void* place = column ? reinterpret_cast<char*>(&control) + column->offset : nullptr;
    auto* type = column ? column->type : nullptr;
    // Each call appends an entry and fills that one; earlier entries stay.
    if (type && type->kind == Kind::List) {
        place = type->add(place, {});
        type = type->element;
    }
    if (!type || type->kind != Kind::Reference) throw std::logic_error(std::string(field) + " refers to nothing");
    // A field that wants a component gets the one on the object, any other field the object
    // itself.
    Entity* target = to && type->element ? static_cast<Entity*>(to->Get(*type->element)) : to;
    *static_cast<AnyRef*>(place) = AnyRef(target, target);
}

bool AddMethodButton(const Type& component) {
    methodButton = &component;
    return true;
}

const Type* MethodButton() { return methodButton; }

bool AddControl(const Type& component, ControlKind kind, EquipControl equip) {
    All()[&component] = {kind, equip};
    return true;
}

const ControlClass* FindOwnControl(const Type& component) {
    auto found = All().find(&component);
    return found == All().end() ? nullptr : &found->second;
}

const ControlClass* FindControl(const Type& component) {
    // Begins with the class itself, so the nearest registration wins over that of a base.
    for (auto* type = &component; type && type->description; type = type->description->base)
        if (auto* own = FindOwnControl(*type)) return own;
    return nullptr;
}

}  // namespace rt
