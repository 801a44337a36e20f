#include "game/player/records/contests/player_world_boss.h"

#include "framework/core/time/date_time_utils.h"
#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(ClanBossRecord)
REGISTER(WorldBossData)
REGISTER(PlayerWorldBoss)

bool PlayerWorldBoss::IsCardCooldown(int groupId, std::string_view uid) const {
    std::int64_t cdStamp;
    return TryGetCardCooldown(groupId, uid, cdStamp);
}

bool PlayerWorldBoss::TryGetCardCooldown(int groupId, std::string_view uid, std::int64_t& cdStamp) const {
    auto boss = std::ranges::find(WorldBossList, groupId, [](auto& boss) { return boss->groupId; });
    auto* stamp = boss == WorldBossList.end() ? nullptr : (*boss)->heroMap.Find(uid);
    cdStamp = stamp ? *stamp : 0;
    return DateTimeUtils::UtcNowTimestampSync() < cdStamp;
}

void PlayerWorldBoss::UpdateWorldBossData(const Shared<WorldBossData>& boss) {
    auto old = std::ranges::find(WorldBossList, boss->bossId, [](auto& other) { return other->bossId; });
    if (old != WorldBossList.end()) WorldBossList.erase(old);
    WorldBossList.push_back(boss);
}

}  // namespace game
