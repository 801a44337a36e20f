// Missions, badges and the rewards for collected stars.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(ECareerQuestType, None, LevelPass, NoviceQuest, DailyMission, WeeklyMission, EventPass, AchievementBadge, PvPRankTier,
     NoneUse_8, DailyGuildMission, WeeklyGuildMission, DailyClanMission, WeeklyClanMission, HardQuest, PeakQuest)
ENUM(EBadgeType, hero = 1, weapon, building, quest, mainstory = 6, pvp = 10, upgradeStoryReward)
ENUM(EStarReward, Story = 1, Tower = 3)

}  // namespace game
