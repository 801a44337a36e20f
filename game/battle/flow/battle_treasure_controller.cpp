/*
 * Decides whether a battle drops a treasure chest, which enemy carries it, and shows it where that
 * enemy falls. Init draws a number, and the spawn handler counts enemy captains until it reaches
 * that number and notes the unit's id. The two death handlers compare against this id: one counts
 * the drop, the other places the chest object once the death effect is over. Init resets all of
 * this state.
 */
#include "game/battle/flow/battle_treasure_controller.h"

#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/records/enemy_generation_data.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

// The handlers are bound to this entity, so they end with it.
BattleTreasureController::BattleTreasureController() {
    auto listen = [this](EBattleUnitEvent event, auto handler) {
        Game::EventManager().AddEventHandler(event, {this, handler}, CacheMethod::CacheUntilSceneExit);
    };
    listen(EBattleUnitEvent::CaptainUnitSpawn, &BattleTreasureController::OnCaptainUnitSpawn);
    listen(EBattleUnitEvent::EnemyUnitDead, &BattleTreasureController::OnEnemyCaptainUnitDead);
    listen(EBattleUnitEvent::UnitDeadEffectEnd, &BattleTreasureController::OnUnitDeadEffectEnd);
}

void BattleTreasureController::Init(const QuestData& questData, const SceneData& sceneData) {
    dropChestCount = spawnNumber = dropUnitUid = 0;
    // A negative number means no chest: Accepts then turns away all three events.
    dropNumber = -1;
    availableUnitIds.clear();
    chestObj = Game::BattleResourceLibrary->GetExtraAsset("drop_chest");
    if (chestObj) chestObj->SetActive(false);
    // Returns before the draw, so a battle without a chest takes no number from the shared battle
    // random sequence.
    if (questData.ChestDrop < 1 || Game::BattleInfo->IsReview()) return;

    dropNumber = Random::battle.Range(0, int(sceneData.EnemyGenerationData.size()));
    LogInfo(Format("[{0}] dropNumber: {1}", TAG, dropNumber));
    for (auto& enemy : sceneData.EnemyGenerationData) availableUnitIds.insert(enemy->BattleUnitIndex);
}

// The drop is tested first, so battles without a chest log no warnings. Events with too few
// arguments are refused, which lets the handlers read theirs by index.
bool BattleTreasureController::Accepts(const EventArguments& arguments, std::size_t count, const char* handler) const {
    if (dropNumber < 0) return false;
    if (arguments.Count() < count) LogWarning(Format("{0} argugments length is wrong!", handler));
    return arguments.Count() >= count;
}

void BattleTreasureController::OnCaptainUnitSpawn(const EventArguments& arguments) {
    if (!Accepts(arguments, 3, "OnCaptainUnitSpawn")) return;
    // Spawns on the player's side, and units that are not in the scene's enemy list, do not
    // advance the count.
    if (!availableUnitIds.contains(*arguments.Get<int>(0)) || arguments.Get<BattleCampInfo>(2)->isPlayerCamp) return;
    LogInfo(Format("[{0}] spawnNumber: {1}", TAG, spawnNumber));
    // Compares the count before raising it. With dropNumber 2, the captains numbered 0 and 1 pass
    // by and the third to spawn becomes the carrier.
    if (spawnNumber++ != dropNumber) return;
    dropUnitUid = *arguments.Get<int>(1);
    LogInfo(Format("[{0}] dropUnitUid: {1}", TAG, dropUnitUid));
}

void BattleTreasureController::OnEnemyCaptainUnitDead(const EventArguments& arguments) {
    if (!Accepts(arguments, 1, "OnEnemyCaptainUnitDead")) return;
    // The event is raised for every member of the squad; only the carrier's own death counts.
    auto& captain = arguments.Get<BattleSquad>(0)->Captain();
    // The squad may have no captain. The count check makes the drop register once, even though
    // further events for the same squad follow.
    if (!captain || !captain->ExcludeBattle || captain->GetObject().Id() != dropUnitUid || dropChestCount > 0) return;
    LogInfo(Format("[{0}] dropChest confirm", TAG));
    ++dropChestCount;
}

void BattleTreasureController::OnUnitDeadEffectEnd(const EventArguments& arguments) {
    // The chest asset may be missing, in which case neither the sound nor the chest appears.
    if (!Accepts(arguments, 2, "OnUnitDeadEffectEnd") || *arguments.Get<int>(0) != dropUnitUid || !chestObj) return;
    Game::PlayOneShotSFX("sou_062");
    chestObj->GetTransform().SetPosition(*arguments.Get<Vector3>(1));
    chestObj->SetActive(true);
}

}  // namespace game
