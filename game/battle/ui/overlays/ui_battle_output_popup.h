// A damage or heal number that pops out of a unit, rises and fades. It is pooled, and returns to its pool by itself.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattleOutputPopup : public Component {
    COMPONENT(UIBattleOutputPopup, Component)
    FIELDS(outputAmountText, amountTextRectTransform, criticalBg, canvasGroup)

public:
    // A small number of a basic hit is also gone sooner. onFinished takes the popup back.
    void Set(const SkillOutputResult& result, float size, Action<UIBattleOutputPopup&> onFinished);
    void SetVisible(bool visible) { GetObject().SetActive(visible); }
    void StopAnimation() { tween.Kill(); }  // does not call back

private:
    void Reset();
    Sequence BuildAnimation(const SkillOutputResult& result);

    Ref<Label> outputAmountText;
    Ref<RectTransform> amountTextRectTransform;
    Ref<Image> criticalBg;
    Ref<CanvasGroup> canvasGroup;
    Sequence tween;
};

}  // namespace game
