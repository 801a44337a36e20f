// Fixture for tests that play a script on the layouts in app/tour/content, at 16:9 and on a wide phone.
#pragma once
#include <gtest/gtest.h>
#include "app/driver.h"
#include "runtime/content/test_content.h"
#include "runtime/ui/canvas.h"

namespace tour {

class TourFixture : public testing::TestWithParam<rt::Vector2> {
protected:
    TourFixture() {
        rt::AddTestContent("app/tour/content");
        rt::AddTestContent("content");
        rt::SetScreen(GetParam());
    }
    void Play(const std::string& file) { driver.Run(rt::ReadFile("app/tour/" + file).value(), file); }

    rt::Driver driver;
};

inline const auto screenSizes = testing::Values(rt::Vector2{1280, 720}, rt::Vector2{2340, 1080});

}  // namespace tour
