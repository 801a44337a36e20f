#include "game/ui/common/tips/tip_item.h"
#include "game/battle/flow/battle_info.h"
#include "game/tables/tokens.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "runtime/base/strings.h"

namespace game {

REGISTER(TipItemGuideEntry)
REGISTER(TipItemGuide)
REGISTER(TipItem)

namespace {

std::string_view SourceOf(std::string_view command) { return command.substr(0, command.find('_')); }

}  // namespace

void TipItemGuideEntry::Set(std::string_view nameIdx, Action<NorvaneButton&> onClick) {
    nameText->SetText(Game::GetMessage(nameIdx));
    SetClickHandler(gotoBtn, std::move(onClick));
}

bool TipItemGuide::Set(const ItemData& itemData, bool showButtons, Action<> guided) {
    constexpr float maxHeight = 425;
    onGuide = std::move(guided);
    showGuideBtn = showButtons;
    ClearEntries(*content);
    for (auto command : Split(Trimmed(itemData.Guide), ';'))
        if (IsAvailable(command)) SetGuide(command);

    float height = Measure(RectTransform::Of(*content));
    scroll->movementType = height > maxHeight ? ScrollView::MovementType::Elastic : ScrollView::MovementType::Clamped;
    SetPreferredHeight(std::clamp(height, 0.f, maxHeight));
    return !content->GetObject().Children().empty();
}

bool TipItemGuide::IsAvailable(std::string_view command) {
    bool isInWar = Game::SceneManager().MainSceneName() == "world_war";
    if (SourceOf(command) == KEY_WORLDWAR) return !isInWar;
    return isInWar || !command.starts_with("mart_2");  // the shops of the war open only there
}

template <class Screen, class F> Action<> TipItemGuide::GoTo(const char* assetName, F open) {
    Action<Screen&> ready(this, [this, open](Screen& screen) {
        open(screen);
        Close();
    });
    return {this, [=] { Game::UIManager().GetUICanvas<Screen>(assetName, ready); }};
}

void TipItemGuide::SetGuide(std::string_view command) {
    auto screen = [&](const char* assetName) {
        return GoTo<UICanvasBase>(assetName, [](UICanvasBase& target) { target.Open(); });
    };
    auto challenge = [&](const char* page) {
        return GoTo<UIChallengeLobby>(UIChallengeLobby::AssetName, [=](UIChallengeLobby& lobby) { lobby.UseCommand(page); });
    };
    auto source = SourceOf(command);
    if (source == KEY_PVP) AddSource("cha_ne_301", "PVP", screen("ui_PVP_lobby"));
    else if (source == KEY_TEMPLE) AddSource("cha_ne_302", "TEMPLE", screen("ui_temple"));
    else if (source == KEY_MONEY) AddSource("cha_ne_303", "CHA_MONEY_0", challenge("open_quest_money"));
    else if (source == KEY_EXP) AddSource("cha_ne_304", "CHA_EXP_0", challenge("open_quest_exp"));
    else if (source == KEY_MATERIAL) AddSource("cha_ne_305", "CHA_MATERIAL_0", challenge("open_quest_material"));
    else if (source == KEY_GACHA)
        AddSource("208", "GACHA", GoTo<UIGacha>(UIGacha::AssetName, [](UIGacha& summons) { summons.Setup({}, 0); }));
    else if (source == KEY_WORLDWAR) AddSource("233", "WORLD_WAR", [] { Game::CheckWorldWarTime(); });
    else if (source == KEY_MART) AddMartSource(command);
}

// "mart_0_<mall type>", "mart_1_<shop id>" or "mart_2_<world war shop id>".
void TipItemGuide::AddMartSource(std::string_view command) {
    auto parts = Split(command, '_');
    if (parts.size() >= 2 && parts[1] != "0" && parts[1] != "1" && parts[1] != "2") return;
    auto number = parts.size() >= 3 ? TryParseInteger(parts[2]) : std::nullopt;
    auto shop = number ? GameTable::Shop->Find(*number) : nullptr;
    if (!number || (parts[1] != "0" && !shop)) {
        LogError(Format("Invalid item guide command: {0}", command));
        return;
    }
    int id = *number;
    auto mart = [&](auto open) { return GoTo<UIMart>(UIMart::AssetName, open); };
    if (parts[1] == "0") {
        int label = id >= 2 && id <= 5 ? 2035 + id : 2036;
        AddSource(std::to_string(label), "", mart([=](UIMart& screen) { screen.OpenMall(UIMart::MallType(id)); }));
    } else if (parts[1] == "1") {
        AddSource(shop->Name, "", mart([=](UIMart& screen) { screen.OpenShop(id); }));
    } else {
        AddSource(shop->Name, "", mart([=](UIMart& screen) { screen.OpenWorldWar(id); }));
    }
}

void TipItemGuide::AddSource(std::string_view nameIdx, std::string gateKey, Action<> go) {
    auto& entry = AddEntry(entrySample, *content);
    // No other screen can be used while a battle runs or is paused.
    bool isInBattle = Game::BattleInfo && Game::BattleInfo->BattleStatus() != EBattleStatus::End;
    entry.SetGuideButton(showGuideBtn && !isInBattle);
    auto onClicked = [=] {
        auto* gate = Game::PlayerUnlock()->Item(gateKey);
        if (!gate || gate->UnlockCheck()) go();
    };
    entry.Set(nameIdx, {this, onClicked});
}

void TipItemGuide::Close() {
    GetObject().GetInParents<UITip>()->Close();
    onGuide();
}

void TipItem::Set(Shared<const ItemData> data, bool showGuideBtn, bool showNotEnoughTip, Action<> onGuide) {
    itemData = std::move(data);
    itemName->SetText(itemData->NameMsg());
    itemIcon->SetSprite(Game::GetWeaponIcon(itemData->Icon));
    quality->SetSprite(Game::GetBgItemDSprite(itemData->Color));
    itemContent->SetText(MessageOf(itemData->Tip));
    bool useGuide = guide->Set(*itemData, showGuideBtn, std::move(onGuide));
    SetShown(guide, useGuide);
    SetShown(itemNotEnoughTip, showNotEnoughTip);
    SetPreferredHeight(Measure(*infoLayout) + (useGuide ? 200 : 230));
}

}  // namespace game
