/*
 * Gives the rest of the game its way into battles and answers which rules and functions apply to
 * the current one. SetupBattleServices looks up the services and keeps the pointers that the other
 * methods use. Queries about the current battle test BattleInfo first and answer false without it.
 * The two fixed quest entries both go through EnterBattleSceneInstantly with the same deck.
 */
#include "game/shell/facade/game_battle.h"

#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_manager.h"
#include "game/battle/skills/skill_processor_base.h"

#include <random>

namespace game {

namespace {

// Quest indices. The second one refuses skipped and automatic ultimates even when the player has
// unlocked them.
constexpr int actionModeQuest = 99, manualUltimateQuest = 1000;

std::vector<Shared<PlayerCardData>> NormalDeckCards() { return Game::PlayerData()->cards->deckMap.At("101")->GetCardData(); }

// A function has a switch, and may require a cleared quest.
bool IsUnlocked(const std::string& parameter) {
    if (Game::GetParameterTableValue(parameter) != 1) return false;
    // "AUTO_ULT" is the switch and "AUTO_ULT_QUEST" names the quest to clear, where 0 means that
    // the switch alone decides.
    int gateQuest = ToInt(Game::GetParameterTableValue(parameter + "_QUEST"));
    return gateQuest == 0 || Game::HasQuestClear(gateQuest);
}

}  // namespace

Shared<const QuestData> GameBattle::LastBattleQuest() { return *game::BattleInfo::LastQuest; }

// The skill processors are stateless and need no setup: see FindSkillProcessor.
void GameBattle::InitBattleModule() { Random::battle.Seed(std::random_device()()); }

void GameBattle::SetupBattleServices() {
    BattleUI = Engine::GetService<IBattleUIManager>();
    BattleInfo = Engine::GetService<IBattleInfo>();
    // The concrete class is needed here, so the pointer is null if the registered service is of
    // another class.
    BattleUnitManager = dynamic_cast<BattleUnitService*>(Engine::GetService<IBattleUnitManager>());
    BattleFieldManager = Engine::GetService<IBattleFieldManager>();
    BattleResourceLibrary = Engine::GetService<IBattleResourceLibrary>();
    BattleBuffManager = Engine::GetService<IBattleBuffManager>();
    SkillManager = Engine::GetService<ISkillManager>();
}

const SkillProcessorBase& GameBattle::GetSkillProcessor(const SkillCommand& command) { return FindSkillProcessor(command); }

void GameBattle::EmitOneShotEffect(Vector3 position, Quaternion rotation, const std::string& vfxId, const std::string& sfxId,
                                   float speedScale, Action<OneShotVisualEffect&> onAssetReady) {
    if (!vfxId.empty()) {
        auto effect = BattleResourceLibrary->GetOneShotVisualEffect(vfxId);
        effect->UpdateTransform(position, rotation);
        // The callback runs after placement and before launch, so the caller can still adjust the
        // effect. Without a visual id it isn't called.
        onAssetReady(*effect);
        effect->LaunchEffect(speedScale);
    }
    if (!sfxId.empty()) Game::PlayOneShotSFX(sfxId);
}

void GameBattle::EnterBattleSceneInstantly(Shared<const QuestData> questData, std::vector<Shared<PlayerCardData>> cardDeck) {
    Game::LoadScene(
        BattleSceneArguments::ForQuest(Game::SceneManager().SceneArgument(), std::move(questData), std::move(cardDeck), false));
    EnableInput();
}

void GameBattle::EnterFirstTutorialQuest() {
    // The predicate accepts every row, so this is the table's first row. The table must not be
    // empty.
    auto first = GameTable::Tutorial->First([](auto&) { return true; });
    EnterBattleSceneInstantly(GameTable::QuestData(first->QuestId), NormalDeckCards());
}

void GameBattle::EnterARPGQuest() { EnterBattleSceneInstantly(GameTable::QuestData(actionModeQuest), NormalDeckCards()); }

bool GameBattle::IsTurnOnAllSummonPoint(EQuestType type, EBattleMode mode) {
    using Type = EQuestType;
    static constexpr Type types[] = {Type::VipBoss,  Type::PVP,        Type::Money,     Type::Material, Type::WorldBossA,
                                     Type::EvEArena, Type::SoldierWar, Type::Tower,     Type::Relic,    Type::WorldWarPVP,
                                     Type::ClanBoss, Type::WorldBossB, Type::WorldBossC};
    // The count is 0 or 1 and serves as a yes or no. Defense mode turns on all points for any
    // quest type.
    return mode == EBattleMode::Defense || std::ranges::count(types, type);
}

bool GameBattle::IsDamageDivide() {
    return BattleInfo && (BattleInfo->QuestType() == EQuestType::PVP || BattleInfo->QuestType() == EQuestType::Temple);
}

// The first call is false without BattleInfo, which protects the dereference after it. Swapping
// the two operands would break that.
bool GameBattle::IsSummonPointEffect() { return IsCameraPlayerInitPos() && !IsPVPBattle(BattleInfo->QuestType()); }

bool GameBattle::IsCameraPlayerInitPos() { return BattleInfo && !IsEvEBattle(BattleInfo->QuestType()); }

bool GameBattle::IsBattleFunctionEnable(EBattleFunction function) {
    if (!BattleInfo) return false;
    auto& quest = *BattleInfo->QuestData();
    switch (function) {
        case EBattleFunction::BattleSpeedUp: return IsUnlocked("DOUBLE_SPEED");
        case EBattleFunction::SkipUltimate: return quest.Index != manualUltimateQuest && IsUnlocked("SKIP_ANIMATION");
        case EBattleFunction::AutoUltimate:
            // A PVP quest allows automatic ultimates without the unlock. Other quests need both
            // the unlock and the quest's own permission.
            return quest.Index != manualUltimateQuest &&
                   (IsPVPBattle(quest.QuestType) || (IsUnlocked("AUTO_ULT") && quest.CanAutoUlt()));
        default: return false;
    }
}

}  // namespace game
