/*
 * Checks generated scenery by measurable results: the bounds of tile templates, the landscape's
 * vertices under the tiles, and the average colours of a rendered field.
 */
#include <gtest/gtest.h>

#include "placeholders/scenery/test_field.h"
#include "runtime/base/log.h"
#include "runtime/draw/device.h"
#include "runtime/draw/texture.h"
#include "runtime/loop/main_loop.h"

namespace rt::models {
namespace {

TEST(SceneryTest, TilesAreFlatAndFitTheGrid) {
    // The list includes a four-digit style, "b0012_1", which parses as style 12.
    for (auto* address : {"b000_1", "b001_2", "b002_3", "b003_4", "b0012_1", "b005_9"}) {
        auto tile = GetContent<Template>(address);
        ASSERT_TRUE(tile) << address;
        EXPECT_EQ(tile->object->name, address);
        auto [center, size] = tile->object->Get<MeshRenderer>()->LocalBounds();
        EXPECT_NEAR(size.x, 2 * battleTileRadius, 0.1f) << address;
        EXPECT_LT(center.y + size.y / 2, 0.5f) << address;
    }
}

TEST(SceneryTest, TheLandscapeStaysBelowTheTiles) {
    for (int style = 1; style <= 5; ++style) {
        int intruders = 0;
        auto landscape = MakeBattleLandscape(BiomeOfStyle(style));
        // Counts vertices above height 0 that lie within 0.7 of a tile's radius from its centre,
        // measured on the ground plane. The outer rim of a tile is not checked.
        for (auto& vertex : landscape->vertices)
            if (Vector3 p = vertex.position; p.y > 0 && std::abs(p.x) < 19 && std::abs(p.z) < 15)
                for (Vector3 center : BattleTileCenters()) intruders += Distance({p.x, 0, p.z}, center) < battleTileRadius * 0.7f;
        EXPECT_EQ(intruders, 0) << style;
    }
}

TEST(SceneryTest, TheFieldRendersInTheColoursOfItsBiome) {
    ASSERT_TRUE(StartDrawing());
    LogWatch log;
    auto average = [](int style) {
        Texture image(64, 36);
        BuildTestField(style).Render(image);
        ClearAll();
        Vector3 sum;
        // Each of the 64 pixels in the row adds a 64th of its colour, so the sum is the mean
        // colour of row 12.
        for (int x = 0; x < 64; ++x) sum += Vector3(image.Pixel(x, 12).r, image.Pixel(x, 12).g, image.Pixel(x, 12).b) / 64;
        return sum;
    };
    Vector3 meadow = average(1), snow = average(4);
    // Grass has to be clearly greener than blue, while snow needs a high blue value.
    EXPECT_GT(meadow.y, meadow.z + 0.2f);
    EXPECT_GT(snow.z, 0.7f);
    EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace rt::models
