// The one way into every battle: the screen that shows the quest, its field and the player's deck.
#pragma once
#include "game/common.h"

namespace game {

struct MonsterData;
struct PVPMatchData;
struct QuestData;
enum class EPVPType : int;
enum class EQuestType : int;

struct GameQuestInfo {
    using Quest = Shared<const QuestData>;
    using Match = Shared<PVPMatchData>;

    static void OpenQuestInfoUI(Quest questData, bool isReview, int floor);
    static void OpenPVPQuestInfoUI(int questId, EPVPType type, Match matchData);
    static void OpenTempleQuestInfoUI(Quest questData, Match matchData);
    static void OpenBossQuestInfoUI(Quest questData, float totalDamage, std::vector<MonsterData> bossHpList);  // of the world
    static void OpenBossQuestInfoUI(Quest questData);                                                          // of the clan
    static void OpenWorldWarQuestInfoUI(int warId, int warTileId, int campId, Match matchData, Quest questData);
    static void OpenWorldWarQuestInfoUI(int warId, int warTileId, Quest questData);  // against monsters

    struct OpenUI {
        // The deck with which another player defends. Without such a player nothing opens.
        static void UIPVPDeckInfo(const std::string& userId, EQuestType questType, int groupId);
    };
};

}  // namespace game
