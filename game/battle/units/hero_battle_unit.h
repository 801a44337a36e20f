// A hero: a fighting unit with an ultimate, its cut scene camera and its charge.
#pragma once
#include "game/battle/units/battle_unit_base.h"

namespace game {

class HeroBattleUnit final : public BattleUnitBase {
    COMPONENT(HeroBattleUnit, BattleUnitBase)
    FIELDS()

public:
    // Casts the ultimate immediately, regardless of its charge.
    void InvokeSuperSkill(Action<> onCutSceneStart, Action<> onCutSceneEnd);
    void UpdateSuperSkillProgress(float progress);
    void OnBattleEnd(bool isVictory) override;

    Event<float> OnSkillProgressUpdated;  // 1 is fully charged; raised for the player's heroes only

protected:
    void Init() override;

private:
    void InitSuperSkill();

    float superSkillProgress = 0;
    Ref<SkillState> skillState;
};

}  // namespace game
