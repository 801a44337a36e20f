#include "runtime/base/entity.h"

#include <stdexcept>

namespace rt {

void ThrowNone() { throw std::logic_error("a reference to nothing, or to a destroyed object, was used"); }

Entity::~Entity() {
    if (!life) return;  // nobody has ever referred to it
    life->alive = false;
    if (--life->holders == 0) Release(life);
}

Entity::Life* Entity::GetLife() {
    if (!life) life = new Life{1, true};
    return life;
}

void Entity::Void() {
    // Those that nobody ever referred to share one mark, so that a Ref made too late reads none as well.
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
