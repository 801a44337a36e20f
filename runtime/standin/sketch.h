// Screens for classes that have no template, made from the names and types of their FIELDS: every field gets its object,
// every method in METHODS a control. A real template always wins.
#pragma once
#include <memory>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/object/object.h"

namespace rt {

// Not in the tree yet, as a template is.
std::unique_ptr<Object> SketchScreen(const Type& screenClass, Vector2 canvasSize);

// For a screen whose template leaves some of its fields out, which is logged with the address: they come from the sketch of
// its class, hidden, so that its code finds all that it uses. Fields that its base class has may be none.
void SketchMissingFields(Component& screen, const Type& base, const std::string& address);

// What names and types do not say.
enum class ScreenForm : unsigned char { Guessed, Title, Home, Full, Dialog, Overlay };
struct MethodHint {
    const char* method;
    const char* constant = "";
    const char* field = nullptr;  // what calls it; empty: no control does, but a clip
};
struct SketchHints {
    ScreenForm form = ScreenForm::Guessed;
    const char* caption = nullptr;  // words, as in a name
    const char* back = nullptr;     // the method behind the way back, where no button has that job; for derived classes, too
    std::vector<MethodHint> calls;
};
// Beside REGISTER:  HINTS(UILoading, {.form = ScreenForm::Overlay})
bool AddSketchHints(const Type& component, SketchHints hints);
const SketchHints& SketchHintsOf(const Type& component);

}  // namespace rt

#define HINTS(Class, ...) \
    [[maybe_unused]] static const bool rtHints##Class = ::rt::AddSketchHints(Class::rtType, ::rt::SketchHints __VA_ARGS__);
