#include "game/ui/progression/lord/lord_symbol_design.h"

#include "framework/core/prompt/prompt_check.h"
#include "game/ui/common/color_utils.h"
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

void LordSymbolDesign::Awake() {
    submenuToggleGroup->OnToggleValueChanged += {this, [this](int layer, bool) { SelectLayer(layer); }};
    for (auto& bar : colorScrollbars) bar->onValueChanged += {this, &LordSymbolDesign::OnColorScrollbarChanged};
    colorHexInputField->selected +=
        {this, [this] { colorHexInputField->SetTextWithoutNotify(ColorToHex(symbol->BoardColor())); }};
    colorHexInputField->onEndEdit += {this, &LordSymbolDesign::CheckColorHexInput};
}

void LordSymbolDesign::Init() {
    ShowDesigner(false);
    symbol->Init();
}

bool LordSymbolDesign::TryCloseOpenedPanel() {
    if (!IsEditing()) return false;
    CloseSymbolDesignWindow();
    return true;
}

void LordSymbolDesign::OpenSymbolDesignWindow() {
    ShowDesigner(true);
    submenuToggleGroup->NotifyToggles(Board);
}

void LordSymbolDesign::CloseSymbolDesignWindow() {
    ShowDesigner(false);
    SaveSymbolData();
}

void LordSymbolDesign::ShowDesigner(bool on) {
    editSymbolWindow->SetActive(on);
    TransformUtils::SetParentAndResetLocalStats(symbol->GetTransform(), on ? *symbolPosDesign : *symbolPosInfo);
}

void LordSymbolDesign::SelectLayer(int layer) {
    curEditingIndex = layer;
    constexpr std::array isNew{&PromptCache::NewSymbolBg, &PromptCache::NewSymbolIcon, &PromptCache::NewSymbolFrame};
    (*Game::PromptCache()).*isNew.at(std::size_t(layer)) = false;
    Game::PromptManager().CheckNode("lordSymbol", true);
    colorControls->SetInteractable(layer == Board);
    colorControls->SetAlpha(layer == Board ? 1 : 0.35f);
    BuildOptions();
    RefreshScrollBarValue();
}

void LordSymbolDesign::BuildOptions() {
    auto patterns = GameTable::LegionSymbol->Where([this](auto& row) { return row.Type == curEditingIndex + 1; });
    std::ranges::stable_sort(patterns, {}, [](auto& row) { return std::pair(!CheckSymbolIconEnable(*row), row->Order); });
    ClearEntries(*patternViewContent);
    for (auto& row : patterns) {
        bool isUnlocked = CheckSymbolIconEnable(*row);
        auto& option = AddEntry(optionTemplate, *patternViewContent);
        Ref<Image> image = option.GetObject().Find("pattern")->Get<Image>();
        Color color;
        Color::Read(row->Color, color);
        image->SetSprite(Game::GetHeadIcon(row->Img));
        image->SetColor(color);
        image->SetMaterial(isUnlocked ? nullptr : graymaterial);
        option.GetObject().Find("lock")->SetActive(!isUnlocked);
        option.OnClick += {this, [=, this] {
                               if (isUnlocked) ChangeSymbolPattern(row->Index);
                               else ShowSymbolUnlockRequire(*row);
                           }};
    }
}

void LordSymbolDesign::ChangeSymbolPattern(int id) {
    bool followsPattern = symbol->IsDefaultColor(curEditingIndex);
    symbol->ChangeSymbolPattern(id);
    if (followsPattern) symbol->ResetToDefaultColor(curEditingIndex);
    RefreshScrollBarValue();
}

void LordSymbolDesign::ResetToDefaultColor() {
    Action<> reset{this, [this] {
                       symbol->ResetToDefaultColor(curEditingIndex);
                       RefreshScrollBarValue();
                   }};
    Game::ShowMessageBox(MessageBoxTable("1699", reset, [] {}));  // reset the colour?
}

void LordSymbolDesign::OnColorScrollbarChanged() {
    if (curEditingIndex != Board) return;
    symbol->SetBoardColor(
        ColorFromHsv(colorScrollbars.at(0)->Value(), colorScrollbars.at(1)->Value(), colorScrollbars.at(2)->Value()));
    ShowColor();
}

void LordSymbolDesign::CheckColorHexInput() {
    auto& text = colorHexInputField->Text();
    Color color;
    if (curEditingIndex == Board && text.size() == 6 && Color::Read("#" + text, color)) symbol->SetBoardColor(color);
    RefreshScrollBarValue();
}

void LordSymbolDesign::CopyColorString() { Input::clipboard = ColorToHex(LayerColor(curEditingIndex)); }

void LordSymbolDesign::RefreshScrollBarValue() {
    for (std::size_t i = 0; float value : ColorToHsv(LayerColor(curEditingIndex)))
        colorScrollbars.at(i++)->SetValueWithoutNotify(value);
    ShowColor();
}

void LordSymbolDesign::ShowColor() {
    for (auto& track : {colorSaturationImage, colorValueImage})
        track->SetColor(ColorFromHsv(colorScrollbars.at(0)->Value(), 1, 1));
    colorHexInputField->SetTextWithoutNotify("#" + ColorToHex(LayerColor(curEditingIndex)));
    resetColorButton->SetInteractable(!symbol->IsDefaultColor(curEditingIndex));
}

Color LordSymbolDesign::LayerColor(int layer) const {
    return layer == Board ? symbol->BoardColor() : layer == Icon ? symbol->IconColor() : symbol->FrameColor();
}

void LordSymbolDesign::SaveSymbolData() {
    auto color = [this](int layer) { return symbol->IsDefaultColor(layer) ? "default" : "#" + ColorToHex(LayerColor(layer)); };
    std::vector<PlayerSymbolData> layers{{"board", symbol->BoardPatternIdx(), color(Board)},
                                         {"icon", symbol->IconPatternIdx(), color(Icon)},
                                         {"frame", symbol->FramePatternIdx(), color(Frame)}};
    ModifyUser("editSymbol", ToJson(layers), {});
    Game::PlayerData()->stats->UpdateSymbolData(layers);
}

}  // namespace game
