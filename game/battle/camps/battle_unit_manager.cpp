/*
 * Runs the unit side of a battle between the player's camp and a computer camp. Init picks the
 * kinds and levels of the camps, then places units and buildings and keeps the start handler until
 * the first summon by the player. Defeat of a camp, the clock or a surrender each pass a result to
 * endBattleHandler. Summons turn a card and its equipment into a loadout for the player's camp,
 * while clicks or direct calls become attack commands, which share lastPlayerSelected as the one
 * selected unit.
 */
#include "game/battle/camps/battle_unit_manager.h"

#include "game/battle/camps/enemy_battle_camp.h"
#include "game/battle/camps/player_battle_camp.h"
#include "game/battle/camps/world_boss_camp.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/field/player_battle_raycaster.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_treasure_controller.h"
#include "game/battle/records/battle_result_data.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER(BattleUnitManager)

namespace {

int LevelParameter(std::string_view key) { return ToInt(Game::GetParameterTableValue(key)); }

}  // namespace

// The order matters: the camps must exist before units are generated, and CollectBuildings must
// fill the list before the camps read it. Both camps get the same list.
void BattleUnitManager::Init(BattleInfo& info, Action<> onStart, EndHandler onEnd) {
    battleInfo = &info;
    CreateCamps();
    treasureController = MakeShared<BattleTreasureController>();
    treasureController->Init(*info.QuestData(), *info.SceneData());
    playerCamp->CreateUnitGenerator();
    enemyCamp->CreateUnitGenerator();
    CollectBuildings();
    playerCamp->CreateBuildingGenerator(buildingGenerationDatas);
    enemyCamp->CreateBuildingGenerator(buildingGenerationDatas);
    startBattleHandler = std::move(onStart);
    FollowBattle(std::move(onEnd));
    // Battles take no commands by tap. Only the tutorial asks for one, on the tower that it highlights.
    if (auto* raycaster = PlayerBattleRaycaster::Instance(); raycaster && info.IsTutorialStage()) raycaster->AddListener(this);
}

void BattleUnitManager::CreateCamps() {
    auto& quest = *battleInfo->QuestData();
    auto& scene = *battleInfo->SceneData();
    auto& arguments = *battleInfo->SceneArguments();
    bool isTutorial = battleInfo->IsTutorialStage();

    // The tutorial is checked first, so it wins over the quest type. PVP sets both levels, while a
    // World War PVE battle sets just the player's and leaves the enemy at the scene's level.
    int playerLevel = 0, enemyLevel = scene.Level;  // 0 is the player's own level
    if (isTutorial) {
        playerLevel = LevelParameter("TUTORIAL_QUEST_PLAYER_LEVEL");
    } else if (Game::IsPVPBattle(quest.QuestType)) {
        playerLevel = LevelParameter("PVP_PLAYER_OFFENSE_LEVEL");
        enemyLevel = LevelParameter("PVP_PLAYER_DEFENSE_LEVEL");
    } else if (Game::IsWorldWarPVEBattle(quest.QuestType)) {
        playerLevel = LevelParameter("PVP_PLAYER_OFFENSE_LEVEL");
    }

    bool playerDefends = quest.BattleMode == EBattleMode::Defense;
    BattleCampInfo player(playerDefends ? EBattleCampType::Defence : EBattleCampType::Offence, playerLevel, true);
    BattleCampInfo enemy(playerDefends ? EBattleCampType::Offence : EBattleCampType::Defence, enemyLevel, false);
    BattleCampBase::DefeatHandler onDefeated(this, &BattleUnitManager::OnBattleCampDefeated);
    playerCamp = MakeShared<PlayerBattleCamp>(player, arguments.BattleCards, OrderedMap<int, int>(), onDefeated);
    // A tutorial gets the plain enemy camp even if its quest is a boss quest.
    if (!isTutorial && (quest.IsBossQuest() || quest.QuestType == EQuestType::WorldWar))
        enemyCamp = MakeShared<WorldBossCamp>(enemy, scene.EnemyGenerationData, onDefeated, float(arguments.worldBossTotalDamage),
                                              arguments.bossDamgeBonus);
    else enemyCamp = MakeShared<EnemyBattleCamp>(enemy, scene.EnemyGenerationData, onDefeated);
}

void BattleUnitManager::CollectBuildings() {
    auto& scene = *battleInfo->SceneData();
    auto& tiles = *Game::BattleFieldManager->TileController();
    const std::pair<int, int> slots[] = {{scene.CastleBattleUnitIndex, scene.CastleTime},
                                         {scene.TowerId01, scene.TowerTime01},
                                         {scene.TowerId02, scene.TowerTime02}};
    // Each building looks up its own tile, so that one missing tile does not cost the others.
    for (std::size_t slot = 0; slot < std::size(slots); ++slot) {
        auto [unitId, delay] = slots[slot];
        // The slot number also picks the tile, so a missing building does not shift the rest:
        // without a first tower, the second is still looked up as slot 2.
        if (unitId < 1) continue;
        if (auto position = tiles.FindBuildingTilePosition(slot)) buildingGenerationDatas.push_back({unitId, *position, delay});
        else LogError(Format("Building {0} has no tile on this field and is left out", unitId));
    }
}

bool BattleUnitManager::HasTimeLimit() const { return !battleInfo->IsTutorialStage(); }

void BattleUnitManager::AddClockEvents() {
    battleTimer->AddUpdateEvent({playerCamp.get(), &BattleCampBase::OnBattleTimerUpdate});
    battleTimer->AddCompleteEvent({this, &BattleUnitManager::OnBattleTimesUp});
}

// An unknown name gives an empty any, so check has_value before casting. The cast must name the
// exact type that DropChestCount returns.
std::any BattleUnitManager::FindValue(std::string_view name) const {
    return name == "Chest" ? std::any(treasureController->DropChestCount()) : std::any();
}

// The third argument is whether the player won, which is so when the defeated camp is not the
// player's.
void BattleUnitManager::OnBattleCampDefeated(BattleCampBase& defeatedCamp) {
    endBattleHandler(MakeShared<BattleResultData>(*battleInfo, *this, !defeatedCamp.CampInfo().isPlayerCamp));
}

void BattleUnitManager::OnBattleTimesUp() {
    // Time works for the defender: the player wins here in Defense mode and loses otherwise.
    endBattleHandler(
        MakeShared<BattleResultData>(*battleInfo, *this, battleInfo->QuestData()->BattleMode == EBattleMode::Defense));
}

void BattleUnitManager::Surrender() { endBattleHandler(BattleResultData::GenerateSurrenderData(*battleInfo, *this)); }

void BattleUnitManager::SummonPlayerBattleSquad(int cardId, Vector3 summonPos, Shared<PlayerItemData> playerItemData,
                                                const PlayerCardLink* playerLinkData, int skinIndex, int plus) {
    SummonPlayerBattleSquadARPG(cardId, summonPos, std::move(playerItemData), playerLinkData, {}, skinIndex, plus);
}

void BattleUnitManager::SummonPlayerBattleSquadARPG(int cardId, Vector3 summonPos, Shared<PlayerItemData> playerItemData,
                                                    const PlayerCardLink* playerLinkData, const SummonSetting& setting,
                                                    int skinIndex, int plus) {
    SquadLoadout loadout{.item = std::move(playerItemData), .skinIndex = skinIndex, .plus = plus};
    if (playerLinkData) loadout.link = *playerLinkData;
    // The buffs depend on the card's group, so cardId needs a row in the unit table.
    loadout.buffs = PlayerBuffCaculator::Instance().GetAllBattleBuff(GameTable::BattleUnitData(cardId)->GroupIndex);
    playerCamp->SummonBattleSquad(cardId, summonPos, setting, loadout);
    // The handler is swapped for an empty one before it runs, so only the first summon starts the
    // battle.
    std::exchange(startBattleHandler, {})();
}

void BattleUnitManager::OnBattlePointerClick(const RayHit& hit) {
    auto* unit = hit.collider ? hit.collider->Get<BattleUnitBase>() : nullptr;
    if (!unit) return;
    if (unit->campInfo.isPlayerCamp) SetPlayerSelectUnit(*unit);
    else CastAttackCommand(*unit);
}

// Selecting the same unit again clears the selection. A unit excluded from battle leaves it as it
// was.
void BattleUnitManager::SetPlayerSelectUnit(BattleUnitBase& target) {
    if (!target.ExcludeBattle) lastPlayerSelected = lastPlayerSelected.get() == &target ? nullptr : &target;
}

void BattleUnitManager::CastAttackCommand(BattleUnitBase& target) {
    if (target.ExcludeBattle) return;
    auto& row = *target.UnitData();
    if (TutorialManager::CheckExist()) {
        if (!row.IsNotBuilding()) TutorialManager::instance().EndTutorialStep(TutorialEventType::OnClickCastle);
        if (battleInfo->IsTutorialStage() && row.Race == ERace::Tower) {
            Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialBattleTowerClick);
            return;
        }
    }
    float radius = AttackCommandRange(row);
    // The radius is measured from the target, so this reaches the player's units around it. The
    // search returns its own list, so commands cannot disturb the loop.
    for (auto& unit : playerCamp->SearchBattleUnitsWithDistance(target.Position(), radius)) unit->SetAttackCommandTarget(&target);
    // The selected unit gets the command from any distance and is then deselected, so one
    // selection serves one command. If it is not in battle, the selection stays and no order is
    // given.
    if (IsInBattle(lastPlayerSelected)) std::exchange(lastPlayerSelected, {})->SetAttackCommandTarget(&target);
}

}  // namespace game
