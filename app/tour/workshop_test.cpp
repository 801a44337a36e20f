// Operates every kind of control through real input events.
#include "app/driver.h"
#include "framework/ui/controls/list/norvane_scroll.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"

#include <gtest/gtest.h>

#include <sstream>

namespace tour {
namespace {

using namespace rt;

class WorkshopTest : public testing::TestWithParam<Vector2> {
protected:
    WorkshopTest() { SetScreen(GetParam()); }
    ~WorkshopTest() override {
        ClearAll();
        SetScreen({1280, 720});
    }
};

TEST_P(WorkshopTest, PlaysItsScript) {
    std::istringstream lines(ReadFile("app/tour/workshop.txt").value());
    std::string script;
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with("shot")) script += line + "\n";
    Driver driver;
    driver.Scene("workshop");
    LogWatch log;
    ASSERT_NO_THROW(driver.Run(script, "workshop.txt"));
    EXPECT_EQ(log.Count(LogLevel::Error) + log.Count(LogLevel::Warning), 0);

    driver.Press("listTab");
    auto cells = [] { return World::Lasting().root.GetAllInChildren<Norvane::NorvaneScrollCell>(false).size(); };
    auto before = cells();
    EXPECT_LT(before, 15u);
    for (int i = 0; i < 5; ++i) driver.Drag("rewards", {0, 700});
    EXPECT_EQ(cells(), before);
}

INSTANTIATE_TEST_SUITE_P(Sizes, WorkshopTest, testing::Values(Vector2{1280, 720}, Vector2{2340, 1080}),
                         [](auto& info) { return std::to_string(int(info.param.x)); });

}  // namespace
}  // namespace tour
