/*
 * Fills a scrolling list with titled sections, each a grid of reward slots. Init and PVPInit both
 * clear the list first, then open a section with AddSection and put slots into the grid it
 * returns. An arena match gets a section of estimated gains, graded by the score gap between the
 * opponent and the player, ahead of the star rewards.
 */
#include "game/ui/quest/entry/quest_info_reward.h"

#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(QuestInfoRewardEntry)
REGISTER(QuestInfoReward)

namespace {

// The estimates come in four grades: a stronger, an equal or a weaker opponent, and a revenge.
constexpr int revengeGrade = 4;

// The gap is the opponent's score minus the player's. The first bound is inclusive and the second
// exclusive, so a gap equal to PVP_STANDARD_2 gives grade 3.
int ScoreGrade(int scoreGap) {
    if (scoreGap >= GameTable::ParameterDataInt("PVP_STANDARD_1")) return 1;
    return scoreGap > GameTable::ParameterDataInt("PVP_STANDARD_2") ? 2 : 3;
}

// Uses fixed bounds, unlike ScoreGrade: a gap of 51 gives 1, 50 and 0 give 2, and -1 gives 3.
int LootGrade(int scoreGap) { return scoreGap > 50 ? 1 : scoreGap >= 0 ? 2 : 3; }

// Halves round to the even neighbour: a rate of 0.5 on 5 gives 2.5, hence 2. A revenge takes its
// share from the match's first resource, or from 0 if there is none, and adds PvpLoss unscaled.
int RobbedAmount(const PVPMatchData& match, int grade) {
    float rate = Game::GetParameterTableValue(Format("PVP_RESOURCE_{0}", grade));
    auto share = [rate](int amount) { return ToInt(RoundHalfEven(rate * float(amount))); };
    if (grade != revengeGrade) return share(GameTable::CharacterData(match.rankData->level)->PvpResource);
    int atStake = match.resource.empty() ? 0 : match.resource.begin()->second;
    return share(atStake) + GameTable::CharacterData(Game::PlayerData()->stats->level)->PvpLoss;
}

}  // namespace

LayoutSize QuestInfoRewardEntry::GetLayoutSize(Axis axis) {
    constexpr float width = 491, titleHeight = 57;
    if (axis == Axis::Horizontal) return {width, width, -1};
    if (!rewardLayoutRt || !rewardLayoutGroup) return {titleHeight, titleHeight, -1};
    // The grid is laid out before its height is read, so that newly added rewards count. A grid
    // that wants 200 makes the entry 257 high.
    RebuildLayoutNow(*rewardLayoutRt);
    return {titleHeight, titleHeight + rewardLayoutGroup->Wanted(axis).preferred, -1};
}

void QuestInfoReward::Init(const QuestData& data) {
    Clear();
    AddStarRewards(data, QuestUtils::StarsOf(Game::PlayerData()->records->questMap, data.Index));
}

void QuestInfoReward::PVPInit(const PVPMatchData& data, int resourceId, bool isRevenge) {
    constexpr int arenaCoin = 10007, arenaQuest = 500, revengeQuest = 505;
    int scoreGap = data.rankData->rankScore - Game::PlayerData()->pvp->rankData.rankScore;
    int scoreGrade = isRevenge ? revengeGrade : ScoreGrade(scoreGap), lootGrade = isRevenge ? revengeGrade : LootGrade(scoreGap);
    Clear();
    auto& grid = AddSection("1342");  // "Expected gains"
    AddReward(grid).InitPvPScore(GameTable::ParameterDataInt(Format("PVP_WIN_SCORE_{0}", scoreGrade)));
    AddReward(grid).Init(arenaCoin, ToInt(Game::GetParameterTableValue(Format("PVP_WIN_TAMB_{0}", lootGrade))));
    AddReward(grid).Init(resourceId, RobbedAmount(data, lootGrade));
    AddStarRewards(*GameTable::QuestData(isRevenge ? revengeQuest : arenaQuest), {});
}

// allRewards refers to slots inside the removed entries, so both are emptied together.
void QuestInfoReward::Clear() {
    ClearEntries(*scroll->content);
    allRewards.clear();
}

GridLayoutGroup& QuestInfoReward::AddSection(const char* titleId) {
    auto& entry = AddEntry(rewardEntry, *scroll->content);
    entry.SetTitle(Game::GetMessage(titleId));
    return entry.RewardLayoutGroup();
}

ItemReward& QuestInfoReward::AddReward(const GridLayoutGroup& grid) { return *allRewards.emplace_back(&AddEntry(itemRef, grid)); }

void QuestInfoReward::AddStarRewards(const QuestData& quest, const QuestStars& gained) {
    auto& grid = AddSection("1341");  // "Star rewards"
    for (std::size_t i = 0; i < quest.questRewards.size(); ++i) {
        auto& slot = AddReward(grid);
        slot.Init(quest.questRewards[i].id, quest.questRewards[i].count);
        // The gained list may be shorter than the rewards, and is empty for an arena quest; a
        // missing position counts as not gained. Star numbers start at 1, so index 0 shows star 1.
        if (i < gained.size() && gained.begin()[i]) slot.SetCheckerActive(true);
        else slot.SetStarIconActive(true, int(i) + 1);
    }
}

}  // namespace game
