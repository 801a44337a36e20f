#include "game/social/clan_symbol_module.h"

#include "game/ui/common/color_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ClanSymbolModule)

std::string ClanSymbolModule::PatternName(int layer, int pattern) {
    constexpr std::array names = {"head_bg_{0:00}", "head_pic_g{0:00}", "head_frame_g{0:00}"};
    return Format(names.at(std::size_t(layer)), pattern + 1);
}

void ClanSymbolModule::UpdateSymbolData(const std::vector<PlayerSymbolData>& data) {
    for (int layer = 0; layer < layerCount; ++layer) {
        auto* entry = layer < std::ssize(data) ? &data[std::size_t(layer)] : nullptr;
        SetPattern(layer, entry ? entry->index : 0);
        if (!entry || entry->color == "default") ResetToDefaultColor(layer);
        else Layer(layer).SetColor(ParseHtmlColor(entry->color).value_or(Color()));
    }
}

std::vector<PlayerSymbolData> ClanSymbolModule::ToSymbolData() const {
    auto text = [this](int layer, Color color) { return IsDefaultColor(layer) ? "default" : "#" + ColorToHex(color); };
    return {{"board", BoardPatternIdx(), text(Board, BoardColor())},
            {"icon", IconPatternIdx(), text(Icon, IconColor())},
            {"frame", FramePatternIdx(), text(Frame, FrameColor())}};
}

void ClanSymbolModule::SetPattern(int layer, int pattern) {
    constexpr int lastPattern = 9999;  // the index comes from the server
    auto& current = layer == Board ? curBoardPatternIdx : layer == Icon ? curIconPatternIdx : curFramePatternIdx;
    current = std::clamp(pattern, 0, lastPattern);
    SetSpriteOrDisable(Layer(layer), Game::GetHeadIcon(PatternName(layer, current)));
}

Color ClanSymbolModule::GetDefaultColor(int symbolIndex) const {
    auto row = GameTable::LegionSymbol->Find((symbolIndex + 1) * 10000 + Pattern(symbolIndex));
    return row ? ParseHtmlColor(row->Color).value_or(Color()) : Color();
}

bool ClanSymbolModule::IsDefaultColor(int symbolIndex) const {
    return IsLayer(symbolIndex) && IsSameColor(Layer(symbolIndex).GetColor(), GetDefaultColor(symbolIndex));
}

Color ClanSymbolModule::ResetToDefaultColor(int symbolIndex) {
    if (!IsLayer(symbolIndex)) return {};
    Layer(symbolIndex).SetColor(GetDefaultColor(symbolIndex));
    return Layer(symbolIndex).GetColor();
}

}  // namespace game
