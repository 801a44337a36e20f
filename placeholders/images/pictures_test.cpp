#include "placeholders/images/pictures.h"

#include "runtime/draw/painter.h"
#include "runtime/draw/quad.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

#include <cstring>

namespace rt {
namespace {

std::string Painted(const SpritePtr& picture) {
    Painter painter;
    picture->Paint(painter, {-100, -100, 200, 200}, {});
    auto quads = painter.Quads();
    return {reinterpret_cast<const char*>(quads.data()), quads.size_bytes()};
}

TEST(DrawnPictures, DistinctAndDeterministicPerAddress) {
    std::set<std::string> seen;
    for (std::string address : {"ic_item_20", "hero_card_1", "bg_lobby", "banner_05", "icon_battle", "head_frame_00",
                                "bg_item_a_02", "surface_panel", "unheard of"}) {
        auto picture = GetContent<Sprite>(address);
        ASSERT_TRUE(picture) << address;
        EXPECT_EQ(picture->name, address);
        std::string first = Painted(picture);
        EXPECT_FALSE(first.empty()) << address;
        picture.reset();
        ClearAll();
        EXPECT_EQ(Painted(GetContent<Sprite>(address)), first) << address;
        EXPECT_TRUE(seen.insert(first).second) << address << " looks like another one";
    }
}

}  // namespace
}  // namespace rt
