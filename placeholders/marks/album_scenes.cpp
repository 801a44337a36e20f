// Album illustrations. "album_h011_3" shows the hero with model h011 in a landscape that the whole address selects.
#include "placeholders/figures/portraits.h"
#include "placeholders/images/placeholder_images.h"
#include "placeholders/marks/painted.h"
#include "runtime/content/content.h"

namespace rt::marks {
namespace {

Shared<Content> MakeAlbumScene(const std::string& address, const Type*) {
    auto landscape = DrawLandscape(address);
    auto hero = models::FindPortrait("card_" + address.substr(6, address.rfind('_') - 6));
    float side = NumberIn(address) % 2 ? -0.3f : 0.3f;
    return Painted({1280, 720}, [=](const Brush& b) {
        landscape->Paint(b.painter, b.area, b.tint);
        if (hero) hero->Paint(b.painter, b.Square(0.9f, {side, -0.05f}), b.tint);
    });
}

[[maybe_unused]] const bool albumScenesAdded = AddPlaceholders(Sprite::rtContent, "album_h0*", MakeAlbumScene);

}  // namespace
}  // namespace rt::marks
