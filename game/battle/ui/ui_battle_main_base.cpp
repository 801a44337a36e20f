/*
 * Holds what the battle screens share: opening, reacting to the battle's status, and the overlays
 * on the field. Init stores the opened callback and subscribes to the status; Open then shows the
 * screen and starts the entrance, which leads to AfterOpen and that callback. Start and End are
 * passed to virtual methods, and the subscription is dropped after End. Operations that a screen
 * does not support log an error and return an empty result.
 */
#include "game/battle/ui/ui_battle_main_base.h"

#include "game/battle/ui/banners/ui_battle_message_popup_controller.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/overlays/search_target_lines.h"
#include "game/battle/ui/overlays/ui_battle_unit_status_board_controller.h"

namespace game {

REGISTER(UIBattleMainBase)

void UIBattleMainBase::Init(const Cards&, Action<> opened) {
    onOpened = std::move(opened);
    // OnBattleStatusChanged removes this with the same object and method pair, so change both
    // together.
    Game::BattleInfo->AddBattleStatusCallback({this, &UIBattleMainBase::OnBattleStatusChanged});
    battleUnitStatusController->Init(SceneMainCamera::Instance()->Cam());
    messagePopupController->Init(BattleQuest().QuestType);
    searchTargetLineController->Init();
}

void UIBattleMainBase::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    // An override must end in AfterOpen, at once or after an animation, or the opened callback is
    // not called.
    PlayEntrance();
}

void UIBattleMainBase::AfterOpen() {
    UICanvasBase::AfterOpen();
    // Stored by Init, which therefore has to run before Open.
    onOpened();
}

void UIBattleMainBase::OnBattleStatusChanged(EBattleStatus status) {
    if (status == EBattleStatus::Start) {
        OnBattleStart();
    } else if (status == EBattleStatus::End) {
        OnBattleEnd();
        // Comes after OnBattleEnd, so the subclass handles the end first. Later status changes no
        // longer reach this screen.
        Game::BattleInfo->RemoveBattleStatusCallback({this, &UIBattleMainBase::OnBattleStatusChanged});
    }
}

void UIBattleMainBase::OnBattleEnd() {
    // Virtual, so a subclass can hide more than the listed panels here, as UIBattleMain does with
    // its vignette.
    SetAllPanelsVisible(false);
    SetUnitStatusVisible(false);
}

void UIBattleMainBase::AppendStatusBoard(BattleUnitBase& unit) { battleUnitStatusController->AppendStatusBoard(unit); }

UIBattleOutputPopup* UIBattleMainBase::GetOutputPopup() { return &battleUnitStatusController->GetOutputPopup(); }

void UIBattleMainBase::ShowSearchTargetLine(int invokerId, Vector3 from, Vector3 to, bool isFromPlayer) {
    searchTargetLineController->Get(invokerId).Set(from, to, isFromPlayer);
}

void UIBattleMainBase::PlayBattleStartEffect() { messagePopupController->PlayBattleStartEffect(); }

void UIBattleMainBase::SetAllPanelsVisible(bool isVisible) {
    for (auto& panel : panels) panel->SetActive(isVisible);
}

void UIBattleMainBase::SetUnitStatusVisible(bool isVisible) {
    // Popups are returned when hiding and not brought back when showing, unlike speech bubbles and
    // HP bars, which follow the flag both ways.
    if (!isVisible) battleUnitStatusController->ReturnAllOutputPopup();
    battleUnitStatusController->SetAllSpeakBubbleVisible(isVisible, false);
    SetAllHPBarVisible(isVisible);
}

void UIBattleMainBase::SetAllHPBarVisible(bool isVisible) { battleUnitStatusController->SetAllHPBarsVisible(isVisible, false); }

CutSceneSkillCGPlayer* UIBattleMainBase::CutSceneSkillCGPlayer() const {
    LogUnsupported("CutSceneSkillCGPlayer");
    return nullptr;
}

const UIBattleMainBase::Cards& UIBattleMainBase::CurBattleCard() const {
    // Static because the method returns a reference, which must stay valid after the call.
    static const Cards empty;
    LogUnsupported("CurBattleCard");
    return empty;
}

void UIBattleMainBase::LogUnsupported(std::string_view operation) const {
    // The type name in front of the operation tells which screen lacks it.
    LogError(Format("{0}.{1} is not implemented", GetType().name, operation));
}

}  // namespace game
