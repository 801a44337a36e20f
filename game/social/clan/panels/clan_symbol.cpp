#include "game/social/clan/panels/clan_symbol.h"

#include "game/ui/common/color_utils.h"

namespace game {

REGISTER(ClanSymbol)

void ClanSymbol::Awake() {
    closeButton->OnClick += {this, &ClanSymbol::Close};
    copyColorBtn->OnClick += {this, &ClanSymbol::CopyColorString};
    resetColorButton->OnClick += {this, &ClanSymbol::AskToResetColor};
    for (auto& bar : colorScrollbars) bar->onValueChanged += {this, &ClanSymbol::ApplyBars};
    colorHexInputField->onEndEdit += {this, &ClanSymbol::OnHexEntered};
    for (auto& tab : {boardTab, iconTab, frameTab}) tab->OnValueChanged += {this, &ClanSymbol::OnSubmenuToggleValueChanged};
    boardTab->SetIsOn(true);
}

std::vector<std::string> ClanSymbol::PatternNames(int layer, int count) {
    std::vector<std::string> names;
    for (int pattern = 0; pattern < count; ++pattern) names.push_back(ClanSymbolModule::PatternName(layer, pattern));
    return names;
}

void ClanSymbol::CreateSymbols() {
    for (int layer = 0; auto* names : {&boardList, &iconList, &frameList}) {
        for (int pattern = 0; auto& name : *names) {
            auto& button = AddEntry(patternButton, *patternScrolls.at(std::size_t(layer))->content);
            SetSpriteOrDisable(*button.GetObject().Find("pattern")->Get<Image>(), Game::GetHeadIcon(name));
            button.OnClick += {this, [=, this] { symbol->SetPattern(layer, pattern); }};
            ++pattern;
        }
        ++layer;
    }
}

void ClanSymbol::OnClanInfo(const ClanInfoData&, const ClanInfoData& newValue) {
    if (!newValue.Uid.empty() && !IsOpen()) symbol->UpdateSymbolData(*newValue.ClanSymbol);
}

void ClanSymbol::Close() {
    ClanPanel::Close();
    OnSave(symbol->ToSymbolData());
}

void ClanSymbol::OnSubmenuToggleValueChanged(NorvaneToggle& source) {
    if (!source.IsOn()) return;
    curEditingIndex = source.handlerId;
    bool isLayer = ClanSymbolModule::IsLayer(curEditingIndex);
    if (isLayer) UpdateResetButton();
    SetPicker(isLayer ? symbol->Layer(curEditingIndex).GetColor() : symbol->BoardColor());
}

void ClanSymbol::SetPicker(Color color) {
    SetBars(color);
    ShowColor(color);
}

void ClanSymbol::SetBars(Color color) {
    for (std::size_t i = 0; float value : ColorToHsv(color)) colorScrollbars.at(i++)->SetValue(value);
}

void ClanSymbol::ApplyBars() {
    auto color = ColorFromHsv(colorScrollbars.at(0)->Value(), colorScrollbars.at(1)->Value(), colorScrollbars.at(2)->Value());
    ShowColor(color);
    if (!ClanSymbolModule::IsLayer(curEditingIndex)) return;
    symbol->Layer(curEditingIndex).SetColor(color);
    const std::array layerStrings{&boardColorString, &iconColorString, &frameColorString};
    curColorString = *layerStrings.at(std::size_t(curEditingIndex)) = ColorToHex(color);
    UpdateResetButton();
}

void ClanSymbol::ShowColor(Color color) {
    colorHexInputField->SetText(ColorToHex(color));
    ShowHue(*colorSaturationImage, *colorValueImage, colorScrollbars.at(0)->Value());
}

void ClanSymbol::OnHexEntered() {
    if (auto color = ParseHtmlColor("#" + colorHexInputField->Text())) {
        SetBars(*color);
        ApplyBars();
    } else {
        colorHexInputField->SetText(curColorString);
    }
}

void ClanSymbol::AskToResetColor() {
    Action<> reset(this, [this] {
        SetPicker(symbol->ResetToDefaultColor(curEditingIndex));
        resetColorButton->Freeze();
    });
    Game::ShowMessageBox("1699", reset, Action<>([] {}));  // restore the default color?
}

void ClanSymbol::UpdateResetButton() { SetFrozen(*resetColorButton, symbol->IsDefaultColor(curEditingIndex)); }

}  // namespace game
