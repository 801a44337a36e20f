// The guided quests of a story difficulty. They come in groups of five, and each position of a group may have a chest.
#pragma once
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

struct NoviceGroup {
    struct Slot {
        CareerQuestRow quest;
        PointRewardRow chest;  // may be null
    };

    static ECareerQuestType CurrentType() { return EnumConvert::ToCareerQuestType(Game::MainStoryDifficulty()); }
    static std::vector<NoviceGroup> AllOf(ECareerQuestType type);  // by ascending id

    // The first that many positions are reached, whichever quests are complete.
    int ReachedCount(const NoviceQuestData& record) const;
    bool IsComplete(const NoviceQuestData& record) const { return ReachedCount(record) == std::ssize(slots); }
    // Whether the points of the complete quests, added up in order, meet a chest that is not collected.
    bool HasWaitingChest(const NoviceQuestData& record) const;
    bool IsFinished(const NoviceQuestData& record) const { return IsComplete(record) && !HasWaitingChest(record); }

    int id = 0;
    std::vector<Slot> slots;
};

}  // namespace game
