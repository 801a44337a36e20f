// The base class of everything attached to an object: data, behavior or both.
#pragma once
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/fields.h"
#include "runtime/forward.h"

namespace rt {

class Component : public Entity {
public:
    using RtSelf = Component;
    using RtBase = Reflected;
    FIELDS()
    template <class C> static constexpr unsigned RtHooks() { return 0; }
    const Type& GetType() const override { return rtType; }

    Component();
    ~Component() override;
    int Id() const { return id; }  // positive and never reused
    Object& GetObject() const { return *object; }
    Transform& GetTransform() const;
    const std::string& Name() const;
    // A component is working while it is enabled and its object is active in the tree.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsWorking() const { return working; }
    void Destroy();
    template <class T> T* Get() const;                      // a component of the same object
    virtual LayoutPart* AsLayoutPart() { return nullptr; }  // non-null if the class also derives from LayoutPart

protected:
    virtual void SetUp() {}  // once, when its template or scene is loaded, before any copy is made
    virtual void Awake() {}  // once, when its object first becomes active in the tree
    virtual void OnEnable() {}
    virtual void Start() {}  // once, before its first update
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnChildrenChanged() {}  // a child was added, removed, reordered, activated or deactivated
    virtual void OnRectChanged() {}      // the rectangle was resized since the last frame; also called initially
    virtual void OnLayoutDone() {}       // after a layout pass, before rendering
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

private:
    friend class Object;
    friend class World;
    friend class Copier;
    friend void SetUpTree(Object& top);

    void Call(void (Component::*hook)(), const char* name);  // logs and swallows exceptions
    void Retire();                                           // nulls its Refs and stops its updates
    void RunFinalHooks();                                    // runs OnDisable and OnDestroy, once

    Object* object = nullptr;
    const int id;
    std::uint32_t places[5] = {};  // 1-based indices into the world's hook lists
    bool enabled = true, working = false, awake = false, starting = false, started = false;
    bool retired = false, disabling = false;  // disabling: OnDisable is pending
};

template <class Side, class C> Side* SideOf(C* c) {
    if constexpr (std::is_base_of_v<Side, C>) return c;
    else return nullptr;
}

}  // namespace rt

// The first line of a component class. FIELDS must follow, even if empty.
#define COMPONENT(Name, Parent)                                                                                                  \
public:                                                                                                                          \
    using RtSelf = Name;                                                                                                         \
    using RtBase = Parent;                                                                                                       \
    RT_GET_TYPE(Name)                                                                                                            \
    ::rt::LayoutPart* AsLayoutPart() override { return ::rt::SideOf<::rt::LayoutPart>(this); }                                   \
    template <class C> static constexpr unsigned RtHooks() {                                                                     \
        using namespace ::rt;                                                                                                    \
        return (RT_OVERRIDES(Update) ? HasUpdate : 0) | (RT_OVERRIDES(LateUpdate) ? HasLateUpdate : 0) |                         \
               (RT_OVERRIDES(FixedUpdate) ? HasFixedUpdate : 0) | (RT_OVERRIDES(Start) ? HasStart : 0) |                         \
               (RT_OVERRIDES(OnChildrenChanged) ? HasChildrenChanged : 0) | (RT_OVERRIDES(OnRectChanged) ? HasRectChanged : 0) | \
               (RT_OVERRIDES(OnLayoutDone) ? HasLayoutDone : 0);                                                                 \
    }
#define RT_OVERRIDES(hook) (!requires { requires std::is_same_v<decltype(&C::hook), void (::rt::Component::*)()>; })
