/*
 * Builds the icons and amounts of the reward panels and pops them up. Setting a reward creates
 * icons at zero scale and collects them in allRewards; ShowPerform later scales that list up, so
 * the reward has to be set first. The challenge panel also splits its main reward into a
 * guaranteed amount, a time bonus and a tower bonus, and takes their sum out of the item list so
 * that it is not shown twice. The lose panel only computes texts.
 */
#include "game/battle/ui/result/reward_panels.h"

#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(QuestRewardPanel)
REGISTER(NormalQuestReward)
REGISTER(ChallengeQuestReward)
REGISTER(LoseQuestReward)

namespace {
Action<> Shine(const Ref<ItemRewardShining>& icon) {
    // Captures the reference by value, since the action runs after this function has returned.
    return {icon.get(), [icon] { icon->SetShiningEffectActive(true); }};
}
}  // namespace

ItemRewardShining& QuestRewardPanel::AddIcon(bool isBonus) {
    auto& icon = AddEntry(rewardSample, *rewardRoot);
    icon.SetBonusHintActive(isBonus);
    SetUniformScale(icon, 0);
    // PopIcons animates only what is in this list, so an icon left out of it would stay at zero
    // scale.
    allRewards.push_back(&icon);
    return icon;
}

void QuestRewardPanel::AddItems(const Items& items, bool isBonus, int layerOrder) {
    // A zero amount is skipped too, which drops an item whose whole amount the challenge panel has
    // already counted in its tally.
    for (auto& [id, amount] : items)
        if (id != 0 && amount != 0 && ItemReward::IsKnown(id)) AddIcon(isBonus).Init(id, amount, layerOrder);
}

void QuestRewardPanel::PopIcons(double seconds) {
    for (auto& icon : allRewards) ScaleTo(&icon->GetTransform(), 1, seconds).SetEase(Ease::OutBack).OnComplete(Shine(icon));
}

void NormalQuestReward::SetReward(EQuestType questType, const Items& rewardItems, const Items& bonusItems, int rankScore,
                                  int layerOrder) {
    allRewards.clear();
    // Added before the items, so the rank score is the first icon; a score of 0 or less gets none.
    if (questType == EQuestType::PVP && rankScore >= 1) AddIcon(false).InitPvPScore(rankScore, layerOrder);
    AddItems(rewardItems, false, layerOrder);
    AddItems(bonusItems, true, layerOrder);
}

Routine NormalQuestReward::ShowPerform() {
    // Without icons there is nothing to wait for, so the caller's sequence goes straight on.
    if (allRewards.empty()) co_return;
    PopIcons(0.15);
    co_await Seconds(0.28);
}

ChallengeQuestReward::Tally ChallengeQuestReward::TallyOf(const QuestData& quest, const BattleResultData& result) {
    int standing = 0, destroyed = 0;
    // A tower missing from the map counts neither as standing nor as destroyed. With tower01 at 40
    // and tower02 at 0, each count is 1.
    for (auto* tower : {"tower01", "tower02"})
        if (auto* hp = result.BuildingHpPercentMap ? result.BuildingHpPercentMap->Find(tower) : nullptr)
            ++(*hp > 0 ? standing : destroyed);
    // The money dungeon pays for towers still standing and time spent, the experience dungeon for
    // towers destroyed and time left. With a limit of 180 seconds, 150 spent leaves 30, and 200
    // spent leaves 0 rather than a negative bonus.
    if (quest.QuestType == EQuestType::Money) return {Currency::Money, standing, result.SpendTime};
    if (quest.QuestType == EQuestType::EXP)
        return {Currency::Exp, destroyed, std::max(0, ToInt(quest.TimeLimit) - result.SpendTime)};
    return {};
}

void ChallengeQuestReward::SetQuestReward(const QuestData& quest, const BattleResultData& result, Items rewardItems,
                                          const Items& bonusItems, int layerOrder) {
    guaranteeRewardCanvasGroup->SetAlpha(0);
    rewardBg->SetSpriteState(result.PlayerWin ? 0 : 1);
    if (auto tally = TallyOf(quest, result); tally.itemId != 0) {
        int total = ShowTally(tally, *GameTable::ChallengeRewardData(result.QuestId));
        // rewardItems is a copy, so the result data keeps its full amount. If it lists 1500 and
        // the tally comes to 1350, an icon for the other 150 remains.
        if (auto* amount = rewardItems.Find(tally.itemId)) *amount -= total;
    }
    allRewards.clear();
    // Removes the icons of an earlier call, so filling the panel again after a chase does not pile
    // them up.
    ClearEntries(*rewardRoot);
    AddItems(rewardItems, false, layerOrder);
    AddItems(bonusItems, true, layerOrder);
    // The plus sign joins the tallied reward to further icons and makes no sense without them.
    plusImage->SetEnabled(!allRewards.empty());
}

int ChallengeQuestReward::ShowTally(const Tally& tally, const ChallengeRewardData& rates) {
    guaranteeRewardText->SetText(Game::GetMessage("2352"));  // base reward
    guaranteeRewardAmountText->SetText(ToText(rates.Guaranteed));
    bonusReward1Text->SetText(Game::GetMessage("2353"));  // time bonus
    bonusReward1AmountText->SetText(Format("{0}x{1}", rates.QuestTime, tally.seconds));
    bonusReward2Text->SetText(Game::GetMessage("2354"));  // tower bonus
    bonusReward2AmountText->SetText(Format("{0}x{1}", rates.Tower, tally.towers));
    for (auto& part : {feverBonusBackground, feverBonusObj, additionalCoefObj}) part->SetActive(false);
    // With 1000 guaranteed, 2 towers at 100 and 30 seconds at 5, the total is 1000 + 200 + 150 =
    // 1350.
    int total = rates.Guaranteed + tally.towers * rates.Tower + tally.seconds * rates.QuestTime;
    guaranteeReward->Init(tally.itemId, total, 0);
    return total;
}

Routine ChallengeQuestReward::ShowPerform() {
    FadeTo(guaranteeRewardCanvasGroup, 1, 0.14).SetEase(Ease::OutBack).OnComplete(Shine(guaranteeReward));
    PopIcons(0.14);
    co_await Seconds(0.21);
}

void LoseQuestReward::SetReward(const BattleResultData& result) {
    baseLoseRewardAmountText->SetText(ToText(result.TileStarBase));
    bonusLoseReward->SetActive(result.TileStarBuff > 0);
    if (result.TileStarBuff <= 0) return;
    bonusLoseRewardText->SetText(Game::GetMessage("2423", result.TileStarBuff * 100));
    // Rounds up: a base of 50 with a buff of 0.25 gives 12.5 and shows 13, next to a text that
    // receives 25 as the percentage.
    bonusLoseRewardAmountText->SetText(ToText(ToInt(std::ceil(result.TileStarBuff * float(result.TileStarBase)))));
}

}  // namespace game
