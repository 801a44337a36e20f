// An editable text field. A child label shows the text, and is created if the template has none; the field draws the
// caret and the selection.
//
// String positions are in UTF-16 code units. Caret positions are in visible characters, where an inline sprite counts
// as one.
#pragma once
#include "runtime/forward.h"
#include "runtime/input/input.h"
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/graphic.h"

namespace rt {

class InputField : public Graphic, public PointerClickHandler, public BeginDragHandler, public DragHandler {
    COMPONENT(InputField, Graphic)
    FIELDS(label, placeholder, text, characterLimit, multiLine, interactable, caretColor, selectionColor, onValueChanged,
           onEndEdit)

public:
    ControlEvent<const std::string&> onValueChanged, onEndEdit;
    Event<> selected, deselected;
    Event<> onSubmit;  // Enter in a single-line field, after onEndEdit

    const std::string& Text() const { return text; }
    void SetText(std::string to);
    void SetTextWithoutNotify(std::string to);

    void Select();    // takes the keyboard focus
    void Deselect();  // ends editing
    static InputField* Focused();

    int StringPosition() const;
    void SetStringPosition(int units);
    int CaretPosition() const;
    void SetCaretPosition(int characters);

    Label* GetLabel() const { return label.get(); }
    Rect ScreenArea() const;  // in pixels; positions the IME window

    void Receive(const DeviceEvent& event);  // called by Input
    void OnPointerClick(const PointerEvent& e) override;
    void OnBeginDrag(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void Paint(Painter& painter) override;

    int characterLimit = 0;  // in UTF-16 code units; 0 is unlimited
    bool multiLine = false, interactable = true;

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    void Press(const DeviceEvent& e);
    void Insert(std::string_view typed);
    void MoveTo(std::size_t offset, bool selecting);
    std::size_t OffsetBy(std::size_t offset, int characters) const;
    std::size_t OffsetAt(Vector2 pixel) const;
    int CharacterAt(std::size_t offset) const;
    void Show();
    void ScrollToCaret();

    Ref<Label> label;
    Ref<Graphic> placeholder;  // visible while the text is empty
    std::string text, composing;
    std::size_t caret = 0, anchor = 0;  // byte offsets; the selection is between them
    Color caretColor, selectionColor{0.35f, 0.55f, 1, 0.5f};
    double lastMove = 0;  // time of the last caret move; restarts the blink
    bool blinkedOff = false;
};

}  // namespace rt
