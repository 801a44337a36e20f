// Rules and helpers that the arena's screens share.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"
#include "runtime/draw/markup.h"

namespace game {

struct ArenaUtils {
    static constexpr int questId = 500;

    static PlayerPVP& Pvp() { return *Game::PlayerData()->pvp; }
    static std::string RankText(int rankNumber);
    static int RobbingAmount(const PVPRankData& opponent, int ownScore);
    static std::vector<Shared<const CareerQuestData>> TierQuests();  // one for each tier, in order

    enum class TierReward { Locked, Collectable, Collected };
    static TierReward TierRewardState(int careerQuestId);

    // A hidden group also lets touches through.
    static void ShowGroup(const Ref<CanvasGroup>& group, bool isVisible, float duration = 0);
    // Calls back with the field's layout, unless it cannot be loaded.
    static Routine LoadField(std::string address, Action<Shared<const BattleFieldData>> onLoaded);
};

}  // namespace game
