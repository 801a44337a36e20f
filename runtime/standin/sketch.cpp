#include "runtime/standin/sketch.h"

#include "runtime/base/log.h"
#include "runtime/base/plan.h"
#include "runtime/object/template.h"
#include "runtime/standin/screen/builder.h"
#include "runtime/standin/screen/composer.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

#include <unordered_map>

namespace rt {
namespace {

std::unordered_map<const Type*, SketchHints>& Hints() {
    static std::unordered_map<const Type*, SketchHints> all;
    return all;
}

// For the template of a screen that has no file. Without the class that is wanted on it, nobody can tell what it is.
std::shared_ptr<Content> MakeTemplate(const std::string&, const Type* wanted) {
    if (!wanted || !wanted->description) return nullptr;
    return std::make_shared<Template>(SketchScreen(*wanted, CanvasRect().Size()));
}

AnyRef& FieldOf(Component& c, const Column& column) {
    return *reinterpret_cast<AnyRef*>(reinterpret_cast<char*>(&c) + column.offset);
}

// What a field of the sketch refers to goes over to the hidden part of the real screen.
AnyRef TakeOver(const AnyRef& field, const Type* component, const Object& sketch, const Object& screen, Object& hidden) {
    auto* entity = static_cast<Entity*>(field.Get());
    if (!entity) return {};
    auto& object = component ? static_cast<Component*>(entity)->GetObject() : *static_cast<Object*>(entity);
    if (object.IsUnder(sketch)) object.SetParent(&hidden, false);
    if (&object != &sketch) return field;
    // It means the screen as a whole: that has such a component itself, but nobody may switch all of it off.
    if (!component) entity = &hidden;
    else if (auto* own = screen.Get(*component)) entity = own;
    else entity = &hidden.AddComponent(static_cast<Component*>(entity)->GetType());
    return {entity, entity};
}

[[maybe_unused]] const bool screens = AddStandIns(Template::rtContent, "*", MakeTemplate);

}  // namespace

bool AddSketchHints(const Type& component, SketchHints hints) {
    Hints()[&component] = std::move(hints);
    return true;
}

const SketchHints& SketchHintsOf(const Type& component) {
    static const SketchHints none;
    auto found = Hints().find(&component);
    return found == Hints().end() ? none : found->second;
}

std::unique_ptr<Object> SketchScreen(const Type& screenClass, Vector2 canvasSize) {
    sketch::Composer composer;
    sketch::Node screen = composer.Screen(screenClass);
    sketch::Arrange(screen, canvasSize);
    return sketch::Builder(composer).Build(screen);
}

void SketchMissingFields(Component& screen, const Type& base, const std::string& address) {
    auto& type = screen.GetType();
    std::unique_ptr<Object> sketch;
    Object* hidden = nullptr;
    for (auto& column : Plan::Of(type).columns) {
        bool exact;
        if (column.type->kind != Kind::Reference || column.flags & field::Unread || Plan::Of(base).Find(column.key, exact))
            continue;
        if (FieldOf(screen, column).Get()) continue;
        LogWarning(address + ": " + screen.Name() + "." + type.name + " has no " + column.key);
        if (!sketch) {
            sketch = SketchScreen(type, CanvasRect().Size());
            hidden = &screen.GetObject().Add(std::make_unique<Object>("missing"));
            hidden->AddComponent<RectTransform>();
            hidden->SetActive(false);
        }
        FieldOf(screen, column) =
            TakeOver(FieldOf(*sketch->Get(type), column), column.type->element, *sketch, screen.GetObject(), *hidden);
    }
}

}  // namespace rt
