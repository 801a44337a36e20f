/*
 * Runs the information band of a battle screen. Init picks the panels by quest type, and the
 * panels it starts subscribe to the battle events they need. Follow attaches the band to the
 * battle timer, whose events go on to the countdown panel and also drive the money counter. Init
 * has to come before the timer's first update, because it sets up the countdown and the income
 * rate.
 */
#include "game/battle/ui/info/ui_battle_main_info.h"

#include "game/battle/buffs/scene_buff_hint.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/info/ui_battle_timer_panel.h"

namespace game {

REGISTER(UIBattleConditionStar)
REGISTER(UIBattleWBHpBar)
REGISTER(UIBattleWBMilestoneCounter)
REGISTER(UIBattleMainInfo)

void UIBattleConditionStar::Init() {
    for (auto& star : allConditionStars) {
        if (Game::BattleInfo->IsReview()) star->SetSprite(starReviewVariant);
        SetShown(star, true);
    }
    starTipButton->OnClick.Clear();
    // Stays registered until the battle starts, when DisableTip hides the button and removes this
    // callback.
    Game::BattleInfo->AddBattleStatusCallback({this, &UIBattleConditionStar::DisableTip});
    ListenTo(EBattleInfoEvent::OnQuestConditionFailed, {this, &UIBattleConditionStar::OnQuestConditionFailed});
}

void UIBattleConditionStar::DisableTip(EBattleStatus status) {
    if (status != EBattleStatus::Start) return;
    SetShown(starTipButton, false);
    // Has to name the same object and method as the registration in Init.
    Game::BattleInfo->RemoveBattleStatusCallback({this, &UIBattleConditionStar::DisableTip});
}

void UIBattleConditionStar::ShowStarTip() {
    auto& battle = *Game::BattleInfo;
    auto conditions = GameTable::QuestCondition->Find(BattleQuest().ThreeStarId);
    // The tip is for the time before the battle. A quest without star conditions has nothing to
    // show.
    if (battle.BattleStatus() != EBattleStatus::Prepare || !conditions) return;
    if (!battle.IsReview()) {
        UITip::OpenThreeStarDrop(battle.QuestData());
        return;
    }
    auto text = [&](std::size_t index) {
        // A copy, so that dropping the sign below does not change the game table. An argument of
        // -3 is shown as 3.
        QuestCondition condition = conditions->QuestConditionList[index];
        condition.Argument = std::abs(condition.Argument);
        return ConditionText(condition);
    };
    UITip::OpenMessage("1986", "1996", text(0), text(1), text(2));  // "Star goals"
}

void UIBattleConditionStar::OnQuestConditionFailed(const EventArguments& arguments) {
    if (!arguments.Get<int>(0)) {
        LogError("OnQuestConditionFailed event param length error");
        return;
    }
    auto index = std::size_t(*arguments.Get<int>(0));
    // The cast turns a negative index into a huge one, so the size check covers both ends. A
    // disabled star has already failed, and a repeated event must not replay its effect and sound.
    if (index >= allConditionStars.size() || !allConditionStars[index]->Enabled()) return;
    allConditionStars[index]->SetEnabled(false);
    allStarShatterEffects.at(index)->Play();
    Game::PlayOneShotSFX("sou_019");
}

void UIBattleWBHpBar::Init() { ListenTo(EBattleInfoEvent::WorldBossHpUpdate, {this, &UIBattleWBHpBar::OnBossHPUpdate}); }

void UIBattleWBHpBar::OnBossHPUpdate(const EventArguments& arguments) {
    auto *remaining = arguments.Get<float>(0), *max = arguments.Get<float>(1);
    if (!remaining || !max) {
        LogError("OnBossHPUpdate parameter is wrong.");
        return;
    }
    if (shownHp == std::pair(*remaining, *max)) return;  // the boss reports in every frame
    shownHp = {*remaining, *max};
    // A maximum of 0 gives an empty bar instead of a division by zero.
    hpBar->SetValue(*max > 0 ? std::clamp(*remaining / *max, 0.f, 1.f) : 0);
    // Both numbers are rounded down, so 1234.9 is shown as 1234.
    hpText->SetText(
        Format("{0} / {1}", ToInteger<std::int64_t>(RoundDown(*remaining)), ToInteger<std::int64_t>(RoundDown(*max))));
    GetObject().SetActive(true);
}

void UIBattleWBMilestoneCounter::Init(int questId) {
    // Uses the first reward's icon and leaves the image alone if there are none. A RewardIcon of 3
    // gives "ic_item_28".
    auto showIconOf = [this](const auto& rewards) {
        if (!rewards.empty()) icon->SetSprite(Game::GetWeaponIcon(Format("ic_item_2{0}", rewards.front()->RewardIcon + 5)));
    };
    constexpr int personalRewards = 2;
    // Clan bosses have a reward table of their own. The other milestone bosses share one, from
    // which the personal rewards are taken.
    if (BattleQuest().QuestType == EQuestType::ClanBoss)
        showIconOf(GameTable::ClanReward->GetPrivateRewardDatas(BattleQuest().Index, questId));
    else showIconOf(GameTable::WorldBossReward->GetByQuest(questId, personalRewards));
    countText->SetText("x 0");
    progressText->SetText("0");
    progress->SetFillAmount(0);
    // Milestones reached arrive as UI events, the progress between them as battle events.
    ListenTo(EUIEvent::WorldBossMilestone, {this, &UIBattleWBMilestoneCounter::UpdateMilestone});
    ListenTo(EBattleInfoEvent::WorldBossMilestoneProgress, {this, &UIBattleWBMilestoneCounter::UpdateMilestoneProgress});
}

// The event's arguments are not read: every event counts as one more milestone.
void UIBattleWBMilestoneCounter::UpdateMilestone(const EventArguments&) { countText->SetText(Format("x {0}", ++milestoneCount)); }

void UIBattleWBMilestoneCounter::UpdateMilestoneProgress(const EventArguments& arguments) {
    auto* score = arguments.Get<float>(0);
    auto *next = arguments.Get<std::int64_t>(1), *previous = arguments.Get<std::int64_t>(2);
    if (!score || !next || !previous) {
        LogError("UpdateMilestoneProgress parameter is wrong.");
        return;
    }
    // Progress is measured from the previous milestone, not from zero. With a score of 1500
    // between 1000 and 3000, 500 of 2000 is gained, which gives the text 25 and a fill of 0.25.
    float gained = *score - float(*previous), span = float(*next - *previous);
    // Equal milestones leave no span to divide by and are shown as complete. The text stops at 100
    // if the score has passed the next milestone.
    progressText->SetText(ToText(span == 0 ? 100 : std::min(100, ToInt(RoundDown(gained * 100 / span)))));
    progress->SetFillAmount(span == 0 ? 1 : gained / span);
}

void UIBattleMainInfo::Init() {
    auto& quest = BattleQuest();
    battleTimerPanel->Init(ToInt(RoundDown(quest.TimeLimit)), true);

    // The milestone counter and the stars exclude each other, and only the one shown is
    // initialised.
    bool hasMilestones = IsMilestoneBoss(quest.QuestType);
    SetShown(wbMilestoneCounterPanel, hasMilestones);
    SetShown(conditionStarPanel, !hasMilestones);
    if (hasMilestones) wbMilestoneCounterPanel->Init(quest.Index);
    else conditionStarPanel->Init();
    // World war quests keep their stars but have a boss HP bar too. For other quests the bar does
    // not subscribe to the HP event.
    if (hasMilestones || quest.QuestType == EQuestType::WorldWar) wbHpBar->Init();

    // Only money quests look for an income row, so a missing row is logged for them alone. Without
    // a row the counter is hidden and its rate is 0.
    auto income =
        quest.QuestType == EQuestType::Money ? GameTable::ChallengeReward->Get(quest.Index, IfMissing::LogError) : nullptr;
    moneyIncome->SetActive(bool(income));
    // The row's QuestTime is used as the money earned per second.
    moneyIncomePerSecond = income ? income->QuestTime : 0;
    moneyIncomeValueText->SetText("0");
    sceneBuffHint->Set(Game::BattleInfo->SceneData()->SceneEffectBuffId);
}

void UIBattleMainInfo::Follow(AppTimer& battleTimer) {
    battleTimer.AddUpdateEvent({this, &UIBattleMainInfo::OnBattleTimerUpdate});
    battleTimer.AddCompleteEvent({this, &UIBattleMainInfo::OnBattleTimerEnd});
    battleTimer.AddPauseEvent({this, &UIBattleMainInfo::OnBattleTimerPause});
    battleTimer.AddResumeEvent({this, &UIBattleMainInfo::OnBattleTimerResume});
}

void UIBattleMainInfo::OnBattleTimerUpdate(AppTimer& timer) {
    battleTimerPanel->OnBattleTimerUpdate(timer);
    UpdateMoneyIncome(ToInt(timer.RemainingTime().TotalSeconds()));
}

void UIBattleMainInfo::OnBattleTimerEnd(AppTimer& timer) {
    battleTimerPanel->OnBattleTimerEnd(timer);
    // No time remaining means the whole time limit is paid, whatever the last update showed.
    UpdateMoneyIncome(0);
}

void UIBattleMainInfo::OnBattleTimerPause(AppTimer& timer) { battleTimerPanel->OnBattleTimerPause(timer); }

void UIBattleMainInfo::OnBattleTimerResume(AppTimer& timer) { battleTimerPanel->OnBattleTimerResume(timer); }

void UIBattleMainInfo::UpdateMoneyIncome(int remainingTime) {
    // Init hides the counter in quests without income, which then skip the work on each timer
    // update.
    if (!moneyIncome->ActiveSelf()) return;
    // The total is derived from the elapsed time rather than added up, so missed updates do no
    // harm. With a limit of 90, 60 seconds left and a rate of 5, it is 30 * 5 = 150.
    moneyIncomeValueText->SetText(ToText((ToInt(BattleQuest().TimeLimit) - remainingTime) * moneyIncomePerSecond));
}

}  // namespace game
