// The outcome of one hit on one target, or of a direct HP change.
#pragma once
#include "game/battle/forward.h"
#include "game/tables/enums/skills.h"

namespace game {

struct SkillOutputResult {
    SkillOutputResult() = default;
    // Resolves a hit and applies its side effects: damage transfer, life steal, reflection, counter strikes, anger, skill charge.
    // The caller applies Output to the target. A unit that is null or out of the battle gives a miss without effects.
    static SkillOutputResult ResolveHit(BattleUnitBase* skillInvoker, BattleUnitBase* skillTarget, const SkillData& skillData,
                                        float hpOutputScale);
    // Another form of ResolveHit, with the same side effects.
    SkillOutputResult(BattleUnitBase* skillInvoker, BattleUnitBase* skillTarget, const SkillData& skillData, float hpOutputScale);
    // A direct change. Output is the delta rounded up, so pass its absolute value.
    SkillOutputResult(bool isDamageType, float directHpDelta);

    bool DamageType = true;  // false for a heal
    bool IsHitted = false;
    bool CriticalHit = false;
    int Output = 0;
    bool IsCounter = false;    // the weapon advantage applied
    bool IsDamageCut = false;  // the receiver uses up one charge of its shield
    ESkillFlag SkillFlag = ESkillFlag::Basic;
};

// Global factors on damage and on healing by effects. Arena and temple battles use their own parameters.
float DamageTransferRate();
float HealTransferRate();
// The lowest sum of damage-taken modifiers that counts; negative.
float DamageTakenFloor();

}  // namespace game
