#include "runtime/base/entity.h"

#include <stdexcept>

namespace rt {

void ThrowNullRef() { throw std::logic_error("a null or destroyed reference was dereferenced"); }

Entity::~Entity() {
    if (!control) return;  // never referenced
    control->alive = false;
    if (--control->references == 0) Release(control);
}

Entity::ControlBlock* Entity::GetControlBlock() {
    if (!control) control = new ControlBlock{1, true};
    return control;
}

void Entity::InvalidateRefs() {
    // Entities that were never referenced share one dead control block, so a Ref created later is null too.
    static ControlBlock gone{1, false};
    if (control) {
        control->alive = false;
    } else {
        control = &gone;
        ++gone.references;
    }
}

void Entity::Release(ControlBlock* control) { delete control; }

}  // namespace rt
