#include "game/social/clan_symbol_module.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ClanSymbolModule)

SpritePtr ClanSymbolModule::PatternSprite(int layer, int pattern) {
    constexpr std::array names = {"head_bg_{0:00}", "head_pic_g{0:00}", "head_frame_g{0:00}"};
    return Game::GetHeadIcon(Format(names.at(std::size_t(layer)), pattern + 1));
}

void ClanSymbolModule::Set(const std::vector<PlayerSymbolData>& symbols) {
    for (int layer = 0; layer < layerCount; ++layer) {
        auto* entry = layer < std::ssize(symbols) ? &symbols[std::size_t(layer)] : nullptr;
        SetPattern(layer, entry ? entry->index : 0);
        Color color;
        if (!entry || entry->color == "default") color = GetDefaultColor(layer);
        else Color::Read(entry->color, color);
        Layer(layer).SetColor(color);
    }
}

void ClanSymbolModule::SetPattern(int layer, int pattern) {
    constexpr int lastPattern = 9999;  // the index comes from the server
    patterns.at(std::size_t(layer)) = std::clamp(pattern, 0, lastPattern);
    SetSpriteOrDisable(Layer(layer), PatternSprite(layer, Pattern(layer)));
}

Color ClanSymbolModule::GetDefaultColor(int layer) const {
    Color color;
    if (auto row = GameTable::LegionSymbol->Find((layer + 1) * 10000 + Pattern(layer))) Color::Read(row->Color, color);
    return color;
}

}  // namespace game
