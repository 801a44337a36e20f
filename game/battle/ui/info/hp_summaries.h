// Two HP displays that any battle screen can carry: a bar with a portrait, and the totals of both camps.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Unused interface (docs/architecture.md)
class UIBattleMainHPBar : public Component {
    COMPONENT(UIBattleMainHPBar, Component)
    FIELDS(iconHead, levelText, nameText, hpPercentageText, hpBar)

public:
    static constexpr float FILL_LIMITATION = 0.016f;  // the fill of an empty bar

    void Set(int level, std::string_view name);
    void UpdateHPBar(float percentage);
    void OnSetHPBar(float value);
    static float CalculateBarValue(float percentage) { return percentage * (1 - FILL_LIMITATION) + FILL_LIMITATION; }
    static std::string GetPercentageString(float percentage) { return Format("{0:P1}", percentage); }

private:
    Ref<Image> iconHead, hpBar;
    Ref<NorvaneText> levelText, nameText, hpPercentageText;
};

// Blue is the player's camp.
// Unused interface (docs/architecture.md)
class UIBattleCampHPPercentage : public Component {
    COMPONENT(UIBattleCampHPPercentage, Component)
    FIELDS(blueCampHpBar, redCampHpBar, blueCampHpText, redCampHpText)

protected:
    void Update() override;

private:
    Ref<NorvaneSlider> blueCampHpBar, redCampHpBar;
    Ref<NorvaneText> blueCampHpText, redCampHpText;
};

}  // namespace game
