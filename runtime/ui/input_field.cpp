#include "runtime/ui/input_field.h"

#include "runtime/base/type.h"
#include "runtime/base/utf.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/text_layout.h"
#include "runtime/frame/clock.h"
#include "runtime/input/input.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(InputField)

namespace {

Ref<InputField> focused;

// Removes control characters from typed or pasted text.
std::string Cleaned(std::string_view typed, bool multiLine) {
    std::string clean;
    for (char c : typed)
        if (static_cast<unsigned char>(c) >= ' ') clean += c;
        else if (c == '\n') clean += multiLine ? '\n' : ' ';
    return clean;
}

}  // namespace

InputField* InputField::Focused() { return focused.get(); }

void InputField::Awake() {
    caret = anchor = text.size();
    if (!label) {
        label = &Object::Create("text", &GetObject()).AddComponent<Label>();
        label->GetRectTransform().Fill();
    }
    label->SetWrap(multiLine);
    Show();
}

void InputField::OnDisable() { Deselect(); }

void InputField::Update() {
    bool off = focused.get() == this && std::fmod(Clock::Real() - lastMove, 1.0) >= 0.5;
    if (std::exchange(blinkedOff, off) != off) Changed();
}

void InputField::SetText(std::string to) {
    if (to == text) return;
    SetTextWithoutNotify(std::move(to));
    onValueChanged(*this, std::string(text));  // a copy, since a handler may change it
}

void InputField::SetTextWithoutNotify(std::string to) {
    text = std::move(to);
    for (auto* offset : {&caret, &anchor}) *offset = Utf16Offset(text, Utf16Length(std::string_view(text).substr(0, *offset)));
    Show();
}

void InputField::Select() {
    if (focused.get() == this || !interactable || !IsWorking()) return;
    if (focused) focused->Deselect();
    focused = this;
    Changed();
    selected();
}

void InputField::Deselect() {
    if (focused.get() != this) return;
    focused = {};
    if (!composing.empty()) Insert(std::exchange(composing, {}));  // commit the composition
    anchor = caret;
    Changed();
    onEndEdit(*this, std::string(text));
    deselected();
}

void InputField::Receive(const DeviceEvent& e) {
    if (e.kind == DeviceEvent::KeyDown) {
        Press(e);
        return;
    }
    composing.clear();
    if (e.kind == DeviceEvent::Text) {
        Insert(e.text);
        return;
    }
    if (!e.text.empty() && caret != anchor) Insert({});
    composing = e.text;
    Show();
}

void InputField::Press(const DeviceEvent& e) {
    auto& clipboard = Input::clipboard;
    auto [from, to] = std::minmax({caret, anchor});
    switch (e.key) {
        case KeyCode::Enter:
            if (multiLine) {
                Insert("\n");
                return;
            }
            Deselect();
            onSubmit();
            return;
        case KeyCode::Escape: Deselect(); return;
        case KeyCode::Backspace:
            if (from == to) anchor = OffsetBy(caret, -1);
            Insert({});
            return;
        case KeyCode::Delete:
            if (from == to) anchor = OffsetBy(caret, 1);
            Insert({});
            return;
        case KeyCode::Left: MoveTo(from == to || e.shift ? OffsetBy(caret, -1) : from, e.shift); return;
        case KeyCode::Right: MoveTo(from == to || e.shift ? OffsetBy(caret, 1) : to, e.shift); return;
        case KeyCode::Home: MoveTo(0, e.shift); return;
        case KeyCode::End: MoveTo(text.size(), e.shift); return;
        case KeyCode::SelectAll:
            anchor = 0;
            MoveTo(text.size(), true);
            return;
        case KeyCode::Copy:
        case KeyCode::Cut:
            if (from == to) return;
            clipboard = text.substr(from, to - from);
            if (e.key == KeyCode::Cut) Insert({});
            return;
        case KeyCode::Paste: Insert(clipboard); return;
        case KeyCode::Other: return;
    }
}

// Replaces the selection.
void InputField::Insert(std::string_view typed) {
    auto [from, to] = std::minmax({caret, anchor});
    auto fresh = Cleaned(typed, multiLine);
    if (characterLimit > 0) {
        int left = characterLimit - Utf16Length(text) + Utf16Length(std::string_view(text).substr(from, to - from));
        fresh = Utf16Substring(fresh, 0, std::max(left, 0));
    }
    if (from == to && fresh.empty()) return;
    text.replace(from, to - from, fresh);
    caret = anchor = from + fresh.size();
    Show();
    onValueChanged(*this, std::string(text));  // a copy, since a handler may change it
}

void InputField::MoveTo(std::size_t offset, bool selecting) {
    caret = offset;
    if (!selecting) anchor = offset;
    ScrollToCaret();
    Changed();
}

int InputField::StringPosition() const { return Utf16Length(std::string_view(text).substr(0, caret)); }
void InputField::SetStringPosition(int units) { MoveTo(Utf16Offset(text, units), false); }

// The first visible character at or after this byte offset.
int InputField::CharacterAt(std::size_t offset) const {
    auto& layout = label->Shown();
    int character = 0;
    while (character < layout.characters && layout.Offset(character) < offset) ++character;
    return character;
}

int InputField::CaretPosition() const { return CharacterAt(caret); }
void InputField::SetCaretPosition(int characters) { MoveTo(label->Shown().Offset(characters), false); }

std::size_t InputField::OffsetBy(std::size_t offset, int characters) const {
    return std::min(label->Shown().Offset(CharacterAt(offset) + characters), text.size());
}

std::size_t InputField::OffsetAt(Vector2 pixel) const {
    auto point = label->GetRectTransform().PointAt(PixelToCanvas(pixel));
    if (!point) return caret;
    auto& layout = label->Shown();
    return layout.Offset(layout.CharacterAt(*point - label->Corner()));
}

void InputField::OnPointerClick(const PointerEvent& e) {
    Select();
    if (focused.get() == this && !e.dragging && composing.empty()) MoveTo(OffsetAt(e.position), false);
}

void InputField::OnBeginDrag(const PointerEvent& e) {
    Select();
    if (focused.get() == this && composing.empty()) MoveTo(OffsetAt(e.pressPosition), false);
}

void InputField::OnDrag(const PointerEvent& e) {
    if (focused.get() == this && composing.empty()) MoveTo(OffsetAt(e.position), true);
}

void InputField::Show() {
    if (!label) return;
    std::string shown = text;
    label->SetText(shown.insert(caret, composing));
    if (placeholder) placeholder->SetEnabled(shown.empty());
    ScrollToCaret();
    Changed();
}

// Scrolls the label to keep the caret visible.
void InputField::ScrollToCaret() {
    lastMove = Clock::Real();
    auto* view = label->GetRectTransform().ParentRect();
    if (focused.get() != this || !view) return;
    auto& rect = label->GetRectTransform();
    auto& layout = label->Shown();
    Rect window = view->GetRect(), written = layout.Caret(CharacterAt(caret + composing.size()));
    Vector2 corner = rect.LocalPosition().XY() + label->Corner();
    auto shift = [](float low, float high, float from, float to) {
        return low < from ? from - low : high > to ? std::max(to - high, from - low) : 0;
    };
    Vector2 min = corner + written.Min(), max = corner + written.Max();
    Vector2 move{shift(min.x, max.x, window.x, window.Max().x), 0};
    if (multiLine) move.y = shift(min.y, max.y, window.y, window.Max().y);  // a single line stays centered
    // Leave no gap after the end while the start is scrolled out.
    float space = window.Max().x - (corner.x + move.x + layout.size.x);
    if (space > 0 && corner.x + move.x < window.x) move.x += std::min(space, window.x - corner.x - move.x);
    if (move != Vector2()) rect.SetAnchoredPosition(rect.AnchoredPosition() + move);
}

void InputField::Paint(Painter& painter) {
    if (focused.get() != this || !label) return;
    auto& rect = label->GetRectTransform();
    auto& layout = label->Shown();
    auto* view = rect.ParentRect();
    Rect window = view ? view->BoxIn(GetTransform()) : GetRectTransform().GetRect();
    Vector2 corner = GetTransform().ToLocal(rect.ToWorld(label->Corner())).XY();
    auto draw = [&](Rect r, Color color) {
        r = Intersection({r.x + corner.x, r.y + corner.y, r.width, r.height}, window);
        if (r.width > 0 && r.height > 0) painter.Box(r, 0, color);
    };
    auto [from, to] = std::minmax({CharacterAt(caret), CharacterAt(anchor)});
    int end = CharacterAt(caret + composing.size());
    for (int i = from; i < std::max(to, end); ++i) {
        Rect here = layout.Caret(i), next = layout.Caret(i + 1);
        float width = next.y == here.y ? next.x - here.x : layout.size.x - here.x;
        if (i < to) draw({here.x, here.y, width, here.height}, selectionColor);
        if (i < end) draw({here.x, here.y, width, 2}, caretColor);  // underline the composition
    }
    if (blinkedOff) return;
    Rect r = layout.Caret(end);
    draw({r.x - 1, r.y, 3, r.height}, caretColor);
}

Rect InputField::ScreenArea() const {
    Rect area = GetRectTransform().WorldBox();
    Vector2 corner = CanvasToPixel(area.Min()), size = area.Size() * PixelsPerUnit();
    return {corner.x, corner.y, size.x, size.y};
}

}  // namespace rt
