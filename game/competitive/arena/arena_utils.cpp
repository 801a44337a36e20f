/*
 * Static helpers for rank labels, robbed amounts, tier rewards, fades and field loading. They keep
 * no state of their own and work from their arguments, the player's records and the game tables.
 */
#include "game/competitive/arena/arena_utils.h"

#include "game/battle/records/battle_field_data.h"

namespace game {

std::string ArenaUtils::RankText(int rankNumber) {
    return rankNumber < 1 ? Game::GetMessage("2320") : std::to_string(rankNumber);  // unranked
}

int ArenaUtils::RobbingAmount(const PVPRankData& opponent, int ownScore) {
    // Widened to 64 bits so that the subtraction cannot overflow. The upper limit is inclusive and
    // the lower one is not: with limits of 50 and -50, a lead of 50 gets the first rate and -50
    // the third.
    auto lead = std::int64_t(opponent.rankScore) - ownScore;
    auto* rateKey = lead >= GameTable::ParameterDataInt("PVP_STANDARD_1")  ? "PVP_RESOURCE_1"
                    : lead > GameTable::ParameterDataInt("PVP_STANDARD_2") ? "PVP_RESOURCE_2"
                                                                           : "PVP_RESOURCE_3";
    auto level = GameTable::Character->Find(opponent.level);
    return level ? ToInt(RoundHalfEven(Game::GetParameterTableValue(rateKey) * float(level->PvpResource))) : 0;
}

std::vector<Shared<const CareerQuestData>> ArenaUtils::TierQuests() {
    auto quests = GameTable::CareerQuest->Where([](auto& quest) { return quest.QuestType == ECareerQuestType::PvPRankTier; });
    std::ranges::sort(quests, {}, [](auto& quest) { return quest->Id; });
    return quests;
}

ArenaUtils::TierReward ArenaUtils::TierRewardState(int careerQuestId) {
    auto& player = Game::PlayerData();
    auto* badges = player && player->records ? player->records->badgeMap.Find(EBadgeType::pvp) : nullptr;
    auto* progress = badges ? badges->recordMap.Find(careerQuestId) : nullptr;
    if (!progress || *progress < 1) return TierReward::Locked;
    return badges->rewardList.contains(careerQuestId) ? TierReward::Collected : TierReward::Collectable;
}

void ArenaUtils::ShowGroup(const Ref<CanvasGroup>& group, bool isVisible, float duration) {
    // Stops a fade still running on the group, which could otherwise go on overwriting the alpha
    // set here.
    KillTweens(group);
    if (duration != 0) FadeTo(group, isVisible ? 1 : 0, duration);
    else group->SetAlpha(isVisible ? 1 : 0);
    group->SetBlocksRaycasts(isVisible);
}

Routine ArenaUtils::LoadField(std::string address, Action<Shared<const BattleFieldData>> onLoaded) {
    auto request = AssetLoader::AssetRequest<Record<BattleFieldData>>(address, CacheMethod::CacheUntilSceneExit);
    co_await request->LoadUntilDone();
    // The callback's pointer leads to the value inside the record but shares ownership of the
    // whole record, so the layout stays valid while a receiver holds it.
    if (auto field = request->Result()) onLoaded({field, &field->value});
}

}  // namespace game
