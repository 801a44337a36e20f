// Everything that determines a simulated battle. It starts from a quest row and that quest's scene row; the optional fields
// replace their values. The tables are not changed.
//
//  {"quest": 10111, "level": 5, "deck": [1101, 1201, 1301], "soldiers": [3101, 0, 3301], "seed": 7}
#pragma once
#include <optional>
#include "game/battle/flow/battle_scene_arguments.h"

namespace game {

struct BattleScenario {
    int quest = 0;
    int level = 1;              // the player's
    std::vector<int> deck;      // unit ids, in slot order
    std::vector<int> soldiers;  // the soldiers that follow each card of the deck; 0 for no soldiers

    Maybe<EQuestType> type;
    Maybe<EBattleMode> mode;
    Maybe<float> timeLimit;
    Maybe<std::string> field;
    Maybe<int> enemyLevel, sceneBuff;
    Maybe<std::vector<int>> enemies;    // unit ids, in slot order; in a watched battle the deck is the other line-up
    Maybe<std::vector<int>> buildings;  // castle, first tower, second tower
    std::vector<int> enemyBuffs;        // buff rows that every enemy starts with
    EBetType bet = EBetType::Camp1;

    int seed = 1;
    float framesPerSecond = 60;  // the same seed gives a different battle at a different frame rate
    float speed = 1;
    bool autoUltimate = true, skipUltimate = false;
    // For a battle of an existing player; not read from a file. They replace `level`, `deck` and `soldiers`.
    Shared<PlayerData> owner;
    std::vector<std::string> heroes;  // uids of the owner's cards, in slot order

    FIELDS(quest, level, deck, soldiers, type, mode, timeLimit, field, enemyLevel, sceneBuff, enemies, buildings, enemyBuffs, bet,
           seed, framesPerSecond, speed, autoUltimate, skipUltimate)

    // A battle between random units of the loaded tables, with random buffs, in a random mode.
    static BattleScenario Random(int seed);

    // A player who owns only the deck and its soldiers.
    Shared<PlayerData> MakePlayer() const;
    Shared<BattleSceneArguments> MakeArguments(const PlayerData& player) const;
};

}  // namespace game
