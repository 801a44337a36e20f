// The player's profile window, with pages for information, achievements, the legion symbol and settings.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ItemReward;
class LordAchievement;
class LordInfo;
class LordSetting;
class LordSymbolDesign;

// Shows the page of the selected tab.
class TabbedPages : public Component {
    COMPONENT(TabbedPages, Component)
    FIELDS(tabs, pages)

public:
    void Select(int index);

protected:
    void Awake() override { tabs->OnToggleValueChanged += {this, &TabbedPages::ShowSelected}; }

private:
    void ShowSelected();

    Ref<NorvaneToggleGroup> tabs;
    std::vector<Ref<Object>> pages;
};

// Hides an inner popup. Returns whether it was visible.
bool TryClosePopup(const Ref<Object>& popup);
void ModifyUser(const std::string& command, const std::string& data, Action<DModifyUser&> callback);

class UILord : public UICanvasBase {
    COMPONENT(UILord, UICanvasBase)
    FIELDS(lordMenus, info, achievement, setting, legionSymbol, diamondGoalAnchor, effectMask, flyIcon, itemRefAmount,
           collectRewardRainbowEffect, collectAllRewardRainbowEffect)

public:
    static constexpr const char* AssetName = "ui_lord";

    void Open(Action<> closed = {}) override;
    void Close() override;  // also saves the settings
    void GetBackButtonClick() override;
    // A burst at the world position, from which the items fly to the diamond counter.
    void PlayGetRewardEffect(const Amounts& itemDic, Vector3 offSetPos, bool isAllReward);

private:
    Routine RunReceiveItemEffect(std::vector<SpritePtr> icons, Vector3 from);
    void ShowAmount(std::int64_t total, Vector3 from);

    Ref<TabbedPages> lordMenus;
    Ref<LordInfo> info;
    Ref<LordAchievement> achievement;
    Ref<LordSetting> setting;
    Ref<LordSymbolDesign> legionSymbol;
    Ref<Transform> diamondGoalAnchor;
    Ref<Object> effectMask;
    Ref<Image> flyIcon;
    Ref<Label> itemRefAmount;
    Ref<ParticleSystem> collectRewardRainbowEffect, collectAllRewardRainbowEffect;
};

}  // namespace game
