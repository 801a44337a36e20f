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
class IBattleUnitManager;
class SkillState;
class VJHandler;
struct BattleCampInfo;
struct SummonSetting;

// Units die and are destroyed while others still target them, so they are always held weakly. Pass a UnitRef by value: the
// callee may clear the field that it came from.
using UnitRef = Ref<BattleUnitBase>;
using UnitList = std::vector<UnitRef>;

// Rows and player records.
class FinalStats;
struct BattleUnitData;
struct BuffData;
struct PlayerCardData;
struct PlayerCardLink;
struct PlayerItemData;
struct SkillData;
using BuffRows = std::vector<Shared<BuffData>>;

// Skills and buffs.
class BuffBase;
class BuffController;
class SkillCommand;
class SkillController;
struct SkillOutputResult;

// Flow, field and effects.
class BattleInfo;
class BattleTreasureController;
class CutSceneCamera;
class LoopedVisualEffect;
class OneShotVisualEffect;
struct BattleResultData;

}  // namespace game
