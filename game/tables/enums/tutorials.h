// When a tutorial plays, what starts it, and what its steps wait for and show.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(TutorialModeType, AfterBattle, InBattle, EnterQuestInfo)
ENUM(TutorialTriggerType, None, OnSummonComplete, OnBattleStart, OnClickCastle, OnDestroySubCastle, OnDestroyMainCastle,
     OnCutsceneSkillComplete)
ENUM(TutorialEventType, None, OnSummon, OnClickCastle, OnClickCutSceneSkill, OnClickAreaStation)
ENUM(TutorialTargetType, None, OnlyDialog, FocusUiClickObj, FocusUiClickAnywhere, FocusBattleObj)

}  // namespace game
