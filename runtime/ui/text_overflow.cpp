#include "runtime/ui/text_overflow.h"

#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
namespace {

// The first character whose line does not fit, or the character count.
int FirstOverflow(const TextLayout& layout, float height) {
    float firstLine = layout.Caret(0).y;
    for (int character = 1; character < layout.characters; ++character)
        if (float bottom = layout.Caret(character).y; bottom < firstLine && bottom < -height - 0.5f) return character;
    return layout.characters;
}

// The tags before a character. Tags that are characters themselves, such as sprites, are left out.
std::string TagsBefore(const TextLayout& layout, std::string_view text, int character) {
    std::string tags(text.substr(0, layout.Offset(0)));
    for (int i = 0; i < character; ++i) {
        auto between = text.substr(layout.Offset(i) + 1, layout.Offset(i + 1) - layout.Offset(i) - 1);
        if (auto tag = between.find('<'); tag != between.npos) tags += between.substr(tag);
    }
    return tags;
}

}  // namespace

std::string FillWithText(Label& box, const std::string& text) {
    Vector2 area = box.GetRectTransform().Size();
    auto layout = TextLayout::Make(text, box.Style(), area.x);
    int overflow = FirstOverflow(*layout, area.y);
    box.SetWrap(true);
    if (overflow == layout->characters) {
        box.SetText(text);
        return {};
    }
    auto fitting = text.substr(0, layout->Offset(overflow));
    auto rest = TagsBefore(*layout, text, overflow) + text.substr(fitting.size());
    fitting.erase(fitting.find_last_not_of(" \n") + 1);
    box.SetText(fitting);
    return rest;
}

}  // namespace rt
