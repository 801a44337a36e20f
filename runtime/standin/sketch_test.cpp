/*
 * Checks what SketchScreen makes of a small screen class whose fields cover hinted counts and
 * entries, hidden and nested objects, a window, records and sprites. The classes and hints are
 * registered before the tests run, with Knob as a button of the test's own. Each test then gets a
 * new KnobScreen in the main world, which is cleared afterwards. OnSave, OnPage and OnTurn add a
 * word to told, so pressing a knob shows which method ran and with what constant.
 */
#include "runtime/standin/sketch.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/load.h"
#include "runtime/frame/frame.h"
#include "runtime/object/scene.h"
#include "runtime/object/template.h"
#include "runtime/standin/controls.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class Knob : public Component {
    COMPONENT(Knob, Component)
    FIELDS(face, onPress)

public:
    void Press() {
        // Goes through a copy, so a call that changes onPress cannot upset the loop.
        for (auto& call : TemplateCalls(onPress)) call(*this);
    }
    Ref<Object> face;
    TemplateCalls onPress;
};
REGISTER(Knob)

class KnobScreen;
class Drawer : public Component {
    COMPONENT(Drawer, Component)
    FIELDS(screen, closeButton, next, nameText)

public:
    Ref<KnobScreen> screen;
    Ref<Knob> closeButton;
    Ref<Drawer> next;
    Ref<Label> nameText;
};

// A record, not a component: every entry of pairs needs a label and an image of its own.
struct Pair {
    Ref<Label> priceText;
    Ref<Image> badge;
    FIELDS(priceText, badge)
};

class KnobScreen : public Component {
    COMPONENT(KnobScreen, Component)
    FIELDS(saveKnob, (pageKnobs, Count{4}), (dayTexts, Entries{"daily weekly"}), (hiddenPanel, Off), box, (boxText, On{"box"}),
           drawer, pairs, mailSprite, stateSprites)
    METHODS(OnSave, OnPage, OnTurn, OnStep)

public:
    void OnSave() { told += "save "; }
    // Gets the position of the pressed knob in pageKnobs, counted from 0.
    void OnPage(int page) { told += "page" + std::to_string(page) + " "; }
    void OnTurn(int by) { told += "turn" + std::to_string(by) + " "; }
    // Its hint has an empty field name, so it is left without a control.
    void OnStep() {}
    std::string told;

    Ref<Knob> saveKnob;
    std::vector<Ref<Knob>> pageKnobs;
    std::vector<Ref<Label>> dayTexts;
    Ref<Object> hiddenPanel, box;
    Ref<Label> boxText;
    Ref<Drawer> drawer;
    std::vector<Pair> pairs;
    SpritePtr mailSprite;
    std::vector<SpritePtr> stateSprites;
};
REGISTER(Drawer)
REGISTER(Pair)
REGISTER(KnobScreen)
HINTS(KnobScreen, {.calls = {{"OnTurn", "-1"}, {"OnTurn", "1"}, {"OnStep", "", ""}}})

const bool knobs = AddControl(Knob::rtType, ControlKind::Button,
                              [](Component& knob, const ControlParts& parts) { SetReference(knob, "face", parts.face); });

class SketchTest : public testing::Test {
protected:
    // A failed assertion here keeps the test body from running, so the tests use screen without
    // checking it.
    void SetUp() override {
        top = &World::Main().root.Add(SketchScreen(KnobScreen::rtType, {1920, 1080}));
        screen = top->Get<KnobScreen>();
        ASSERT_TRUE(screen && knobs);
    }
    void TearDown() override { ClearAll(); }
    // Empties told while reading it, so that each check sees only the presses since the last one.
    std::string Told() { return std::exchange(screen->told, {}); }

    LogWatch log;
    Object* top = nullptr;
    KnobScreen* screen = nullptr;
};

TEST_F(SketchTest, FillsFieldsAsHinted) {
    EXPECT_EQ(screen->saveKnob->face.get(), &screen->saveKnob->GetObject());
    EXPECT_EQ(screen->pageKnobs.size(), 4u);
    ASSERT_EQ(screen->dayTexts.size(), 2u);
    EXPECT_NE(screen->dayTexts[0], screen->dayTexts[1]);
    EXPECT_FALSE(screen->hiddenPanel->ActiveSelf());
    EXPECT_TRUE(screen->boxText->GetObject().IsUnder(*screen->box));
    // The field has no Count, so three is the number that the sketch picks by itself.
    ASSERT_EQ(screen->pairs.size(), 3u);
    EXPECT_TRUE(screen->pairs[2].priceText && screen->pairs[2].badge);
    EXPECT_TRUE(screen->mailSprite);
    EXPECT_GE(screen->stateSprites.size(), 3u);
}

TEST_F(SketchTest, WindowsAreHiddenAndKnowTheirScreen) {
    EXPECT_FALSE(screen->drawer->GetObject().ActiveSelf());
    EXPECT_EQ(screen->drawer->screen.get(), screen);
    EXPECT_EQ(screen->drawer->next, screen->drawer);  // the nearest one around
}

TEST_F(SketchTest, EveryMethodHasItsControl) {
    screen->saveKnob->Press();
    EXPECT_EQ(Told(), "save ");
    screen->pageKnobs[2]->Press();
    EXPECT_EQ(Told(), "page2 ");
    int turns = 0;
    // No field holds the knobs for OnTurn, so they are found by the method they call. The test for
    // empty has to come first, as onPress[0] needs an entry.
    for (auto* knob : top->GetAllInChildren<Knob>())
        if (!knob->onPress.empty() && knob->onPress[0].method == "OnTurn") {
            knob->Press();
            ++turns;
        }
    EXPECT_EQ(turns, 2);
    // The knobs come in the order of the hints, -1 before 1.
    EXPECT_EQ(Told(), "turn-1 turn1 ");
}

TEST_F(SketchTest, StandsInForTemplates) {
    // Only the first load names a class. Without one MakeTemplate returns null, so the second load
    // ends as done but has no result.
    Load<Template> wanted("ui_knobs", &KnobScreen::rtType), unknown("ui_unknown");
    StepFrames(0.5);
    ASSERT_TRUE(wanted.Result());
    EXPECT_TRUE(Instantiate(*wanted.Result()->object).Get<KnobScreen>()->saveKnob);
    EXPECT_TRUE(unknown.Done());
    EXPECT_FALSE(unknown.Result());
}

}  // namespace
}  // namespace rt
