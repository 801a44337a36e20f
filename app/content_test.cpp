// Checks that the content is complete for the registered screens.
#include "runtime/content/content.h"
#include "framework/ui/screen_names.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace rt {
namespace {

TEST(ContentTest, EveryScreenHasALayout) {
    for (auto& [assetName, screenClass] : Norvane::AllScreens()) {
        bool isFixture = std::filesystem::exists("app/tour/content/" + assetName + ".xml");
        EXPECT_TRUE(isFixture || ContentExists(assetName)) << assetName;
    }
    ClearAll();
}

}  // namespace
}  // namespace rt
