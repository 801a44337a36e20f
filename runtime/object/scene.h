// All that is loaded: one main scene, scenes beside it, and what outlives them all.
#pragma once
#include "runtime/object/object.h"

namespace rt {

class Scene final : public Entity {
public:
    explicit Scene(std::string name);
    const std::string name;
    Object root;  // holds the scene's objects; not one of them
};

class World {
public:
    static Scene& Main();     // where objects without a parent go
    static Scene& Lasting();  // never ends
    static std::span<const std::unique_ptr<Scene>> Scenes();
    static Scene& AddScene(std::string name);
    static void SetMain(Scene& scene);
    // Its objects are destroyed inside the call, hooks included.
    static void RemoveScene(Scene& scene);
    static Scene* FindScene(std::string_view name);

    // The first such component in an active object, whatever its scene.
    template <class T> static T* Find() {
        for (auto& scene : Scenes())
            for (auto& object : scene->root.Children())
                if (T* t = object->GetInChildren<T>(false)) return t;
        return nullptr;
    }
    // Grows with every change of the tree, of a place or of a picture: nothing to draw anew while it stands still.
    static inline std::uint64_t changes = 0;

    // The steps of a frame.
    static void RunStarts();
    static void RunFixedUpdates();
    static void RunUpdates();
    static void RunLateUpdates();
    static void RunRectChanges();
    static void RunLayoutDone();
    static void FreeDestroyed();
    static void BuryDestroyed();  // the last hooks alone, for who cannot wait for the end of the frame
    // Everything goes: between two tests, and at the end of the program.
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
