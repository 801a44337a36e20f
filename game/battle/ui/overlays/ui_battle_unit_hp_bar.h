// A unit's HP bar, with its weapon type and shield. Unless it is resident, it shows only for a while after the HP has changed.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

ENUM(EHPBarColor, Green, Blue, Red)
ATTRIBUTES(EHPBarColor, ColorAttribute, {Green, 0.33f, 0.92f, 0.55f, 1}, {Blue, 0.17f, 0.60f, 0.97f, 1},
           {Red, 0.92f, 0.17f, 0.31f, 1})

class UIBattleUnitHPBar : public Component {
    COMPONENT(UIBattleUnitHPBar, Component)
    FIELDS(barImage, typeImage, shieldImage, shieldText, canvasGroup, hideTimeAfterHurt)

public:
    void Init(const BattleUnitBase& unit, float percentage);
    void UpdateHPBar(float percentage, bool isTween);
    void UpdateShield(int shieldCount);
    void SetVisible(bool visible, bool isTween);
    void SetResidentVisible(bool resident) { isResidentVisible = resident; }
    void Dispose();

protected:
    void Update() override;

private:
    Ref<Image> barImage, typeImage, shieldImage;
    Ref<NorvaneText> shieldText;
    Ref<CanvasGroup> canvasGroup;
    std::optional<Vector2> templatePosition;
    float hideTimeAfterHurt = 3, hideTimer = 0;
    bool isVisible = false, isResidentVisible = true;
};

}  // namespace game
