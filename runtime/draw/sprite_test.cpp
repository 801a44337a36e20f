/*
 * Loads sprites and an atlas from test content and checks what their sidecars changed. Results are
 * read after one StepFrame, and the log is watched from before it, since the cut-off picture
 * reports its error there.
 */
#include "runtime/draw/sprite.h"

#include "runtime/base/log.h"
#include "runtime/content/load.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/texture.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

TEST(SpriteTest, ReadsSidecarSettings) {
    auto picture = WritePng(Texture(8, 4));
    SetTestContent({{"ui/frame.png", picture},
                    {"ui/frame.png.json", R"({"pivot": [0, 1], "border": [1, 2, 3, 4]})"},
                    {"head.png", picture},
                    {"head.png.json", R"({"sprites": [{"name": "hero", "area": [4, 0, 4, 2], "pivot": [0.5, 0]}]})"},
                    {"torn.png", picture.substr(0, 40)}});
    Load<Sprite> frame("frame"), torn("torn");
    Load<SpriteAtlas> head("head"), missing("heads");
    LogWatch log;
    StepFrame();
    EXPECT_TRUE(log.Has("torn: "));
    ASSERT_TRUE(frame.Result());
    EXPECT_EQ(frame.Result()->size, Vector2(8, 4));
    EXPECT_EQ(frame.Result()->pivot, Vector2(0, 1));
    EXPECT_EQ(frame.Result()->border, Vector4(1, 2, 3, 4));

    auto hero = head.Result()->Get("hero");
    ASSERT_TRUE(hero);
    // The pixels (4, 0, 4, 2) are divided by the picture's size of 8 by 4.
    EXPECT_EQ(hero->area, Rect(0.5f, 0, 0.5f, 0.5f));
    EXPECT_FALSE(head.Result()->Get("Hero"));
    // Found through its address, the sprite is a renamed copy that shares the texture, so the one
    // in the atlas keeps its name.
    auto same = GetContent<Sprite>("head/hero");
    EXPECT_EQ(same->texture, hero->texture);
    EXPECT_EQ(same->name, "head/hero");
    EXPECT_EQ(hero->name, "hero");
}

}  // namespace
}  // namespace rt
