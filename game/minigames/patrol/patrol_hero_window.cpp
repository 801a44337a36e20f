/*
 * Lets the player choose the heroes of one patrol slot and sends the choice to the server. Set
 * ranks the heroes, builds a toggle for each and switches on those already in the slot. Toggle
 * changes arrive in OnCandidateToggleValueChanged, which maintains curCandidateList and redraws
 * positions, output and buttons, whether a tap, the automatic choice or a removal caused them.
 * Confirming compares that list with oldCandidateList and may ask first; a successful answer runs
 * the caller's callback and closes the window.
 */
#include "game/minigames/patrol/patrol_hero_window.h"

namespace game {

REGISTER(PatrolHeroCandidate)
REGISTER(PatrolHeroWindow)

namespace {

std::vector<std::string> UidsOf(const std::vector<Shared<PlayerCardData>>& cards) {
    std::vector<std::string> uids;
    for (auto& card : cards) uids.push_back(card->uid);
    return uids;
}

struct RankedHero {
    // Sorts behind the real positions and also marks a hero as outside the slot, so it must stay
    // above any index in patrolHero.
    static constexpr int notInSlot = 99999;

    Shared<PlayerCardData> card;
    int position;  // in the slot that is being edited
    bool isUsed;   // by any slot
    float score;

    // Tuples compare from left to right. The slot's own heroes already differ in position, so they
    // keep the slot's order whatever their scores. Among the rest, free heroes come before used
    // ones, then the higher score, then the lower card ID: (99999, false, -1.5, 7) precedes
    // (99999, false, -1.2, 3).
    auto Order() const { return std::tuple(position, isUsed, -score, card->cardId); }
};

// The slot's own heroes, then the free ones, then those of other slots; within each, the best first.
std::vector<RankedHero> RankHeroes(const PlayerPatrolData& slot) {
    auto& player = *Game::PlayerData();
    // The views point into the uid strings of the patrol records, so the set is valid only while
    // those records stay unchanged.
    std::set<std::string_view> usedHeroes;
    for (auto& patrol : player.patrols->patrolList) usedHeroes.insert(patrol->patrolHero.begin(), patrol->patrolHero.end());

    std::vector<RankedHero> heroes;
    for (auto& card : player.cards->cardList) {
        if (!card->UnitData()->IsHero()) continue;
        auto own = std::ranges::find(slot.patrolHero, card->uid);
        int position = own == slot.patrolHero.end() ? RankedHero::notInSlot : int(own - slot.patrolHero.begin());
        heroes.push_back({card, position, usedHeroes.contains(card->uid), PatrolHeroWindow::CalculateScore(*card)});
    }
    std::ranges::stable_sort(heroes, {}, &RankedHero::Order);
    return heroes;
}

}  // namespace

void PatrolHeroCandidate::Awake() {
    // Reads cardData at the time of the change, so this one subscription serves whichever card Set
    // stored last.
    toggle->OnValueChanged += {this, [this] { onToggleValueChanged(cardData, toggle->IsOn()); }};
}

void PatrolHeroCandidate::Set(Card card, EPatrolHeroStatus heroStatus, Action<const Card&, bool> onChanged) {
    cardData = std::move(card);
    status = heroStatus;
    onToggleValueChanged = std::move(onChanged);
    badge->Set(*cardData);
    heroNameText->SetText(Game::GetMessage(cardData->UnitData()->Name));
    RefreshHeroStatus();
}

void PatrolHeroCandidate::RefreshHeroStatus() {
    bool isUsed = status == EPatrolHeroStatus::Used;
    toggle->SetInteractable(!isUsed);
    badge->SetGrayScale(isUsed);
    disableContain->SetActive(isUsed);
    if (isUsed) disableText->SetMessageIndex("1793");  // on patrol
}

float PatrolHeroWindow::CalculateScore(const PlayerCardData& card) {
    HeroData hero(card);
    // Only quality and star count, so two heroes equal in both have the same score.
    return GameTable::Character->GetByColor(hero.Quality(), hero.Star())->PatrolHeroBuff;
}

void PatrolHeroWindow::Awake() {
    SubCanvasBase::Awake();
    autoPatrolButton->OnClick += {this, &PatrolHeroWindow::OnAutoPatrolButtonClicked};
    confirmButton->OnClick += {this, &PatrolHeroWindow::OnConfirmButtonClicked};
    cancelButton->OnClick += {this, &PatrolHeroWindow::Close};
}

void PatrolHeroWindow::Set(Shared<PlayerPatrolData> patrol, Action<> onStarted) {
    playerPatrolData = std::move(patrol);
    onRefresh = std::move(onStarted);
    // Needed before LoadCandidates, because switching on the slot's heroes already triggers
    // RefreshPatrolLayout, which draws numberMax positions.
    numberMax = playerPatrolData->maxNumber;
    // The maximum is held at 0 while LoadCandidates adds toggles and switches on the slot's
    // heroes; the real value follows.
    toggleGroup->MultiSelectMax = 0;
    LoadCandidates();
    toggleGroup->MultiSelectMax = numberMax;
    toggleGroup->SetManualBlock(false);  // applies the maximum, now that every toggle has joined

    SetSpriteOrDisable(*patrolBanner, patrolBannerGroup->GetBannerSprite(playerPatrolData->itemId));
    patrolRewardIcon->Set(playerPatrolData->itemId);
    // "Output per hour"
    outputTitleText->SetText(Game::GetMessage("1792", Format("{0:#.##}", float(playerPatrolData->patrolDuration) / 60)));
    // Covers a slot without heroes, for which no toggle has caused a redraw.
    RefreshPatrolLayout();
}

void PatrolHeroWindow::Close() {
    SubCanvasBase::Close();
    toggleGroup->RemoveAllToggle();
    candidateList.clear();
}

void PatrolHeroWindow::LoadCandidates() {
    candidateList.clear();
    curCandidateList.clear();
    oldCandidateList.clear();
    ClearEntries(*heroCandidateScroll->content);
    ScrollToTop(*heroCandidateScroll);
    for (auto& hero : RankHeroes(*playerPatrolData)) {
        bool isOwn = hero.position != RankedHero::notInSlot;
        auto& candidate = AddEntry(heroCandidateSample, *heroCandidateScroll->content);
        candidate.GetObject().name = Game::GetMessage(hero.card->UnitData()->Name);
        // RankHeroes counts the slot's own heroes as used too, so without isOwn they could not be
        // deselected here.
        candidate.Set(hero.card, hero.isUsed && !isOwn ? EPatrolHeroStatus::Used : EPatrolHeroStatus::Available,
                      {this, &PatrolHeroWindow::OnCandidateToggleValueChanged});
        candidateList.push_back(&candidate);
        // The toggle has its handler and its group before it is switched on, so the notification
        // reaches curCandidateList. The ranking puts own heroes in slot order, and the list
        // receives them in that order.
        candidate.Toggle().BindToggleGroup(*toggleGroup);
        if (isOwn) toggleGroup->NotifyToggles(candidate.Toggle());
    }
    // The starting team, against which OnConfirmButtonClicked later checks for changes.
    oldCandidateList = curCandidateList;
}

void PatrolHeroWindow::OnCandidateToggleValueChanged(const Card& card, bool isOn) {
    // Erasing closes the gap, so heroes chosen later move up a position. The check in the other
    // branch keeps a repeated notification from adding a hero twice.
    if (!isOn) std::erase(curCandidateList, card);
    else if (!std::ranges::count(curCandidateList, card)) curCandidateList.push_back(card);
    RefreshPatrolLayout();
}

void PatrolHeroWindow::RefreshPatrolLayout() {
    int chosen = int(curCandidateList.size());
    ClearEntries(*patrolHeroRoot);
    for (int i = 0; i < numberMax; ++i) {
        auto& entry = AddEntry(patrolHeroSample, *patrolHeroRoot);
        entry.SetHeroButtonEvent({this, &PatrolHeroWindow::RemoveCandidate});
        // With Idle, PatrolHero hides its marker for an unfilled position.
        entry.Set(EPatrolState::Idle, i < chosen ? curCandidateList[std::size_t(i)]->uid : "");
    }
    float output = PlayerPatrols::CalculateOutput(playerPatrolData->itemId, curCandidateList);
    outputAmountText->SetText(chosen ? std::to_string(ToInt(std::floor(output))) : "-");
    confirmButton->labelText->SetText(Game::GetMessage("1605", chosen, numberMax) + " " + Game::GetMessage("1814"));  // confirm
    // Frozen only if nobody is chosen and the slot was empty from the start; a team that has been
    // cleared can still be confirmed.
    SetFrozen(*confirmButton, !chosen && oldCandidateList.empty());
    autoPatrolButton->SetInteractable(chosen < numberMax);
}

void PatrolHeroWindow::RemoveCandidate(const std::string& uid) {
    // If the hero's toggle is on, switching it off leads back to OnCandidateToggleValueChanged. If
    // it is already off, no change would be reported, so that method is called directly.
    auto found = std::ranges::find_if(candidateList, [&](auto& candidate) { return candidate->CardData()->uid == uid; });
    if (found == candidateList.end()) LogError("[PatrolHeroWindow] RemoveCandidate Fail. uid(" + uid + ") does not exist.");
    else if (auto& candidate = **found; candidate.Toggle().IsOn()) toggleGroup->NotifyToggles(candidate.Toggle());
    else OnCandidateToggleValueChanged(candidate.CardData(), false);
}

void PatrolHeroWindow::OnAutoPatrolButtonClicked() {
    // Starts from an empty choice, so heroes picked by hand stay only if they are among the best.
    curCandidateList.clear();
    toggleGroup->ResetAllToggle();
    std::vector<std::pair<std::tuple<float, int>, Ref<PatrolHeroCandidate>>> best;
    for (auto& candidate : candidateList)
        if (auto& card = *candidate->CardData(); candidate->Status() == EPatrolHeroStatus::Available)
            best.push_back({{-CalculateScore(card), card.cardId}, candidate});
    // Negated scores put the highest first, and the lower card ID wins a tie. With scores 1.1, 1.5
    // and 1.3 and two positions, 1.5 and 1.3 are switched on.
    std::ranges::stable_sort(best, {}, [](auto& entry) { return entry.first; });
    for (int i = 0; i < numberMax && i < std::ssize(best); ++i) toggleGroup->NotifyToggles(best[std::size_t(i)].second->Toggle());
}

void PatrolHeroWindow::OnConfirmButtonClicked() {
    constexpr auto askToRestart = "3714";
    // is_permutation ignores order, so A, B against B, A is sent without a question. A slot that
    // started empty has no team to replace and needs none either.
    if (oldCandidateList.empty() || std::ranges::is_permutation(oldCandidateList, curCandidateList)) ConfirmCandidate();
    else Game::ShowMessageBox(askToRestart, {this, &PatrolHeroWindow::ConfirmCandidate}, Action<>([] {}));
}

void PatrolHeroWindow::ConfirmCandidate() {
    UStartPatrol request;
    request.PatrolMap({{playerPatrolData->index, UidsOf(curCandidateList)}});
    ServerAPI::RequestStartPatrol(request, {this, &PatrolHeroWindow::OnPatrolStarted});
}

void PatrolHeroWindow::OnPatrolStarted(DStartPatrol& response) {
    // On failure the window stays open with the choice intact.
    if (!response.Succeeded()) return;
    onRefresh();
    // The window may have been closed while the request was under way.
    if (GetObject().IsActive()) Close();
}

}  // namespace game
