#include "runtime/device/window.h"

#include "runtime/device/application.h"
#include "runtime/device/device.h"
#include "runtime/input/input.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/input_field.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace rt {
namespace {

class WindowTest : public testing::Test {
protected:
    WindowTest() { setenv("SDL_VIDEODRIVER", "offscreen", 1); }
};

TEST_F(WindowTest, ForwardsSystemEvents) {
    Window window("test", {640, 360});
    EXPECT_EQ(ScreenPixels(), Vector2(640, 360));
    EXPECT_NE(ThisDevice().graphics, "none");
    SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 10, .y = 0}};
    SDL_Event finger{.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 7777, .x = 0.5f, .y = 0.25f}};
    SDL_Event quit{.type = SDL_QUIT};
    for (auto* e : {&press, &finger, &quit}) SDL_PushEvent(e);
    window.Poll();
    StepFrame();
    ASSERT_EQ(Input::TouchCount(), 1) << "the mouse is the first finger";
    EXPECT_EQ(Input::Touches()[0].position, Vector2(10.5f, 359.5f));
    EXPECT_TRUE(Application::HasQuit());
}

// The events that a Korean IME sends for "한" followed by a space.
TEST_F(WindowTest, DeliversComposedTextBeforeTheKeyThatEndsIt) {
    Window window("test", {640, 360});
    auto& object = Object::Create("field");
    auto& field = object.AddComponent<InputField>();
    field.Select();
    std::vector<SDL_Event> events{{.edit = {.type = SDL_TEXTEDITING, .text = "한"}},
                                  {.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_SPACE}}},
                                  {.text = {.type = SDL_TEXTINPUT, .text = " "}},
                                  {.edit = {.type = SDL_TEXTEDITING, .text = ""}},
                                  {.text = {.type = SDL_TEXTINPUT, .text = "한"}}};
    for (auto& e : events) {
        SDL_PushEvent(&e);
        window.Poll();
        StepFrame();
    }
    EXPECT_EQ(field.Text(), "한 ");
}

}  // namespace
}  // namespace rt
