// The main menu: story, war, collaboration, challenges, summoning, shop and the current offers. The layout part is "main_menu".
#pragma once
#include "game/ui/common/controls/game_progress_button.h"
#include "game/ui/common/menus/ui_menu_base.h"

namespace game {

class UIMenu2 : public UIMenuBase {
    COMPONENT(UIMenu2, UIMenuBase)
    FIELDS(worldButton, collabButton, gachaButton, challengeButton, worldWarButton, martButton, firstBuyButton, subsButton,
           firstPackageButton, firstPackageTimeText)

public:
    // Looks up the current offer on each call and can be repeated at any time, as it only changes
    // the button.
    void CheckFirstBuy();

    void OpenWorldUI();
    void OpenCollabUI();
    void OpenChallengeUI();
    void OpenGachaUI();
    void OpenMartUI();
    void OpenSubsUI();
    void OpenFirstBuyUI();
    void OpenFirstPackageUI();

protected:
    void Awake() override;
    // The timer's callbacks are bound to this menu, so the timer must not outlive it.
    void OnDestroy() override { RemoveCountdown(); }

private:
    // Restarts the countdown from the package's own dates, so calling it again does not lengthen
    // the offer.
    void CheckFirstPackage();
    void ShowRemainingTime(RealTimer& timer);
    void RemoveCountdown();

    Ref<NorvaneButton> worldButton, martButton, firstBuyButton, subsButton, firstPackageButton;
    Ref<GameProgressButton> collabButton, gachaButton, challengeButton, worldWarButton;
    Ref<NorvaneText> firstPackageTimeText;
    // Empty until a package is on offer. Each check removes the old timer before it may create a
    // new one.
    Shared<RealTimer> firstPackageTimer;

public:
    // Unused interface (docs/architecture.md)
    void SetButtonTop(NorvaneButton& button) { button.GetObject().SetAsLast(); }
};

}  // namespace game
