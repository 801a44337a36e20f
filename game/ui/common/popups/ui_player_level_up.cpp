/*
 * Shows the old and new level in a fading window and opens a UICombatPowerUp popup with it. Open
 * raises a block and starts UnblockWhenReady, which fetches that popup and later lowers the block.
 * Close fades the window out, and the end of that fade runs FinishClose, which closes the canvas.
 */
#include "game/ui/common/popups/ui_player_level_up.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIPlayerLevelUp, UIPlayerLevelUp::AssetName)

void UIPlayerLevelUp::Init(int prevLevel, int curLevel) {
    fade.Complete();  // finishes a close that is under way
    mainCanvasGroup->SetAlpha(0);
    fade = FadeTo(mainCanvasGroup, 1, 0.3);
    SetClickHandler(confirmButton, {this, &UIPlayerLevelUp::Close});
    SetShown(levelLimitUnlockEffect, true);
    previousLevelText->SetText(Format("Lv.{0}", prevLevel));
    currentLevelText->SetText(Format("Lv.{0}", curLevel));
    Game::EventLogProcessor().SendEvent(EventLogPoint::ReachLv, prevLevel, curLevel);
}

void UIPlayerLevelUp::Open(Action<> closed) {
    UIPopupBase::Open(std::move(closed));
    SetShown(block, true);
    StartShow(UnblockWhenReady());
    auto& rays = bgEfx->GetTransform();
    ScaleToY(&rays, 11.35f, 0.3).From(6.81f).SetEase(Ease::OutBack);
    Game::PlayOneShotSFX("sou_013");
}

void UIPlayerLevelUp::AfterOpen() {
    UIPopupBase::AfterOpen();
    Game::PlayOneShotSFX("sou_055");
}

// The fetch is refused while another caller is loading the power popup, so it is repeated.
Routine UIPlayerLevelUp::UnblockWhenReady() {
    Action<UICombatPowerUp&> ready(this, [this](UICombatPowerUp& popup) {
        powerUpUI = &popup;
        // The popup may arrive after this window has closed; it is then remembered but not opened.
        if (IsOpen()) popup.Open();
    });
    while (!Game::UIManager().GetUICanvas<UICombatPowerUp>(UICombatPowerUp::AssetName, ready)) co_await NextFrame();
    co_await Seconds(1);
    // The block lasts at least a second, and longer if the popup arrives later.
    co_await Until([this] { return bool(powerUpUI); });
    SetShown(block, false);
}

void UIPlayerLevelUp::Close() {
    // This also ends UnblockWhenReady, which could otherwise lower the block raised below.
    if (!BeginClose()) return;
    SetShown(block, true);
    if (powerUpUI) powerUpUI->CloseImmediately();
    SetShown(bgEfx, false);
    SetShown(levelLimitUnlockEffect, false);
    fade.Kill();
    fade = FadeTo(mainCanvasGroup, 0, 0.3).OnComplete({this, &UIPlayerLevelUp::FinishClose});
    if (tweenPlayer && tweenPlayer->isFastMode) fade.Complete();
}

void UIPlayerLevelUp::FinishClose() {
    SetShown(bgEfx, true);
    // Skips UIPopupBase::Close, which would do nothing here because BeginClose has already cleared
    // the open state.
    UICanvasBase::Close();
}

}  // namespace game
