// Who of the enemies comes onto the field, where and when.
#pragma once
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"

namespace game {

struct EnemyGenerationData {
    using Buffs = std::vector<Shared<struct BuffData>>;

    // Tiles as the scenes number them: 11 to 19, or from 21 on.
    EnemyGenerationData(int battleUnitIndex, int tileIndex, int duration)
        : BattleUnitIndex(battleUnitIndex), TileIndex(SlotOf(tileIndex)), Duration(duration) {}
    EnemyGenerationData(Shared<const PlayerCardData> cardData, Shared<const PlayerItemData> equipmentData,
                        Buffs buffList, int tileIndex, int duration)
        : BattleUnitIndex(cardData->cardId),
          TileIndex(SlotOf(tileIndex)),
          Duration(duration),
          CardData(std::move(cardData)),
          EquipmentData(std::move(equipmentData)),
          BuffList(std::move(buffList)) {}
    void SetInitHP(float hp) { InitHp = hp; }

    int BattleUnitIndex;
    int TileIndex;                                        // a slot of the enemy's side
    int Duration;                                         // seconds after the battle's start; below 1 at once
    Shared<const PlayerCardData> CardData;       // of another player, or none
    Shared<const PlayerItemData> EquipmentData;  // of that card, or none
    float InitHp = -1;                                    // 0: it does not come at all; below 0: as much as it has
    Buffs BuffList;

private:
    static int SlotOf(int tile) { return tile - (tile < 20 ? 11 : 21); }
};

}  // namespace game
