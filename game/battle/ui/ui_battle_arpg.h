// The screen of action mode: one hero is on the field, steered with a joystick, and a tap on another hero's card swaps them.
// A hero keeps its HP and its charge while it is off the field.
#pragma once
#include "game/battle/forward.h"
#include "game/battle/ui/ui_battle_player_screen.h"
#include "game/ui/common/forward.h"

namespace game {

class UIBattleARPG : public UIBattlePlayerScreen {
    COMPONENT(UIBattleARPG, UIBattlePlayerScreen)
    FIELDS(startButton, vjHandler, ultButton, heroCards, swapButtons)

public:
    static constexpr const char* AssetName = "ui_battle_arpg";

    void Init(const Cards& battleCards, Action<> opened) override;
    void AddSkillButton(HeroBattleUnit& hero) override;
    void UpdateBuffInfo(BattleUnitBase& unit) override;
    VJHandler* Joystick() const override;

    void OnClickStartBtn(NorvaneButton& button);
    void Click(const UICard& source);
    void SummonAndUpdateCardList(int summonUnitId, bool isFirstSummon);

private:
    static constexpr int notStored = -1;

    void RefreshCards(int summonUnitId);
    Vector3 WithdrawHero();  // returns its position
    std::size_t UsedSlots() const { return std::min(heroCards.size(), curBattleCard.size()); }

    Ref<NorvaneButton> startButton, ultButton;
    Ref<VJHandler> vjHandler;
    std::vector<Ref<UICardBattle>> heroCards;  // the first is the hero on the field
    std::vector<Ref<NorvaneEmptyButton>> swapButtons;

    OrderedMap<int, float> heroHpDic;  // both by unit id
    OrderedMap<int, int> heroUltDic;
    Ref<HeroBattleUnit> curHeroUnit;
};

}  // namespace game
