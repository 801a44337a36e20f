// Identifies one side of a battle. Every unit carries a copy.
#pragma once
#include "game/battle/forward.h"
#include "game/game_layer.h"

namespace game {

// The defending camp holds the castle and the towers.
ENUM(EBattleCampType, Offence, Defence)

struct BattleCampInfo {
    BattleCampInfo() = default;
    BattleCampInfo(EBattleCampType campType, int level, bool isPlayerCamp);  // a level below 1 becomes the player's level

    EBattleCampType campType = EBattleCampType::Offence;
    int level = 1;
    bool isPlayerCamp = false;  // false for both camps of a watched battle
    EGameLayer campLayer = EGameLayer::EnemyBattleCamp;
    std::uint32_t layerMask = LayerMaskOf(EGameLayer::EnemyBattleCamp);
};

}  // namespace game
