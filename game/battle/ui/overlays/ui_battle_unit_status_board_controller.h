// Gives every unit a status board, keeps the boards over their units, and pools the boards and the damage numbers.
#pragma once
#include "game/battle/ui/overlays/ui_battle_output_popup.h"
#include "game/battle/ui/overlays/ui_battle_unit_status_board.h"

namespace game {

class UIBattleUnitStatusBoardController : public Component {
    COMPONENT(UIBattleUnitStatusBoardController, Component)
    FIELDS(statusBoardRoot, statusBoardSample, outputPopupSample, removeBoardWaitTime)

public:
    void Init(Camera& camera);
    void AppendStatusBoard(BattleUnitBase& unit);
    void RemoveStatusBoard(BattleUnitBase& unit);

    void SetAllHPBarsVisible(bool visible, bool useTween);
    void SetAllSpeakBubbleVisible(bool visible, bool useTween);

    void ReturnAllOutputPopup();

protected:
    void LateUpdate() override;

private:
    void SortBoards();
    Routine RemoveLater(Ref<UIBattleUnitStatusBoard> board);

    Ref<Object> statusBoardRoot, statusBoardSample, outputPopupSample;
    float removeBoardWaitTime = 0.5f;

    Ref<Camera> sceneCamera;
    PlaceablePool<UIBattleUnitStatusBoard> statusBoardPool;
    PlaceablePool<UIBattleOutputPopup> outputPopupPool;
    std::vector<Ref<UIBattleUnitStatusBoard>> actStatusBoards;

public:
    // Unused interface (docs/architecture.md)
    void SetAllStatusBoardVisible(bool visible);
    UIBattleOutputPopup& GetOutputPopup() { return outputPopupPool.Get(); }
    void ReturnOutputPopup(UIBattleOutputPopup& popup) { outputPopupPool.Return(&popup); }
};

}  // namespace game
