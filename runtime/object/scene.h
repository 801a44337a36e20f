// The loaded scenes: the main scene, additive scenes, and a persistent one.
#pragma once
#include "runtime/object/object.h"

namespace rt {

class Scene final : public Entity {
public:
    explicit Scene(std::string name);
    const std::string name;
    Object root;  // hidden parent of the scene's top-level objects
};

class World {
public:
    static Scene& Main();        // receives objects created without a parent
    static Scene& Persistent();  // never unloaded
    static std::span<const std::unique_ptr<Scene>> Scenes();
    static Scene& AddScene(std::string name);
    static void SetMain(Scene& scene);
    // Destroys its objects, and runs their hooks, inside the call.
    static void RemoveScene(Scene& scene);
    static Scene* FindScene(std::string_view name);

    // The first such component on an active object in any scene.
    template <class T> static T* Find() {
        for (auto& scene : Scenes())
            for (auto& object : scene->root.Children())
                if (T* t = object->GetInChildren<T>(false)) return t;
        return nullptr;
    }
    // Incremented by every change to the tree, a transform or a graphic. While it is unchanged, no redraw is needed.
    static inline std::uint64_t changes = 0;

    // The phases of a frame.
    static void RunStarts();
    static void RunFixedUpdates();
    static void RunUpdates();
    static void RunLateUpdates();
    static void RunRectChanges();
    static void RunLayoutDone();
    static void FreeDestroyed();
    static void RunDestroyHooks();  // runs pending OnDisable and OnDestroy hooks early, without freeing
    // Destroys everything: between tests and at exit.
    static void Clear();

private:
    friend class Object;
    friend class Component;
    static void Join(Component& c);
    static void Leave(Component& c);
    static bool HasStarted(const Component& c);
    template <class Wanted> static void Run(int list, void (Component::*hook)(), const char* name, Wanted wanted);
};

}  // namespace rt
