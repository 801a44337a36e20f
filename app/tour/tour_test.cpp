#include "app/driver.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/canvas.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// Runs at 16:9 and at a wide phone's aspect ratio.
class TourTest : public testing::TestWithParam<Vector2> {
protected:
    ~TourTest() override {
        ClearAll();
        SetScreen({1920, 1080});
    }
};

TEST_P(TourTest, Screens) {
    std::string script = *ReadFile("app/tour/screens.txt");
    // Skip the screenshots.
    for (auto at = script.find("\nshot "); at != script.npos; at = script.find("\nshot ", at)) script.replace(at + 1, 4, "#   ");
    Clock::SetStepped(true);
    SetScreen(GetParam());
    Driver driver;
    driver.Scene("tour_harbor");
    LogWatch log;
    driver.Run(script, "screens.txt");
    for (auto& line : log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.text;
}

INSTANTIATE_TEST_SUITE_P(All, TourTest, testing::Values(Vector2{1280, 720}, Vector2{2340, 1080}));

}  // namespace
}  // namespace rt
