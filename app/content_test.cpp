// Checks that the content is complete for the registered screens.
#include "runtime/content/content.h"
#include "framework/ui/screen_names.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

namespace rt {
namespace {

TEST(ContentTest, EveryScreenHasALayoutUnlessItIsAStub) {
    auto stubs = ReadFile("game/ui/screens_to_come.h").value_or("");
    for (auto& [assetName, screenClass] : Norvane::AllScreens()) {
        bool isStub = std::regex_search(stubs, std::regex("\\b" + std::string(screenClass->name) + "\\b"));
        bool isFixture = std::filesystem::exists("app/tour/content/" + assetName + ".xml");
        EXPECT_TRUE(isStub || isFixture || ContentExists(assetName)) << assetName;
    }
    ClearAll();
}

}  // namespace
}  // namespace rt
