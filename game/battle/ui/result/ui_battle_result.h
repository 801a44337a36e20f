// The result screen. Currently a stub that returns to the previous scene when it is closed.
#pragma once
#include "game/ui/screen.h"

namespace game {

class UIBattleResult : public UICanvasBase {
    COMPONENT(UIBattleResult, UICanvasBase)
    FIELDS()

public:
    static constexpr const char* AssetName = "ui_battle_result";
    void Init(Shared<BattleResultData>, bool /*isForceTutorial*/) {}
    void Close() override;
};

}  // namespace game
