// What the world bosses and the clan boss have in common: a period, damage that adds up, and heroes who rest after a fight.
#pragma once
#include "localserver/quests.h"

namespace localserver {

bool RenewBoss(Json& boss, std::int64_t now);  // starts a new period if the last one has closed, and returns true
void StartBossFight(QuestRun& run, const Json& boss);

std::int64_t DamageDealt(const QuestRun& run);  // by all of the player's units
// Records the fight in `boss`, and pays each milestone of the table that it passes. Returns the damage dealt.
std::int64_t FinishBossFight(QuestRun& run, Json& boss, const std::string& rewardTable);

}  // namespace localserver
