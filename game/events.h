// Game-wide event bus keys.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(EUIEvent, UpdateBlurUITexture = 1, SetBlurUICamera, UpdateBuyPassInfo, UpdateNoviceQuestPrompt, UpdateCycleRewardPrompt,
     UpdateWorldWarCycleRewardPrompt, EnergyTimerStart, EnergyTimerEnd, UpdateCareerQuest, UpdateDefenseList, UpdatePlayerData,
     UpdateQuestEnergyRequire, WorldWarBattleTimerStart, WorldWarBattleTimerEnd, WorldWarPutTimerStart, WorldWarPutTimerEnd,
     TempleManaTimerStart, TempleManaTimerEnd, OnAddNewChatMessage = 21, OnUpdateChatHistoryMessage,
     OnUpdateChatPopMessageSetting, OpenChatUI, UpdateFriendList, UpdateBlackList, UpdateAuditList, UpdateTowerCount,
     WorldBossMilestone, UpdateChallengeCount, VipBossCleared, QuestCleared, PvpCleared, UpdateQuickGuideContent, LeaveChannel,
     UpdatePlayerUnlock, UpdatePvpRank = 38, UpdateAchievementBuff, UpdateAcademyBuff, UpdateAlbumBuff)

// The logged-in player's data has changed. UpdateCard and UpdateItem carry a list: the changed entries, or all entries after
// a login.
ENUM(EPlayerDataEvent, UpdateStats, UpdateCard, UpdateItem, UpdateMainStory, UpdateAchievementScore, UpdateCombatPower,
     UpdateTemple, UpdateSocial, UpdateWorldWarConsumeMap, UpdateHeroCostume, UpdateDailyQuest)

ENUM(EGameSettingEvent, MainStoryDifficulty)

}  // namespace game
