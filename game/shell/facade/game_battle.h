// The battle's part of the facade: its services, direct entries into a battle, and the rules that depend on the quest type.
#pragma once
#include "game/common.h"
#include "game/tables/enums/quests.h"
#include "runtime/base/action.h"
#include "runtime/base/math.h"

namespace game {

// These services have a single implementation each.
using IBattleBuffManager = BattleBuffManager;
using IBattleFieldManager = BattleFieldManager;
using IBattleInfo = BattleInfo;
using IBattleResourceLibrary = BattleResourceLibrary;
using IBattleUIManager = BattleUIManager;
using ISkillManager = SkillManager;

ENUM(EBattleFunction, AutoPlay, AutoUltimate, SkipUltimate, BattleSpeedUp)
// Event bus keys for the player's handling of cards.
ENUM(EBattlePlayerOperateEvent, OnPlayerSelectCard, OnPlayerSelectCardEnd, OnPlayerDargCard, OnPlayerDargCardEnd)  // i.e. drag

struct GameBattle {
    // Each is null once its service is gone. The world war map has only a resource library.
    static inline Ref<IBattleUIManager> BattleUI;
    static inline Ref<IBattleInfo> BattleInfo;
    static inline Ref<IBattleUnitManager> BattleUnitManager;
    static inline Ref<IBattleFieldManager> BattleFieldManager;
    static inline Ref<IBattleResourceLibrary> BattleResourceLibrary;
    static inline Ref<IBattleBuffManager> BattleBuffManager;
    static inline Ref<ISkillManager> SkillManager;
    // The quest of the running or most recent battle. Null before the first one.
    static Shared<const QuestData> LastBattleQuest();

    static void InitBattleModule();
    static void SetupBattleServices();  // copies the services from the registry
    static const SkillProcessorBase& GetSkillProcessor(const SkillCommand& command);
    // An empty id places no effect, or plays no sound. onAssetReady runs before the effect is launched.
    static void EmitOneShotEffect(Vector3 position, Quaternion rotation, const std::string& vfxId, const std::string& sfxId,
                                  float speedScale, Action<OneShotVisualEffect&> onAssetReady = {});

    // These load the battle scene without a quest start command.
    static void EnterBattleSceneInstantly(Shared<const QuestData> questData, std::vector<Shared<PlayerCardData>> cardDeck);
    static void EnterFirstTutorialQuest();  // a new player's first battle, which returns to the start-up scene

    static bool IsPVPBattle(EQuestType type) { return type == EQuestType::PVP || type == EQuestType::WorldWarPVP; }
    static bool IsEvEBattle(EQuestType type) { return type == EQuestType::EvEArena || type == EQuestType::SoldierWar; }
    static bool IsWorldWarPVEBattle(EQuestType type) { return type == EQuestType::WorldWar || type == EQuestType::Relic; }
    // These four are false outside a battle.
    static bool IsDamageDivide();
    static bool IsSummonPointEffect();
    static bool IsCameraPlayerInitPos();
    static bool IsBattleFunctionEnable(EBattleFunction function);

    // Unused interface (docs/architecture.md)
    static void EnterARPGQuest();
    static bool IsWorldWarBattle(EQuestType type) { return IsWorldWarPVEBattle(type) || type == EQuestType::WorldWarPVP; }
    static bool IsTurnOnAllSummonPoint(EQuestType type, EBattleMode mode);
};

}  // namespace game
