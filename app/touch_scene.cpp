// For trying fingers, mouse and keyboard: ./play --scene touch
#include "app/scenes.h"
#include "runtime/base/type.h"
#include "runtime/input/pointer.h"
#include "runtime/object/scene.h"
#include "runtime/object/template.h"
#include "runtime/object/transform.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
namespace {

// Gives way under the finger and says its own text on another label.
class TrialButton : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    // The "answer" entry in the JSON below fills the field of the same name. Both the button and
    // the list's row name the same label there, so all of them report to one place.
    COMPONENT(TrialButton, Component)
    FIELDS(answer)

public:
    // Only the scale changes, about the object's pivot, so neighbours don't move. The third
    // component stays 1 because the button is flat.
    void OnPointerDown(const PointerEvent&) override { GetTransform().SetLocalScale({0.95f, 0.95f, 1}); }
    // Sets the full size outright instead of undoing the factor, so repeated presses can't make
    // the button drift in size.
    void OnPointerUp(const PointerEvent&) override { GetTransform().SetLocalScale({1, 1, 1}); }
    // The text comes from a label below the button, so an object with this component needs such a
    // label as well as an answer.
    void OnPointerClick(const PointerEvent&) override { answer->SetText(GetObject().GetInChildren<Label>()->Text()); }

private:
    Ref<Label> answer;
};
// Lets the template create the class from the key "TrialButton".
REGISTER(TrialButton)

constexpr const char* touchScreen = R"({"name": "touch", "CanvasLayer": {},
    "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
    "Box": {"color": "#1D2742", "bottom": "#0F1527"}, "children": [
    {"name": "answer", "RectTransform": {"anchoredPosition": [-400, 330], "sizeDelta": [800, 80]},
        "Label": {"text": "손가락으로 눌러 보세요", "verticalAlign": "Middle", "style": {"size": 46, "color": "#FFD47A"}}},
    {"name": "name", "RectTransform": {"anchoredPosition": [-400, 200], "sizeDelta": [800, 90]},
        "Box": {"color": "#182036", "radius": 12, "border": 2, "edge": "#42507A"},
        "InputField": {"label": "name/view/text", "placeholder": "hint", "characterLimit": 60}, "children": [
        {"name": "hint", "RectTransform": {"sizeDelta": [740, 90]},
            "Label": {"text": "이름 · Name", "verticalAlign": "Middle", "style": {"size": 32, "color": "#7C8AAB"}}},
        {"name": "view", "RectTransform": {"sizeDelta": [740, 90]}, "RectMask": {}, "children": [
            {"name": "text", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
                "Label": {"verticalAlign": "Middle", "raycastTarget": false, "style": {"size": 32, "markup": false}}}]}]},
    {"name": "ok", "RectTransform": {"anchoredPosition": [-640, 60], "sizeDelta": [320, 86]},
        "Box": {"color": "#FFD772", "bottom": "#F0A438", "radius": 18}, "TrialButton": {"answer": "answer"}, "children": [
        {"name": "text", "RectTransform": {"sizeDelta": [320, 86]},
            "Label": {"text": "확인", "verticalAlign": "Middle", "style": {"size": 34, "bold": true, "color": "#3B2604", "align": "Center"}}}]},
    {"name": "list", "RectTransform": {"anchoredPosition": [460, 0], "sizeDelta": [720, 860]},
        "Box": {"color": "#2A3553", "bottom": "#212A44", "radius": 20, "border": 2, "edge": "#42507A"},
        "ScrollView": {"content": "rows", "viewport": "view", "horizontal": false}, "children": [
        {"name": "view", "RectTransform": {"sizeDelta": [680, 820]}, "RectMask": {}, "children": [
            {"name": "rows", "RectTransform": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 2376]}}]}]},
    {"name": "row", "active": false, "RectTransform": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 108]},
        "Box": {"color": "#34415F", "bottom": "#283350", "radius": 16}, "TrialButton": {"answer": "answer"}, "children": [
        {"name": "text", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-60, 0]},
            "Label": {"verticalAlign": "Middle", "style": {"size": 32}}}]}]})";

const bool touchSceneAdded = AddTrialScene("touch", [] {
    // The whole screen is added first, because the rows below are copied from an object inside it.
    auto& top = World::Main().root.Add(ReadTemplate(touchScreen, "touch"));
    for (int i = 0; i < 20; ++i) {
        // The "row" object is a direct child of the screen and serves as an inactive pattern. The
        // "rows" object lies deeper, inside the list's view, and so is looked up with
        // FindAnywhere.
        auto& row = Instantiate(*top.Find("row"), top.FindAnywhere("rows"));
        // The row hangs from the top edge of its parent, and y grows upwards, so later rows need
        // more negative values: the first sits at 0, the third at -240. With a height of 108 the
        // spacing of 120 leaves a gap of 12. The height of "rows" is a fixed number in the JSON,
        // so a change to the row count or spacing has to be carried over there.
        row.GetTransform().AsRect()->SetAnchoredPosition({0, -120.f * float(i)});
        // Numbers start at 1 for the reader, while the index that sets the position starts at 0. A
        // click then shows this same text on the answer label.
        row.GetInChildren<Label>()->SetText(std::to_string(i + 1) + "번째 줄 · Row " + std::to_string(i + 1));
        // Activated last, so a row appears only once it has its place and text.
        row.SetActive(true);
    }
});

}  // namespace
}  // namespace rt
