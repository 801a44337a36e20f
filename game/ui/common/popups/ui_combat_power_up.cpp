/*
 * Announces a changed power total: Open compares it with the last one seen, takes the notice line
 * and animates the window in, then RunLifeCycle rolls the number, waits and closes. Both Close,
 * which animates, and CloseImmediately end in FinishClose, which releases the line and calls back.
 */
#include "game/ui/common/popups/ui_combat_power_up.h"

#include "game/ui/common/notices/notice_line.h"

namespace game {

REGISTER_SCREEN(UICombatPowerUp, UICombatPowerUp::AssetName)

void UICombatPowerUp::Open(Action<> closed) {
    int total = 0;
    bool rose = Game::PlayerData()->cards->GetCorpsScore(total);
    // The exchange comes first, so the remembered total is updated even when nothing is shown. In
    // that case the callback is dropped.
    if (std::exchange(prevCombatPower, total) == total || !rose) return;

    BeginOpen();
    // Whoever takes the line next can use this callback to remove the window without its closing
    // animation.
    NoticeLine::Take(*this, {this, &UICombatPowerUp::CloseImmediately});
    UpdateOrderInLayer(10000);
    Show();
    isClosed = false;
    onClosed = std::move(closed);
    rolling.Kill();
    StopRoutines(this);
    auto onCompleted = [this] {
        Unlock();
        // The window may have been closed while it was still animating in.
        if (IsOpen()) StartShow(RunLifeCycle());
    };
    tweenPlayer->PlayForward({this, onCompleted});
}

// The label rolls random numbers with as many digits as the total, then settles on it.
Routine UICombatPowerUp::RunLifeCycle() {
    std::int64_t total = Game::PlayerData()->cards->corpsScore, bound = 10;
    while (bound <= total) bound *= 10;
    auto& label = combatPowerText->GetTransform();
    rolling = ScaleTo(&label, Vector3(numberScaleSize), numberDuration)
                  .SetEase(numberEaseMode)
                  .OnStep({this, [=, this] {
                               combatPowerText->SetText(GeneralUtilities::ToAmountString(Random::visuals.Range(bound, total)));
                           }});
    co_await rolling;
    label.SetLocalScale({1, 1, 1});
    combatPowerText->SetText(GeneralUtilities::ToAmountString(total));
    co_await Seconds(lifeTime);
    Close();
}

void UICombatPowerUp::Close() {
    if (!BeginClose()) return;
    rolling.Kill();
    tweenPlayer->PlayBackward({this, &UICombatPowerUp::FinishClose});
}

void UICombatPowerUp::CloseImmediately() {
    // The result is ignored on purpose: the window must also finish at once when an animated close
    // is already under way.
    BeginClose();
    rolling.Kill();
    FinishClose();
}

void UICombatPowerUp::FinishClose() {
    // Both ways of closing can arrive here for one show; only the first may release the line and
    // call back.
    if (std::exchange(isClosed, true)) return;
    combatPowerText->SetText("");
    GetObject().SetActive(false);
    NoticeLine::Release(*this);
    // The callback is taken out before it runs, so it can open the window again with a new one.
    std::exchange(onClosed, {})();
}

}  // namespace game
