/*
 * Runs the chicken burn game, from choosing a class to paying out its points. The start button
 * asks the server, then the eggs are laid, a start effect plays and StartGame hands control to the
 * timer and the egg callbacks. A play ends when time runs out or all chicks of the target type
 * have hatched. OnGameFinished then computes the score and sends the result, after which the end
 * effect, the counting of points and the result panel follow one another through callbacks.
 * OnBackToDefault ends every path, including a failed request and an abandoned play.
 */
#include "game/minigames/burn/ui_chicken_burn.h"

#include "game/minigames/burn/chicken_burn_output_popup.h"
#include "game/minigames/burn/chicken_burn_result.h"
#include "game/minigames/burn/egg_controller.h"
#include "game/minigames/lobby_utils.h"
#include "game/ui/common/controls/mouse_sensor.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "runtime/device/orientation.h"

namespace game {

REGISTER_SCREEN(UIChickenBurn, UIChickenBurn::AssetName)

namespace {

constexpr int firstBandDialog = 1100;
// Indexed by ScoreBand, side by side with dialogDataList, so both need the same length. Bands 2
// and 3 share a rank but have different comments.
constexpr const char* rankOfBand[] = {"F", "B", "A", "A", "S"};
constexpr Vector2 halfEgg{59, 68};

// Shuffles by sorting on random keys. A multimap keeps eggs that happen to draw the same key, so
// the number of each type is exact.
std::vector<EEggType> ShuffledEggTypes(int amountOfEach) {
    std::multimap<int, EEggType> byRandomKey;
    for (auto& type : EnumerationOf<EEggType>().Entries())
        for (int i = 0; i < amountOfEach; ++i) byRandomKey.emplace(Random::visuals.Range(0, 1 << 30), EEggType(type.value));
    std::vector<EEggType> types;
    for (auto [key, type] : byRandomKey) types.push_back(type);
    return types;
}

// A random point within the half extents, away from the used points. In a crowded area the distance shrinks until one fits.
Vector2 DrawFreePoint(Vector2 half, const std::vector<Vector2>& used) {
    constexpr int triesPerDistance = 30;
    // The distance starts at 68 and drops by 8.5 after every 30 failed tries. After eight drops it
    // is 0 and any point passes, so the loop ends.
    for (float distance = halfEgg.y;; distance -= halfEgg.y / 8)
        for (int i = 0; i < triesPerDistance; ++i) {
            Vector2 point{Random::visuals.Range(-half.x, half.x), Random::visuals.Range(-half.y, half.y)};
            if (std::ranges::none_of(used, [=](Vector2 other) { return (other - point).Length() < distance; })) return point;
        }
}

}  // namespace

void UIChickenBurn::Awake() {
    UICanvasBase::Awake();
    BindControls();
    initAmount = ToInt(Game::GetParameterTableValue("CHICKEN_BURN_INIT_AMOUNT"));
    timeLimit = ToInt(Game::GetParameterTableValue("CHICKEN_BURN_TIME_LIMIT"));
    scoreRate = ToInt(Game::GetParameterTableValue("CHICKEN_BURN_RATE"));
    for (int band = 0; band < std::ssize(rankOfBand); ++band)
        dialogDataList.push_back(GameTable::DialogData(firstBandDialog + band));
    // The points of the last chest are the most a player can hold.
    pointMax = GetRewardPoint(chestCount - 1);

    ShowFace(false);
    startBtnContain->SetActive(true);
    missionAmountText->SetText(Format("x{0}", initAmount));
    for (auto& bar : {defaultTop, defaultBottom}) bar->SetAnchoredPosition({});
    for (auto& root : {eggRoot, outputRoot}) ClearEntries(*root);

    for (int id = 0; auto& chest : rewards) {
        chest->SetIsBlocked(true);
        chest->labelText->SetText(ToText(GetRewardPoint(id++)));
    }
    SetPoints(Game::PlayerData()->chickenBurn->Points);

    // Both directions of the sequence below must give the input back: OnComplete after ShowGameUI,
    // OnRewind after ShowDefaultUI.
    Action<> enableInput(this, [this] { inputOff.Release(); });
    // Slides the two bars out of view by their own height. It is built once and kept, so that it
    // can be played forward and backward for every play.
    showGameUISeq = NewSequence()
                        .Append(MoveAnchoredY(defaultTop, defaultTop->Size().y, 0.3).SetEase(Ease::OutCubic))
                        .Join(MoveAnchoredY(defaultBottom, -defaultBottom->Size().y, 0.3).SetEase(Ease::OutCubic))
                        .OnComplete(enableInput)
                        .OnRewind(enableInput)
                        .SetOwner(this)
                        .Keep()
                        .Pause();
    outputPopupPool = {outputRoot->GetObject(), outputModule->GetObject()};
    FollowPlayerData(*this, {this, &UIChickenBurn::Refresh});
}

void UIChickenBurn::BindControls() {
    closeBtn->OnClick += {this, &UIChickenBurn::Close};
    infoBtn->OnClick += [] { UITip::OpenMessage("1106", "1105"); };  // the rules
    startBtn->OnClick += {this, &UIChickenBurn::OnStartBtnClicked};
    // Only flips the toggle, whose handler then resumes the game, so the toggle and the pause
    // can't disagree.
    resumeBtn->OnClick += {this, [this] { pauseToggle->SetIsOn(false); }};
    backBtn->OnClick += {this, &UIChickenBurn::OnBackBtnClicked};
    auto onToggled = [this] {
        if (pauseToggle->IsOn()) PauseGame();
        else ResumeGame();
    };
    pauseToggle->OnValueChanged += {this, onToggled};
    pointSlider->onValueChanged += {this, &UIChickenBurn::OnSliderValueChanged};
    // The ids count from 1 because OnRewardTipBtnClicked uses them as row ids of the reward table.
    for (int id = 1; auto& button : rewardTipBtns) {
        button->handlerId = id++;
        button->OnClick += {this, &UIChickenBurn::OnRewardTipBtnClicked};
    }
    for (int id = 1; auto& tab : classToggleGroup->Toggles()) {
        tab->handlerId = id++;
        auto onTabToggled = [this](NorvaneToggle& changed) {
            // The tab that loses the selection reports a change as well.
            if (!changed.IsOn()) return;
            classId = changed.handlerId;
            SetData();
            SetUI();
        };
        tab->OnValueChanged += {this, onTabToggled};
    }
}

void UIChickenBurn::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    for (int id = 1; id <= classToggleGroup->Count(); ++id) UpdateToggleCheck(id);
    // The tab handler set in BindControls loads the data of the class.
    SelectClassTab(*classToggleGroup, 1);
}

void UIChickenBurn::Refresh() {
    // SetData would replace targetType and score, which a running play still needs.
    if (IsInGame()) return;
    for (int id = 1; id <= classToggleGroup->Count(); ++id) UpdateToggleCheck(id);
    SetData();
    SetUI();
}

// A restart or a scene change may close the screen in the middle of a play.
void UIChickenBurn::OnDisable() {
    if (timer) timer->Remove();
    // The click effect is hidden only during a play, so it is restored only if one was cut short.
    if (std::exchange(isPlaying, false)) Game::SetClickEffectVisible(true);
    pause.Release();
    inputOff.Release();
}

Shared<ChickenBurnData> UIChickenBurn::chickenBurnData() const {
    return Game::PlayerData()->chickenBurn->GetChickenBurnData(classId);
}

void UIChickenBurn::UpdateToggleCheck(int id) {
    auto record = Game::PlayerData()->chickenBurn->GetChickenBurnData(id);
    // A bet other than 0 marks the class as played. SetUI uses the same test to lock the start
    // button.
    classFinishObjs.at(std::size_t(id - 1))->SetActive(record && record->bet != 0);
}

// Must run before SetUI, which derives the comment from score. It needs a record for the selected
// class.
void UIChickenBurn::SetData() {
    targetType = EEggType(chickenBurnData()->type);
    score = chickenBurnData()->score;
}

void UIChickenBurn::SetUI() {
    bool played = chickenBurnData()->bet != 0;
    startBtn->SetInteractable(!played);
    startBtn->labelText->SetMessageIndex(played ? "2783" : "1110");  // "Completed", "Start"
    scorePanel->SetActive(played);
    scoreText->SetText(Format("+{0}", score));
    SetDialog(played);
    dialogContain->SetActive(true);
    missionPanel->SetActive(!played);
    missionTargetImg->SetSprite(Game::GetChickenBurnSprite(targetType));
}

void UIChickenBurn::SetDialog(bool played) {
    auto& comment = *dialogDataList.at(ScoreBand());
    dialogText->SetText(Game::GetMessage(played ? comment.Dialog_A : "1109"));  // the invitation
    dialogIcon->SetSprite(Game::GetDialogHeadIcon(played ? comment.DialogHeadIcon : "ic_dialogue_026"));
}

// Each dialogUnit of score is one band, and the last band has no upper end. A score of 2.5 units
// falls in band 2, and one of 9 units in band 4. A negative score counts as 0.
std::size_t UIChickenBurn::ScoreBand() const {
    return std::min(dialogDataList.size() - 1, std::size_t(std::max(score, 0) / dialogUnit));
}

void UIChickenBurn::ShowFace(bool isGame) {
    defaultContain->SetActive(!isGame);
    gameContain->SetActive(isGame);
    rewardTipBlock->SetActive(isGame);
    // Silently, since the handler would otherwise call ResumeGame and show the touch sensor
    // outside a play.
    pauseToggle->SetIsOnSilently(false);
}

void UIChickenBurn::ShowGameUI() {
    ShowFace(true);
    // Held until showGameUISeq completes, so nothing can be pressed while the bars move.
    inputOff = ScopedInputOff();
    showGameUISeq.PlayForward();
}

void UIChickenBurn::ShowDefaultUI() {
    ShowFace(false);
    inputOff = ScopedInputOff();
    showGameUISeq.PlayBackward();
}

void UIChickenBurn::OnStartBtnClicked() {
    // Prevents a second request while the first is under way. A refused start enables the button
    // again.
    startBtn->SetInteractable(false);
    targetChickens.clear();
    diedChickens.clear();
    isGoal = false;
    score = 0;
    auto onResponse = [this](DQuestStart& response) {
        if (response.Succeeded()) OnStartGame();
        else startBtn->SetInteractable(true);
    };
    // The stage is counted from 0 here, while classId counts from 1.
    ServerAPI::RequestQuestStart(UQuestStart(BattleStartData::ForMiniGame(QUEST_ID, classId - 1)), {this, onResponse});
}

void UIChickenBurn::OnStartGame() {
    dialogContain->SetActive(false);
    currentTargetImg->SetSprite(Game::GetChickenBurnSprite(targetType));
    UpdateAmountText();
    // Keeps the eggs untouchable and the pause and back buttons dead until the start effect is
    // over and StartGame unlocks them.
    SetGameLock(true);
    InitEggs();
    InitTime();
    ShowGameUI();
    PlayStartEffect({this, &UIChickenBurn::StartGame});
}

// The sensor and the click effect exclude each other: a finger either touches eggs or shows
// clicks.
void UIChickenBurn::SetGameLock(bool isLock) {
    SetShown(sensor, !isLock);
    backBtn->SetInteractable(!isLock);
    pauseToggle->SetInteractable(!isLock);
    Game::SetClickEffectVisible(isLock);
}

void UIChickenBurn::InitEggs() {
    ClearEntries(*eggRoot);
    // Keeping the centers half an egg away from the edges keeps whole eggs inside. The four corner
    // points count as used from the start, which steers eggs away from the corners.
    Vector2 half = eggRoot->Size() / 2 - halfEgg, corner = half - Vector2{90, 90};
    std::vector<Vector2> used{-corner, {corner.x, -corner.y}, {-corner.x, corner.y}, corner};
    // There are initAmount eggs of each type, so the goal requires hatching every egg of the
    // target type.
    for (auto type : ShuffledEggTypes(initAmount)) {
        auto& egg = Instantiate(*eggModule, &eggRoot->GetObject());
        egg.Init(type, {this, &UIChickenBurn::OnChickenBorn}, {this, &UIChickenBurn::OnChickenDied});
        used.push_back(DrawFreePoint(half, used));
        egg.GetTransform().SetLocalPosition(used.back());
    }
}

void UIChickenBurn::InitTime() {
    SetShown(alertEffect, false);
    alertBg->SetActive(false);
    timeText->SetMaterial(normalTextMaterial);
    timeText->GetTransform().SetLocalScale({1, 1, 1});  // the last play may have ended during a pulse
    UpdateTimeText(timeLimit);
}

void UIChickenBurn::PlayStartEffect(Action<> onCompleted) {
    Game::PlayOneShotSFX("sou_039");
    SetShown(startEffect, true);
    auto finish = [=, this] {
        // Hidden before the callback, so the effect no longer covers the eggs when the play
        // begins.
        SetShown(startEffect, false);
        onCompleted();
    };
    NewSequence()
        .Append(FadeTo(startEffect, 1, 1).From(0).SetEase(Ease::InQuart))
        .Append(FadeTo(startEffect, 0, 1).SetEase(Ease::InQuart))
        .OnComplete({this, finish});
}

void UIChickenBurn::StartGame() {
    // From here on the egg callbacks count.
    isPlaying = true;
    SetGameLock(false);
    SetupTimer();
    // Pulls straight down until the first timer update replaces it with the tilt of the device.
    Physics2D::gravity = {0, -g};
}

void UIChickenBurn::SetupTimer() {
    // A timer left from an earlier play must not end this one.
    if (timer) timer->Remove();
    timer = MakeShared<AppTimer>("CHICKEN_BURN_TIMER", EUpdateFrequency::PerFrame, false);
    timer->SetCallbacks({this, &UIChickenBurn::OnTimerUpdate}, {this, &UIChickenBurn::OnGameFinished})->Run(float(timeLimit));
}

void UIChickenBurn::OnTimerUpdate() {
    constexpr double alertSeconds = 5;
    double remaining = timer->RemainingTime().TotalSeconds();
    UpdateTimeText(remaining);
    // The active effect doubles as the sign that the alert has begun, so it starts once in each
    // play. InitTime hides it for the next.
    if (remaining <= alertSeconds && !alertEffect->GetObject().ActiveSelf()) ShowAlertEffect();
    UpdateGravity();
}

void UIChickenBurn::UpdateTimeText(double seconds) { timeText->SetText(ToText(ToInt(seconds))); }

void UIChickenBurn::ShowAlertEffect() {
    alertBg->SetActive(true);
    timeText->SetMaterial(alertTextMaterial);
    auto* label = &timeText->GetTransform();
    // Both alert sequences loop without end, and StopGame has to kill them.
    timeAlertSeq =
        NewSequence().Append(ScaleTo(label, 1.15f, 0.25)).Append(ScaleTo(label, 1.f, 0.25)).SetLoops(-1).SetOwner(this);
    SetShown(alertEffect, true);
    alertEffectSeq = NewSequence()
                         .Append(FadeTo(alertEffect, 1, 0.4).From(0))
                         .AppendGap(0.1)
                         .Append(FadeTo(alertEffect, 0, 0.5))
                         .SetLoops(-1)
                         .SetOwner(this);
}

void UIChickenBurn::UpdateGravity() {
    // Tilting the device rolls the eggs about. Without eggs, gravity is left as it is.
    if (!eggRoot->GetObject().Children().empty()) Physics2D::gravity = DeviceOrientationState().acceleration.XY() * g;
}

void UIChickenBurn::UpdateAmountText() {
    currentAmountText->SetText(Format("x {0}<size=30>/{1}", targetChickens.size(), initAmount));
}

void UIChickenBurn::OnChickenBorn(EggController& egg) {
    if (!isPlaying) return;  // the finger may touch several eggs in the step that ends the play
    if (egg.Type() == targetType) {
        // An egg hatches once, so it can't be counted twice. A chick that burns later stays in
        // this list and still counts toward the goal.
        targetChickens.push_back(&egg);
        UpdateAmountText();
    }
    if (std::ssize(targetChickens) < initAmount) return;
    // Set before OnGameFinished, which gives no score without it.
    isGoal = true;
    OnGameFinished();
}

void UIChickenBurn::OnChickenDied(EggController& egg) {
    if (!isPlaying) return;
    // Chicks of every type count here, not just those of the target type.
    diedChickens.push_back(&egg);
    PopupOutput(egg, diedScore);
}

void UIChickenBurn::PopupOutput(const EggController& egg, int amount) {
    outputPopupPool.Get().Set(ToText(amount), egg.Rigidbody().Position(), outputPopupPool);
}

void UIChickenBurn::PauseGame() {
    pause = ScopedPause();
    // Without the sensor, no finger reaches the eggs behind the pause panel.
    SetShown(sensor, false);
    Game::SetClickEffectVisible(true);
}

void UIChickenBurn::ResumeGame() {
    pause.Release();
    SetShown(sensor, true);
    Game::SetClickEffectVisible(false);
}

void UIChickenBurn::OnBackBtnClicked() {
    PauseGame();
    Action<> cancel(this, [this] {
        // If the game had already been paused by the toggle, cancelling must leave it paused.
        if (!pauseToggle->IsOn()) ResumeGame();
    });
    Game::ShowMessageBox("2757", Action<>(this, &UIChickenBurn::Abandon), cancel);  // "Leave the game?"
}

// Leaves without sending a result. The pause has to go first, because the way back plays
// animations.
void UIChickenBurn::Abandon() {
    pause.Release();
    StopGame();
    OnBackToDefault();
}

void UIChickenBurn::StopGame() {
    // Comes first, so that eggs hatching or dying later in the same step no longer change the
    // counts.
    isPlaying = false;
    SetGameLock(true);
    timeAlertSeq.Kill();
    alertEffectSeq.Kill();
    timer->Remove();
}

// Also read after StopGame has removed the timer, for the score, the request and the result panel.
// It relies on the timer keeping its remaining time.
int UIChickenBurn::SecondsLeft() const { return ToInt(timer->RemainingTime().TotalSeconds()); }

void UIChickenBurn::OnGameFinished() {
    StopGame();
    // With 12 seconds left, a rate of 10 and four burnt chicks at -5 each, the score is 120 - 20 =
    // 100. It can't drop below 0, and without the goal it is 0 whatever the time.
    score = isGoal ? std::max(0, SecondsLeft() * scoreRate + diedScore * int(diedChickens.size())) : 0;
    RequestGameResult({this, &UIChickenBurn::Celebrate});
}

// Input stays on until the response, so that an error message box can be confirmed.
void UIChickenBurn::RequestGameResult(Action<Amounts> onSuccess) {
    // The request gets the time spent and the number of burnt chicks, not the score computed
    // above.
    auto outcome =
        BattleResultData::GenerateChickenBurnData(QUEST_ID, classId, timeLimit - SecondsLeft(), int(diedChickens.size()));
    auto onResponse = [=, this](DQuestResult& response) {
        auto* items = response.DiffItemDetail.Find("item");
        // A response without items still counts as a success and shows a panel without rewards.
        if (response.Succeeded()) onSuccess(items ? *items : Amounts());
        else OnBackToDefault();
    };
    ServerAPI::RequestQuestResult(UQuestResult(*outcome), {this, onResponse});
}

void UIChickenBurn::Celebrate(Amounts items) {
    // Input stays off through the end effect and the counting of points, until StartGetReward
    // opens the panel.
    inputOff = ScopedInputOff();
    Action<> showResult(this, [=, this] { StartGetReward(items, {this, &UIChickenBurn::OnBackToDefault}); });
    PlayEndEffect({this, [=, this] { StartGetPoints(showResult); }});
}

// The effect stays fully visible behind what follows, and OnBackToDefault hides it.
void UIChickenBurn::PlayEndEffect(Action<> onCompleted) {
    Game::PlayOneShotSFX("sou_039");
    SetShown(endEffect, true);
    FadeTo(endEffect, 1, 1).From(0).SetEase(Ease::InQuart).OnComplete(std::move(onCompleted));
}

void UIChickenBurn::StartGetReward(const Amounts& items, Action<> onComplete) {
    // The result panel needs input for its close buttons.
    inputOff.Release();
    auto band = ScoreBand();
    Game::PlayOneShotSFX(band >= 2 ? "sou_070" : "sou_069");
    auto onClosed = [=, this] {
        // Once the last chest is reached, the bar starts over from 0. Otherwise, a bar that ended
        // exactly full moves on to the next chest only now, so the player sees it full first.
        if (points == pointMax) SetPoints(0);
        else if (pointSlider->MaxValue() <= float(points)) InitSlider();
        onComplete();
    };
    result->Open({this, onClosed});
    result->Set(*chickenBurnData(), int(targetChickens.size()), int(diedChickens.size()), SecondsLeft(), diedScore,
                rankOfBand[band], *dialogDataList.at(band), items);
}

void UIChickenBurn::OnBackToDefault() {
    ClearEntries(*eggRoot);
    outputPopupPool.ReturnAll();
    SetShown(endEffect, false);
    ShowDefaultUI();
    // Loads the stored record again, which replaces the score of the play just ended or abandoned.
    SetData();
    SetUI();
    UpdateToggleCheck(classId);
}

// Maps a chest index counted from 0 to a table row counted from 1. Index -1 means no chest yet and
// gives 0, and an index past the end gives the points of the last chest.
int UIChickenBurn::GetRewardPoint(int id) {
    return id < 0 ? 0 : GameTable::ChickenBurnRewardData(std::min(id + 1, chestCount))->Point;
}

void UIChickenBurn::SetPoints(int to) {
    points = to;
    // InitSlider takes its range from nowRewardId, so this has to come first.
    UpdateRewardId();
    InitSlider();
}

// Finds the last chest whose points are reached, or -1. With chests at 100, 200 and 300, a total
// of 250 gives index 1. Chests before that one can't be clicked.
void UIChickenBurn::UpdateRewardId() {
    nowRewardId = chestCount - 1;
    while (nowRewardId >= 0 && GetRewardPoint(nowRewardId) > points) --nowRewardId;
    for (int id = 0; auto& chest : rewards) {
        chest->SetIsOn(id == nowRewardId);
        chest->SetInteractable(id++ >= nowRewardId);
    }
}

// The slider spans the points between the last chest and the next one.
void UIChickenBurn::InitSlider() {
    int next = GetRewardPoint(nowRewardId + 1);
    nextRewardPointText->SetText(ToText(next));
    // After the last chest both ends are equal, so the bar has no length and TickSpacing gives 0.
    pointSlider->Set(float(points), float(next), float(GetRewardPoint(nowRewardId)));
}

void UIChickenBurn::OnSliderValueChanged() {
    pointText->SetText(ToText(pointSlider->Value()));
    // A full bar means that the next chest is reached. UpdateRewardId reads points, not the
    // slider, so points must be set before the slider moves.
    if (pointSlider->Value() != pointSlider->MaxValue()) return;
    Game::PlayOneShotSFX("sou_064");
    UpdateRewardId();
    getNextRewardEffect->Play();
}

float UIChickenBurn::TickSpacing() const {
    constexpr int ticksPerBar = 15;
    return (pointSlider->MaxValue() - pointSlider->MinValue()) / ticksPerBar;
}

void UIChickenBurn::StartGetPoints(Action<> onComplete) {
    // Moves to the first tick above the current points. On a bar from 100 to 200 with 110 points,
    // that is about 113.3. The test for a positive spacing avoids an endless loop on a bar without
    // length.
    nextTick = pointSlider->MinValue();
    while (nextTick <= float(points) && nextTick < pointSlider->MaxValue() && TickSpacing() > 0) nextTick += TickSpacing();
    int end = std::min(pointMax, points + score);
    // Nothing to count, as after a score of 0 or at the maximum, so the result panel follows
    // directly.
    if (points >= end) onComplete();
    else TweenBetween(this, points, end, 1.5, &UIChickenBurn::CountPoints).OnComplete(std::move(onComplete));
}

void UIChickenBurn::CountPoints(int to) {
    points = to;
    // Strictly less, so a bar that is just full stays on screen until the count passes its end.
    // Its range then moves on to the next chest.
    if (pointSlider->MaxValue() < float(points)) InitSlider();
    pointSlider->SetValue(float(points));
    if (float(points) < nextTick) return;
    Game::PlayOneShotSFX("sou_061");
    // One step at most for each call, so a fast count plays one sound at a time even if it has
    // passed several ticks.
    nextTick += TickSpacing();
}

void UIChickenBurn::OnRewardTipBtnClicked(NorvaneButton& button) {
    auto& drop = *GameTable::DropData(GameTable::ChickenBurnRewardData(button.handlerId)->DropId);
    PreviewRewards("1913", "1835", drop.DropItemList);  // "Chest contents"
}

}  // namespace game
