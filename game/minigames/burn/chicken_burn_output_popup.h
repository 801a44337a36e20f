// The score that rises from a burnt chick. It returns to its pool when it has faded.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ChickenBurnOutputPopup : public Component {
    COMPONENT(ChickenBurnOutputPopup, Component)
    FIELDS(rectTransform, canvasGroup, outputAmountText, amountTextRectTransform)

public:
    // The pool must outlive the popup.
    void Set(std::string_view msg, Vector2 eggPos, PlaceablePool<ChickenBurnOutputPopup>& poolToReturn);
    void ResetPos();
    void SetVisible(bool isVisible) { GetObject().SetActive(isVisible); }

protected:
    void OnDisable() override;

private:
    Ref<RectTransform> rectTransform, amountTextRectTransform;
    Ref<CanvasGroup> canvasGroup;
    Ref<NorvaneText> outputAmountText;
    Tween path, tween;
};

}  // namespace game
