/*
 * Plays short scripts against a small window built from layout text and checks the reason the
 * driver gives when a step fails. The fixture adds the window to the main world before each test,
 * and Why turns a script into a string: empty if it played to the end, otherwise the text of the
 * DriverError. The buttons write their press count to a label, so an expect step can see what
 * earlier steps did. Tests that need a state no script sets up change the components directly
 * first.
 */
#include "app/driver.h"

#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/device/application.h"
#include "runtime/frame/clock.h"
#include "runtime/input/event_system.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// Shows on its label how often it was pressed, and whether the last press was long.
class CountingButton : public Component, public PointerDownHandler, public PointerClickHandler {
    COMPONENT(CountingButton, Component)
    FIELDS(label, opens)

public:
    void OnPointerDown(const PointerEvent&) override { down = Clock::Real(); }
    void OnPointerClick(const PointerEvent&) override {
        ++presses;
        // The suffix depends on the time since the pointer went down. The script's hold of 1
        // second passes 0.9 and gives "3 long"; a press is a hold of 0 seconds and gives the bare
        // number.
        if (label) label->SetText(std::to_string(presses) + (Clock::Real() - down > 0.9 ? " long" : ""));
        if (opens) opens->SetActive(true);
    }
    // Both references may be empty: "close" has neither a label nor an object to open, and its
    // presses are still counted.
    Ref<Label> label;
    Ref<Object> opens;
    int presses = 0;
    double down = 0;
};
REGISTER(CountingButton)

constexpr const char* window = R"(
        <node name="window" at="center" size="800 600">
          <Graphic/>
          <node name="buy" at="center" size="200 80">
            <Graphic/><CountingButton label="buy/text"/>
            <node name="text" at="center" size="100"><Label text="Buy &lt;b>now&lt;/b>" raycastTarget="false"/></node>
          </node>
          <node name="panel" hidden="true" at="center" size="500 300">
            <CanvasGroup/><Graphic/>
            <node name="close" at="center" y="100" size="100"><Graphic/><CountingButton/></node>
          </node>
          <node name="more" at="center" y="-200" size="100"><Graphic/><CountingButton opens="panel"/></node>
        </node>)";

class DriverTest : public testing::Test {
protected:
    DriverTest() {
        // A failing step is retried until the timeout, so each expected failure lasts about this
        // long.
        driver.timeout = 0.2;
        World::Main().root.Add(ReadLayout(window, "driver test"));
    }
    std::string Why(const char* script) {
        try {
            driver.Run(script, "test");
        } catch (const DriverError& e) { return e.what(); }
        return "";
    }
    Driver driver;
};

// The first expect passes although the label holds bold tags, so markup is not part of the
// compared text. The second press names the label, which takes no touches itself, and still counts
// for the button around it: the label then reads 2.
TEST_F(DriverTest, PlaysAScript) {
    EXPECT_EQ(Why(R"(
        # A comment
        expect buy Buy now
        press buy
        press buy/text
        expect buy 2
        hold "buy" 1
        expect window/text 3 long
        press more
        until panel
        press close)"),
              "");
}

TEST_F(DriverTest, ReportsWhyALineFailed) {
    // All cases share one window, so their order matters. "panel/close" must be tried before
    // "press more" opens the panel, which then stays open. "more" can still be pressed after that:
    // it spans 150 to 250 from the centre, and the panel, 300 high, ends at 150. The leading line
    // break in the first script shows that empty lines count.
    std::pair<const char*, const char*> cases[] = {
        {"\npress Bye", "test:2: press Bye: there is no Bye; there is buy"},
        {"press panel/close", "test:1: press panel/close: window/panel/close is switched off"},
        {"expect buy Sold", "test:1: expect buy Sold: buy says \"Buy now\", not \"Sold\""},
        {"press more\npress panel", "test:2: press panel: window/panel does not react to a press"},
        {"press more\npress buy", "test:2: press buy: window/buy is covered by window/panel"},
        {"hold buy soon", "test:1: hold buy soon: a number was expected, not \"soon\""},
        {"open shop", "test:1: open shop: there are no screens outside of the game's own scenes"},
        {"dance", "test:1: dance: there is no such step"},
        {"press", "test:1: press: a name is missing"},
    };
    for (auto& [script, why] : cases) EXPECT_EQ(Why(script), why);
}

TEST_F(DriverTest, LockedControlsDoNotReact) {
    driver.Press("more");
    auto& panel = *World::Main().root.Find("window/panel");
    panel.Get<CanvasGroup>()->SetBlocksRaycasts(false);
    EXPECT_EQ(Why("press close"), "test:1: press close: window/panel/close is locked: touches go through it");
    // Touches are let in again, so that the group's interactable flag alone explains the next
    // failure.
    panel.Get<CanvasGroup>()->SetBlocksRaycasts(true);
    panel.Get<CanvasGroup>()->SetInteractable(false);
    EXPECT_EQ(Why("press close"), "test:1: press close: window/panel/close is locked: its group is not interactable");
    // "more" lies outside the panel, so the group that is still locked has no part in this
    // failure.
    EventSystem::enabled = false;
    EXPECT_EQ(Why("press more"), "test:1: press more: all input is off");
}

TEST_F(DriverTest, ScrollsToThePickedEntry) {
    World::Main().root.Add(ReadLayout(R"(
        <scroll name="list" at="center" size="600">
          <column>
            <stack repeat="20" look="row" touch="true" h="108" CountingButton.label="text"><text name="text"/></stack>
          </column>
        </scroll>)",
                                      "list"));
    // At 108 per row, entry 17 starts at least 1836 below the top of a list 600 high, so it has to
    // be scrolled into view. Picking entry 0 afterwards needs the way back.
    driver.Pick("list", 17);
    driver.Pick("list", 0);
    for (int i = 0; auto* row : World::Main().root.Find("list")->GetAllInChildren<CountingButton>()) {
        EXPECT_EQ(row->presses, i == 0 || i == 17) << i;
        ++i;
    }
    EXPECT_EQ(Why("pick list 20"), "test:1: pick list 20: list has only 20 entries");
}

TEST_F(DriverTest, FailsOnErrorsThatTheScriptDoesNotAllow) {
    LogWatch quiet;
    LogError("a missing row");
    // The error was logged before the script began and still fails it, because the driver's watch
    // starts with the driver.
    EXPECT_TRUE(Why("step 0").ends_with("a missing row"));
    // Logged again because the driver reports an error once, and the script above has already used
    // up the first. Part of the message is enough for the allow step.
    LogError("a missing row");
    EXPECT_EQ(Why("allow missing row\nstep 0"), "");
    World::Main().root.Find("window/buy/text")->Get<Label>()->SetText("N/A");
    EXPECT_TRUE(Why("step 0").ends_with("window/buy/text reads N/A"));
}

TEST_F(DriverTest, ReportsLayoutFindingsAfterTheLastStep) {
    World::Main().root.Add(ReadLayout(R"(<text name="wide" text="far too long for its box" size="60 40" at="top"/>)", "wide"));
    auto why = Why("shot first\npress buy");
    EXPECT_NE(why.find("wide: the text needs"), why.npos) << why;
    // The press after the screenshot has taken effect, so the finding was held back until the
    // steps had run.
    driver.Expect("buy", "1");
}

TEST_F(DriverTest, FailsAfterTheApplicationQuits) {
    Application::Quit();
    EXPECT_EQ(Why("step 1"), "test:1: step 1: the program has ended");
}

}  // namespace
}  // namespace rt
