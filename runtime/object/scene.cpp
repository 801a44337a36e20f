/*
 * Keeps the scenes and, for each frame phase, a list of the components that want it. Join enters a
 * component when it starts working and Leave takes it out by nulling its slot, so the Run loops
 * can go on while hooks change the lists; Run closes the gaps afterwards. RunStarts must come
 * round before a component with a Start hook receives updates. All() holds the shared state, and
 * the main and persistent scenes are created on first use.
 */
#include "runtime/object/scene.h"

#include "runtime/base/type.h"
#include "runtime/object/transform.h"

#include <algorithm>

namespace rt {
namespace {

struct Lists {
    std::vector<std::unique_ptr<Scene>> scenes;
    Scene* main = nullptr;
    std::vector<Component*> starting;
    std::vector<Component*> hooked[5];  // one list per hook below; removed entries are null
};

Lists& All() {
    static Lists& lists = *new Lists;  // leaked: components may unregister during static destruction
    return lists;
}

// The order fixes the list numbers passed to Run: 0 is Update, 3 is OnRectChanged.
constexpr Hook hookOf[5] = {HasUpdate, HasLateUpdate, HasFixedUpdate, HasRectChanged, HasLayoutDone};

}  // namespace

Scene::Scene(std::string n) : name(std::move(n)), root("") {
    root.top = this;
    // Set directly, so whatever is added under the root can wake at once.
    root.active = true;
    root.AddComponent(Transform::rtType);
}

Scene& World::Persistent() {
    auto& all = All();
    if (all.scenes.empty()) all.scenes.push_back(std::make_unique<Scene>("lasting"));
    return *all.scenes.front();
}

Scene& World::Main() {
    auto& all = All();
    if (!all.main) all.main = &AddScene("main");
    return *all.main;
}

std::span<const std::unique_ptr<Scene>> World::Scenes() { return All().scenes; }

Scene& World::AddScene(std::string name) {
    // Puts the persistent scene in slot 0, where Persistent looks for it.
    Persistent();
    return *All().scenes.emplace_back(std::make_unique<Scene>(std::move(name)));
}

void World::SetMain(Scene& scene) { All().main = &scene; }

Scene* World::FindScene(std::string_view name) {
    for (auto& scene : All().scenes)
        if (scene->name == name) return scene.get();
    return nullptr;
}

void World::RemoveScene(Scene& scene) {
    while (!scene.root.children.empty()) scene.root.children.front()->DestroyNow();
    auto& all = All();
    // The next call of Main then creates a new scene.
    if (all.main == &scene) all.main = nullptr;
    std::erase_if(all.scenes, [&](auto& s) { return s.get() == &scene; });
}

void World::Join(Component& c) {
    unsigned hooks = c.GetType().description->hooks;
    auto& all = All();
    // With no Start to wait for, the component may get updates at once.
    if (!(hooks & HasStart)) c.started = true;
    if (!c.started && !std::exchange(c.starting, true)) all.starting.push_back(&c);
    for (int list = 0; list < 5; ++list)
        if (hooks & hookOf[list] && !c.places[list]) {
            all.hooked[list].push_back(&c);
            // Stored as index plus one, so 0 means not in the list: the first entry gets 1.
            c.places[list] = std::uint32_t(all.hooked[list].size());
        }
    if (hooks & HasRectChanged) c.GetTransform().ForgetReportedSize();
}

void World::Leave(Component& c) {
    auto& all = All();
    if (std::exchange(c.starting, false)) std::ranges::replace(all.starting, &c, static_cast<Component*>(nullptr));
    for (int list = 0; list < 5; ++list)
        if (auto place = std::exchange(c.places[list], 0)) all.hooked[list][place - 1] = nullptr;
}

void World::RunStarts() {
    auto& starting = All().starting;
    // Components that join during a Start are appended and started in this same pass.
    for (std::size_t i = 0; i < starting.size(); ++i) {
        auto* c = std::exchange(starting[i], nullptr);
        if (!c) continue;
        c->started = true;
        c->starting = false;
        c->Call(&Component::Start, "Start");
    }
    starting.clear();
}

template <class Wanted> void World::Run(int list, void (Component::*hook)(), const char* name, Wanted wanted) {
    auto& hooked = All().hooked[list];
    bool gaps = false;
    for (std::size_t i = 0, count = hooked.size(); i < count; ++i) {  // components added during the loop start in the next pass
        auto* c = hooked[i];
        gaps |= !c;
        if (c && wanted(*c)) c->Call(hook, name);
    }
    if (!gaps) return;
    std::erase(hooked, nullptr);
    // In a, null, b the place of b drops from 3 to 2; without this, Leave would null the wrong
    // slot.
    for (std::size_t i = 0; i < hooked.size(); ++i) hooked[i]->places[list] = std::uint32_t(i + 1);
}

bool World::HasStarted(const Component& c) { return c.started; }

// Lambdas are inlined into the loop; a function pointer is not.
void World::RunUpdates() {
    Run(0, &Component::Update, "Update", [](auto& c) { return HasStarted(c); });
}
void World::RunLateUpdates() {
    Run(1, &Component::LateUpdate, "LateUpdate", [](auto& c) { return HasStarted(c); });
}
void World::RunFixedUpdates() {
    Run(2, &Component::FixedUpdate, "FixedUpdate", [](auto& c) { return HasStarted(c); });
}
void World::RunLayoutDone() {
    Run(4, &Component::OnLayoutDone, "OnLayoutDone", [](auto& c) { return HasStarted(c); });
}

void World::RunRectChanges() {
    // Compare all before notifying any: several components may share a rectangle.
    static std::uint32_t round = 0;
    ++round;
    for (auto* c : All().hooked[3])
        if (c) c->GetTransform().CompareSize(round);
    // Having started is not required here, so OnRectChanged can come before Start.
    Run(3, &Component::OnRectChanged, "OnRectChanged", [](const Component& c) { return c.GetTransform().WasResizedIn(round); });
}

// Scenes go from the back, so the persistent one in slot 0 is removed last.
void World::Clear() {
    auto& all = All();
    while (!all.scenes.empty()) RemoveScene(*all.scenes.back());
    FreeDestroyed();
}

}  // namespace rt
