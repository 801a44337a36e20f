#include "game/ui/progression/lord/lord_symbol_design.h"

#include "framework/core/prompt/prompt_check.h"
#include "game/ui/common/color_utils.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(LordSymbolDesign)
PROMPT_CHECKS(LordSymbolDesign, CheckSymbolBg, CheckSymbolIcon, CheckSymbolFrame)

namespace {

enum class SymbolCondition { Always, Quest, Hero, CorpsScore, Skin };

void ShowSymbolUnlockRequire(const LegionSymbolData& data) {
    int wanted = data.UnlockParam;
    auto show = [&](auto... values) { Game::ShowMessageBoxWithMsg(Game::GetMessage(data.UnlcokMessageId, values...), {}); };
    switch (SymbolCondition(data.UnLockCond)) {
        case SymbolCondition::Quest:
            show(GameTable::MainStoryData(wanted / 100)->NameMsg(), GameTable::QuestData(wanted)->NameMsg());
            break;
        case SymbolCondition::Hero: show(GameTable::BattleUnit->GetGroup(wanted).at(0)->NameMsg()); break;
        case SymbolCondition::CorpsScore: show(wanted, Game::PlayerData()->cards->corpsScore); break;
        case SymbolCondition::Skin: show(MessageOf(GameTable::HeroSkinData(wanted)->Name)); break;
        default: break;
    }
}

}  // namespace

bool LordSymbolDesign::CheckSymbolIconEnable(const LegionSymbolData& data) {
    auto& player = *Game::PlayerData();
    int wanted = data.UnlockParam;
    switch (SymbolCondition(data.UnLockCond)) {
        case SymbolCondition::Always: return true;
        case SymbolCondition::Quest: return Game::HasQuestClear(wanted);
        case SymbolCondition::Hero:
            return std::ranges::any_of(player.cards->cardList,
                                       [=](auto& card) { return card->UnitData()->GroupIndex == wanted; });
        case SymbolCondition::CorpsScore: return player.records->corpsScore >= wanted;
        case SymbolCondition::Skin: return std::ranges::count(player.records->skinList, wanted);
    }
    return false;
}

void LordSymbolDesign::Init() {
    ShowDesigner(false);
    symbol->Init();
    boardColorString = ColorToHex(symbol->BoardColor());
    iconColorString = ColorToHex(symbol->IconColor());
    frameColorString = ColorToHex(symbol->FrameColor());
    colorSaturationImage->SetMaterial(symbol_color_saturation);
    colorValueImage->SetMaterial(symbol_color_value);
    submenuToggleGroup->NotifyToggles(Board);
    OnSubmenuToggleValueChanged();

    Dispose();  // the window may be opened again without having been closed
    openDesignWindowButton->OnClick += {this, &LordSymbolDesign::OpenSymbolDesignWindow};
    closeDesignWindowButton->OnClick += {this, &LordSymbolDesign::CloseSymbolDesignWindow};
    resetColorButton->OnClick += {this, [this] { ResetToDefaultColor(curEditingIndex); }};
    for (auto& bar : colorScrollbars) bar->onValueChanged += {this, &LordSymbolDesign::OnColorScrollbarChanged};
    colorHexInputField->selected += {this, [this] { colorHexInputField->SetTextWithoutNotify(curColorString); }};
    colorHexInputField->onEndEdit += {this, &LordSymbolDesign::CheckColorHexInput};
    for (int layer : {Board, Icon, Frame}) BuildOptions(layer);
}

void LordSymbolDesign::Dispose() {
    for (auto& button : {openDesignWindowButton, closeDesignWindowButton, resetColorButton}) button->OnClick.Clear();
    for (auto& bar : colorScrollbars) bar->onValueChanged.Clear();
    colorHexInputField->selected.Clear();
    colorHexInputField->onEndEdit.Clear();
}

bool LordSymbolDesign::TryCloseOpenedPanel() {
    if (!IsEditing()) return false;
    CloseSymbolDesignWindow();
    return true;
}

void LordSymbolDesign::OpenSymbolDesignWindow() {
    ShowDesigner(true);
    OnSubmenuToggleValueChanged();
}

void LordSymbolDesign::CloseSymbolDesignWindow() {
    ShowDesigner(false);
    SaveSymbolData();
}

void LordSymbolDesign::ShowDesigner(bool on) {
    editSymbolWindow->SetActive(on);
    TransformUtils::SetParentAndResetLocalStats(symbol->GetTransform(), on ? *symbolPosDesign : *symbolPosInfo);
}

void LordSymbolDesign::SaveSymbolData() {
    auto color = [this](int layer, const std::string& digits) {
        return symbol->IsDefaultColor(layer) ? "default" : "#" + digits;
    };
    std::vector<PlayerSymbolData> layers{{"board", symbol->BoardPatternIdx(), color(Board, boardColorString)},
                                         {"icon", symbol->IconPatternIdx(), color(Icon, iconColorString)},
                                         {"frame", symbol->FramePatternIdx(), color(Frame, frameColorString)}};
    ModifyUser("editSymbol", ToJson(layers), {});
    Game::PlayerData()->stats->UpdateSymbolData(layers);
}

// Unlocked patterns come first.
void LordSymbolDesign::BuildOptions(int layer) {
    auto patterns = GameTable::LegionSymbol->Where([=](auto& row) { return row.Type == layer + 1; });
    SortBy(patterns, &LegionSymbolData::Order);
    auto locked = std::ranges::stable_partition(patterns, [](auto& row) { return CheckSymbolIconEnable(*row); });
    auto& content = *patternViewContents.at(std::size_t(layer));
    ClearEntries(content);
    for (auto row = patterns.begin(); row != patterns.end(); ++row) {
        bool isUnlocked = row < locked.begin();
        auto& option = AddEntry(isUnlocked ? unlockedOption : lockedOption, content);
        auto& image = *option.GetObject().Children().front()->Get<Image>();
        Color color;
        Color::Read((*row)->Color, color);
        image.SetSprite(Game::GetHeadIcon((*row)->Img));
        image.SetColor(color);
        if (isUnlocked) {
            option.OnClick += {this, [this, id = (*row)->Index] { ChangeSymbolPattern(id); }};
        } else {
            option.OnClick += {this, [pattern = *row] { ShowSymbolUnlockRequire(*pattern); }};
            option.UpdateMaterial(graymaterial);
            image.SetMaterial(graymaterial);
        }
    }
}

void LordSymbolDesign::OnSubmenuToggleValueChanged() {
    constexpr std::array isNew{&PromptCache::NewSymbolBg, &PromptCache::NewSymbolIcon, &PromptCache::NewSymbolFrame};
    constexpr std::array nodes{"lordSymbolBg", "lordSymbolIcon", "lordSymbolFrame"};
    for (int layer : {Board, Icon, Frame}) {
        auto i = std::size_t(layer);
        bool isOn = (*submenuToggleGroup)[layer].IsOn();
        SetShown(patternScrollViewObj.at(i), isOn);
        if (!isOn) continue;
        curEditingIndex = layer;
        ColorSliderEnable(layer == Board);
        ShowLayerColor();
        // The red dot stays until the player has seen the list.
        if (IsEditing() && std::exchange((*Game::PromptCache()).*isNew[i], false)) Game::PromptManager().CheckNode(nodes[i]);
    }
}

void LordSymbolDesign::ChangeSymbolPattern(int id) {
    bool followsPattern = symbol->IsDefaultColor(curEditingIndex);
    symbol->ChangeSymbolPattern(id);
    if (followsPattern) symbol->ResetToDefaultColor(curEditingIndex);
    ShowLayerColor();
}

void LordSymbolDesign::ColorSliderEnable(bool enable) {
    for (auto& bar : {hueBar, saturationBar, lightnessBar}) bar->SetInteractable(enable);
    changeColorInputField->interactable = enable;
    for (auto& button : {changeColorEditBtn, changeColorCopyBtn}) button->SetInteractable(enable);
    for (auto& image : {hueCover, hueSlider, saturationSlider, lightnessSlider})
        image->SetMaterial(enable ? nullptr : graymaterial);
    saturationCover->SetMaterial(enable ? symbol_color_saturation : graymaterial);
    lightnessCover->SetMaterial(enable ? symbol_color_value : graymaterial);
}

// For the icon the bars show white.
void LordSymbolDesign::ShowLayerColor() {
    RefreshScrollBarValue(curEditingIndex == Board   ? symbol->BoardColor()
                          : curEditingIndex == Frame ? symbol->FrameColor()
                                                     : Color());
}

void LordSymbolDesign::RefreshScrollBarValue(Color color) {
    for (std::size_t i = 0; float value : ColorToHsv(color)) colorScrollbars.at(i++)->SetValueWithoutNotify(value);
    OnColorScrollbarChanged();
}

void LordSymbolDesign::OnColorScrollbarChanged() {
    float hue = colorScrollbars.at(0)->Value();
    Color color = ColorFromHsv(hue, colorScrollbars.at(1)->Value(), colorScrollbars.at(2)->Value());
    curColorString = ColorToHex(color);
    UpdateScrollBarGradient(hue);
    colorHexInputField->SetTextWithoutNotify("#" + curColorString);
    if (curEditingIndex == Board) {
        symbol->SetBoardColor(color);
        boardColorString = curColorString;
    } else if (curEditingIndex == Frame) {
        symbol->SetFrameColor(color);
        frameColorString = curColorString;
    }
    SetFrozen(*resetColorButton, symbol->IsDefaultColor(curEditingIndex));
}

void LordSymbolDesign::UpdateScrollBarGradient(float hue) { ShowHue(*colorSaturationImage, *colorValueImage, hue); }

void LordSymbolDesign::CheckColorHexInput() {
    auto text = colorHexInputField->Text();
    Color color;
    if (text.size() == 6 && Color::Read("#" + text, color)) RefreshScrollBarValue(color);
    else colorHexInputField->SetTextWithoutNotify("#" + curColorString);
}

void LordSymbolDesign::CopyColorString() { Input::clipboard = curColorString; }

void LordSymbolDesign::ResetToDefaultColor(int index) {
    Action<> reset{this, [=, this] { RefreshScrollBarValue(symbol->ResetToDefaultColor(index)); }};
    Game::ShowMessageBox(MessageBoxTable("1699", reset, [] {}));  // reset the color?
}

}  // namespace game
