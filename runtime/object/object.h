// What a scene is made of: a tree of named objects, each with a place in space and the components that make it do something.
#pragma once
#include <limits>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/object/component.h"

namespace rt {

class Scene;

// Runs the SetUp step of every component, once, before the tree is copied. Templates read from a file have had it.
void SetUpTree(Object& top);

class Object final : public Entity {
public:
    explicit Object(std::string name = {});  // not in the tree yet: see Create and Add
    ~Object() override;
    // A new active object under a parent, or at the top of the main scene.
    static Object& Create(std::string name, Object* parent = nullptr);

    std::string name, tag;
    int layer = 0;
    int Id() const { return id; }

    // Own flag, and whether it and everything above it is active.
    bool ActiveSelf() const { return activeSelf; }
    bool IsActive() const { return active; }
    int TimesHidden() const { return timesHidden; }  // how often that has ended
    void SetActive(bool on);

    // Destroying takes the object out of the tree and every Ref at once; its memory, and its fields, last to the end
    // of the frame. The disable and destroy hooks run when it is freed, or inside the call with DestroyNow.
    void Destroy();
    void DestroyNow();

    Object* Parent() const;  // none at the top of a scene
    std::span<const std::unique_ptr<Object>> Children() const { return children; }
    Object* Child(std::size_t i) const { return i < children.size() ? children[i].get() : nullptr; }
    // Puts a new tree under this object, and wakes it if this object is active.
    Object& Add(std::unique_ptr<Object> child);
    // Another parent, or none: the top of the main scene. It stays where it is in the world, or keeps its local values.
    void SetParent(Object* parent, bool keepWorld = true);
    bool IsUnder(const Object& ancestor) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int i);
    void SetAsFirst() { SetSiblingIndex(0); }
    void SetAsLast() { SetSiblingIndex(std::numeric_limits<int>::max()); }

    Transform& GetTransform() const { return *transform; }
    std::span<const std::unique_ptr<Component>> Components() const { return components; }
    Component& AddComponent(const Type& type);
    template <class T> T& AddComponent() { return static_cast<T&>(AddComponent(T::rtType)); }

    // Components by class; any class will do, an interface too. Children count whether active or not, after the object itself.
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

    // A child by name, or by names joined with "/"; then, deeper and deeper, any descendant of that name.
    Object* Find(std::string_view path) const;
    Object* FindAnywhere(std::string_view name) const;

    // A copy of the tree, with references inside it turned to the copy. It is not in the tree yet: Add wakes it.
    std::unique_ptr<Object> Copy() const;

    Scene& GetScene() const;
    // Survives the end of its scene.
    void KeepForever();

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
    void Bury();
    std::unique_ptr<Object> Detach();

    const int id;
    bool activeSelf = true, active = false, retired = false;
    int timesHidden = 0;
    Scene* top = nullptr;  // of a scene's own root, which holds its objects and is none itself
    Object* parent = nullptr;
    Transform* transform = nullptr;
    std::vector<std::unique_ptr<Component>> components;
    std::vector<std::unique_ptr<Object>> children;
};

template <class T> T* Component::Get() const { return object->Get<T>(); }

// A copy of the object, or of the component's whole object, under a parent.
Object& Instantiate(const Object& sample, Object* parent = nullptr);
template <class T>
    requires std::is_base_of_v<Component, T>
T& Instantiate(const T& sample, Object* parent = nullptr) {
    return *Instantiate(sample.GetObject(), parent).template Get<T>();
}

}  // namespace rt
