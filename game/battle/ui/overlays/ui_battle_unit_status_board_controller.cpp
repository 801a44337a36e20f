#include "game/battle/ui/overlays/ui_battle_unit_status_board_controller.h"

#include "game/battle/units/battle_unit_base.h"

namespace game {

REGISTER(UIBattleUnitStatusBoardController)

void UIBattleUnitStatusBoardController::Init(Camera& camera) {
    sceneCamera = &camera;
    statusBoardPool = {*statusBoardRoot, *statusBoardSample};
    outputPopupPool = {*statusBoardRoot, *outputPopupSample};
}

void UIBattleUnitStatusBoardController::AppendStatusBoard(BattleUnitBase& unit) {
    auto& board = statusBoardPool.Get();
    board.GetObject().SetAsLast();  // boards are sorted by swapping neighbors, so the list has the order of the objects
    board.Init(unit, outputPopupPool);
    actStatusBoards.push_back(&board);
    unit.DeadHandler += {this, &UIBattleUnitStatusBoardController::RemoveStatusBoard};
}

void UIBattleUnitStatusBoardController::RemoveStatusBoard(BattleUnitBase& unit) {
    auto board = std::ranges::find(actStatusBoards, unit.GetObject().Id(), [](auto& each) { return each->UnitInstanceID; });
    if (board != actStatusBoards.end())
        StartRoutine(board->get(), "remove", IfRunning::Refuse, StopWhen::Destroyed, RemoveLater(*board));
}

Routine UIBattleUnitStatusBoardController::RemoveLater(Ref<UIBattleUnitStatusBoard> board) {
    co_await Seconds(removeBoardWaitTime);
    board->Dispose();
    std::erase(actStatusBoards, board);
    statusBoardPool.Return(board);
}

void UIBattleUnitStatusBoardController::LateUpdate() {
    if (!sceneCamera) return;
    for (auto& board : actStatusBoards) board->UpdateAnchoredPosition(*sceneCamera);
    SortBoards();
}

// One pass per frame is enough, because units pass each other slowly.
void UIBattleUnitStatusBoardController::SortBoards() {
    for (std::size_t i = 1; i < actStatusBoards.size(); ++i) {
        auto &behind = actStatusBoards[i - 1], &inFront = actStatusBoards[i];
        if (behind->DrawRank() <= inFront->DrawRank()) continue;
        int place = behind->GetObject().SiblingIndex();
        behind->GetObject().SetSiblingIndex(inFront->GetObject().SiblingIndex());
        inFront->GetObject().SetSiblingIndex(place);
        std::swap(behind, inFront);
    }
}

void UIBattleUnitStatusBoardController::SetAllStatusBoardVisible(bool visible) {
    for (auto& board : actStatusBoards) board->SetStatusBoardVisible(visible);
}

void UIBattleUnitStatusBoardController::SetAllHPBarsVisible(bool visible, bool useTween) {
    for (auto& board : actStatusBoards) board->SetHpBarVisible(visible, useTween);
}

void UIBattleUnitStatusBoardController::SetAllSpeakBubbleVisible(bool visible, bool useTween) {
    for (auto& board : actStatusBoards) board->SetSpeakBubbleVisible(visible, useTween);
}

void UIBattleUnitStatusBoardController::ReturnAllOutputPopup() {
    for (auto& board : actStatusBoards) board->ReturnAllPopupOutput();
    outputPopupPool.ReturnAll();
}

}  // namespace game
