// Feature gates, derived from the tables and cleared quests. Neither sent nor stored.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(PlayerUnlockStatus, Maintain = -1, Lock, Unlock)

struct PlayerUnlock {
    struct UnlockQuest {
        int QuestId;  // 0: always open; negative: under maintenance
        PlayerUnlockStatus Status;
        Action<> OnUnlock;

        UnlockQuest(int questId, Action<> onUnlock);
        bool IsUnlock() const { return Status == PlayerUnlockStatus::Unlock; }
        PlayerUnlockStatus Check();
        bool UnlockCheck() const;    // shows a message box if locked
        void ShowUnlockMsg() const;  // names the required quest
        static void ShowMaintainMsg();
    };

    PlayerUnlock();
    UnlockQuest* Item(std::string_view key) const;                   // may be null
    void CheckUnlock();                                              // after quests were won
    static bool CheckAvailablesDays(const struct QuestData& quest);  // i.e. available

    OrderedMap<std::string, Shared<UnlockQuest>> dic;
};

}  // namespace game
