// The script step "story", which opens a screen of the story's flow without playing up to it:
//
//  story dialogue ID    the chain of lines that starts with this row
//  story clear          the rewards of a first clear
#include "app/driver.h"
#include "app/steps/screens/fill_and_open.h"
#include "game/battle/ui/clear/ui_area_clear.h"
#include "game/battle/ui/dialogue/ui_dialog_bubble.h"

namespace game {

namespace {

void OpenDialogue(int id) {
    FillAndOpen<UIDialogBubble>([id](UIDialogBubble& dialogue) {
        dialogue.Set(GameTable::DialogData(id), /*isTutorial=*/false, /*clearCache=*/true, /*forceHideSkip=*/false);
    });
}

void OpenAreaClear() {
    auto& cache = *Game::PlayerRecordCache();
    cache.areaClearArm = MakeShared<GachaRewardUIData>();
    cache.areaClearArm->card_id = GameTable::GetDefaultSoldierBattleUnitData().at(0)->Index;
    cache.areaClearRewardDic = {{101, 5000}, {102, 30}, {1002, 3}};
    FillAndOpen<UIAreaClear>([](UIAreaClear& screen) { screen.Init(); });
}

void StoryStep(Driver&, std::string_view arguments) {
    auto kind = TakeWord(arguments);
    int id = TakeOptionalNumber(arguments);
    if (kind == "dialogue") OpenDialogue(id);
    else if (kind == "clear") OpenAreaClear();
    else throw DriverError("unknown story screen " + std::string(kind));
}

[[maybe_unused]] const bool storyStepAdded = Driver::AddStep("story", StoryStep);

}  // namespace

}  // namespace game
