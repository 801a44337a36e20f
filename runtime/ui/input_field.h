// A field to write in. Its text stands in a label below it, made by itself if the template names none; the field shows the
// caret and what is selected.
//
// Positions count in two ways: in the units in which other programs count texts (UTF-16), and in shown characters, of which
// a picture written as a tag is one.
#pragma once
#include "runtime/input/input.h"
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/graphic.h"

namespace rt {

class Label;

class InputField : public Graphic, public PointerClickHandler, public BeginDragHandler, public DragHandler {
    COMPONENT(InputField, Graphic)
    FIELDS(label, placeholder, text, characterLimit, multiLine, interactable, caretColor, selectionColor, onValueChanged,
           onEndEdit)

public:
    ControlEvent<const std::string&> onValueChanged, onEndEdit;
    Event<> selected, deselected;

    const std::string& Text() const { return text; }
    void SetText(std::string to);
    void SetTextWithoutNotify(std::string to);

    void Select();    // what is typed goes here from now on
    void Deselect();  // ends the editing
    static InputField* Focused();

    int StringPosition() const;
    void SetStringPosition(int units);
    int CaretPosition() const;
    void SetCaretPosition(int characters);

    Label* GetLabel() const { return label.get(); }
    Rect ScreenArea() const;  // in pixels; the composer of the system opens beside it

    void Receive(const DeviceEvent& event);  // from Input
    void OnPointerClick(const PointerEvent& e) override;
    void OnBeginDrag(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void Paint(Painter& painter) override;

    int characterLimit = 0;  // in UTF-16 units; 0: none
    bool multiLine = false, interactable = true;

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    void Press(const DeviceEvent& e);
    void Insert(std::string_view typed);
    void MoveTo(std::size_t place, bool selecting);
    std::size_t Beside(std::size_t place, int characters) const;
    std::size_t PlaceAt(Vector2 pixel) const;
    int CharacterOf(std::size_t place) const;
    void Show();
    void KeepInSight();

    Ref<Label> label;
    Ref<Graphic> placeholder;  // shows while nothing is written
    std::string text, composing;
    std::size_t caret = 0, anchor = 0;  // in bytes; what lies between them is selected
    Color caretColor, selectionColor{0.35f, 0.55f, 1, 0.5f};
    double lastMove = 0;  // of the caret, which blinks once it rests
    bool blinkedOff = false;
};

}  // namespace rt
