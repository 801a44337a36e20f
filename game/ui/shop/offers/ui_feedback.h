// Asks whether the player enjoys the game, and leads to the store's review dialog or to a comment form.
#pragma once
#include "game/ui/shop/common/purchases.h"

namespace game {

class UIFeedback : public UIPopupBase {
    COMPONENT(UIFeedback, UIPopupBase)
    FIELDS(askObj, askHeadIcon, askText, askConfirmText, askCancelText, askConfirmBtn, askCancelBtn, feedBackObj,
           feedBackHeadIcon, feedBackText, feedBackInputField, feedBackConfirmBtn, feedBackCancelBtn)

public:
    static constexpr const char* AssetName = "ui_feedback";

    void SetupUp();  // opens the screen if the prompt is switched on and the server agrees
    void Cancel() { Close(); }

private:
    void Init();
    void Ask(const char* question, const char* yes, const char* no, Action<NorvaneButton&> onYes, Action<NorvaneButton&> onNo);
    void LikeGame();
    void UnLikeGame();
    void GoWebSiteFeedBack();
    void ReviewSync();
    void GoGamePrivateFeedBack();

    Ref<Object> askObj, feedBackObj;
    Ref<Image> askHeadIcon, feedBackHeadIcon;
    Ref<NorvaneText> askText, askConfirmText, askCancelText, feedBackText;
    Ref<NorvaneButton> askConfirmBtn, askCancelBtn, feedBackConfirmBtn, feedBackCancelBtn;
    Ref<InputField> feedBackInputField;

public:
    // Unused interface (docs/architecture.md)
    void ForceOpen() { Init(); }
};

}  // namespace game
