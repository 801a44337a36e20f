#include "game/ui/progression/claims/puzzle_images.h"

namespace game {

Routine LoadPuzzleImages(PuzzleImage daily, PuzzleImage weekly) {
    using Sprites = OrderedMap<std::string, SpritePtr>;
    std::vector<std::string> names;
    std::vector<Ref<Image>> images;
    for (auto* puzzle : {&daily, &weekly}) {
        names.push_back(puzzle->address);
        images.push_back(puzzle->banner);
        for (int number = 1; auto& piece : puzzle->pieces) {
            names.push_back(Format("{0}_{1}", puzzle->address, number++));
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
