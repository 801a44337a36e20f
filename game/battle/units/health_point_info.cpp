/*
 * Applies changes to a unit's HP and raises the events that follow from them. Every change that
 * takes effect ends in UpdateContent, which clamps Hp, derives the percentage and reports death
 * once.
 */
#include "game/battle/units/health_point_info.h"

#include "runtime/frame/clock.h"

namespace game {

void HealthPointInfo::UpdateHPMax(float hpMax) {
    if (hpMax == HpMax) return;
    LastHpVariation.clear();
    LastHpVariationByCommand.clear();
    HpMax = hpMax;
    UpdateContent();
}

void HealthPointInfo::FillHpToMax(float particularHp) {
    if (HpMax <= 0) return;
    Hp = particularHp > 0 ? particularHp : HpMax;
    UpdateContent();
}

void HealthPointInfo::FillHpToMaxAndImmune(float particularHp, int immuneCounter) {
    FillHpToMax(particularHp);
    immuneDamageCounter = immuneCounter;
}

void HealthPointInfo::UpdateHP(float delta, bool fromCommandOrEffect) {
    (fromCommandOrEffect ? LastHpVariationByCommand : LastHpVariation).push(delta);
    // The handler may heal the unit or make it immune, so the new HP is computed afterwards.
    if (Hp + delta <= 0 && !std::exchange(HasInvokedBeforeHpExhausted, true)) BeforeHpExhausted(*this);
    // Healing passes and uses up no immunity. A blocked hit has already been queued above,
    // although Hp stays as it is.
    if (delta < 0 && immuneDamageCounter > 0) {
        --immuneDamageCounter;
        return;
    }
    Hp += delta;
    UpdateContent();
}

void HealthPointInfo::UpdateHPMembers(float hpMax, float hp) {
    LastHpVariation.push(hp - Hp);
    HpMax = hpMax;
    Hp = hp;
    UpdateContent();
}

void HealthPointInfo::UpdateContent() {
    Hp = std::max(0.f, std::min(Hp, HpMax));
    HpPercent = HpMax > 0 ? Hp / HpMax : 0;
    OnHpChanged(*this);
    // The order matters: the flag is set only at 0 HP with time running, so a death during a pause
    // is left for a later refresh.
    if (Hp > 0 || Clock::Scale() <= 0 || std::exchange(isHpExhaustAlready, true)) return;
    OnHpExhausted(*this);
    BeforeHpExhausted = {};
    OnHpChanged.Clear();
    OnHpExhausted.Clear();
}

}  // namespace game
