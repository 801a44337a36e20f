// The editor of a clan's emblem: a pattern and a color for each of its three layers. Closing it saves the emblem.
#pragma once
#include "game/social/clan/panels/clan_panel.h"
#include "game/social/clan_symbol_module.h"
#include "runtime/ui/scrollbar.h"

namespace game {

class ClanSymbol : public ClanPanel {
    COMPONENT(ClanSymbol, ClanPanel)
    FIELDS(symbol, closeButton, resetColorButton, copyColorBtn, boardTab, iconTab, frameTab, colorScrollbars, colorHexInputField,
           colorSaturationImage, colorValueImage, patternScrolls, patternButton)

public:
    void CreateSymbols();  // builds the pattern lists; call it once
    void Close() override;
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);
    void OnSubmenuToggleValueChanged(NorvaneToggle& source);
    void CopyColorString() { Input::clipboard = colorHexInputField->Text(); }

    Event<const std::vector<PlayerSymbolData>&> OnSave;

protected:
    void Awake() override;

private:
    static std::vector<std::string> PatternNames(int layer, int count);
    void SetPicker(Color color);
    void SetBars(Color color);  // each bar that changes applies the bars' color
    void ApplyBars();
    void ShowColor(Color color);
    void OnHexEntered();
    void AskToResetColor();
    void UpdateResetButton();

    Ref<ClanSymbolModule> symbol;
    Ref<NorvaneButton> closeButton, resetColorButton, copyColorBtn, patternButton;
    Ref<NorvaneToggle> boardTab, iconTab, frameTab;  // each handler id is the layer
    std::vector<Ref<Scrollbar>> colorScrollbars;     // hue, saturation, value
    Ref<InputField> colorHexInputField;
    Ref<Image> colorSaturationImage, colorValueImage;
    std::vector<Ref<ScrollView>> patternScrolls;  // by layer

    int curEditingIndex = ClanSymbolModule::Board;
    std::string boardColorString, iconColorString, frameColorString;  // the last color picked for each layer
    std::string curColorString;  // the last one picked for any layer; replaces an invalid entry
    std::vector<std::string> boardList = PatternNames(ClanSymbolModule::Board, 10);
    std::vector<std::string> iconList = PatternNames(ClanSymbolModule::Icon, 6);
    std::vector<std::string> frameList = PatternNames(ClanSymbolModule::Frame, 6);
};

}  // namespace game
