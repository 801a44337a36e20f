#include "game/ui/common/tips/tip_message.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TipMessage)
REGISTER(TipMessageReward)

namespace {

constexpr float frameHeight = 222.5f;  // everything but the text

struct FixedTip {
    ETipMessage type;
    const char *title, *content;
    const char* icon = nullptr;
    SpritePtr (*atlas)(const std::string&) = &Game::GetGeneralIcon;
};

using enum ETipMessage;
constexpr FixedTip fixedTips[] = {
    {CombatPower, "tip_27", "tip_con_27"},
    {Security, "tip_08", "tip_con_08"},
    {Prosperity, "tip_09", "tip_con_09"},
    {Armory, "1306", "tip_con_37"},
    {PVP_Score, "tip_31", "tip_con_38", "ic_item_18", &Game::GetWeaponIcon},
    {Challenge, "2228", "2229"},
    {Tower, "2742", "2743"},
    {Building_Money, "tip_02", "tip_con_02", "ic_good_01"},
    {Building_Rock, "tip_03", "tip_con_03", "ic_good_02"},
    {Building_Food, "tip_04", "tip_con_04", "ic_good_03"},
    {Building_Wood, "tip_05", "tip_con_05", "ic_good_04"},
    {Building_Troop, "tip_07", "tip_con_07", "ic_good_05"},
    {Building_Weapon, "tip_06", "tip_con_06", "ic_good_06"},
    {Building_Collab, "tip_50", "tip_con_50", "ic_good_07"},
    {WeaponType_Normal, "tip_28", "tip_con_29", "ic_type_b_01", &Game::GetBattleIcon},
    {WeaponType_Melee, "tip_10", "tip_con_10", "ic_type_b_02", &Game::GetBattleIcon},
    {WeaponType_Ranged, "tip_11", "tip_con_11", "ic_type_b_03", &Game::GetBattleIcon},
    {WeaponType_Magic, "tip_12", "tip_con_12", "ic_type_b_04", &Game::GetBattleIcon},
    {Size_Small, "tip_20", "tip_con_20"},
    {Size_Medium, "tip_20", "tip_con_21"},
    {Size_Big, "tip_20", "tip_con_22"},
    {Size_Gigantic, "tip_20", "tip_con_41"},
    {Stats_Hp, "tip_23", "tip_con_23"},
    {Stats_Atk, "tip_24", "tip_con_24"},
    {Stats_AS, "tip_25", "tip_con_25"},
    {Stats_MS, "tip_26", "tip_con_26"},
    {Stats_Cri, "tip_51", "tip_con_51"},
    {Race_Hero, "tip_13", "tip_con_28"},
    {Race_Humanoid, "tip_13", "tip_con_13"},
    {Race_Beast, "tip_13", "tip_con_14"},
    {Race_Undead, "tip_13", "tip_con_15"},
    {Race_Machine, "tip_13", "tip_con_16"},
    {Race_Energy, "tip_13", "tip_con_17"},
    {Race_Dragon, "tip_13", "tip_con_18"},
    {Race_Demon, "tip_13", "tip_con_19"},
    {Race_Fantasy, "tip_13", "tip_con_40"},
    {WorldWar_OutPut, "2425", "2426", "ic_item_59"},
    {Hero_SP, "tip_51", "tip_con_51"},
    {Leaderboard_CombatPower, "3703", "2583"},
    {Leaderboard_PVP, "3703", "3588"},
};

}  // namespace

void TipMessage::Set(ETipMessage type) {
    auto* tip = std::ranges::find(fixedTips, type, &FixedTip::type);
    if (tip == std::end(fixedTips)) {
        Set("", "");
        MoveTitle(TITLE_POS_X_NO_ICON);
        LogError(Format("找不到KEY=[{0}]對應的訊息TIP", type));  // this key has no tip
        return;
    }
    Set(Game::GetMessage(tip->title), Game::GetMessage(tip->content));
    MoveTitle(tip->icon ? TITLE_POS_X_ICON : TITLE_POS_X_NO_ICON);
    if (tip->icon) SetSpriteOrDisable(*icon, tip->atlas(tip->icon));
}

void TipMessage::Set(std::string_view titleMessage, std::string_view contentMessage) {
    constexpr float maxHeight = 980;
    title->SetText(titleMessage);
    content->SetText(contentMessage);
    SetSpriteOrDisable(*icon, nullptr);
    float height = Measure(*contentRt) + frameHeight;
    scrollRaycastTarget->SetRaycastTarget(height > maxHeight);
    SetPreferredHeight(std::min(height, maxHeight));
    ScrollToTop(*scroll);
}

void TipMessage::MoveTitle(float x) { titleRt->SetAnchoredPosition({x, titleRt->AnchoredPosition().y}); }

void TipMessageReward::Set(std::string_view titleMessage, std::string_view contentMessage, const OrderedMap<int, int>& rewards) {
    title->SetText(titleMessage);
    content->SetText(contentMessage);
    ClearEntries(*rewardRoot);
    SetShown(rewardRoot, !rewards.empty());
    for (auto& [id, amount] : rewards) ItemReward::AddTo(*rewardRoot, itemRewardModule, id, amount);
    SetPreferredHeight(std::min(Measure(*contentRt) + frameHeight, 920.f));
}

}  // namespace game
