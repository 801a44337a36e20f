/*
 * Makes placeholder templates for the Template kind of content. MakeTemplate is registered during
 * static initialization and passes the wanted class to MakePlaceholder, which writes a tiny layout
 * as text and lets ReadLayout build the objects.
 */
#include "runtime/layouts/placeholder_screen.h"

#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/layouts/layout_file.h"
#include "runtime/layouts/layout_reader.h"

namespace rt {
namespace {

// A placeholder can only be made when the caller names the class it expects.
Shared<Content> MakeTemplate(const std::string&, const Type* wanted) {
    if (!wanted || !wanted->description) return nullptr;
    return MakeShared<Template>(MakePlaceholder(*wanted));
}

[[maybe_unused]] const bool added = AddPlaceholders(Template::rtContent, "*", MakeTemplate);

}  // namespace

std::unique_ptr<Object> MakePlaceholder(const Type& screenClass) {
    // The close attribute names a method only if the class has one called Close; otherwise it is
    // empty.
    auto window =
        Format(R"(<popup title.text="{0}" close="{1}"/>)", screenClass.name, FindMethod(screenClass, "Close") ? "Close" : "");
    if (!ContentExists(layoutKit)) window.clear();
    return ReadLayout(Format(R"(<node name="{0}" class="{0}" omit="*">{1}</node>)", screenClass.name, window), screenClass.name);
}

}  // namespace rt
