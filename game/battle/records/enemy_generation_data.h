// One entry of an enemy line-up: the unit, its slot and its spawn time.
#pragma once
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"

namespace game {

struct EnemyGenerationData {
    using Buffs = std::vector<Shared<struct BuffData>>;

    // tileIndex uses the scene table's numbering: 11 to 19, or 21 and above.
    EnemyGenerationData(int battleUnitIndex, int tileIndex, int duration)
        : BattleUnitIndex(battleUnitIndex), TileIndex(SlotOf(tileIndex)), Duration(duration) {}
    EnemyGenerationData(Shared<const PlayerCardData> cardData, Shared<const PlayerItemData> equipmentData, Buffs buffList,
                        int tileIndex, int duration)
        : BattleUnitIndex(cardData->cardId),
          TileIndex(SlotOf(tileIndex)),
          Duration(duration),
          CardData(std::move(cardData)),
          EquipmentData(std::move(equipmentData)),
          BuffList(std::move(buffList)) {}
    void SetInitHP(float hp) { InitHp = hp; }

    int BattleUnitIndex;
    int TileIndex;                               // a slot on the enemy's side
    int Duration;                                // spawn delay in seconds; below 1 spawns immediately
    Shared<const PlayerCardData> CardData;       // another player's card, or null
    Shared<const PlayerItemData> EquipmentData;  // that card's equipment, or null
    float InitHp = -1;                           // 0: never spawns; negative: full HP
    Buffs BuffList;

    static int SlotOf(int tile) { return tile - (tile < 20 ? 11 : 21); }
};

}  // namespace game
