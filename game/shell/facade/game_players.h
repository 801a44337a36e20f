// Looks up other players by id, and checks for unclaimed hero upgrade rewards.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace game {

struct GamePlayers {
    // Cached from the first lookup. The callback is not called for an unknown player.
    static Routine GetUserInfo(std::string userId, Action<const UserInfo&> callback);
    // Whether a reward is unclaimed for a star of that quality that the hero has reached.
    static bool HasHeroUpgradeReward(const BattleUnitData& unitData, EQualityColor quality);
};

}  // namespace game
