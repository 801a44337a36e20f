// A unit's hit points, with the events that drive its death and its HP bar.
#pragma once
#include <algorithm>
#include <array>
#include "game/battle/forward.h"
#include "runtime/base/action.h"

namespace game {

// The five most recent HP changes, oldest first.
class HpVariationQueue {
public:
    void push(float delta) {
        if (count == values.size()) std::shift_left(values.begin(), values.end(), 1);
        else ++count;
        values[count - 1] = delta;
    }
    void clear() { count = 0; }
    bool empty() const { return count == 0; }
    std::size_t size() const { return count; }
    float back() const { return values.at(count - 1); }
    const float* begin() const { return values.data(); }
    const float* end() const { return values.data() + count; }

private:
    std::array<float, 5> values{};
    std::size_t count = 0;
};

class HealthPointInfo {
public:
    using Handler = Action<HealthPointInfo&>;

    HealthPointInfo(float hpMax, int hpBarAmount) : HpMax(hpMax), Hp(hpMax), HpBarAmount(hpBarAmount) {}

    void UpdateHPMax(float hpMax);         // clamps Hp, but does not scale it
    void FillHpToMax(float particularHp);  // 0 or less fills completely
    void FillHpToMaxAndImmune(float particularHp, int immuneCounter);
    void UpdateHP(float delta, bool fromCommandOrEffect);
    void SetCurrentHP(float value) { Hp = value; }  // raises no event

    // Calls onDeath if no HP is left, then refreshes.
    template <class F> void CheckIsDead(F onDeath) {
        if (Hp <= 0) onDeath(*this);
        UpdateContent();
    }
    void CheckIsDead() { UpdateContent(); }
    // The refresh. While the time scale is 0, a unit stays alive at 0 HP.
    void UpdateContent();

    float HpMax, Hp, HpPercent = 1;
    int HpBarAmount;
    HpVariationQueue LastHpVariation, LastHpVariationByCommand;  // as requested, from skill hits and from commands

    Event<HealthPointInfo&> OnHpChanged, OnHpExhausted;
    Handler BeforeHpExhausted;  // called once, before the first lethal change is written
    bool HasInvokedBeforeHpExhausted = false;

private:
    bool isHpExhaustAlready = false;
    int immuneDamageCounter = 0;

public:
    // Unused interface (docs/architecture.md)
    void UpdateHPMembers(float hpMax, float hp);
    void ZeroingHP() { UpdateHP(-HpMax, true); }
};

}  // namespace game
