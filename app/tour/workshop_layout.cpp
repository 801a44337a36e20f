// Put together from a few building blocks, since the same button or card in JSON stands there a dozen times.
#include "app/tour/workshop_layout.h"

#include "runtime/base/format.h"

namespace tour {
namespace {

using rt::Format;
using Json = std::string;
using Parts = std::vector<Json>;

// Builds the workshop screen as one JSON string out of nested function calls. The smallest
// functions return a single "key": value entry, Object wraps such entries and its children into a
// node, and the page functions and WorkshopTemplate nest those nodes. Objects are tied together by
// name only: a field such as "barMask" or "cover" holds the name of another object, and a call
// holds the name of a screen method, so both ends must be renamed together. Text is inserted
// without escaping, so a caption must already be valid inside a JSON string.
const Json ink = "#F1F4FB", soft = "#AEBAD6", gold = "#FFD47A", dark = "#3B2604";

Json Join(const Parts& parts) {
    // The comma depends on what is gathered so far: {"a", "b"} gives "a, b". An empty part after
    // the first would leave a stray comma, so parts must not be empty.
    Json all;
    for (auto& part : parts) all += (all.empty() ? "" : ", ") + part;
    return all;
}

Json Object(const Json& name, const Parts& components, const Parts& children = {}) {
    // Components are spliced in beside the name, so each must be a complete "key": value entry.
    // That is also why hidden can stand among them. At least one is needed, or two commas would
    // meet before "children".
    return "{\"name\": \"" + name + "\", " + Join(components) + ", \"children\": [" + Join(children) + "]}";
}

// Raw entries that fit Object's component list. An object given placed has its RectTransform left
// at the defaults.
const Json hidden = R"("active": false)", placed = R"("RectTransform": {})";

// All of the parent but these margins.
Json Inside(float left = 0, float bottom = 0, float right = 0, float top = 0) {
    // With the anchors on the parent's corners, sizeDelta is the difference from the parent's size
    // and anchoredPosition the shift of the centre. Inside(130, 0, 260) gives x = -65 and a width
    // delta of -390: in a parent 1000 wide, 610 units from 130 to 740. Doubled braces come out of
    // Format as single ones.
    return Format(R"("RectTransform": {{"anchorMin": [0, 0], "anchorMax": [1, 1], "anchoredPosition": [{0}, {1}],
        "sizeDelta": [{2}, {3}]}})",
                  (left - right) / 2, (bottom - top) / 2, -left - right, -bottom - top);
}
// At a point of the parent, 0 to 1, which is that of its own, too.
Json At(float x, float y, float width, float height, float right = 0, float up = 0) {
    // The pivot equals the anchor, so an object set at an edge lies inside the parent and the
    // offset is measured from that same edge. At(0, 0.5f, 84, 84, 22) is centred vertically with
    // its left side 22 from the parent's. An offset inwards from the right or top must be
    // negative.
    return Format(R"("RectTransform": {{"anchorMin": [{0}, {1}], "anchorMax": [{0}, {1}], "pivot": [{0}, {1}],
        "sizeDelta": [{2}, {3}], "anchoredPosition": [{4}, {5}]}})",
                  x, y, width, height, right, up);
}
// In a row or column. 0: what is left over.
Json Size(float width, float height) {
    // A positive size is preferred and does not grow; 0 prefers nothing and takes a share of the
    // rest. Size(0, 84) is 84 high and as wide as the row leaves room for. The minimum of 0 lets
    // even a fixed size shrink when space runs short.
    auto wish = [](float size) { return Format(R"({{"min": 0, "preferred": {0}, "flexible": {1}}})", size, size > 0 ? 0 : 1); };
    return "\"RectTransform\": {}, \"LayoutElement\": {\"width\": " + wish(width) + ", \"height\": " + wish(height) + "}";
}
Json Row(float spacing, const Json& align = "MiddleLeft") {
    return Format(R"("HorizontalLayoutGroup": {{"spacing": {0}, "childAlignment": "{1}"}})", spacing, align);
}
Json Column(float spacing, float padding = 0) {
    // Expands children across the width only. Height goes by each child's Size, so one with height
    // 0 takes up what the others leave.
    return Format(R"("VerticalLayoutGroup": {{"spacing": {0}, "padding": [{1}, {1}, {1}, {1}], "expand": [true, false]}})",
                  spacing, padding);
}
// Used as it is, not through Format, so its braces are single. Children made with Size(0, 0) come
// out equally wide and fill the height.
const Json equalParts = R"("HorizontalLayoutGroup": {"spacing": 24, "expand": [true, true]})";
// Untouchable unless asked for, so that decoration lets a press through to the control behind it.
// The picture of a control itself must pass true.
Json Picture(const Json& sprite, bool touched = false) {
    return Format(R"("Image": {{"sprite": "{0}", "raycastTarget": {1}}})", sprite, touched ? "true" : "false");
}

Json Text(const Json& name, const Json& place, const Json& text, float size, const Json& color, const Json& align = "Left") {
    // Not a raycast target, so a caption does not take the press from its button. Sizes from 30 up
    // are bold: a title of 32 is, a hint of 25 is not. A line break must be written \\n in C++, so
    // that the JSON holds \n.
    return Object(name, {place, Format(R"("NorvaneText": {{}}, "Label": {{"text": "{0}", "raycastTarget": false,
        "verticalAlign": "Middle", "style": {{"size": {1}, "color": "{2}", "align": "{3}", "bold": {4}}}}})",
                                       text, size, color, align, size >= 30 ? "true" : "false")});
}

Json Call(const Json& event, const Json& method, const Json& constant = "") {
    // The event becomes a key holding a list with one call, so give an object one Call per event;
    // a second would repeat the key. The constant is quoted text even when the method takes a
    // number, as with "499" for ShowReward.
    return Format(R"("{0}": [{{"target": "", "method": "{1}", "constant": "{2}"}}])", event, method, constant);
}
// The surface picks both the sprite and the caption colour: "main" gives surface_main with dark
// text, and other surfaces get the light ink. The fields go inside NorvaneButton. A width of 0
// makes the button fill its row or column.
Json Button(const Json& name, const Json& caption, const Json& surface, float width, const Parts& fields) {
    return Object(name, {Size(width, 76), Picture("surface_" + surface, true), "\"NorvaneButton\": {" + Join(fields) + "}"},
                  {Text("text", Inside(), caption, 30, surface == "main" ? dark : ink, "Center")});
}
// Golden while it is on.
Json Toggle(const Json& name, const Json& caption, float width, const Parts& fields = {}) {
    // Copied because the cover is added to it. For "arin" the cover is a hidden child called
    // "arinOn". It is the later child and is drawn over the plain caption, so it needs a caption
    // of its own in dark ink.
    Parts all = fields;
    all.push_back("\"cover\": \"" + name + "On\"");
    return Object(
        name, {Size(width, 68), Picture("surface_chip", true), "\"NorvaneToggle\": {" + Join(all) + "}"},
        {Text("text", Inside(), caption, 30, soft, "Center"), Object(name + "On", {hidden, Inside(), Picture("surface_chip_on")},
                                                                     {Text("text", Inside(), caption, 30, dark, "Center")})});
}

Json Card(const Json& title, const Json& hint, const Parts& controls, float spacing = 24) {
    // Title and hint have fixed heights, 44 and 70, which keeps them level across neighbouring
    // cards; the controls get the remaining height.
    return Object("card", {Size(0, 0), Picture("surface_card"), Column(10, 30)},
                  {Text("title", Size(0, 44), title, 32, ink), Text("hint", Size(0, 70), hint, 25, soft),
                   Object("controls", {Size(0, 0), Row(spacing)}, controls)});
}
// As high as a button, so the answer lines up with the button beside it, and as wide as the row
// has left.
Json Told(const Json& name, const Json& text = "") { return Text(name, Size(0, 76), text, 30, gold); }

Json ButtonPage() {
    Parts team;
    // Only the first pair is spelled out: it fixes the type of the list, and the braces after it
    // convert to that. The names must match the "toggles" of the team group below.
    for (auto [name, caption] : {std::pair("arin", "아린"), {"bors", "보르"}, {"cato", "카토"}, {"dana", "다나"}})
        team.push_back(Toggle(name, caption, 112));
    // Hidden until its tab turns it on. Both rows have Size(0, 0) and so share the height equally.
    // The waiting button sends its click and its long press to the same method and tells them
    // apart by the constant. The team group lets a choice be taken back and allows two at once.
    return Object(
        "buttonPage", {hidden, Inside(), Column(24)},
        {Object("upper", {Size(0, 0), equalParts},
                {Card("누르기", "손가락 아래에서 커지고, 놓으면 눌립니다.",
                      {Button("buy", "구매", "main", 220, {Call("OnClick", "Buy")}), Told("bought", "아직 없음")}),
                 Card("길게 누르기", "1초 동안 누르고 있어 보세요.",
                      {Button("wait", "기다리기", "plain", 220,
                              {R"("UsePress": true)", Call("OnClick", "Wait", "짧게 눌렀어요"),
                               Call("OnPress", "Wait", "길게 눌렀어요")}),
                       Told("waited")}),
                 Card("두 번 누르기", "빠르게 두 번 눌러야 열립니다.",
                      {Button("unlock", "열기", "plain", 220, {R"("UseDoubleClick": true)", Call("OnClick", "OpenChest")}),
                       Told("chest", "닫혀 있음")})}),
         Object("lower", {Size(0, 0), equalParts},
                {Card("잠그기", "잠긴 버튼은 회색이고 눌리지 않습니다.",
                      {Toggle("lock", "잠금", 150, {Call("OnValueChanged", "SwitchLock")}),
                       Button("leave", "출발", "danger", 180, {R"("grayScaleMaterial": "grey")", Call("OnClick", "Leave")}),
                       Told("left")}),
                 Card("상태", "누를 때마다 다음 그림을 보여 줍니다.",
                      {Object("state", {Size(110, 110), Picture("item_sword", true), R"("NorvaneMultiStateImage": {
                          "isInteractable": true, "targetSprites": ["item_sword", "item_shield", "item_book", "item_crown"]})"})}),
                 Card("둘만 고르기", "두 명을 고르면 나머지는 막힙니다.",
                      {Object("team", {Size(0, 76), Row(12), R"("NorvaneToggleGroup": {"AllowSwitchOff": true,
                          "AllowMultiSelect": true, "MultiSelectMax": 2, "toggles": ["arin", "bors", "cato", "dana"]})"},
                              team)})})});
}

Json Fill(const Json& mask, const Json& color) {
    // The bar is given the mask's name, not the fill's. The margin of 4 leaves a rim of the track
    // in sight: in a track 36 high the fill is 28 high.
    return Object(mask, {Inside(4, 4, 4, 4), R"("RectMask": {})"},
                  {Object("fill", {Inside(), "\"Image\": {\"sprite\": \"surface_chip_on\", \"color\": \"" + color + "\"}"})});
}

Json AmountPage() {
    // The handle padding of 32 is half the knob's 64. The text ends in a comma because Call adds
    // the last field, and the closing brace is added by hand after it.
    Json slider = R"("NorvaneSlider": {"barMask": "amountMask", "bar": "amountFill", "handle": "knob", "valueText": "amountText",
        "handleLeftPadding": 32, "handleRightPadding": 32, "maxValue": 20, "value": 0, "wholeNumbers": true, )" +
                  Call("onValueChanged", "ChooseAmount") + "}";
    // Two components in one string. Join does not mind, as the comma between them is already
    // there.
    Json panel = Picture("surface_panel") + ", " + Column(20, 36);
    // The two "space" objects share the spare height and so hold the slider between offer and
    // cost. Negative raycast padding widens the touch area of the thin track: 40 high, it answers
    // over 80. The last step button adds 20, the whole range, and leans on the slider to stop at
    // its maximum. In the growth bar soonMask comes before nowMask, so the translucent forecast is
    // drawn beneath the present value.
    return Object(
        "amountPage", {hidden, Inside(), equalParts},
        {Object("shop", {Size(0, 0), panel},
                {Text("title", Size(0, 52), "몇 개 살까요?", 38, ink),
                 Object("offer", {Size(0, 160), Row(28)},
                        {Object("potion", {Size(150, 150), Picture("item_heart")}),
                         Text("price", Size(0, 150), "치유의 물약\\n하나에 12 다이아", 32, soft)}),
                 Object("space", {Size(0, 0)}), Text("amountText", Size(0, 60), "0/20", 46, gold, "Center"),
                 Object("line", {Size(0, 70), Row(0, "MiddleCenter")},
                        {Object("amount",
                                {Size(700, 40), R"("Image": {"sprite": "surface_track", "raycastPadding": [-20, -20, -20, -20]})",
                                 slider},
                                {Object("amountMask", {Inside(), R"("RectMask": {})"},
                                        {Object("amountFill", {placed, Picture("surface_chip_on")})}),
                                 Object("knob", {At(0, 0.5f, 64, 64), Picture("surface_main")})})}),
                 Object("steps", {Size(0, 100), Row(20, "MiddleCenter")},
                        {Button("fewer", "−", "plain", 100, {Call("OnClick", "AddAmount", "-1")}),
                         Button("more", "+", "plain", 100, {Call("OnClick", "AddAmount", "1")}),
                         Button("most", "최대", "plain", 180, {Call("OnClick", "AddAmount", "20")})}),
                 Object("space", {Size(0, 0)}), Text("cost", Size(0, 60), "", 38, ink, "Center")}),
         Object("hero", {Size(0, 0), panel},
                {Text("title", Size(0, 52), "아린", 38, ink),
                 Object("frame", {Size(0, 0)}, {Object("portrait", {At(0.5f, 0.5f, 300, 300), Picture("hero_arin")})}),
                 Text("healthTitle", Size(0, 36), "체력", 28, soft),
                 Object("health", {Size(0, 36), Picture("surface_track"), R"("NorvaneBar": {"barMask": "healthMask"})"},
                        {Fill("healthMask", "#FFFFFF")}),
                 Text("growthTitle", Size(0, 36), "경험치, 그리고 물약을 마신 뒤", 28, soft),
                 Object("growth",
                        {Size(0, 36), Picture("surface_track"),
                         R"("NorvaneDoubleBar": {"bar1Mask": "nowMask", "bar2Mask": "soonMask"})"},
                        {Fill("soonMask", "#FFFFFF60"), Fill("nowMask", "#FFFFFF")}),
                 Object("acts", {Size(0, 100), Row(20, "MiddleCenter")},
                        {Button("hit", "맞기", "danger", 200, {Call("OnClick", "Hit")}),
                         Button("rest", "쉬기", "main", 200, {Call("OnClick", "Rest")})})})});
}

Json ListPage() {
    // The pattern that NorvaneScroll names in "cellMouldcast"; it stays hidden itself. RewardCell
    // finds its parts by the child names given here. The icon starts at 22 and is 84 wide, so it
    // ends at 106, and the title begins at 130.
    Json cell = Object(
        "sample",
        {hidden, At(0.5f, 1, 1000, 112), Picture("surface_row", true),
         R"("RewardCell": {"icon": "icon", "title": "rewardTitle", "state": "rewardState"})",
         "\"NorvaneEmptyButton\": {" + Call("OnClick", "TakeReward") + "}"},
        {Object("icon", {At(0, 0.5f, 84, 84, 22), Picture("item_gift")}), Text("rewardTitle", Inside(130, 0, 260), "", 32, ink),
         Text("rewardState", Inside(500, 0, 36), "", 28, soft, "Right")});
    // Width is not expanded, so the side panel keeps its 460 and the list takes the rest. The rows
    // hang from the top edge with height 0 and grow downwards; each takes 126, being 112 and a gap
    // of 14. ShowReward counts from 0, hence 499 for the 500th and 999 for the last of a thousand.
    return Object(
        "listPage", {hidden, Inside(), R"("HorizontalLayoutGroup": {"spacing": 24, "expand": [false, true]})"},
        {Object("rewards",
                {Size(0, 0), Picture("surface_panel", true),
                 R"("ScrollView": {"content": "rewardRows", "viewport": "rewardView", "horizontal": false})",
                 R"("NorvaneScroll": {"scroll": "rewards", "layoutGroup": "rewardRows", "cellMouldcast": "sample"})"},
                {Object(
                    "rewardView", {Inside(26, 6, 26, 6), R"("RectMask": {})"},
                    {Object(
                        "rewardRows",
                        {R"("RectTransform": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]})",
                         R"("VerticalLayoutGroup": {"padding": [0, 20, 0, 20], "spacing": 14, "expand": [true, false]})"},
                        {cell})})}),
         Object("jumps", {Size(460, 0), Picture("surface_panel"), Column(22, 36)},
                {Text("title", Size(0, 52), "천 개의 보상", 38, ink), Text("cells", Size(0, 90), "", 28, soft),
                 Text("taken", Size(0, 0), "하나 눌러 보세요", 32, gold),
                 Button("toFirst", "처음", "plain", 0, {Call("OnClick", "ShowReward", "0")}),
                 Button("toMiddle", "500번째", "plain", 0, {Call("OnClick", "ShowReward", "499")}),
                 Button("toLast", "마지막", "plain", 0, {Call("OnClick", "ShowReward", "999")})})});
}

Json SlantPage() {
    // Hidden pattern that the screen copies for each hero. The face ends at 138 and both texts
    // begin at 166, the name in the upper part of the row and the level in the lower.
    Json row = Object(
        "heroRow",
        {hidden, At(0, 1, 900, 150), Picture("surface_card", true),
         "\"NorvaneEmptyButton\": {" + Call("OnClick", "ShowHero") + "}"},
        {Object("face", {At(0, 0.5f, 122, 122, 16), Picture("hero_1")}), Text("heroName", Inside(166, 60, 30, 14), "", 34, ink),
         Text("heroLevel", Inside(166, 14, 30, 80), "", 28, soft)});
    // Slope, row height, spacing and indent belong together: a row of 150 and a gap of 18 make a
    // step of 168, and 168 / 2.4 = 70, the indent. Change one and the rows leave the line they
    // scroll along. The height of 0 for heroRows is only a start, since the size fitter sets it
    // from the rows. The figure comes before the list and is drawn beneath it.
    return Object(
        "slantPage", {hidden, Inside()},
        {Object(
            "heroes",
            {Inside(), Picture("surface_panel", true),
             R"("NorvaneObliqueScrollRect": {"content": "heroRows", "viewport": "heroView", "slope": -2.4})"},
            {Object("figure", {At(0, 0.5f, 440, 660, 70, 40), Picture("figure_0")}),
             Text("chosen", At(0, 0, 440, 60, 70, 40), "아린", 38, gold, "Center"),
             Object("heroView", {Inside(20, 6, 20, 6), R"("RectMask": {})"},
                    {Object("heroRows", {At(1, 1, 900, 0), R"("NorvaneObliqueVerticalLayoutGroup": {"padding": [0, 20, 40, 20],
                            "spacing": 18, "Indent": -70}, "ContentSizeFitter": {"horizontalFit": "PreferredSize", "verticalFit": "PreferredSize"})"},
                            {row})})})});
}

Json MapPage() {
    // Gestures are caught by mapTouch, which covers the whole page and stays put while the map
    // moves below it. The hint plate lies above, but neither its picture nor its text is
    // touchable, so a drag may begin there too.
    return Object(
        "mapPage", {hidden, Inside()},
        {Object("mapView", {Inside(), R"("RectMask": {})"}, {Object("map", {At(0.5f, 0.5f, 3200, 1800), Picture("bg_map")})}),
         Object("mapTouch", {Inside(), R"("EmptyGraphicSensor": {}, "MultiGestureSensor": {})"}),
         Object("plate", {At(0, 0, 640, 72, 30, 30), Picture("surface_glass")},
                {Text("mapHint", Inside(), "끌어서 움직이고, 두 손가락으로 키웁니다", 28, ink, "Center")})});
}

}  // namespace

std::string WorkshopTemplate() {
    Parts tabs, names;
    for (auto [name, caption] :
         {std::pair("button", "버튼"), {"amount", "수량"}, {"list", "목록"}, {"slant", "비탈"}, {"map", "지도"}}) {
        // For "list" this makes the toggle "listTab", which shows "listPage". The order of the
        // tabs counts: WorkshopScreen knows the list by its index, 2.
        tabs.push_back(
            Toggle(name + Json("Tab"), caption, 180, {R"("togglePlaceable": true)", "\"OnObject\": \"" + Json(name) + "Page\""}));
        names.push_back("\"" + Json(name) + "Tab\"");
    }
    // The WorkshopScreen entry pairs the screen's fields with object names and must keep step with
    // its FIELDS. The ground lies outside the layout, so the margins of 48 and 26 do not apply to
    // it. "pages" has no layout group: its pages lie on top of one another, each hidden until its
    // tab is chosen. The tweener fades the whole screen in over a quarter of a second.
    return Object(
        "tour_workshop",
        {Inside(), R"("CanvasGroup": {}, "WorkshopScreen": {"tweenPlayer": "", "listIgnoreSafeArea": ["ground"], "tabs": "tabs",
            "bought": "bought", "waited": "waited", "chest": "chest", "leave": "leave", "left": "left", "amount": "amount",
            "cost": "cost", "health": "health", "growth": "growth", "rewards": "rewards", "cells": "cells", "taken": "taken",
            "heroRow": "heroRow", "figure": "figure", "chosen": "chosen", "map": "map", "mapTouch": "mapTouch"})",
         R"("TweenPlayer": {"ignoreTimeScale": true, "tweeners": [
             {"class": "CanvasGroupAlphaTweener", "start": 0, "end": 1, "duration": 0.25, "target": ""}]})"},
        {Object("ground", {Inside(), Picture("surface_ground", true)}),
         Object("layout", {Inside(48, 26, 48, 26), Column(22)},
                {Object("header", {Size(0, 84), Row(24)},
                        {Button("back", "뒤로", "plain", 150, {Call("OnClick", "GetBackButtonClick")}),
                         Text("title", Size(260, 84), "작업실", 46, ink),
                         Object("tabs",
                                {Size(0, 84), Row(14, "MiddleRight"),
                                 "\"NorvaneToggleGroup\": {\"toggles\": [" + Join(names) + "]}"},
                                tabs)}),
                 Object("pages", {Size(0, 0)}, {ButtonPage(), AmountPage(), ListPage(), SlantPage(), MapPage()})})});
}

}  // namespace tour
