// The legion symbol page of the lord window. The designer chooses a pattern for each layer and a color for the board; closing
// it saves the symbol.
#pragma once
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/progression/lord/lord_utils.h"
#include "runtime/ui/scrollbar.h"

namespace game {

class LordSymbolDesign : public Component {
    COMPONENT(LordSymbolDesign, Component)
    FIELDS(symbol, editSymbolWindow, submenuToggleGroup, openDesignWindowButton, closeDesignWindowButton, resetColorButton,
           colorScrollbars, colorHexInputField, colorSaturationImage, colorValueImage, patternScrollViewObj, patternViewContents,
           unlockedOption, lockedOption, symbolPosInfo, symbolPosDesign, graymaterial, symbol_color_saturation,
           symbol_color_value, hueBar, saturationBar, lightnessBar, hueCover, saturationCover, lightnessCover, hueSlider,
           saturationSlider, lightnessSlider, changeColorInputField, changeColorEditBtn, changeColorCopyBtn)
    METHODS(OnSubmenuToggleValueChanged, EditColorString, CopyColorString)

public:
    static bool CheckSymbolBg(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewSymbolBg; }
    static bool CheckSymbolIcon(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewSymbolIcon; }
    static bool CheckSymbolFrame(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewSymbolFrame; }
    static bool CheckSymbolIconEnable(const LegionSymbolData& data);

    void Init();
    void Dispose();
    bool IsEditing() const { return editSymbolWindow->IsActive(); }
    bool TryCloseOpenedPanel();

private:
    enum Layer { Board, Icon, Frame };

    void OpenSymbolDesignWindow();
    void CloseSymbolDesignWindow();
    void ShowDesigner(bool on);
    void SaveSymbolData();

    void BuildOptions(int layer);
    void OnSubmenuToggleValueChanged();
    void ChangeSymbolPattern(int id);

    void ColorSliderEnable(bool enable);
    void RefreshScrollBarValue(Color color);
    void OnColorScrollbarChanged();
    void UpdateScrollBarGradient(float hue);
    void CheckColorHexInput();
    void EditColorString() { changeColorInputField->Select(); }
    void CopyColorString();
    void ResetToDefaultColor(int index);
    void ShowLayerColor();

    Ref<UILegionSymbol> symbol;
    Ref<Object> editSymbolWindow;
    Ref<NorvaneToggleGroup> submenuToggleGroup;
    Ref<NorvaneButton> openDesignWindowButton, closeDesignWindowButton, resetColorButton, unlockedOption, lockedOption;
    std::vector<Ref<RectTransform>> patternScrollViewObj, patternViewContents;  // by layer
    Ref<Transform> symbolPosInfo, symbolPosDesign;

    std::vector<Ref<Scrollbar>> colorScrollbars;  // hue, saturation, value
    Ref<InputField> colorHexInputField;
    Ref<Image> colorSaturationImage, colorValueImage;
    MaterialPtr graymaterial, symbol_color_saturation, symbol_color_value;
    // What is disabled or greyed out while a layer other than the board is edited.
    Ref<CanvasGroup> hueBar, saturationBar, lightnessBar;
    Ref<Image> hueCover, saturationCover, lightnessCover, hueSlider, saturationSlider, lightnessSlider;
    Ref<InputField> changeColorInputField;
    Ref<NorvaneButton> changeColorEditBtn, changeColorCopyBtn;

    int curEditingIndex = Board;
    std::string boardColorString, iconColorString, frameColorString, curColorString;  // RRGGBB
};

}  // namespace game
