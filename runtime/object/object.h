// The scene graph: a tree of named objects, each with a transform and a list of components.
#pragma once
#include <limits>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/forward.h"
#include "runtime/object/component.h"

namespace rt {

// Runs SetUp on every component. Call it once before the tree is copied; ReadLayout already does.
void SetUpTree(Object& top);

class Object final : public Entity {
public:
    explicit Object(std::string name = {});  // not yet in a scene: see Create and Add
    ~Object() override;
    // Creates an active object under a parent, or at the top level of the main scene.
    static Object& Create(std::string name, Object* parent = nullptr);

    std::string name, tag;
    int layer = 0;
    int Id() const { return id; }

    // ActiveSelf is the object's own flag; IsActive also requires all ancestors to be active.
    bool ActiveSelf() const { return activeSelf; }
    bool IsActive() const { return active; }
    int TimesHidden() const { return timesHidden; }  // how often IsActive has become false
    void SetActive(bool on);

    // Destroy removes the object from the tree and nulls every Ref immediately; its memory stays valid until the end of the
    // frame. OnDisable and OnDestroy run at that point, or inside the call with DestroyNow.
    void Destroy();
    void DestroyNow();

    Object* Parent() const;  // null at the top level of a scene
    std::span<const std::unique_ptr<Object>> Children() const { return children; }
    Object* Child(std::size_t i) const { return i < children.size() ? children[i].get() : nullptr; }
    // Attaches a new tree as a child, and wakes it if this object is active.
    Object& Add(std::unique_ptr<Object> child);
    // Null moves it to the top level of the main scene. Keeps either the world transform or the local values.
    void SetParent(Object* parent, bool keepWorld = true);
    bool IsUnder(const Object& ancestor) const;
    bool IsPartOf(const Object& whole) const { return this == &whole || IsUnder(whole); }
    std::string Path() const { return Parent() ? Parent()->Path() + "/" + name : name; }
    int SiblingIndex() const;
    void SetSiblingIndex(int i);
    void SetAsFirst() { SetSiblingIndex(0); }
    void SetAsLast() { SetSiblingIndex(std::numeric_limits<int>::max()); }

    Transform& GetTransform() const { return *transform; }
    std::span<const std::unique_ptr<Component>> Components() const { return components; }
    Component& AddComponent(const Type& type);
    template <class T> T& AddComponent() { return static_cast<T&>(AddComponent(T::rtType)); }

    // Component lookup by class or interface. The object itself comes first; inactive children are included by default.
    template <class T> T* Get() const {
        for (auto& c : components)
            if (T* t = As<T>(*c)) return t;
        return nullptr;
    }
    template <class T> T& GetOrAdd() {
        if (T* t = Get<T>()) return *t;
        return AddComponent<T>();
    }
    template <class T> T* GetInChildren(bool alsoInactive = true) const {
        if (!alsoInactive && !active) return nullptr;
        if (T* t = Get<T>()) return t;
        for (auto& child : children)
            if (T* t = child->GetInChildren<T>(alsoInactive)) return t;
        return nullptr;
    }
    template <class T> std::vector<T*> GetAllInChildren(bool alsoInactive = true) const {
        std::vector<T*> all;
        Collect(all, alsoInactive);
        return all;
    }
    template <class T> T* GetInParents() const {
        for (auto* o = this; o; o = o->parent)
            if (T* t = o->Get<T>()) return t;
        return nullptr;
    }
    Component* Get(const Type& type) const;

    // Find takes a child's name or a "/"-separated path. FindAnywhere searches all descendants.
    Object* Find(std::string_view path) const;
    Object* FindAnywhere(std::string_view name) const;

    // Deep copy, with internal references redirected to the copy. It is not in a scene until it is passed to Add.
    std::unique_ptr<Object> Copy() const;

    Scene& GetScene() const;
    // Makes the object survive the unloading of its scene.
    void MakePersistent();

private:
    friend class Component;
    friend class World;
    friend class Scene;
    friend class Copier;
    friend void SetUpTree(Object& top);
    template <class T> static T* As(Component& c) {
        if constexpr (requires { T::rtType; }) return IsA(c, T::rtType) ? static_cast<T*>(&c) : nullptr;
        else return dynamic_cast<T*>(&c);
    }
    static bool IsA(const Component& c, const Type& type);
    template <class T> void Collect(std::vector<T*>& all, bool alsoInactive) const {
        if (!alsoInactive && !active) return;
        for (auto& c : components)
            if (T* t = As<T>(*c)) all.push_back(t);
        for (auto& child : children) child->Collect(all, alsoInactive);
    }
    void Put(std::unique_ptr<Component> component);
    void Refresh();
    void Refresh(Component& c);
    void ChildrenChanged();
    void Retire();
    void RunFinalHooks();
    std::unique_ptr<Object> Detach();

    const int id;
    bool activeSelf = true, active = false, retired = false;
    int timesHidden = 0;
    Scene* top = nullptr;  // set only on a scene's hidden root object
    Object* parent = nullptr;
    Transform* transform = nullptr;
    std::vector<std::unique_ptr<Component>> components;
    std::vector<std::unique_ptr<Object>> children;
};

template <class T> T* Component::Get() const { return object->Get<T>(); }

// Copies the object, or the component's whole object, under a parent.
Object& Instantiate(const Object& sample, Object* parent = nullptr);
template <class T>
    requires std::is_base_of_v<Component, T>
T& Instantiate(const T& sample, Object* parent = nullptr) {
    return *Instantiate(sample.GetObject(), parent).template Get<T>();
}

}  // namespace rt
