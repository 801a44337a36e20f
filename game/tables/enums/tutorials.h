// Tutorial modes, triggers, step events and step targets.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

// This enum has no None, unlike the three after it: a zero-initialized mode means AfterBattle,
// while a zero trigger, event or target means that nothing is set.
ENUM(TutorialModeType, AfterBattle, InBattle, EnterQuestInfo)
ENUM(TutorialTriggerType, None, OnSummonComplete, OnBattleStart, OnClickCastle, OnDestroySubCastle, OnDestroyMainCastle,
     OnCutsceneSkillComplete)
ENUM(TutorialEventType, None, OnSummon, OnClickCastle, OnClickCutSceneSkill, OnClickAreaStation)
ENUM(TutorialTargetType, None, OnlyDialog, FocusUiClickObj, FocusUiClickAnywhere, FocusBattleObj)

}  // namespace game
