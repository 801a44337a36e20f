// Draws a clan's emblem from its three layers: board, icon and frame. Its layout part is clan_symbol.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ClanSymbolModule : public Component {
    COMPONENT(ClanSymbolModule, Component)
    FIELDS(boardImage, iconImage, frameImage)

public:
    static constexpr int layerCount = 3;
    static SpritePtr PatternSprite(int layer, int pattern);

    // A missing layer shows its first pattern in the default colour.
    void Set(const std::vector<PlayerSymbolData>& symbols);
    int Pattern(int layer) const { return patterns.at(std::size_t(layer)); }
    void SetPattern(int layer, int pattern);
    Image& Layer(int layer) const { return *(layer == 0 ? boardImage : layer == 1 ? iconImage : frameImage); }
    Color GetDefaultColor(int layer) const;  // of the layer's current pattern; white if the table has none

private:
    Ref<Image> boardImage, iconImage, frameImage;
    std::array<int, layerCount> patterns{};
};

}  // namespace game
