/*
 * Lists the units of both camps and counts down their living members as the battle goes on. Init
 * creates an entry for each generated unit and then subscribes to deaths. Every entry keeps its
 * own count, which starts at the unit's summon amount. A death event finds the entry by unit and
 * camp, lowers its count and shows it on the item.
 */
#include "game/battle/ui/cards/ui_battle_unit_controller.h"

#include "game/battle/records/enemy_generation_data.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/battle_unit_enums.h"
#include "game/minigames/stadium/stadium_type_battle.h"

namespace game {

REGISTER(UIBattleUnitController)

void UIBattleUnitController::Init() {
    auto& scene = *Game::BattleInfo->SceneData();
    for (int i = 0; auto& unit : scene.EnemyGenerationData) CreateUnitData(unit->BattleUnitIndex, EBattleCampType::Offence, i++);
    for (int i = 0; auto& unit : scene.EnemyGenerationData2) CreateUnitData(unit->BattleUnitIndex, EBattleCampType::Defence, i++);
    ListenTo(EBattleUnitEvent::EnemyUnitDead, {this, &UIBattleUnitController::OnBattleUnitDead});
}

void UIBattleUnitController::CreateUnitData(int battleUnitId, EBattleCampType campType, int index) {
    bool isLeft = campType == EBattleCampType::Defence;
    auto& items = isLeft ? battleUnitItemL : battleUnitItemR;
    // A side's first unit fills the item already in the layout. The others get copies of the
    // second item under the side's anchor.
    Ref<StadiumTypeBattle> item = index == 0 ? items.at(0).get() : &AddEntry(items.at(1), isLeft ? *leftAnchor : *rightAnchor);
    UIBattleUnitData data(battleUnitId);
    item->SetData(battleUnitId, data.AliveAmount);
    SetShown(item, true);
    entries.push_back({data, campType, item});
}

void UIBattleUnitController::OnBattleUnitDead(const EventArguments& arguments) {
    auto* squad = arguments.Get<BattleSquad>(0);
    if (!squad) {
        LogError("EBattleUnitEvent.EnemyUnitDead parameter error");
        return;
    }
    for (auto& [data, campType, item] : entries) {
        // A used-up entry is passed over, so with a unit listed twice at 3 members each, the
        // fourth death goes to the second entry.
        if (data.UnitId != squad->UnitIndex() || campType != squad->CampInfo().campType || data.AliveAmount == 0) continue;
        item->SetAliveMount(data.UnitData->SummonAmount, --data.AliveAmount);
        if (data.AliveAmount == 0) item->SetEffect(CardEffectType::Gray);
        return;
    }
}

}  // namespace game
