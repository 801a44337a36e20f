// Album illustrations. "album_h011_3" shows the hero with model h011 in a landscape that the whole address selects.
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::sprites {
namespace {

Shared<Content> MakeAlbumScene(const std::string& address, const Type*) {
    // The album shows many scenes at once, so they share a few landscapes and each hero's illustration.
    constexpr int landscapes = 5;
    int scene = NumberIn(address);
    auto landscape = GetContent<Sprite>("banner_album_" + std::to_string((NumberIn(address, 1) + scene) % landscapes + 1));
    auto hero = GetContent<Sprite>("cg_" + address.substr(6, address.rfind('_') - 6));
    float side = scene % 2 ? -0.42f : 0.42f;
    return Painted({1280, 720}, [=](const Brush& b) {
        landscape->Paint(b.painter, b.area, b.tint);
        hero->Paint(b.painter, b.Square(1, {side, 0}), b.tint);
    });
}

[[maybe_unused]] const bool albumScenesAdded = AddPlaceholders(Sprite::rtContent, "album_h0*", MakeAlbumScene);

}  // namespace
}  // namespace rt::sprites
