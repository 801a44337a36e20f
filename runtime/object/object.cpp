/*
 * Edits the object tree and turns each change into component hooks. Adding, moving and activating
 * all end in Refresh, which compares the wanted state with the stored one, calls Awake, OnEnable
 * or OnDisable where they differ, and passes a change on to the children. Destruction has two
 * stages: Retire cuts references and hook lists at once, while the memory moves to the destroyed
 * lists. RunDestroyHooks later runs the hooks still owed, and FreeDestroyed then releases the
 * memory.
 */
#include "runtime/object/object.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"

#include <algorithm>

namespace rt {

REGISTER(Component)

namespace {

int lastId = 0;
std::vector<std::unique_ptr<Object>> destroyedObjects;
std::vector<std::unique_ptr<Component>> destroyedComponents;

// Hooks may add, remove and reorder entries during iteration. No entry is skipped, but one may be visited twice.
template <class T, class F> void ForEachLive(const std::vector<std::unique_ptr<T>>& all, F visit) {
    for (std::size_t i = 0; i < all.size();) {
        T* one = all[i].get();
        visit(*one);
        // Advance only if the slot still holds the entry just visited. If a in a, b, c removes
        // itself, b slides into slot 0 and comes next.
        if (i < all.size() && all[i].get() == one) ++i;
    }
}

}  // namespace

Component::Component() : id(++lastId) {}
Component::~Component() { World::Leave(*this); }
Transform& Component::GetTransform() const { return object->GetTransform(); }
const std::string& Component::Name() const { return object->name; }

void Component::SetEnabled(bool on) {
    enabled = on;
    object->Refresh(*this);
}

void Component::Call(void (Component::*hook)(), const char* hookName) {
    try {
        (this->*hook)();
    } catch (const std::exception& e) {
        // The exception ends here, so one failing hook does not stop the loop over the others.
        LogError(std::string(GetType().name) + "." + hookName + " of " + Name() + ": " + e.what());
    }
}

void Component::Retire() {
    retired = true;
    // Remembers that OnDisable is owed, since no hook runs here; RunFinalHooks calls it later.
    disabling |= std::exchange(working, false);
    InvalidateRefs();
    World::Leave(*this);
}

void Component::RunFinalHooks() {
    // Each flag is cleared before its hook, so a second run over the same component calls nothing.
    // One that never woke gets neither hook.
    if (std::exchange(disabling, false)) Call(&Component::OnDisable, "OnDisable");
    if (std::exchange(awake, false)) Call(&Component::OnDestroy, "OnDestroy");
}

void Component::Destroy() {
    if (retired) return;
    if (AsLayoutPart()) GetTransform().OnLayoutPartChanged(*this);
    Retire();
    auto& all = object->components;
    auto found = std::ranges::find(all, this, &std::unique_ptr<Component>::get);
    // Ownership moves out before the erase, which would otherwise delete the component inside its
    // own Destroy.
    destroyedComponents.push_back(std::move(*found));
    all.erase(found);
    ++World::changes;
}

Object::Object(std::string n) : name(std::move(n)), id(++lastId) {}
Object::~Object() = default;

Object& Object::Create(std::string name, Object* parent) {
    return (parent ? *parent : World::Main().root).Add(std::make_unique<Object>(std::move(name)));
}

Object& Object::Add(std::unique_ptr<Object> child) {
    auto& added = *child;
    if (!added.transform) added.AddComponent(Transform::rtType);
    added.parent = this;
    children.push_back(std::move(child));
    added.transform->Invalidate();
    ++World::changes;
    added.Refresh();
    ChildrenChanged();
    return added;
}

Object* Object::Parent() const { return parent && !parent->top ? parent : nullptr; }

void Object::SetParent(Object* to, bool keepWorld) {
    auto* target = to ? to : &World::Main().root;
    // Checked first, so a throw leaves the tree as it was.
    if (target == this || target->IsUnder(*this)) throw std::logic_error(name + " cannot become its own descendant");
    if (retired || parent == target) return;
    // The pose must be read while the old parents still apply, and restored only once the new
    // parent is set.
    auto place = transform->SaveWorldPose();
    Object* before = parent;
    auto self = Detach();
    parent = target;
    target->children.push_back(std::move(self));
    transform->Invalidate();
    if (keepWorld) transform->RestoreWorldPose(place);
    if (before) before->ChildrenChanged();
    Refresh();
    target->ChildrenChanged();
}

bool Object::IsUnder(const Object& ancestor) const {
    for (auto* o = parent; o; o = o->parent)
        if (o == &ancestor) return true;
    return false;
}

int Object::SiblingIndex() const {
    if (!parent) return 0;
    auto& all = parent->children;
    return int(std::ranges::find(all, this, &std::unique_ptr<Object>::get) - all.begin());
}

void Object::SetSiblingIndex(int to) {
    if (!parent) return;
    auto& all = parent->children;
    int at = SiblingIndex();
    to = std::clamp(to, 0, int(all.size()) - 1);
    if (to == at) return;
    auto from = all.begin() + at, place = all.begin() + to;
    // Rotating shifts the entries between by one: in a, b, c, d, moving 0 to 2 gives b, c, a, d,
    // and moving 3 to 1 gives a, d, b, c.
    if (at < to) std::rotate(from, from + 1, place + 1);
    else std::rotate(place, from, from + 1);
    parent->ChildrenChanged();
}

Component& Object::AddComponent(const Type& type) {
    std::unique_ptr<Component> made(static_cast<Component*>(type.description->create()));
    auto& c = *made;
    Put(std::move(made));
    // On an active object Awake and OnEnable run here, before the caller can set fields on the
    // result.
    Refresh(c);
    return c;
}

void Object::Put(std::unique_ptr<Component> made) {
    made->object = this;
    if (!made->GetType().Is(Transform::rtType)) {
        components.push_back(std::move(made));
        return;
    }
    // An object has exactly one transform; a new one replaces the old.
    auto* place = static_cast<Transform*>(made.get());
    if (transform) {
        transform->Retire();
        // Only a transform that was awake has final hooks to run; one that never woke is freed by
        // the next assignment.
        if (transform->awake) destroyedComponents.push_back(std::move(components.front()));
        components.front() = std::move(made);
    } else {
        components.insert(components.begin(), std::move(made));
    }
    transform = place;
    for (auto& child : children) child->transform->Invalidate();
}

bool Object::IsA(const Component& c, const Type& type) { return c.GetType().Is(type); }

Component* Object::Get(const Type& type) const {
    for (auto& c : components)
        if (IsA(*c, type)) return c.get();
    return nullptr;
}

Object* Object::Find(std::string_view path) const {
    auto slash = path.find('/');
    auto first = path.substr(0, slash);
    for (auto& child : children)
        if (child->name == first) {
            if (slash == path.npos) return child.get();
            // Siblings may share a name: if the first match lacks the rest of the path, the next
            // one is tried.
            if (auto* found = child->Find(path.substr(slash + 1))) return found;
        }
    return nullptr;
}

Object* Object::FindAnywhere(std::string_view wanted) const {
    if (auto* found = Find(wanted)) return found;
    for (auto& child : children)
        if (auto* found = child->FindAnywhere(wanted)) return found;
    return nullptr;
}

void Object::SetActive(bool on) {
    if (activeSelf == on) return;
    activeSelf = on;
    ++World::changes;
    Refresh();
    if (parent) parent->ChildrenChanged();
}

void Object::Refresh() {
    // An object with no parent that is not a scene root is inactive, so a tree built outside a
    // scene does not wake until Add.
    bool on = activeSelf && (top || (parent && parent->active));
    if (on == active) return;
    // Set before the loops, because children read parent->active and hooks may call Refresh again.
    active = on;
    timesHidden += !on;
    // If a hook toggles the state again, that nested call finishes the work.
    ForEachLive(components, [&](Component& c) {
        if (active == on) Refresh(c);
    });
    ForEachLive(children, [&](Object& child) {
        if (active == on) child.Refresh();
    });
}

void Object::Refresh(Component& c) {
    if (retired || c.retired) return;
    if (active && !c.awake) {
        c.awake = true;
        c.Call(&Component::Awake, "Awake");
    }
    // Read after Awake, which may have disabled, deactivated or destroyed the component.
    bool on = active && c.enabled;
    if (c.retired || on == c.working) return;
    c.working = on;
    ++World::changes;
    if (c.AsLayoutPart()) transform->OnLayoutPartChanged(c);
    if (on) {
        World::Join(c);
        c.Call(&Component::OnEnable, "OnEnable");
    } else {
        World::Leave(c);
        c.Call(&Component::OnDisable, "OnDisable");
    }
}

void Object::ChildrenChanged() {
    ++World::changes;
    ForEachLive(components, [](Component& c) {
        if (c.GetType().description->hooks & HasChildrenChanged) c.Call(&Component::OnChildrenChanged, "OnChildrenChanged");
    });
}

void Object::Retire() {
    retired = true;
    active = false;
    InvalidateRefs();
    for (auto& c : components) c->Retire();
    // Only the top of the subtree moves to destroyedObjects; descendants stay inside it and are
    // marked here.
    for (auto& child : children) child->Retire();
}

std::unique_ptr<Object> Object::Detach() {
    auto& all = parent->children;
    auto found = std::ranges::find(all, this, &std::unique_ptr<Object>::get);
    auto self = std::move(*found);
    all.erase(found);
    parent = nullptr;
    return self;
}

void Object::Destroy() {
    if (retired || !parent) return;
    Object* before = parent;
    Retire();
    destroyedObjects.push_back(Detach());
    before->ChildrenChanged();
}

void Object::DestroyNow() {
    if (retired || !parent) return;
    Destroy();
    // The memory stays in destroyedObjects, and the later pass over it finds the hook flags
    // already cleared.
    RunFinalHooks();
}

void Object::RunFinalHooks() {
    ForEachLive(components, [](Component& c) { c.RunFinalHooks(); });
    ForEachLive(children, [](Object& child) { child.RunFinalHooks(); });
}

// Sizes are read again each round, as hooks append to both lists, and waiting components go before
// the next object.
void World::RunDestroyHooks() {
    // Hooks may destroy further objects and components.
    for (std::size_t parts = 0, objects = 0; parts < destroyedComponents.size() || objects < destroyedObjects.size();)
        if (parts < destroyedComponents.size()) destroyedComponents[parts++]->RunFinalHooks();
        else destroyedObjects[objects++]->RunFinalHooks();
}

void World::FreeDestroyed() {
    RunDestroyHooks();
    destroyedComponents.clear();
    destroyedObjects.clear();
}

Scene& Object::GetScene() const {
    auto* o = this;
    while (o->parent) o = o->parent;
    return o->top ? *o->top : World::Main();
}

void Object::MakePersistent() { SetParent(&World::Persistent().root); }

// Defined here because the hook is private to Component.
void SetUpTree(Object& top) {
    // Index loops, because SetUp may append components or children, and those are then reached
    // too.
    for (std::size_t i = 0; i < top.components.size(); ++i) top.components[i]->Call(&Component::SetUp, "SetUp");
    for (std::size_t i = 0; i < top.children.size(); ++i) SetUpTree(*top.children[i]);
}

// Copy finishes before Add wakes the new tree, so Awake already sees the copied fields.
Object& Instantiate(const Object& sample, Object* parent) { return (parent ? *parent : World::Main().root).Add(sample.Copy()); }

}  // namespace rt
