#include "game/ui/progression/claims/puzzle_pictures.h"

namespace game {

Routine LoadPuzzlePictures(PuzzlePicture daily, PuzzlePicture weekly) {
    using Sprites = OrderedMap<std::string, SpritePtr>;
    std::vector<std::string> names;
    std::vector<Ref<Image>> images;
    for (auto* picture : {&daily, &weekly}) {
        names.push_back(picture->address);
        images.push_back(picture->banner);
        for (int number = 1; auto& piece : picture->pieces) {
            names.push_back(Format("{0}_{1}", picture->address, number++));
            images.push_back(piece);
        }
    }
    auto loaded = MakeShared<std::optional<Sprites>>();
    Game::LoadUIImages(names, {daily.banner.get(), [loaded](const Sprites& sprites) { *loaded = sprites; }});
    co_await Until([loaded] { return loaded->has_value(); });
    for (std::size_t i = 0; i < names.size(); ++i)
        if (auto& sprite = (*loaded)->At(names[i])) images[i]->SetSprite(sprite);
}

}  // namespace game
