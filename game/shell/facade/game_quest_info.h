// Opens the pre-battle screen, which shows the quest, its field and the player's deck. Every battle starts there.
#pragma once
#include "game/common.h"

namespace game {

struct GameQuestInfo {
    using Quest = Shared<const QuestData>;
    using Match = Shared<PVPMatchData>;

    static void OpenQuestInfoUI(Quest questData, bool isReview, int floor);
    static void OpenPVPQuestInfoUI(int questId, EPVPType type, Match matchData);
    static void OpenTempleQuestInfoUI(Quest questData, Match matchData);
    static void OpenBossQuestInfoUI(Quest questData, float totalDamage, std::vector<MonsterData> bossHpList);  // world boss
    static void OpenBossQuestInfoUI(Quest questData);                                                          // clan boss
    static void OpenWorldWarQuestInfoUI(int warId, int warTileId, int campId, Match matchData, Quest questData);
    static void OpenWorldWarQuestInfoUI(int warId, int warTileId, Quest questData);  // against monsters

    struct OpenUI {
        // Shows another player's defense deck. Nothing opens for an unknown player.
        static void UIPVPDeckInfo(const std::string& userId, EQuestType questType, int groupId);
    };
};

}  // namespace game
