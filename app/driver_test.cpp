#include "app/driver.h"

#include "app/scenes.h"
#include "runtime/base/type.h"
#include "runtime/device/application.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/frame.h"
#include "runtime/input/event_system.h"
#include "runtime/object/scene.h"
#include "runtime/object/template.h"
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
        if (label) label->SetText(std::to_string(presses) + (Clock::Real() - down > 0.9 ? " long" : ""));
        if (opens) opens->SetActive(true);
    }
    Ref<Label> label;
    Ref<Object> opens;
    int presses = 0;
    double down = 0;
};
REGISTER(CountingButton)

constexpr const char* window = R"({"name": "window", "RectTransform": {"sizeDelta": [800, 600]}, "Graphic": {}, "children": [
    {"name": "buy", "RectTransform": {"sizeDelta": [200, 80]}, "Graphic": {}, "CountingButton": {"label": "buy/text"},
     "children": [{"name": "text", "RectTransform": {}, "Label": {"text": "Buy <b>now</b>", "raycastTarget": false}}]},
    {"name": "panel", "active": false, "RectTransform": {"sizeDelta": [500, 300]}, "CanvasGroup": {}, "Graphic": {}, "children": [
        {"name": "close", "RectTransform": {"anchoredPosition": [0, 100]}, "Graphic": {}, "CountingButton": {}}]},
    {"name": "more", "RectTransform": {"anchoredPosition": [0, -200]}, "Graphic": {}, "CountingButton": {"opens": "panel"}}]})";

const bool added = AddTrialScene("driver test", [] { World::Main().root.Add(ReadTemplate(window, "driver test")); });

class DriverTest : public testing::Test {
protected:
    DriverTest() {
        driver.timeout = 0.2;
        driver.Scene("driver test");
    }
    ~DriverTest() override { ClearAll(); }
    std::string Why(const char* script) {
        try {
            driver.Run(script, "test");
        } catch (const DriverError& e) { return e.what(); }
        return "";
    }
    Driver driver;
};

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
    panel.Get<CanvasGroup>()->SetBlocksRaycasts(true);
    panel.Get<CanvasGroup>()->SetInteractable(false);
    EXPECT_EQ(Why("press close"), "test:1: press close: window/panel/close is locked: its group is not interactable");
    EventSystem::enabled = false;
    EXPECT_EQ(Why("press more"), "test:1: press more: all input is off");
}

TEST_F(DriverTest, ScrollsToThePickedEntry) {
    driver.Scene("touch");
    driver.Pick("list", 17);
    driver.Expect("answer", "18번째 줄 · Row 18");
    driver.Pick("list", 0);
    driver.Expect("answer", "1번째 줄 · Row 1");
    EXPECT_EQ(Why("pick list 20"), "test:1: pick list 20: list has only 20 entries");
}

TEST_F(DriverTest, FailsAfterTheApplicationQuits) {
    Application::Quit();
    EXPECT_EQ(Why("step 1"), "test:1: step 1: the program has ended");
}

}  // namespace
}  // namespace rt
