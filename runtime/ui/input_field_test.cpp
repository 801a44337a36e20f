#include "runtime/ui/input_field.h"

#include "runtime/base/type.h"
#include "runtime/device/device.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"
#include "runtime/ui/rect_transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

using D = DeviceEvent;

class InputFieldTest : public testing::Test, public Entity {
protected:
    void SetUp() override {
        auto& top = World::Main().root.Add(ReadLayout(R"(
        <node name="field" at="center" size="400 60">
          <InputField label="view/text" placeholder="hint"/>
          <node name="hint" at="center" size="100"><Label text="Name"/></node>
          <object name="view">
            <RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="-20 0"/><RectMask/>
            <node name="text"><Label wrap="false" raycastTarget="false"/></node>
          </object>
        </node>)",
                                                      "field"));
        field = top.Get<InputField>();
        field->onValueChanged += Action<const std::string&>(this, [this](const std::string& text) { received += text + "|"; });
        field->onEndEdit +=
            Action<const std::string&>(this, [this](const std::string& text) { received += "end " + text + "|"; });
    }

    void Tap(float x) {
        Input::Send({D::Press, 0, Vector2{960, 540} + Vector2{x, 0}});
        Input::Send({D::Release, 0, Vector2{960, 540} + Vector2{x, 0}});
        StepFrames(0.1);
    }
    void Type(const char* text) {
        Input::Send({.kind = D::Text, .text = text});
        StepFrame();
    }
    void Compose(const char* text) {
        Input::Send({.kind = D::Composing, .text = text});
        StepFrame();
    }
    void Press(std::initializer_list<KeyCode> keys, bool shift = false) {
        for (auto key : keys) Input::Send({.kind = D::KeyDown, .key = key, .shift = shift});
        StepFrame();
    }
    std::string Received() { return std::exchange(received, {}); }

    Ref<InputField> field;
    std::string received;
};

TEST_F(InputFieldTest, InsertsAtTheTappedPosition) {
    Type("lost");
    EXPECT_EQ(field->Text(), "");
    Tap(0);
    EXPECT_EQ(InputField::Focused(), field.get());
    Type("ab");
    EXPECT_FALSE(field->GetObject().Find("hint")->Get<Label>()->Enabled());
    Press({KeyCode::Left});
    Type("나");
    EXPECT_EQ(field->Text(), "a나b");
    Press({KeyCode::Delete, KeyCode::Backspace});
    EXPECT_EQ(field->Text(), "a");
    Tap(-189);
    Type("x");
    EXPECT_EQ(Received(), "ab|a나b|a나|a|xa|");
    Tap(500);
    EXPECT_EQ(Received(), "end xa|");
    EXPECT_FALSE(InputField::Focused());
}

TEST_F(InputFieldTest, CommitsCompositionWhenItEnds) {
    Tap(0);
    Type("가");
    Compose("하");
    Compose("한");
    EXPECT_EQ(field->GetLabel()->Text(), "가한");
    EXPECT_EQ(field->Text(), "가");
    Compose("");
    Type("한");
    Compose("그");
    Press({KeyCode::Escape});
    EXPECT_EQ(Received(), "가|가한|가한그|end 가한그|");
    EXPECT_FALSE(Input::EscapeDown());
}

TEST_F(InputFieldTest, ConvertsStringAndCaretPositions) {
    field->SetTextWithoutNotify("a😀<sprite=3>b");
    struct {
        int units, characters;
    } places[] = {{0, 0}, {1, 1}, {3, 2}, {13, 3}, {14, 4}};
    for (auto [units, characters] : places) {
        field->SetStringPosition(units);
        EXPECT_EQ(field->CaretPosition(), characters) << units;
        field->SetCaretPosition(characters);
        EXPECT_EQ(field->StringPosition(), units);
    }
    field->SetStringPosition(2);
    EXPECT_EQ(field->StringPosition(), 1) << "there is no position inside a character";
    Tap(180);
    Press({KeyCode::Backspace, KeyCode::Backspace});
    EXPECT_EQ(field->Text(), "a😀") << "a sprite is deleted as a whole";
    EXPECT_EQ(field->CaretPosition(), 2);
    field->SetTextWithoutNotify("a");
    EXPECT_EQ(field->StringPosition(), 1);
}

TEST_F(InputFieldTest, SelectsCutsAndPastes) {
    field->SetTextWithoutNotify("one two");
    Tap(180);
    Press({KeyCode::Left, KeyCode::Left, KeyCode::Left}, true);
    Press({KeyCode::Cut, KeyCode::Home, KeyCode::Paste});
    EXPECT_EQ(field->Text(), "twoone ");
    EXPECT_EQ(Input::clipboard, "two");
    Input::clipboard = "a\nb\t";
    Press({KeyCode::SelectAll, KeyCode::Paste});
    EXPECT_EQ(field->Text(), "a b");
}

TEST_F(InputFieldTest, LimitNeverSplitsACharacter) {
    field->characterLimit = 4;
    Tap(0);
    Type("abc😀");
    EXPECT_EQ(field->Text(), "abc");
    Type("def");
    EXPECT_EQ(field->Text(), "abcd");
    Type("x");
    EXPECT_EQ(Received(), "abc|abcd|");
}

TEST_F(InputFieldTest, ScrollsToKeepTheCaretVisible) {
    auto left = [&] { return field->GetLabel()->GetRectTransform().BoxIn(field->GetTransform()).x; };
    float start = left();
    Tap(0);
    Type("a long text that is certainly wider than the field that it stands in");
    EXPECT_LT(left(), start - 100);
    Press({KeyCode::Home});
    EXPECT_EQ(left(), start);
    Press({KeyCode::End, KeyCode::SelectAll, KeyCode::Backspace});
    EXPECT_EQ(left(), start);
}

}  // namespace
}  // namespace rt
