// Which features are open. Worked out from the tables and the quests that were won; neither sent nor stored.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(PlayerUnlockStatus, Maintain = -1, Lock, Unlock)

struct PlayerUnlock {
    struct UnlockQuest {
        int QuestId;  // 0: open from the start, below: under maintenance
        PlayerUnlockStatus Status;
        Action<> OnUnlock;

        UnlockQuest(int questId, Action<> onUnlock);
        bool IsUnlock() const { return Status == PlayerUnlockStatus::Unlock; }
        PlayerUnlockStatus Check();
        bool UnlockCheck() const;    // a refusal is explained to the player
        void ShowUnlockMsg() const;  // what must be won first
        static void ShowMaintainMsg();
    };

    PlayerUnlock();
    UnlockQuest* Item(std::string_view key) const;  // or none
    void CheckUnlock();                             // after quests were won
    static bool CheckAvailablesDays(const struct QuestData& quest);

    OrderedMap<std::string, Shared<UnlockQuest>> dic;
};

}  // namespace game
