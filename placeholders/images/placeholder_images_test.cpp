#include "placeholders/images/placeholder_images.h"

#include "runtime/draw/painter.h"
#include "runtime/draw/quad.h"
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>

#include <cstring>

namespace rt {
namespace {

std::string Painted(const SpritePtr& image) {
    Painter painter;
    image->Paint(painter, {-100, -100, 200, 200}, {});
    std::string painted;
    for (Quad quad : painter.Quads()) {
        // Its position in the atlas depends on what was painted before.
        if (quad.kind == Quad::Image) std::ranges::fill(quad.part, quad.layer = 0);
        painted.append(reinterpret_cast<const char*>(&quad), sizeof quad);
    }
    return painted;
}

TEST(PlaceholderImages, DistinctAndDeterministicPerAddress) {
    std::set<std::string> seen;
    for (std::string address : {"ic_item_20", "hero_card_1", "bg_lobby", "banner_05", "icon_battle", "head_frame_00",
                                "bg_item_a_02", "surface_panel", "unheard of"}) {
        auto image = GetContent<Sprite>(address);
        ASSERT_TRUE(image) << address;
        EXPECT_EQ(image->name, address);
        std::string first = Painted(image);
        EXPECT_FALSE(first.empty()) << address;
        image.reset();
        ClearAll();
        EXPECT_EQ(Painted(GetContent<Sprite>(address)), first) << address;
        EXPECT_TRUE(seen.insert(first).second) << address << " looks like another one";
    }
}

}  // namespace
}  // namespace rt
