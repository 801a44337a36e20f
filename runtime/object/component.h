// A part of an object: its data, its behaviour, or both.
#pragma once
#include "runtime/base/class.h"
#include "runtime/base/entity.h"
#include "runtime/base/fields.h"

namespace rt {

class LayoutPart;
class Object;
class Transform;

class Component : public Entity {
public:
    using RtSelf = Component;
    using RtBase = Named;
    FIELDS()
    template <class C> static constexpr unsigned RtHooks() { return 0; }
    const Type& GetType() const override { return rtType; }

    Component();
    ~Component() override;
    int Id() const { return id; }  // above 0, never used again
    Object& GetObject() const { return *object; }
    Transform& GetTransform() const;
    const std::string& Name() const;
    // Its own switch. It works while this is on and its object is active in the tree.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsWorking() const { return working; }
    void Destroy();
    template <class T> T* Get() const;                      // a component of the same object
    virtual LayoutPart* AsLayoutPart() { return nullptr; }  // of a class that derives from it too

protected:
    virtual void SetUp() {}  // once, when the template or scene that holds it is loaded, before any copy
    virtual void Awake() {}  // once, when its object is first active in the tree
    virtual void OnEnable() {}
    virtual void Start() {}  // once, before the first frame in which it works
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnChildrenChanged() {}  // a child came, went, moved, or was switched on or off
    virtual void OnRectChanged() {}      // its rectangle has got another size since the last frame; once at first, too
    virtual void OnLayoutDone() {}       // something on the canvas has been laid out anew; drawing comes next
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

private:
    friend class Object;
    friend class World;
    friend class Copier;
    friend void SetUpTree(Object& top);

    void Call(void (Component::*hook)(), const char* name);  // an error ends the hook, and no more
    void Retire();                                           // from here on nobody finds it, and it works no more
    void Bury();                                             // its last hooks, once

    Object* object = nullptr;
    const int id;
    std::uint32_t places[5] = {};  // in the world's lists of those that have frame hooks, counted from 1
    bool enabled = true, working = false, awake = false, starting = false, started = false;
    bool retired = false, disabling = false;  // "disabling": OnDisable is still to come
};

template <class Side, class C> Side* SideOf(C* c) {
    if constexpr (std::is_base_of_v<Side, C>) return c;
    else return nullptr;
}

}  // namespace rt

// The first line of a component. FIELDS must follow, if only as FIELDS().
#define COMPONENT(Name, Parent)                                                                                                  \
public:                                                                                                                          \
    using RtSelf = Name;                                                                                                         \
    using RtBase = Parent;                                                                                                       \
    const ::rt::Type& GetType() const override { return rtType; }                                                                \
    ::rt::LayoutPart* AsLayoutPart() override { return ::rt::SideOf<::rt::LayoutPart>(this); }                                   \
    template <class C> static constexpr unsigned RtHooks() {                                                                     \
        using namespace ::rt;                                                                                                    \
        return (RT_OVERRIDES(Update) ? HasUpdate : 0) | (RT_OVERRIDES(LateUpdate) ? HasLateUpdate : 0) |                         \
               (RT_OVERRIDES(FixedUpdate) ? HasFixedUpdate : 0) | (RT_OVERRIDES(Start) ? HasStart : 0) |                         \
               (RT_OVERRIDES(OnChildrenChanged) ? HasChildrenChanged : 0) | (RT_OVERRIDES(OnRectChanged) ? HasRectChanged : 0) | \
               (RT_OVERRIDES(OnLayoutDone) ? HasLayoutDone : 0);                                                                 \
    }
#define RT_OVERRIDES(hook) (!requires { requires std::is_same_v<decltype(&C::hook), void (::rt::Component::*)()>; })
