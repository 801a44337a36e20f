// What the world bosses and the clan boss have in common: a period, damage that adds up, and heroes who rest after a fight.
#pragma once
#include "localserver/quests.h"

namespace localserver {

// Keeps the boss's periods up to date; `former` holds the last one. Returns true if another period is on now.
bool RenewBoss(Json& boss, Json& former, std::int64_t now);
void StartBossFight(QuestRun& run, const Json& boss);

std::int64_t DamageDealt(const QuestRun& run);  // by all of the player's units
// The factor of the quest's difficulty: the parameter with this prefix and the quest's position in its group.
double DamageRate(const QuestRun& run, std::string_view parameterPrefix);
void RecordBossFight(QuestRun& run, Json& boss, std::int64_t damage);
// Pays the quest's milestones in that table that are above `from` and at most `to`.
void PayMilestones(QuestRun& run, const std::string& rewardTable, double from, double to);

}  // namespace localserver
