/*
 * Scene loading runs as a queued state whose Step prefetches the layout, reads it as a template,
 * then builds the scene from it. Each failing path returns before any scene is touched. In Main
 * mode the old scenes go first, the new one becomes main, and only then is it filled, so its
 * objects wake with World::Main already set.
 */
#include "runtime/content/scene_load.h"

#include "runtime/content/load_state.h"
#include "runtime/content/template.h"
#include "runtime/object/scene.h"

namespace rt {
namespace {

struct SceneState : LoadState {
    const std::string address;
    const SceneMode mode;
    Ref<Scene> scene;
    content::Prefetch prefetch;

    SceneState(const std::string& address, SceneMode mode)
        : LoadState(Template::rtContent, "scene " + address), address(address), mode(mode) {
        needsHolder = false;
        prefetch.Add(kind, address);
    }

    bool Step() override {
        if (!IsRead(prefetch)) return false;
        if (prefetch.Failed()) {
            Fail("a required bundle could not be downloaded");
            return true;
        }
        auto file = content::IsBroken(address) ? nullptr : GetContent<Template>(address);
        if (!file) {
            Fail("it is missing or damaged");
            return true;
        }
        if (mode == SceneMode::Main) RemoveOthers();
        scene = &World::AddScene(address);
        if (mode == SceneMode::Main) World::SetMain(*scene);
        // The template is shared content, so the scene takes the children of a copy; the copy's
        // emptied top element is dropped.
        Fill(*scene, file->object->Copy());
        // Releases the prefetched files, which are no longer needed once the scene holds its own
        // objects.
        prefetch = {};
        Finish(LoadStatus::Succeeded);
        return true;
    }

    // Removes from the back until only index 0 is left, which is why the persistent scene must
    // exist before the loop starts.
    static void RemoveOthers() {
        World::Persistent();  // ensures that the persistent scene exists, at index 0
        while (World::Scenes().size() > 1) World::RemoveScene(*World::Scenes().back());
        World::RunDestroyHooks();  // includes objects destroyed earlier in this frame
    }

    // All objects are in the scene before the first Awake runs.
    static void Fill(Scene& scene, std::unique_ptr<Object> top) {
        scene.root.SetActive(false);
        while (auto* child = top->Child(0)) child->SetParent(&scene.root, false);
        scene.root.SetActive(true);
    }
};

}  // namespace

SceneLoad::SceneLoad(const std::string& address, SceneMode mode) : AnyLoad(MakeShared<SceneState>(address, mode)) {
    Enqueue(state);
}

Scene* SceneLoad::Result() const {
    return Status() == LoadStatus::Succeeded ? static_cast<SceneState&>(*state).scene.get() : nullptr;
}

}  // namespace rt
