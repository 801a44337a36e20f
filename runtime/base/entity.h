// Weak references (Ref) and the base class of their targets (Entity).
#pragma once
#include <cstdint>
#include <type_traits>
#include <utility>
#include "runtime/base/reflected.h"
#include "runtime/base/shared.h"

namespace rt {

[[noreturn]] void ThrowNullRef();

// The base of everything that is referenced weakly: objects, components, view-models, timers.
// It must be the first base of its class, so that every pointer to the object is the same address.
class Entity : public Reflected {
public:
    Entity() = default;
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;
    ~Entity() override;

protected:
    // Makes every Ref to this entity null. The memory may be freed later.
    void InvalidateRefs();

private:
    friend class AnyRef;
    friend class Copier;
    struct ControlBlock {
        std::uint32_t references;
        bool alive;
    };
    static void Release(ControlBlock* control);
    ControlBlock* GetControlBlock();

    ControlBlock* control = nullptr;  // allocated for the first Ref
    Entity* copy = nullptr;           // while a tree is being copied: this entity's counterpart
};

// A type-erased Ref.
class AnyRef {
public:
    AnyRef() = default;
    AnyRef(void* target, Entity* entity) : target(target), control(entity ? entity->GetControlBlock() : nullptr) { Hold(); }
    AnyRef(const AnyRef& o) : target(o.target), control(o.control) { Hold(); }
    AnyRef(AnyRef&& o) noexcept : target(std::exchange(o.target, nullptr)), control(std::exchange(o.control, nullptr)) {}
    AnyRef& operator=(AnyRef o) noexcept {
        std::swap(target, o.target);
        std::swap(control, o.control);
        return *this;
    }
    ~AnyRef() {
        if (control && --control->references == 0) Entity::Release(control);
    }

    void* Get() const { return control && control->alive ? target : nullptr; }
    // Compares identity even after destruction, so a destroyed object can still unregister its handlers.
    bool Same(const AnyRef& o) const { return target == o.target && control == o.control; }

protected:
    void Hold() {
        if (control) ++control->references;
    }
    void* target = nullptr;
    Entity::ControlBlock* control = nullptr;
};

// A weak reference: null from the moment its target is destroyed. Dereferencing null throws.
template <class T> class Ref : public AnyRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U* to) : AnyRef(const_cast<std::remove_const_t<T>*>(static_cast<T*>(to)), const_cast<std::remove_const_t<U>*>(to)) {}
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& o) : AnyRef(o) {
        if (target) target = const_cast<std::remove_const_t<T>*>(static_cast<T*>(static_cast<U*>(target)));
    }

    T* get() const { return static_cast<T*>(Get()); }
    T* operator->() const {
        if (T* t = get()) return t;
        ThrowNullRef();
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
};

}  // namespace rt
