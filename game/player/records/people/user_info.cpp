/*
 * Builds the local player's public profile and turns stored profile values into what the screens
 * show. The constructor takes a snapshot, so later changes to the player's records do not reach
 * it. It leaves topDeckMap empty, so GetDeckCommon finds no deck in such a profile until one is
 * added. The other methods only read the profile's fields.
 */
#include "game/player/records/people/user_info.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/records/server_data.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/enum_convert.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(UserWorldwar)
REGISTER(UserPVP)
REGISTER(UserInfo)

UserInfo::UserInfo(const PlayerData& player)
    : userid(player.userId),
      uiid(player.uiid),
      username(player.stats->name),
      servername(ServerAPI::serverData ? ServerAPI::serverData->name : ""),
      lv(player.stats->level),
      titles(player.stats->badgeList),
      symbols(player.stats->symbol),
      intro(player.stats->intro),
      loginTime(DateTimeUtils::UtcNowTimestampSync()),
      corpsScore(player.cards->corpsScore),
      mainstory(player.records->mainstoryProgress() * 10),
      clanName(player.ClanName()) {
    // World war and PVP records may be null, and their fields then stay 0. The stats, cards and
    // records read above must exist.
    if (player.worldwar) worldwar.campId = player.worldwar->campId;
    if (player.pvp) {
        auto& rank = player.pvp->rankData;
        pvp = {rank.rankScore, rank.rankNumber, rank.rankStar};
    }
    // The score sits in a map inside a map, and either level may be missing.
    auto* scores = player.records->questScoreMap.Find(EQuestType::Tower);
    auto* score = scores ? scores->Find("score") : nullptr;
    tower = score ? *score : 0;
}

std::string UserInfo::onlineMsg() const {
    // The server's clock may have been ahead when it stored the time, or be behind.
    auto seconds = std::max<std::int64_t>(0, DateTimeUtils::UtcNowTimestampSync() - loginTime);
    // Integer division rounds down: 5400 seconds are 90 minutes and 1 hour, which shows as 1h.
    auto minutes = seconds / 60, hours = minutes / 60;
    if (hours == 0) return Game::GetMessage("2653", minutes);                // "{0}m ago"
    if (hours < 24) return Game::GetMessage("2654", hours);                  // "{0}h ago"
    // Whole days, capped at 7: 240 hours are 10 days and show as 7d.
    return Game::GetMessage("2847", std::min<std::int64_t>(7, hours / 24));  // "{0}d ago"
}

// The code is area * 10; a last digit of 5 means that the area is complete.
int UserInfo::mainstoryId() const {
    // No stored progress counts as area 101.
    if (mainstory == 0) return 101;
    // 1030 gives 103, while 1035 gives 103 + 1 = 104.
    return mainstory / 10 + (mainstory % 10 == 5);
}

const EnemyBattleUnits* UserInfo::GetDeckCommon(EQuestType type, int groupId) const {
    // With a type value of 12 and group 3, a world boss uses the key "12:3" and another quest type
    // uses "12".
    return topDeckMap.Find(EQuestTypeExtension::IsWorldBoss(type) ? Format("{0}:{1}", int(type), groupId)
                                                                  : std::to_string(int(type)));
}

}  // namespace game
