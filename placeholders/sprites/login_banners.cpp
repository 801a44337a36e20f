// The login calendar's images. "bn_login_day07_1_01" shows the week's last day, and "bn_login_day07_1_02" its prize.
#include "placeholders/images/placeholder_images.h"
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::sprites {
namespace {

Shared<Content> MakeLoginBanner(const std::string& address, const Type*) {
    if (!address.ends_with("_01")) return DrawPlaceholderImage("ic_item_20");
    return Painted({128, 128}, [day = std::to_string(NumberIn(address, 2))](const Brush& b) {
        b.Disc(b.Square(0.94f), Color::Hex(0x4A3F7C), Color::Hex(0x1F2747), 4, Color::Hex(0xFFD47A));
        b.Text(day, b.Square(0.54f), Color::Hex(0xFFF8E4), Color::Hex(0xF2B44C));
    });
}

[[maybe_unused]] const bool loginBannersAdded = AddPlaceholders(Sprite::rtContent, "bn_login_*", MakeLoginBanner);

}  // namespace
}  // namespace rt::sprites
