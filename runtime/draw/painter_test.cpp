/*
 * Draws small scenes into a 100 by 100 texture and compares a few sampled pixels, written as a
 * string of letters, with the expected ones. Sample points are in pixels from the target's center,
 * which is also where the painter's origin lies unless Begin moves it. A test with several scenes
 * calls Begin between them to empty the batch. The last test reads the quads directly and does not
 * start drawing.
 */
#include "runtime/draw/painter.h"

#include "runtime/draw/atlas.h"
#include "runtime/draw/device.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/text_layout.h"
#include "runtime/draw/texture.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

class PainterTest : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(StartDrawing()); }
    // One letter per sampled pixel: r, g, b, w(hite), . for transparent, ? for anything else.
    std::string Look(std::initializer_list<Vector2> points) {
        Texture target(100, 100);
        painter.Draw({0, 0, 0, 0}, &target);
        std::string all;
        for (auto& at : points) {
            auto c = target.Pixel(int(at.x) + 50, int(at.y) + 50);
            auto is = [&](Color o) {
                return std::abs(c.r - o.r) + std::abs(c.g - o.g) + std::abs(c.b - o.b) + std::abs(c.a - o.a) < 0.05f;
            };
            all += c.a == 0 ? '.' : is(red) ? 'r' : is(green) ? 'g' : is(blue) ? 'b' : is({}) ? 'w' : '?';
        }
        return all;
    }
    // Four pixels: red and green above blue and white.
    Shared<Texture> Checks(int scale = 1) {
        auto texture = MakeShared<Texture>(2 * scale, 2 * scale);
        auto pixels = texture->Change();
        for (int y = 0; y < 2 * scale; ++y)
            for (int x = 0; x < 2 * scale; ++x) {
                // Row 0 is the lowest: with a scale of 10, pixel (13, 2) is white and starts at
                // byte (2 * 20 + 13) * 4 = 212.
                Color c = y < scale ? (x < scale ? blue : Color()) : (x < scale ? red : green);
                auto* to = &pixels[std::size_t(y * 2 * scale + x) * 4];
                for (float part : {c.r, c.g, c.b, c.a}) *to++ = std::uint8_t(part * 255);
            }
        return MakeShared<Texture>(2 * scale, 2 * scale, std::vector(pixels.begin(), pixels.end()));
    }
    // Constructed before SetUp runs, so creating a painter must not depend on StartDrawing.
    Painter painter{{100, 100}, 1};
};

TEST_F(PainterTest, PositionsAndClipsShapes) {
    painter.Box({0, 0, 20, 10}, 0, red);
    painter.PushClip({-30, -30, 10, 10});
    painter.Box({-40, -40, 30, 30}, 0, green);
    painter.PopClip();
    // Left and lower edges are inclusive, right and upper ones exclusive: the red box fills pixels
    // 0 to 19 across, and the clip leaves green only from -30 to -21.
    EXPECT_EQ(Look({{0, 0}, {19, 9}, {20, 9}, {19, 10}, {-1, 5}, {-30, -30}, {-21, -21}, {-20, -25}, {-31, -25}}), "rr...gg..");
    painter.Begin({100, 100}, 2, {10, 0});
    // The point (x, y) goes to (10 - y, 2x); less the center (10, 0) and doubled, the box covers
    // -10 to 0 across and 0 to 40 up.
    painter.SetSpace({{0, 2, 0}, {-1, 0, 0}, {0, 0, 1}, {10, 0, 0}});  // a quarter turn to the left, twice as long
    painter.Box({0, 0, 10, 5}, 0, blue);
    EXPECT_EQ(Look({{-1, 1}, {-9, 38}, {-12, 20}, {1, 20}, {-5, 42}}), "bb...");
}

TEST_F(PainterTest, PreservesImageOrientation) {
    painter.Image(Checks(), {0, 0, 20, 20}, {0, 0, 1, 1}, {});
    // Only the upper right quarter is shown, so green fills the whole square.
    painter.Image(Checks(), {-40, 0, 20, 20}, {0.5f, 0.5f, 0.5f, 0.5f}, {});
    painter.Image(Checks(200), {-40, -40, 20, 20}, {0, 0, 1, 1}, {1, 1, 1, 1});
    EXPECT_EQ(Look({{2, 2}, {17, 2}, {2, 17}, {17, 17}, {-25, 15}, {-21, 19}, {-39, -39}, {-21, -21}}), "bwrgggbg");
    painter.Begin({100, 100}, 1);
    painter.Sector(Checks(), {0, 0, 20, 20}, {0, 0, 1, 1}, {}, 0, 0.5f);
    EXPECT_EQ(Look({{17, 17}, {17, 2}, {2, 2}, {2, 17}}), "gw..");
    painter.Begin({100, 100}, 1);
    // Full grey keeps white, while blue and red turn into shades that match no letter.
    painter.SetGrey(1);
    painter.Image(Checks(), {0, 0, 20, 20}, {0, 0, 1, 1}, {});
    painter.Box({-20, 0, 20, 20}, 0, red);
    EXPECT_EQ(Look({{17, 2}, {2, 2}, {-10, 10}}), "w??");
}

TEST_F(PainterTest, UploadsModifiedTextures) {
    auto texture = Checks(300);
    // The 600 pixel texture is drawn at full size, then minified; the red written after the first
    // pass must show in the second.
    for (int size : {600, 50}) {
        painter.Begin({100, 100}, 1);
        painter.Image(texture, {0, 0, float(size), float(size)}, {0, 0, 1, 1}, {});
        EXPECT_EQ(Look({{2, 2}}), size == 600 ? "b" : "r");
        auto pixels = texture->Change();
        for (std::size_t i = 0; i < pixels.size(); i += 4) pixels[i] = 255, pixels[i + 2] = 0, pixels[i + 1] = 0;
    }
}

TEST_F(PainterTest, NineSliceKeepsItsBorder) {
    Sprite sprite(Checks(10));
    // The borders use up the whole 20 pixel texture, so the middle pieces have no source width,
    // and each corner shows 10 pixels of one color.
    sprite.border = {10, 10, 10, 10};
    sprite.Paint(painter, {-40, -40, 80, 80}, {});
    EXPECT_EQ(Look({{-35, -35}, {35, -35}, {-35, 35}, {35, 35}}), "bwrg");
    EXPECT_EQ(painter.Calls(), 1);
}

TEST_F(PainterTest, BatchesAScreenIntoOneDrawCall) {
    auto small = Checks(20), large = Checks(300);
    for (int i = 0; i < 5; ++i) {
        painter.Box({0, 0, 10, 10}, 2, red);
        painter.Text(*TextLayout::Make("글자 text", {}), {-40, 0});
        painter.Image(small, {0, 0, 40, 40}, {0, 0, 1, 1}, {});
        painter.Image(large, {0, 0, 40, 40}, {0, 0, 1, 1}, {});  // minified, so it fits the atlas
    }
    EXPECT_EQ(painter.Calls(), 1);
    // At full size the image needs a second draw call, which the box after it joins.
    painter.Image(large, {-300, -300, 600, 600}, {0, 0, 1, 1}, {});
    painter.Box({0, 0, 10, 10}, 2, red);
    EXPECT_EQ(painter.Calls(), 2);
    EXPECT_EQ(Look({{5, 5}, {-20, -20}}), "rb");
}

// Overflows the atlas over many frames; every frame must still show the right images.
TEST_F(PainterTest, EvictsOldAtlasEntries) {
    std::vector<Shared<Texture>> textures;
    for (int i = 0; i < 200; ++i) {
        std::vector<std::uint8_t> pixels(200 * 200 * 4, 255);
        for (std::size_t k = 0; k < pixels.size(); k += 4) pixels[k + std::size_t(i % 3)] = 0;
        textures.push_back(MakeShared<Texture>(200, 200, std::move(pixels)));
    }
    for (int i = 0; i < 200; ++i) {
        atlas::NextFrame();
        painter.Begin({100, 100}, 1);
        painter.Image(textures[0], {-100, -50, 100, 100}, {0, 0, 1, 1}, {});
        painter.Image(textures[std::size_t(i)], {0, -50, 100, 100}, {0, 0, 1, 1}, {});
        // Every frame fills a batch, but only every tenth and the last ten are rendered.
        if (i % 10 && i < 190) continue;
        Texture target(100, 100);
        // The background is white, so a missing image would leave the tested channel at 1.
        painter.Draw({}, &target);
        EXPECT_EQ(target.Pixel(10, 50).r, 0);
        auto color = target.Pixel(90, 50);
        EXPECT_EQ(std::vector({color.r, color.g, color.b})[std::size_t(i % 3)], 0) << i;
    }
}

TEST_F(PainterTest, TextCoversItsBounds) {
    auto text = TextLayout::Make("■", {.size = 60, .color = green});
    painter.Text(*text, {-text->size.x / 2, text->size.y / 2});
    EXPECT_EQ(Look({{0, 0}, {-45, 0}, {45, 0}}), "g..");
    painter.Begin({100, 100}, 1);
    painter.SetSpace({{0, 1, 0}, {-1, 0, 0}}, 1);
    painter.Text(*text, {-text->size.x / 2, text->size.y / 2});
    EXPECT_EQ(Look({{0, 0}, {0, -45}, {0, 45}}), "g..");
}

TEST(PainterBatchTest, WorksWithoutAContext) {
    Painter painter({100, 50}, 0.5f);
    painter.SetSpace({}, 0.5f);
    painter.Box({-100, -50, 200, 100}, 10, red);
    painter.Box({300, 0, 10, 10}, 0, red);  // culled
    ASSERT_EQ(painter.Quads().size(), 1u);
    // Half a pixel per unit turns the width of 200 into a half width of 50 and the radius of 10
    // into 5 pixels, stored in sixteenths; half opacity rounds 127.5 up to 128.
    auto& quad = painter.Quads()[0];
    EXPECT_EQ(quad.halfWidth, 50);
    EXPECT_EQ(quad.radius, 5 * 16);
    EXPECT_EQ(quad.top, (Quad::Byte4{255, 0, 0, 128}));
}

}  // namespace
}  // namespace rt
