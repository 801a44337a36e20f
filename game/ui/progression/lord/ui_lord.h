// The player's profile window, with pages for information, achievements, the legion symbol and settings.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/progression/forward.h"
#include "game/ui/screen.h"

namespace game {

class UILord : public UICanvasBase {
    COMPONENT(UILord, UICanvasBase)
    FIELDS(info, achievement, setting, legionSymbol, lordMenus, menuTabText, menuToggleGroup, normalMenuParent,
           selectedMenuParent, diamondGoalAnchor, effectMask, itemRef, itemRefAmount, collectRewardRainbowEffect,
           collectAllRewardRainbowEffect)
    METHODS(OnMenuToggleChanged, OnCloseButtonClicked)

public:
    static constexpr const char* AssetName = "ui_lord";

    void Open(Action<> closed = {}) override;
    void Close() override;  // also saves the settings
    void GetBackButtonClick() override;

    // A burst at the world position, from which the items fly to the diamond counter.
    void PlayGetRewardEffect(const Amounts& itemDic, Vector3 offSetPos, bool isAllReward);

private:
    static constexpr Color tabTextNormalColor = Color::Hex(0xBABCC8), tabTextSelectedColor = Color::Hex(0x292929);

    void Init();
    void OnMenuToggleChanged();
    void OnCloseButtonClicked() { Close(); }

    Object& CopyRewardIcon(const ItemData& item);
    Routine RunReceiveItemEffect(Action<> onComplete, Vector3 offSetPos, bool isAll);
    void RaiseAmount(Vector3 from);
    void AfterRewardEfx();

    Ref<LordInfo> info;
    Ref<LordAchievement> achievement;
    Ref<LordSetting> setting;
    Ref<LordSymbolDesign> legionSymbol;
    std::vector<Ref<Object>> lordMenus;
    std::vector<Ref<Label>> menuTabText;
    Ref<NorvaneToggleGroup> menuToggleGroup;
    Ref<Object> normalMenuParent, selectedMenuParent, diamondGoalAnchor, effectMask;
    Ref<ItemReward> itemRef;
    Ref<NorvaneText> itemRefAmount;
    Ref<ParticleSystem> collectRewardRainbowEffect, collectAllRewardRainbowEffect;

    std::vector<Ref<Object>> ejectObjPool;  // hidden icons, one for each item of the running effect
};

}  // namespace game
