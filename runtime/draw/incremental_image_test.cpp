/*
 * Checks that an image updated in parts has exactly the pixels of one rendered from scratch, and
 * that Render reports a change just when something visible changed. The fixture paints each frame
 * through Show, which renders the same batch into the lasting image and into a fresh one. The
 * tests vary one thing at a time: quads, texture contents, covers, cached quads and slots in the
 * atlas. Coordinates have their origin in the middle of the window, so x runs from -250 to 250.
 */
#include "runtime/draw/incremental_image.h"

#include "runtime/draw/atlas.h"
#include "runtime/draw/device.h"
#include "runtime/draw/text_layout.h"
#include "runtime/draw/texture.h"

#include <gtest/gtest.h>
#include <cstring>
#include <functional>

namespace rt {
namespace {

constexpr Vector2 size{500, 300};
constexpr Color midnight{0, 0, 0.2f}, crimson{1, 0, 0}, glassy{0, 1, 0, 0.5f};

TexturePtr Filled(int side, Color color) {
    auto texture = MakeShared<Texture>(side, side);
    // Draws an empty batch, which leaves only the background color in the texture.
    Painter(Vector2{float(side), float(side)}).Draw(color, texture.get());
    return texture;
}

class IncrementalImageTest : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(StartDrawing()); }
    // Checks the image against one that is rendered whole. Returns whether it has changed.
    bool Show(auto&& paint) {
        painter.Begin(size, 1);
        paint();
        Texture shown(int(size.x), int(size.y)), whole(int(size.x), int(size.y));
        bool isNew = image.Render(painter, size, midnight, {});
        image.CopyTo(&shown);
        // A new image has no previous quads and no cache, so it has to render everything.
        IncrementalImage other;
        other.Render(painter, size, midnight, {});
        other.CopyTo(&whole);
        EXPECT_TRUE(std::ranges::equal(shown.Pixels(), whole.Pixels())) << "frame " << frame;
        ++frame;
        return isNew;
    }
    Painter painter;
    IncrementalImage image;
    int frame = 0;
};

// Every frame differs from the previous one in a single aspect.
TEST_F(IncrementalImageTest, EqualsTheWholeImageAfterEachChange) {
    auto text = TextLayout::Make("text", {.size = 30});
    struct {
        // The clip is the x of the right edge of the clipping area, which starts at -250. The
        // value -190 thus leaves a strip 60 wide.
        float x = -200, turn = 0, alpha = 1, softness = 5, clip = 250;
        bool isShown = true, isOnTop = false;
    } it;
    Color ground{0.3f, 0.3f, 0.3f};
    auto paint = [&] {
        painter.Box({-250, -150, 500, 200}, 0, ground, midnight);
        painter.Box({-250, -50, 300, 200}, 20, glassy);
        painter.PushClip({-250, -150, it.clip + 250, 300});
        auto drawIt = [&] {
            if (!it.isShown) return;
            auto axes = Quaternion::AxisAngle({0, 0, 1}, it.turn);
            painter.SetSpace({axes * Vector3(1, 0), axes * Vector3(0, 1), {0, 0, 1}, {it.x, 17}}, it.alpha);
            painter.Shadow({-30, -20, 60, 40}, 6, it.softness, {0, 0, 0, 0.8f});
            painter.Box({-30, -20, 60, 40}, 12, crimson);
            painter.Text(*text, {-25, 20});
            painter.SetSpace({});
        };
        // The box below is translucent, so drawing before or after it gives different pixels.
        if (!it.isOnTop) drawIt();
        painter.Box({-190, -10, 60, 60}, 8, glassy);
        if (it.isOnTop) drawIt();
        painter.PopClip();
    };
    auto changes = [&](auto& value, auto to) {
        value = to;
        return Show(paint);
    };
    EXPECT_TRUE(Show(paint));
    EXPECT_FALSE(Show(paint));
    EXPECT_TRUE(changes(it.x, -199.5f));
    EXPECT_TRUE(changes(it.isOnTop, true));
    EXPECT_TRUE(changes(it.alpha, 0.5f));
    EXPECT_TRUE(changes(it.softness, 40.f));
    EXPECT_TRUE(changes(it.turn, 30.f));
    EXPECT_TRUE(changes(it.clip, -190.f));
    EXPECT_TRUE(changes(it.x, 0.f));  // clipped away
    // The shape stays outside the clipping area at both places, so the move must not count as a
    // change.
    EXPECT_FALSE(changes(it.x, 100.f));
    EXPECT_TRUE(changes(it.clip, 250.f));
    // More than three times the 30 images after which the cache can grow, so the boxes below end
    // up in it.
    for (int i = 0; i < 100; ++i) EXPECT_TRUE(changes(it.x, float(i)));  // what rests below is cached meanwhile
    // The lowest box now changes, so the cache must be dropped at once rather than after the next
    // 30 images.
    ground = crimson;
    EXPECT_TRUE(Show(paint));
    EXPECT_TRUE(changes(it.isShown, false));
    EXPECT_FALSE(Show(paint));
}

TEST_F(IncrementalImageTest, FollowsTheContentsOfTextures) {
    auto texture = Filled(300, crimson);
    auto paint = [&] {
        painter.Image(texture, {-250, -150, 300, 300}, {0, 0, 1, 1}, {});
        painter.Box({-10, -10, 20, 20}, 4, glassy);
    };
    EXPECT_TRUE(Show(paint));
    // Changes must be tracked for each texture, not by one counter for all.
    Filled(300, glassy);
    EXPECT_FALSE(Show(paint)) << "another texture was changed";
    // Draws into the texture itself with a batch of its own. Show begins a new batch afterwards,
    // which holds the same quads as before, so only the contents of the texture differ.
    painter.Begin({300, 300}, 1);
    painter.Ring({}, 90, 9, glassy);
    painter.DrawOver({}, texture.get());
    EXPECT_TRUE(Show(paint));
    std::ranges::fill(texture->Change(), std::uint8_t(99));
    EXPECT_TRUE(Show(paint));
}

TEST_F(IncrementalImageTest, IgnoresChangesBelowAnOpaqueCover) {
    auto opaque = Filled(300, crimson), transparent = Filled(300, glassy);
    auto show = [&](float x, auto&& cover) {
        return Show([&] {
            painter.Box({x, -20, 40, 40}, 8, glassy);
            cover();
        });
    };
    // Ends at x = 230, so a box from 200 to 240 sticks out by 10.
    Rect most{-250, -150, 480, 300};  // all but the right edge
    struct {
        bool hides;
        std::function<void()> paint;
    } covers[] = {{true, [&] { painter.Box(most, 0, crimson); }},
                  {true, [&] { painter.Image(opaque, most, {0, 0, 1, 1}, {}); }},
                  {false, [&] { painter.Box(most, 0, glassy); }},
                  {false, [&] { painter.Box(most, 150, crimson); }},
                  {false, [&] { painter.Image(transparent, most, {0, 0, 1, 1}, {}); }},
                  {false, [&] { painter.Sector(opaque, most, {0, 0, 1, 1}, {}, 0, 0.9f); }}};
    for (auto& cover : covers) {
        // The result is ignored, as it depends on the cover of the previous round.
        show(-245, cover.paint);
        EXPECT_EQ(show(-240, cover.paint), !cover.hides);
        EXPECT_TRUE(show(200, cover.paint)) << "it looks out";
    }
}

TEST_F(IncrementalImageTest, RevealsWhatHasChangedBelowAWindow) {
    constexpr int imagesToRest = 30;
    float cursor = -140;
    auto show = [&](float width, bool isWindowOpen) {
        return Show([&] {
            painter.Box({-200, -20, width, 40}, 0, glassy);
            if (isWindowOpen) painter.Box({-250, -150, 400, 300}, 0, crimson);
            painter.Box({200, cursor, 20, 20}, 4, glassy);
        });
    };
    // The moving cursor damages every image, which lets the count of images advance until the wide
    // box below is cached.
    for (int i = 0; i < 3 * imagesToRest; ++i, ++cursor) show(40, false);
    show(40, true);
    // The box grows beneath the window, so nothing visible changes, yet the cached copy is now
    // outdated. Closing the window must show the new width and not the cached one.
    EXPECT_FALSE(show(90, true));
    EXPECT_TRUE(show(90, false));
}

TEST_F(IncrementalImageTest, HasTheOrientationOfATexture) {
    auto paint = [&] {
        painter.PushClip({-240, -140, 300, 100});
        // The clipping area and the turned box lie off the centre, so an image flipped either way
        // would not match.
        painter.RotatedBox({-100, -90}, {200, 80}, 30, 20, crimson, crimson);
        painter.PopClip();
        painter.Box({100, 50, 100, 60}, 10, glassy);
    };
    Show(paint);
    Texture shown(int(size.x), int(size.y)), expected(int(size.x), int(size.y));
    image.CopyTo(&shown);
    painter.Draw(midnight, &expected);
    auto isClose = [](int a, int b) { return std::abs(a - b) <= 3; };  // another dithering
    EXPECT_TRUE(std::ranges::equal(shown.Pixels(), expected.Pixels(), isClose));
}

// After an eviction, another image takes the first one's place in the atlas, so that the batch is the same.
TEST_F(IncrementalImageTest, SeesReusedAtlasSlots) {
    // Every call makes a new texture, so each one needs its own place in the atlas. The returned
    // quad is a copy that survives the next batch.
    auto next = [&](int shade) {
        atlas::NextFrame();
        painter.Begin(size, 1);
        auto texture = MakeShared<Texture>(200, 200, std::vector(200 * 200 * 4, std::uint8_t(shade)));
        painter.Image(texture, {-100, -100, 200, 200}, {0, 0, 1, 1}, {});
        return painter.Quads()[0];
    };
    constexpr int fillsAtlas = 300;
    for (int i = 0; i < fillsAtlas; ++i) next(0);
    Quad first = next(255), other{};
    EXPECT_TRUE(image.Render(painter, size, midnight, {}));
    // Adds images until one lands in the slot of the white one, which shows in a quad with
    // identical bytes. The painter then still holds that last batch.
    for (int i = 0; i < fillsAtlas && std::memcmp(&first, &other, sizeof(Quad)) != 0; ++i) other = next(50);
    ASSERT_EQ(std::memcmp(&first, &other, sizeof(Quad)), 0);
    // The quads equal those of the previous call, so only the contents of the slot can reveal the
    // change.
    EXPECT_TRUE(image.Render(painter, size, midnight, {}));
    Texture shown(int(size.x), int(size.y));
    image.CopyTo(&shown);
    // The new shade is 50 / 255, about 0.2, while a stale white image would give 1.
    EXPECT_LT(shown.Pixel(250, 150).r, 0.3f);
}

}  // namespace
}  // namespace rt
