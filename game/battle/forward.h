// Forward declarations of the battle's classes.
#pragma once
#include "game/common.h"
#include "runtime/base/entity.h"

namespace game {

// Units, states and camps.
class BattleCampBase;
class BattleSquad;
class BattleStateBase;
class BattleUnitAnchorMap;
class BattleUnitAnimatorController;
class BattleUnitAppearance;
class BattleUnitBase;
class BattleUnitStats;
class BattleUnitVfx;
class HealthPointInfo;
class HeroBattleUnit;
class SkillBehaviourBase;
class SkillState;
class VJHandler;
struct BattleCampInfo;

// Units die and are destroyed while others still target them, so they are always held weakly. Pass a UnitRef by value: the
// callee may clear the field that it came from.
using UnitRef = Ref<BattleUnitBase>;
using UnitList = std::vector<UnitRef>;

using BuffRows = std::vector<Shared<BuffData>>;

// Skills and buffs.
class BuffBase;
class BuffController;
class SceneBuffHint;
class SkillController;
struct BuffCache;
struct SkillOutputResult;

// Flow, field and effects.
class BattleTreasureController;
class CutSceneCamera;
class LoopedVisualEffect;
class VisualEffectsLocator;
enum class EBattleStatus : int;
struct BattleResultData;
struct UnitDamageRecord;

// Screens.
class AreaAllClear;
class BattleSettingMessage;
class CutSceneSkillCGPlayer;
class StoryRewardObject;
class StoryRewardObjectEnd;
class StoryRewardProgressMark;
class UIBattleCardController;
class UIBattleMainBase;
class UIBattleMainHandlers;
class UIBattleMainInfo;
class UIBattleManaController;
class UIBattleMessagePopupController;
class UIBattleOutputPopup;
class UIBattlePausePanelController;
class UIBattleSearchTargetLineController;
class UIBattleSpeakBubble;
class UIBattleTimerPanel;
class UIBattleUnitController;
class UIBattleUnitDamageStatisticsBoard;
class UIBattleUnitHPBar;
class UIBattleUnitStatusBoardController;
class UIBattleWinDialogue;
class UICardBattle;
class UIDialogBubble;
class UIDialogueCharacter;
class UIDialogueVoiceOver;
class WorldStageClear;

}  // namespace game
