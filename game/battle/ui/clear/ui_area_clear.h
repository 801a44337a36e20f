// Shows what the first clear of a story quest has granted: a hero, a soldier card and dropped items, one after the other.
// It takes them out of the player's record cache. Call Init, then Open.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

class AreaClearCard : public Component {
    COMPONENT(AreaClearCard, Component)
    FIELDS(card, cardName, tipBtn)

public:
    void Set(Shared<const BattleUnitData> data);

private:
    Ref<UICard> card;
    Ref<NorvaneText> cardName;
    Ref<NorvaneEmptyButton> tipBtn;
};

class UIAreaClear : public UICanvasBase {
    COMPONENT(UIAreaClear, UICanvasBase)
    FIELDS(btn, panel1CanvasGroup, title01Text, content01Text, cardReward, panel2CanvasGroup, title02Text, content02Text,
           panel3CanvasGroup, rewardLayoutGroup, rewardSample, itemObj, weaponObj)

public:
    static constexpr const char* AssetName = "ui_area_clear";

    void Init();
    void SetCardArm(int battleUnitId);
    void InitUI();
    void Open(Action<> closed = {}) override;
    void Close() override;

protected:
    void AfterOpen() override;
    void OnDisable() override { InitUI(); }

private:
    Routine StartOpen();
    Routine StartShowGetHero();
    Routine StartPanel1();
    Routine StartPanel3();
    Routine ShowUntilTapped(Ref<CanvasGroup> panel);

    Ref<NorvaneEmptyButton> btn;
    Ref<CanvasGroup> panel1CanvasGroup, panel2CanvasGroup, panel3CanvasGroup;  // the card, unused, the drops
    Ref<NorvaneText> title01Text, content01Text, title02Text, content02Text;
    Ref<AreaClearCard> cardReward;
    Ref<GridLayoutGroup> rewardLayoutGroup;
    Ref<ItemReward> rewardSample;
    Ref<Object> itemObj, weaponObj;
    Ref<UICombatPowerUp> combatPower;
    bool isHeroShowing = false;
};

}  // namespace game
