// Lists the player-wide buffs by their source.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

// The order matters: ShowTotals casts 1 to 5 to this type, and ShowTip uses the value as an array
// index. A new value needs a place in both arrays.
ENUM(EBuffOverviewType, Unknown, Hp, Attack, CriticalDamage, AttackSpeed, MoveSpeed)

class BuffOverviewEntry : public Component {
    COMPONENT(BuffOverviewEntry, Component)
    FIELDS(icon, buffValue, tipButton)

public:
    static void ShowTip(EBuffOverviewType type);
    void Set(EBuffOverviewType to, float value);

protected:
    // The handler reads the type at each press, so it is added once and follows later calls of
    // Set.
    void Awake() override;

private:
    Ref<Image> icon;
    Ref<NorvaneText> buffValue;
    Ref<NorvaneButton> tipButton;
    EBuffOverviewType type{};
};

class UIBuffOverview : public UICanvasBase {
    COMPONENT(UIBuffOverview, UICanvasBase)
    FIELDS(closeButton, achievementHp, achievementCombat, academyHp, academyCombat, academyCritical, academyAttackSpeed,
           academyMoveSpeed, albumHp, albumCombat, albumCritical, albumAttackSpeed, albumMoveSpeed)

public:
    static constexpr const char* AssetName = "ui_buff_overview";

    // Refills every entry, so totals that changed since the last opening are picked up.
    void Open(Action<> closed = {}) override;

protected:
    void Awake() override;

private:
    void SetAchievement();
    void SetAcademy();
    void SetAlbum();

    Ref<NorvaneButton> closeButton;
    // Achievement has only the first two kinds of buff, while the other sources have all five.
    Ref<BuffOverviewEntry> achievementHp, achievementCombat, academyHp, academyCombat, academyCritical, academyAttackSpeed,
        academyMoveSpeed, albumHp, albumCombat, albumCritical, albumAttackSpeed, albumMoveSpeed;
};

}  // namespace game
