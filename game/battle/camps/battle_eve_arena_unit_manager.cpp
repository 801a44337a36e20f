/*
 * Runs a battle between two computer camps and turns its end into the outcome of a bet. Init
 * builds both camps from the scene's two generation lists and places their units before
 * FollowBattle takes over. A defeated camp, the end of the clock and a surrender then lead to End,
 * which builds the result and hands it to endBattleHandler.
 */
#include "game/battle/camps/battle_eve_arena_unit_manager.h"

#include "game/battle/camps/enemy_battle_camp.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/records/battle_result_data.h"

namespace game {

REGISTER(BattleEvEArenaUnitManager)

namespace {

constexpr int betLost = 0, betWon = 1, gaveUp = 2;

}  // namespace

void BattleEvEArenaUnitManager::Init(BattleInfo& info, Action<>, EndHandler onEnd) {
    battleInfo = &info;
    auto& scene = *info.SceneData();
    BattleCampBase::DefeatHandler onDefeated(this, &BattleEvEArenaUnitManager::OnBattleCampDefeated);
    BattleCampInfo blue(EBattleCampType::Offence, scene.Level, false), red(EBattleCampType::Defence, scene.Level, false);
    // Both camps are EnemyBattleCamps and neither is the player's, so campType is what tells them
    // apart when one is defeated.
    playerCamp = MakeShared<EnemyBattleCamp>(blue, scene.EnemyGenerationData, onDefeated);
    enemyCamp = MakeShared<EnemyBattleCamp>(red, scene.EnemyGenerationData2, onDefeated);
    playerCamp->CreateUnitGenerator();
    enemyCamp->CreateUnitGenerator();
    FollowBattle(std::move(onEnd));
}

void BattleEvEArenaUnitManager::AddClockEvents() {
    battleTimer->AddCompleteEvent({this, &BattleEvEArenaUnitManager::OnBattleTimesUp});
}

void BattleEvEArenaUnitManager::OnBattleCampDefeated(BattleCampBase& defeatedCamp) {
    auto outcome = defeatedCamp.CampInfo().campType == EBattleCampType::Offence ? EBetType::Camp2 : EBetType::Camp1;
    auto& start = battleInfo->TryGetBattleStartData();
    End(start && start->BetType == outcome ? betWon : betLost, outcome);
}

void BattleEvEArenaUnitManager::OnBattleTimesUp() {
    auto& start = battleInfo->TryGetBattleStartData();
    if (!start) {
        LogError("Missing BattleStartData, the result maybe wrong.");
        End(betLost, EBetType::Draw);
        return;
    }
    // Equal HP makes every bet right.
    float blue = playerCamp->GetCampHpPercentage(), red = enemyCamp->GetCampHpPercentage();
    // The higher percentage wins, however small the lead. With blue ahead the outcome is Camp1,
    // and a bet on Camp2 or on Draw is lost.
    auto outcome = blue == red ? start->BetType : blue > red ? EBetType::Camp1 : EBetType::Camp2;
    End(start->BetType == outcome ? betWon : betLost, outcome);
}

void BattleEvEArenaUnitManager::Surrender() { End(gaveUp, EBetType::Draw); }

void BattleEvEArenaUnitManager::End(int status, EBetType outcome) {
    endBattleHandler(MakeShared<BattleResultData>(*battleInfo, *this, status, outcome));
}

}  // namespace game
