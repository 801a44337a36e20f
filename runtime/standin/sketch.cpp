#include "runtime/standin/sketch.h"

#include "runtime/base/type.h"
#include "runtime/object/template.h"
#include "runtime/standin/screen/builder.h"
#include "runtime/standin/screen/composer.h"
#include "runtime/ui/canvas.h"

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

}  // namespace rt
