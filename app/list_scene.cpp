// For trying layouts and lists: ./play --scene lists
#include "app/scenes.h"
#include "runtime/object/scene.h"
#include "runtime/object/template.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
namespace {

// A header of fixed height sits above a body that takes the remaining height. The body holds a
// chat list 600 wide and a card grid that takes the remaining width. Each list has a masked view,
// inset by 26 on every side, and a content object that is fixed to the top edge and grows
// downwards with its children, which is what makes it scroll. The content is referred to by its
// name, the viewport by its path from the top object. "line" and "card" at the end are inactive
// patterns to be copied; being inactive, they are not displayed themselves.
constexpr const char* screen = R"({"name": "lists", "CanvasLayer": {},
    "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
    "Box": {"color": "#1D2742", "bottom": "#0F1527"},
    "VerticalLayoutGroup": {"padding": [48, 26, 48, 26], "spacing": 20, "expand": [true, false]}, "children": [

    {"name": "header", "RectTransform": {}, "LayoutElement": {"height": {"preferred": 84}},
        "HorizontalLayoutGroup": {"spacing": 16, "childAlignment": "MiddleLeft"}, "children": [
        {"name": "title", "RectTransform": {}, "LayoutElement": {"width": {"flexible": 1}},
            "Label": {"text": "친구 · Friends", "wrap": false, "style": {"size": 46, "bold": true, "color": "#F1F4FB"}}},
        {"name": "gold", "RectTransform": {}, "HorizontalLayoutGroup": {"padding": [28, 12, 28, 12]},
            "Box": {"color": "#182036", "radius": 31}, "children": [
            {"name": "text", "RectTransform": {},
                "Label": {"text": "12,480", "wrap": false, "style": {"size": 30, "color": "#FFD47A"}}}]},
        {"name": "gems", "RectTransform": {}, "HorizontalLayoutGroup": {"padding": [28, 12, 28, 12]},
            "Box": {"color": "#182036", "radius": 31}, "children": [
            {"name": "text", "RectTransform": {},
                "Label": {"text": "305", "wrap": false, "style": {"size": 30, "color": "#7FE0B2"}}}]}]},

    {"name": "body", "RectTransform": {}, "LayoutElement": {"height": {"flexible": 1}},
        "HorizontalLayoutGroup": {"spacing": 24, "expand": [false, true]}, "children": [
        {"name": "chat", "RectTransform": {}, "LayoutElement": {"width": {"preferred": 600}},
            "Box": {"color": "#2A3553", "bottom": "#212A44", "radius": 20, "border": 2, "edge": "#42507A"},
            "ScrollView": {"content": "lines", "viewport": "body/chat/view", "horizontal": false}, "children": [
            {"name": "view", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-52, -52]},
                "RectMask": {}, "children": [
                {"name": "lines", "RectTransform": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]},
                    "VerticalLayoutGroup": {"spacing": 12, "expand": [true, false]},
                    "ContentSizeFitter": {"verticalFit": "PreferredSize"}}]}]},
        {"name": "cards", "RectTransform": {}, "LayoutElement": {"width": {"flexible": 1}},
            "Box": {"color": "#2A3553", "bottom": "#212A44", "radius": 20, "border": 2, "edge": "#42507A"},
            "ScrollView": {"content": "cells", "viewport": "body/cards/view", "horizontal": false}, "children": [
            {"name": "view", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-52, -52]},
                "RectMask": {}, "children": [
                {"name": "cells", "RectTransform": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]},
                    "GridLayoutGroup": {"cellSize": [196, 240], "spacing": [16, 16], "childAlignment": "UpperCenter"},
                    "ContentSizeFitter": {"verticalFit": "PreferredSize"}}]}]}]},

    {"name": "line", "active": false, "RectTransform": {}, "VerticalLayoutGroup": {"padding": [22, 14, 22, 14], "spacing": 4, "expand": [true, false]},
        "Box": {"color": "#34415F", "bottom": "#283350", "radius": 16}, "children": [
        {"name": "who", "RectTransform": {}, "Label": {"wrap": false, "style": {"size": 25, "color": "#AEBAD6"}}},
        {"name": "text", "RectTransform": {}, "Label": {"style": {"size": 28, "color": "#F1F4FB"}}}]},
    {"name": "card", "active": false, "RectTransform": {},
        "VerticalLayoutGroup": {"padding": [10, 16, 10, 16], "childAlignment": "LowerCenter"},
        "Box": {"color": "#34415F", "bottom": "#283350", "radius": 16}, "children": [
        {"name": "text", "RectTransform": {}, "Label": {"style": {"size": 28, "color": "#F1F4FB", "align": "Center"}}}]}]})";

// Short and long texts in Korean and English, so that the lines differ in height. A text has 504
// to fill before it wraps: 600 for the panel, less 52 for the inset of the view and 22 of padding
// on each side.
constexpr const char* said[] = {"안녕하세요!", "오늘 저녁에 길드전 같이 하실 분 계신가요? 두 자리 남았습니다.",
                                "Good luck, everyone.",
                                "We moved the meeting to nine o'clock, because some of us come home late today. Bring potions."};

// The variable exists for its initializer, which registers the scene under its name as the program
// starts. The function passed along builds the scene.
const bool listSceneAdded = AddTrialScene("lists", [] {
    auto& top = World::Main().root.Add(ReadTemplate(screen, "lists"));
    for (int i = 0; i < 40; ++i) {
        // The pattern is a direct child of the top object, so Find is enough. The target lies
        // deeper, at body/chat/view/lines, and is looked up by name at any depth, so that name
        // should stay unique within the template.
        auto& line = Instantiate(*top.Find("line"), top.FindAnywhere("lines"));
        line.Find("who")->Get<Label>()->SetText("Player " + std::to_string(i + 1));
        // The 4 is the number of texts in the array and must change with it. The texts repeat in
        // turn: "Player 6" has i = 5 and gets the second one.
        line.Find("text")->Get<Label>()->SetText(said[i % 4]);
        // The pattern is inactive, so the copy is switched on here, after both of its texts have
        // been set.
        line.SetActive(true);
    }
    // Enough cards for a long scroll. Five columns, for example, would need a width of 5 * 196 + 4
    // * 16 = 1044 and make 40 rows, with a height of 40 * 240 + 39 * 16 = 10224.
    for (int i = 0; i < 200; ++i) {
        auto& card = Instantiate(*top.Find("card"), top.FindAnywhere("cells"));
        card.Find("text")->Get<Label>()->SetText("No. " + std::to_string(i + 1));
        card.SetActive(true);
    }
});

}  // namespace
}  // namespace rt
