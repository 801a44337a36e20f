/*
 * Draws one patrol slot and keeps it current while it is on display. Set binds a record and draws
 * the banner, then Refresh rebuilds the heroes and restarts a routine that ticks once a second.
 * That routine redraws time and output and calls UpdateState when the state differs from the one
 * last shown. A completed patrol timer also leads to UpdateState, which reports to the owner
 * through onStateChanged. These methods all read playerPatrolData, so Set has to come first.
 */
#include "game/minigames/patrol/patrol_hero_layout.h"

#include "game/ui/common/tutorial_tag.h"

namespace game {

REGISTER(PatrolHeroLayout)
PROMPT_CHECKS(PatrolHeroLayout, CheckPatrolLayoutPrompt)

namespace {

const char* StateMessage(EPatrolState state) {
    constexpr auto resting = "1819", onPatrol = "1785", full = "1797";
    // Every state besides Idle and Full gets the on-patrol text, including Middle, in which the
    // output can already be collected.
    return state == EPatrolState::Idle ? resting : state == EPatrolState::Full ? full : onPatrol;
}

float HourlyOutput(const PlayerPatrolData& patrol) {
    std::vector<Shared<PlayerCardData>> heroes;
    // A hero whose card is not found among the player's cards is skipped and adds nothing to the
    // output.
    for (auto& uid : patrol.patrolHero)
        if (auto card = Game::PlayerData()->cards->Find(uid)) heroes.push_back(card);
    return PlayerPatrols::CalculateOutput(patrol.itemId, heroes);
}

}  // namespace

bool PatrolHeroLayout::CheckPatrolLayoutPrompt(PromptNode& node) {
    // The node's sub-ID is the slot index as text.
    auto patrol = FindPatrol(std::atoi(PromptNodeExtension::GetSubID(node).c_str()));
    // The prompt waits for Full, although the button already works from Middle on.
    return patrol && patrol->GetPatrolState() == EPatrolState::Full;
}

void PatrolHeroLayout::Awake() {
    // Both buttons raise the same event with this slot; the owner decides whether the click
    // collects or assigns.
    for (auto& control : {button, assignButton}) control->OnClick += {this, [this] { onButtonClicked(*this); }};
}

void PatrolHeroLayout::Set(Shared<PlayerPatrolData> patrol) {
    Follow(std::move(patrol));
    SetSpriteOrDisable(*patrolBanner, patrolBannerGroup->GetBannerSprite(playerPatrolData->itemId));
    patrolRewardIcon->Set(playerPatrolData->itemId);
    Refresh();
}

void PatrolHeroLayout::Follow(Shared<PlayerPatrolData> patrol) {
    playerPatrolData = std::move(patrol);
    if (prompt) prompt->Set(Game::GetPatrolNode(Index()));
    for (auto& timer : {Game::PatrolMiddleTimer(Index()), Game::PatrolFullTimer(Index())}) {
        if (!timer) continue;
        // Removing the handler first keeps it registered once when Follow runs again for the same
        // timers, as it does on each Set.
        timer->RemoveCompleteEvent({this, &PatrolHeroLayout::OnTimerCompleted});
        timer->AddCompleteEvent({this, &PatrolHeroLayout::OnTimerCompleted});
    }
}

void PatrolHeroLayout::Refresh() {
    ClearEntries(*patrolHeroRoot);
    auto& heroes = playerPatrolData->patrolHero;
    for (int i = 0; i < playerPatrolData->maxNumber; ++i)
        AddEntry(patrolHeroSample, *patrolHeroRoot)
            .Set(playerPatrolData->GetPatrolState(), i < std::ssize(heroes) ? heroes[std::size_t(i)] : "");
    // Forgetting the last shown pair makes ShowProgress redraw even if the new record gives the
    // same seconds and level.
    shownProgress.reset();
    StartRoutine(this, "progress", IfRunning::Replace, StopWhen::Inactive, FollowProgress());
    UpdateState();
}

void PatrolHeroLayout::UpdateState() {
    if (!Ref<PatrolHeroLayout>(this)) {
        LogError("PatrolHeroLayout.UpdateState this == null");
        return;
    }
    try {
        shownState = playerPatrolData->GetPatrolState();
        bool collectable = IsCollectable(*playerPatrolData);
        // The bool serves as the index: false picks sprite 0, true sprite 1.
        patrolStateImg->SetSprite(patrolStateSprites[collectable]);
        patrolStateText->SetMessageIndex(StateMessage(shownState));
        button->SetInteractable(collectable);
    } catch (const std::exception& error) {
        LogError(
            Format("PatrolHeroLayout.UpdateState ,patrolStateImg != null:{0} Exception:{1}", bool(patrolStateImg), error.what()));
    }
    // Stands outside the try block, so the owner is told even when drawing the state has thrown.
    onStateChanged();
}

void PatrolHeroLayout::AssignPatrolTutorial() {
    TutorialUiTag::Attach(patrolStateImg->GetObject(), "patrol_state_img", assignButton);
}

PatrolHeroLayout::PatrolTime PatrolHeroLayout::GetPatrolTime() const {
    // CollectTimeMax is in minutes: 480 gives a max of 28800 seconds, and 30000 seconds on patrol
    // are then cut to 28800. A clock behind the start time yields 0.
    std::int64_t max = GameTable::NewPatrolData(Index())->CollectTimeMax * 60;
    return {std::clamp<std::int64_t>(DateTimeUtils::UtcNowTimestampSync() - playerPatrolData->patrolTime, 0, max), max};
}

// A slot becomes collectable one second after its half-way timer has completed, so the state is checked here too.
Routine PatrolHeroLayout::FollowProgress() {
    while (true) {
        // A token refresh replaces the record, its timers and its red dot.
        if (auto current = FindPatrol(Index()); current && current != playerPatrolData) Follow(current);
        ShowProgress();
        if (playerPatrolData->GetPatrolState() != shownState) UpdateState();
        co_await RealSeconds(1);
    }
}

void PatrolHeroLayout::ShowProgress() {
    auto [elapsed, max] = GetPatrolTime();
    // patrolTime is the start timestamp. Without one, GetPatrolTime would count from zero and
    // return the full limit, so the elapsed time is set back to 0.
    bool patrolling = playerPatrolData->patrolTime >= 1;
    if (!patrolling) elapsed = 0;
    // The output of a full slot still rises with the player's level.
    std::pair progress(elapsed, Game::PlayerData()->stats->level);
    // exchange stores the new pair and returns the old one, so a slot at its limit is not redrawn
    // every second.
    if (std::exchange(shownProgress, progress) == progress) return;
    // 3725 seconds appear as 01:02:05.
    patrolProgressText->SetText(Format("{0:00}:{1:00}:{2:00}", elapsed / 3600, elapsed / 60 % 60, elapsed % 60));
    patrolProgressText->SetTextColor(patrolling && elapsed >= max ? ETextColor::Red : ETextColor::Black);
    // Hours times hourly output, rounded down: 5400 seconds at 10 an hour show 15.
    int output = ToInt(std::floor(float(elapsed) / 3600 * HourlyOutput(*playerPatrolData)));
    if (std::exchange(currentOutput, output) != output) patrolRewardText->SetText(std::to_string(output));
}

}  // namespace game
