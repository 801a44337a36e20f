/*
 * Turns a tree of laid-out nodes into a tree of objects with components. Make goes down the tree,
 * adds the components, gathers the parts of each control and equips it on the way back up. Only
 * then does Build fill fields, wire calls and resolve links, because these may refer to components
 * anywhere in the tree. The steps share three members: made lists the objects whose nodes have
 * uses, owners has the component of each scope, and fields keeps the addresses of entries already
 * looked up.
 */
#include "runtime/standin/screen/builder.h"

#include "runtime/base/log.h"
#include "runtime/base/plan.h"
#include "runtime/object/template.h"
#include "runtime/standin/art/pictures.h"
#include "runtime/standin/screen/live_layout.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"
#include "runtime/ui/scroll_view.h"

namespace rt::sketch {
namespace {

constexpr int usualPictures = 10;  // in a list of which nobody knows the length

// The class that the fields of the node want in place of the usual one, so that one component serves both.
const Type& ClassFor(const Node& node, const Type& usual) {
    // The first use whose class is the usual one or derives from it wins. If a field wants a class
    // derived from Label, the node gets that class at once, and GetOrAdd later finds it instead of
    // adding a second graphic.
    for (auto& use : node.uses)
        if (use.part->component && use.part->component->Is(usual)) return *use.part->component;
    return usual;
}

Component& GetOrAdd(Object& object, const Type& type) {
    auto* there = object.Get(type);
    return there ? *there : object.AddComponent(type);
}

// Whether it hears of touches.
bool IsTouched(const Node& node) {
    return node.scrolls || std::ranges::any_of(node.uses, [](auto& use) {
               switch (use.part->kind) {
                   case ControlKind::Button:
                   case ControlKind::Toggle:
                   case ControlKind::Input:
                   case ControlKind::Slider:
                   case ControlKind::Scroll: return true;
                   default: return false;
               }
           });
}

// Controls that consist of several objects; the roles of what lies below are meant for them.
bool HasParts(const Component& component) {
    auto* control = FindControl(component.GetType());
    // Text and pictures are equipped too but consist of one object, so roles below them pass to
    // the control further up.
    return control && control->equip && control->kind != ControlKind::Text && control->kind != ControlKind::Picture;
}

// Hung so that it moves and grows with its parent as the flow would have it.
void Hang(RectTransform& rect, const Node& node, Vector2 room) {
    // A node's place counts down from the top, a rect up from the bottom. In a room 100 high, y 10
    // and height 20 become 70 to 90.
    Vector2 low{node.place.x, room.y - node.place.y - node.place.height};
    Vector2 high{low.x + node.place.width, room.y - node.place.y};
    Vector2 min{node.share.x, 1 - node.sharedUntil.y}, max{node.sharedUntil.x, 1 - node.share.y};
    rect.SetAnchors(min, max);
    // Offsets are measured from the anchors: with anchors at 0 and 1, the 70 to 90 above become 70
    // and -10, so the part stretches with its parent.
    rect.SetOffsets(low - min * room, high - max * room);
}

Object** PartFor(Role role, ControlParts& control) {
    switch (role) {
        case Role::Text: return &control.text;
        case Role::Hint: return &control.hint;
        case Role::Picture: return &control.picture;
        case Role::Range: return &control.range;
        case Role::Fill: return &control.fill;
        case Role::Handle: return &control.handle;
        case Role::On: return &control.on;
        case Role::Off: return &control.off;
        case Role::Viewport: return &control.viewport;
        case Role::Content: return &control.content;
        case Role::None: break;
    }
    return nullptr;
}

// For what is too tall: the parts go onto a content that is moved up and down.
Object& AddScrolling(Object& object, float height) {
    auto made = std::make_unique<Object>("content");
    auto& rect = made->AddComponent<RectTransform>();
    rect.SetAnchors({0, 1}, {1, 1});
    rect.SetPivot({.5f, 1});
    // Anchored to the upper edge with its pivot there, the content is as wide as the object and
    // reaches down by the full height.
    rect.SetOffsets({0, -height}, {0, 0});
    object.AddComponent<RectMask>();
    auto& scroll = object.AddComponent<ScrollView>();
    // Stays valid after the move below, which hands over the pointer and leaves the object where
    // it is.
    scroll.content = &rect;
    scroll.horizontal = false;
    return object.Add(std::move(made));
}

void AddLabel(Object& object, const Node& node) {
    auto& label = static_cast<Label&>(object.AddComponent(ClassFor(node, Label::rtType)));
    label.SetStyle(node.style);
    label.SetText(node.text);
    label.SetWrap(node.lines > 1);
    label.SetVerticalAlign(VerticalAlign::Middle);
    // Text shrinks to 20 at the least: size 30 may go down to 20, while size 16 keeps its size.
    label.SetMinSize(std::min(node.style.size, 20.f));
    label.SetAutoSize(true);
    label.SetRaycastTarget(false);
}

void AddImage(Object& object, const Node& node) {
    auto& image = static_cast<Image&>(object.AddComponent(ClassFor(node, Image::rtType)));
    image.SetSprite(node.picture);
    // Without a picture the image is here only to take touches, so it is faded out completely.
    image.SetColor(node.picture ? node.tint : node.tint.Faded(0));
    image.SetRaycastTarget(node.solid || IsTouched(node));
}

TemplateCalls* CallsOf(Component& control) {
    for (auto& column : Plan::Of(control.GetType()).columns)
        if (column.type == TypeOf<TemplateCalls>())
            return reinterpret_cast<TemplateCalls*>(reinterpret_cast<char*>(&control) + column.offset);
    return nullptr;
}

// The entries of a list, or the single value.
std::vector<void*> ValuesAt(Component& owner, const Place& place, int entries) {
    void* field = reinterpret_cast<char*>(&owner) + place.offset;
    const Type& type = *place.type;
    if (type.kind != Kind::List && type.kind != Kind::Array) return {field};
    std::vector<void*> values;
    auto collect = [](void* values, const Key&, const void* value) {
        static_cast<std::vector<void*>*>(values)->push_back(const_cast<void*>(value));
    };
    type.each(field, &values, collect);
    // Only lists grow, arrays keep their length. With one entry there and three wanted, two are
    // added. The addresses are then collected afresh, since growing may have moved the first.
    if (type.kind == Kind::List && int(values.size()) < entries) {
        for (auto i = int(values.size()); i < entries; ++i) type.add(field, {});
        values.clear();
        type.each(field, &values, collect);
    }
    // From the start of an entry to the value inside it.
    for (auto& value : values) value = static_cast<char*>(value) + place.inner;
    return values;
}

}  // namespace

std::unique_ptr<Object> Builder::Build(const Node& screen) {
    // Takes the roles of nodes that have no control above them; nobody reads it.
    ControlParts nobody;
    auto top = Make(screen, {screen.place.width, screen.place.height}, nobody);
    for (auto& [object, node] : made) {
        FillFields(*object, *node);
        WireCalls(*object, *node);
    }
    // A link may point to a scope that was made later than its own, so links wait until all owners
    // are known.
    for (auto& link : composer.links) {
        auto* target = owners[std::size_t(link.to)];
        FieldFor(link.scope, *link.part, 0) = AnyRef(target, target);
    }
    SetUpTree(*top);
    return top;
}

// The room is the size of the parent, and around collects parts for the nearest control above that
// has any.
std::unique_ptr<Object> Builder::Make(const Node& node, Vector2 room, ControlParts& around) {
    auto fresh = std::make_unique<Object>(node.name.empty() ? "part" : node.name);
    Object& object = *fresh;
    auto& rect = object.AddComponent<RectTransform>();
    Hang(rect, node, room);
    if (node.role == Role::Content) rect.ShiftPivot({0, 1});  // it grows to the right and down
    AddComponents(object, node);
    // Keeps a pointer to the node, so the node tree must outlive Build.
    if (!node.uses.empty()) made.emplace_back(&object, &node);

    ControlParts own{.face = &object};
    // Decides where the roles below go. A plain holder passes on what it was given, so a text
    // inside a holder inside a button still reaches the button.
    bool control = std::ranges::any_of(object.Components(), [](auto& c) { return HasParts(*c); });
    Object& within = node.folded ? AddScrolling(object, node.whole) : object;
    // Parts of a folded node are placed against its whole height, not the visible one.
    Vector2 inner{node.place.width, node.folded ? node.whole : node.place.height};
    for (auto& part : node.parts) within.Add(Make(part, inner, control ? own : around));
    AddLiveLayout(within, node);
    // If several nodes have the same role, the one made last stays.
    if (auto** part = PartFor(node.role, around)) *part = &object;
    // Must follow the parts, which fill in what the equipping functions read.
    for (auto& component : object.Components())
        if (auto* known = FindControl(component->GetType()); known && known->equip) known->equip(*component, own);
    object.SetActive(!node.hidden);
    return fresh;
}

void Builder::AddComponents(Object& object, const Node& node) {
    // At most one graphic is added, and text goes before a picture. It comes ahead of the scopes
    // and uses below, so that they find it and share it.
    if (!node.text.empty() || !node.room.empty()) AddLabel(object, node);
    else if (node.picture || IsTouched(node)) AddImage(object, node);
    if (node.role == Role::Viewport) object.AddComponent<RectMask>();
    if (node.role == Role::Range) object.AddComponent<RectMask>().SetPadding({0, 0, node.place.width, 0});  // nothing is filled
    if (node.scrolls) object.AddComponent(ClassFor(node, ScrollView::rtType));
    for (int scope : node.scopes) {
        auto& outline = *composer.scopes[std::size_t(scope)].outline;
        owners[std::size_t(scope)] = &GetOrAdd(object, *outline.type);
        GivePictures(outline, *owners[std::size_t(scope)]);
    }
    for (auto& use : node.uses)
        if (use.part->component) GetOrAdd(object, *use.part->component);
}

AnyRef& Builder::FieldFor(int scope, const Part& part, int entry) {
    auto& places = fields[{scope, &part}];
    // The first access grows the list to all entries of the part and keeps their addresses, so
    // filling one entry does not move the others.
    if (places.empty())
        for (void* value : ValuesAt(*owners[std::size_t(scope)], part.place, part.entries))
            places.push_back(static_cast<AnyRef*>(value));
    return *places.at(std::size_t(entry));
}

void Builder::FillFields(Object& object, const Node& node) {
    for (auto& [scope, part, entry] : node.uses) {
        if (!part->HasField()) continue;
        // A part without a component stands for the object itself.
        Entity* target = part->component ? static_cast<Entity*>(object.Get(*part->component)) : &object;
        FieldFor(scope, *part, entry) = AnyRef(target, target);
    }
}

void Builder::GivePictures(const Outline& outline, Component& owner) {
    for (auto& [name, place] : outline.pictures) {
        int i = 0;
        // The number keeps the addresses apart: a field icons of a class Shop gives Shop.icons0,
        // Shop.icons1 and so on.
        for (void* value : ValuesAt(owner, place, usualPictures))
            *static_cast<SpritePtr*>(value) = DrawPicture(outline.type->name + ("." + name) + std::to_string(i++));
    }
}

void Builder::WireCalls(Object& object, const Node& node) {
    for (auto& [scope, part, entry] : node.uses) {
        if (part->calls.empty()) continue;
        auto* owner = owners[std::size_t(scope)];
        auto* calls = CallsOf(*object.Get(*part->component));
        // A call without a constant gets the entry's index as text if the part repeats: the third
        // entry passes "2". Otherwise the constant goes through as it is, even when empty.
        if (!calls) LogWarning(std::string(owner->GetType().name) + ": no control can call " + part->calls[0].method);
        else
            for (auto& [method, constant] : part->calls)
                calls->push_back(
                    {&owner->GetObject(), method, constant.empty() && part->entries ? std::to_string(entry) : constant});
    }
}

}  // namespace rt::sketch
