#include "runtime/base/entity.h"

#include <stdexcept>

namespace rt {

void ThrowNullRef() { throw std::logic_error("a null or destroyed reference was dereferenced"); }

Entity::~Entity() {
    if (!life) return;  // never referenced
    life->alive = false;
    if (--life->holders == 0) Release(life);
}

Entity::Life* Entity::GetLife() {
    if (!life) life = new Life{1, true};
    return life;
}

void Entity::Void() {
    // Entities that were never referenced share one dead control block, so a Ref created later is null too.
    static Life gone{1, false};
    if (life) {
        life->alive = false;
    } else {
        life = &gone;
        ++gone.holders;
    }
}

void Entity::Release(Life* life) { delete life; }

}  // namespace rt
