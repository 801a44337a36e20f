// Draws a clan's emblem from its three layers: board, icon and frame. Its layout part is clan_symbol.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ClanSymbolModule : public Component {
    COMPONENT(ClanSymbolModule, Component)
    FIELDS(boardImage, iconImage, frameImage)

public:
    static constexpr int Board = 0, Icon = 1, Frame = 2, layerCount = 3;
    static bool IsLayer(int layer) { return layer >= 0 && layer < layerCount; }
    static std::string PatternName(int layer, int pattern);  // in the head icon atlas

    // A missing layer shows its first pattern in the default color.
    void UpdateSymbolData(const std::vector<PlayerSymbolData>& data);
    void Init(const std::vector<PlayerSymbolData>& data) { UpdateSymbolData(data); }
    std::vector<PlayerSymbolData> ToSymbolData() const;

    int Pattern(int layer) const {
        return layer == Board ? curBoardPatternIdx : layer == Icon ? curIconPatternIdx : curFramePatternIdx;
    }
    int BoardPatternIdx() const { return curBoardPatternIdx; }
    int IconPatternIdx() const { return curIconPatternIdx; }
    int FramePatternIdx() const { return curFramePatternIdx; }
    void SetPattern(int layer, int pattern);  // keeps the color

    Image& Layer(int layer) const { return *(layer == Board ? boardImage : layer == Icon ? iconImage : frameImage); }
    Color BoardColor() const { return boardImage->GetColor(); }
    Color IconColor() const { return iconImage->GetColor(); }
    Color FrameColor() const { return frameImage->GetColor(); }
    Color GetDefaultColor(int symbolIndex) const;  // of the layer's current pattern; white if the table has no row
    bool IsDefaultColor(int symbolIndex) const;
    Color ResetToDefaultColor(int symbolIndex);

private:
    Ref<Image> boardImage, iconImage, frameImage;
    int curBoardPatternIdx = 0, curIconPatternIdx = 0, curFramePatternIdx = 0;
};

}  // namespace game
