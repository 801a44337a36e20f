// Achievement badges. A badge is a chain of levels, computed from the tables and the player's data.
#pragma once
#include "game/common.h"
#include "game/tables/enums/missions.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct BadgeRecord {
    EBadgeType Type{};
    int Id = 0;  // of the unit, item, quest or building row
    int Score = 0;
    bool IsAchieved = false;

    bool IsReceived() const;  // looked up on every call
    bool IsClaimable() const { return IsAchieved && !IsReceived(); }
    std::string ToString() const;
};

using BadgeLevels = std::vector<BadgeRecord>;
using BadgeMap = OrderedMap<int, BadgeLevels>;  // by hero group, item group, series, boss quest or building group

// All badges of a type, or only the one with that key.
BadgeMap BuildBadgeRecords(EBadgeType type, std::optional<int> onlyKey = {});
OrderedMap<int, int> AchievementScores(EBadgeType type);  // the points by category key
bool HasClaimableBadge(EBadgeType type, std::optional<int> onlyKey = {});
void UpdateLordBadgeNodes(EBadgeType type);  // adds or checks the red dot of each badge

}  // namespace game
