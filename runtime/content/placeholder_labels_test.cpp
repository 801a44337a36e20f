/*
 * Checks that a list load of a label puts its files before the generated addresses and delivers
 * none twice.
 */
#include "runtime/content/placeholder_labels.h"

#include <gtest/gtest.h>

#include "runtime/content/load.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/material.h"
#include "runtime/loop/main_loop.h"

namespace rt {
namespace {

TEST(PlaceholderLabelsTest, ListsFilesFirstAndEachAddressOnce) {
    AddPlaceholderLabel(Material::rtContent, "test_tiles", [] { return std::vector<std::string>{"tile_a", "tile_b"}; });
    // The pattern matches only the file "tile_b", which comes first. The function then adds
    // "tile_a", and its "tile_b" is dropped as a repeat.
    SetTestContent({{"labels.json", R"({"test_tiles": ["tile_*"]})"}, {"tile_b.json", R"({"numbers": {"real": 1}})"}});
    LoadList<Material> load({"test_tiles"});
    StepFrame();
    auto tiles = load.Result();
    ASSERT_EQ(tiles.size(), 2u);
    EXPECT_TRUE(tiles[0]->Has("real"));
    EXPECT_EQ(tiles[1]->name, "tile_a");
}

}  // namespace
}  // namespace rt
