// A player's emblem: a board, an icon and a frame, each with its own pattern and color. Layers are numbered in that order.
#pragma once
#include "game/ui/common/subscriptions.h"

namespace game {

class UILegionSymbol : public Component {
    COMPONENT(UILegionSymbol, Component)
    FIELDS(InitAsPlayerOwnSymbol, boardImage, iconImage, frameImage)

public:
    void Init();  // shows the player's own symbol
    void UpdateSymbolData(const std::vector<PlayerSymbolData>& data);
    void ChangeSymbolPattern(int index);  // takes a row id, which also selects the layer

    Color BoardColor() const { return boardImage->GetColor(); }
    Color IconColor() const { return iconImage->GetColor(); }
    Color FrameColor() const { return frameImage->GetColor(); }
    void SetBoardColor(Color color) { boardImage->SetColor(color); }
    void SetFrameColor(Color color) { frameImage->SetColor(color); }

    int BoardPatternIdx() const { return patterns[0]; }
    int IconPatternIdx() const { return patterns[1]; }
    int FramePatternIdx() const { return patterns[2]; }

    Color GetDefaultColor(int symbolIndex) const;
    bool IsDefaultColor(int symbolIndex) const;
    Color ResetToDefaultColor(int symbolIndex);

    bool InitAsPlayerOwnSymbol = true;  // it then always follows the player's own symbol

protected:
    void Start() override;

private:
    Image& Layer(int layer) const { return *(layer == 0 ? boardImage : layer == 1 ? iconImage : frameImage); }
    Shared<const LegionSymbolData> PatternRow(int layer) const;
    void SetPattern(int layer, int index);

    Ref<Image> boardImage, iconImage, frameImage;
    std::array<int, 3> patterns{};
    Subscriptions subscriptions;

public:
    // Unused interface (docs/architecture.md)
    void SetIconColor(Color color) { iconImage->SetColor(color); }
    void SetBoardPatternIdx(int index) { SetPattern(0, index); }
    void SetIconPatternIdx(int index) { SetPattern(1, index); }
    void SetFramePatternIdx(int index) { SetPattern(2, index); }
    void ResetWholeSymbolToDefaultColor();
};

}  // namespace game
