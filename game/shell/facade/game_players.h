// Other players, by their id, and rewards that wait for the heroes of this one.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace game {

struct BattleUnitData;
struct UserInfo;
enum class EQualityColor : int;

struct GamePlayers {
    // As they were when they were first asked for. Of one who cannot be found the callback never hears.
    static Routine GetUserInfo(std::string userId, Action<const UserInfo&> callback);
    // For stars of that quality that the hero has, or had on the way.
    static bool HasHeroUpgradeReward(const BattleUnitData& unitData, EQualityColor quality);
};

}  // namespace game
