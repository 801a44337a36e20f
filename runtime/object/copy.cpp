/*
 * Duplicates an object tree, with its components and children, so that references within the tree
 * point into the duplicate. Make builds the new tree and notes each new entity in its original's
 * copy member; Fill then copies fields and uses those notes to redirect references; Forget clears
 * them.
 */
#include "runtime/base/field_table.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace rt {

// Copies a tree in two passes: first objects and components, then their fields, redirecting internal references to the copy.
class Copier {
public:
    std::unique_ptr<Object> Copy(const Object& from) {
        auto copy = Make(from);
        Fill(from, *copy);
        // Notes left behind would make a later copy redirect references to this one.
        Forget(from);
        return copy;
    }

private:
    std::unique_ptr<Object> Make(const Object& from) {
        auto to = std::make_unique<Object>(from.name);
        to->tag = from.tag;
        to->layer = from.layer;
        to->activeSelf = from.activeSelf;
        MapToCopy(from, *to);
        to->components.reserve(from.components.size());
        // Keeps the order of components, because Fill pairs originals and copies by index.
        for (auto& c : from.components) {
            to->components.emplace_back(static_cast<Component*>(c->GetType().description->create()));
            auto& made = *to->components.back();
            made.object = to.get();
            made.enabled = c->enabled;
            MapToCopy(*c, made);
        }
        // Relies on the transform being the first component.
        if (from.transform) to->transform = static_cast<Transform*>(to->components.front().get());
        to->children.reserve(from.children.size());
        for (auto& child : from.children) to->children.emplace_back(Make(*child))->parent = to.get();
        return to;
    }
    static void Fill(const Object& from, Object& to) {
        for (std::size_t i = 0; i < from.components.size(); ++i) {
            auto &source = *from.components[i], &target = *to.components[i];
            CopyFields(source.GetType(), &target, &source);
            // Until this step the copied references still point at the originals. The whole tree
            // must exist by now, since a reference may lead to a later sibling.
            EachReference(source.GetType(), &target, nullptr, &Redirect);
        }
        for (std::size_t i = 0; i < from.children.size(); ++i) Fill(*from.children[i], *to.children[i]);
    }
    static void Redirect(void*, AnyRef& reference) {
        // Null references and targets outside the tree stay as they are: a button's label inside
        // the tree is replaced by its copy, an outside object remains shared.
        if (auto* target = static_cast<Entity*>(reference.Get()); target && target->copy)
            reference = AnyRef(target->copy, target->copy);
    }
    // The original is const to callers, but it carries this mark while being copied.
    static void MapToCopy(const Entity& from, Entity& to) { const_cast<Entity&>(from).copy = &to; }
    static void Forget(const Object& from) {
        const_cast<Object&>(from).copy = nullptr;
        for (auto& c : from.components) c->copy = nullptr;
        for (auto& child : from.children) Forget(*child);
    }
};

std::unique_ptr<Object> Object::Copy() const { return Copier().Copy(*this); }

}  // namespace rt
