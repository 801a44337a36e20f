// The legion symbol page of the lord window. The designer chooses a pattern for each layer and a colour for the board; closing
// it saves the symbol.
#pragma once
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/progression/lord/ui_lord.h"
#include "runtime/ui/scrollbar.h"

namespace game {

class LordSymbolDesign : public Component {
    COMPONENT(LordSymbolDesign, Component)
    FIELDS(symbol, editSymbolWindow, submenuToggleGroup, resetColorButton, colorControls, colorScrollbars, colorHexInputField,
           colorSaturationImage, colorValueImage, patternViewContent, optionTemplate, symbolPosInfo, symbolPosDesign,
           graymaterial)
    METHODS(OpenSymbolDesignWindow, CloseSymbolDesignWindow, ResetToDefaultColor, CopyColorString)

public:
    static bool CheckSymbolBg(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewSymbolBg; }
    static bool CheckSymbolIcon(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewSymbolIcon; }
    static bool CheckSymbolFrame(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewSymbolFrame; }
    static bool CheckSymbolIconEnable(const LegionSymbolData& data);

    void Init();
    bool IsEditing() const { return editSymbolWindow->IsActive(); }
    bool TryCloseOpenedPanel();

protected:
    void Awake() override;

private:
    enum Layer { Board, Icon, Frame };

    void OpenSymbolDesignWindow();
    void CloseSymbolDesignWindow();
    void ShowDesigner(bool on);
    void SelectLayer(int layer);
    void BuildOptions();
    void ChangeSymbolPattern(int id);
    void ResetToDefaultColor();
    void OnColorScrollbarChanged();
    void CheckColorHexInput();
    void CopyColorString();
    void RefreshScrollBarValue();
    void ShowColor();
    Color LayerColor(int layer) const;
    void SaveSymbolData();

    Ref<UILegionSymbol> symbol;
    Ref<Object> editSymbolWindow;
    Ref<NorvaneToggleGroup> submenuToggleGroup;
    Ref<NorvaneButton> resetColorButton, optionTemplate;
    Ref<CanvasGroup> colorControls;
    std::vector<Ref<Scrollbar>> colorScrollbars;  // hue, saturation, value
    Ref<InputField> colorHexInputField;
    Ref<Image> colorSaturationImage, colorValueImage;
    Ref<Transform> patternViewContent, symbolPosInfo, symbolPosDesign;
    MaterialPtr graymaterial;
    int curEditingIndex = Board;
};

}  // namespace game
