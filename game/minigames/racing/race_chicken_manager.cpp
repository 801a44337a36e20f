/*
 * Loads the runners and their effects, runs the race and reports its state on the event bus. Init
 * starts loads that are counted in pendingLoads, and each callback takes its own off again.
 * OnRaceStart then sets the runners going, with two watchers that poll at the fixed step: one
 * ranks the runners for both, the other reports the leader. Goals come back through
 * OnChickenRaceCompleted, which sets the flags that end the watchers. ShowRaceResult finally swaps
 * in the server's data, whose ranking replaces the live one for the ceremony.
 */
#include "game/minigames/racing/race_chicken_manager.h"

#include "game/minigames/racing/chicken_racing_event.h"
#include "runtime/frame/fixed_step.h"

namespace game {

REGISTER(RaceChickenManager)

namespace {

int IdOf(const Ref<RaceChicken>& chicken) { return chicken->RaceChickenData().id; }
float ProgressOf(const Ref<RaceChicken>& chicken) { return chicken->Progress(); }
const std::string& ModelOf(const RaceChickenData& entry) { return GameTable::RacingChickenData(entry.id)->ModelIndex; }

std::optional<int> FirstWithRank(const OrderedMap<int, int>& ranks, int wanted) {
    for (auto [id, rank] : ranks)
        if (rank == wanted) return id;
    return {};
}

}  // namespace

void RaceChickenManager::Init(Shared<ChickenRacingData> data, const Action<>& onFinish) {
    chickenRacingData = std::move(data);
    chickens.clear();
    for (auto& entry : chickenRacingData->chickens) {
        // An excluded chicken gets no model but keeps its entry, so the others stay in their own
        // lanes: without the second entry, the third still starts at index 2.
        if (std::ranges::count(chickenRacingData->exclude, entry.id)) continue;
        auto request = AssetLoader::AssetRequest<Template>(ModelOf(entry), CacheMethod::CacheUntilSceneExit);
        // Raised before Load, so that a callback that ran at once would find its request already
        // counted.
        ++pendingLoads;
        request->OnCompleted({this, &RaceChickenManager::PlaceChicken})->Load();
    }
    PreloadMoveEffects();
    winVfxAll->SetActive(false);
    for (auto& marker : winVfxs) marker->SetActive(false);
    // Does not wait for the loads requested above.
    onFinish();
}

void RaceChickenManager::PlaceChicken(AssetRequest<Template>& request) {
    // Lowered before the null check, so a model that failed to load no longer counts as pending.
    // Its lane stays empty.
    --pendingLoads;
    auto model = request.Result();
    if (!model) return;
    auto& entries = chickenRacingData->chickens;
    // Loads can end in any order, so the model's name decides the lane. The search stops at the
    // first match, which requires a different model for each entry. For the same reason, chickens
    // is in order of arrival and not of lanes.
    auto lane = std::size_t(std::ranges::find(entries, model->name, ModelOf) - entries.begin());
    Ref<RaceChicken> chicken = Instantiate(*model->object, &startRoot.at(lane)->GetObject()).Get<RaceChicken>();
    chicken->Init(entries.at(lane), {this, &RaceChickenManager::OnMoveClipPlay});
    chickens.push_back(chicken);
}

void RaceChickenManager::PreloadMoveEffects() {
    std::vector<std::string> effects;
    for (auto clip : EnumUtils::AllValues<EAnimatorChickenMoveClip>()) {
        auto effect = PlayerChickenRacing::GetMoveVfxId(std::string(EnumUtils::Attribute<MoveClipAttribute>(clip)->name));
        // Clip names repeat, such as "move05_1" under two letters, and each effect needs only one
        // pool.
        if (!std::ranges::count(effects, effect)) effects.push_back(effect);
    }
    // The whole list counts as one pending load.
    ++pendingLoads;
    AssetLoader::AssetListRequest<Template>(effects, EMergeMode::Union, CacheMethod::CacheUntilSceneExit)
        ->OnCompleted({this, &RaceChickenManager::CreateEffectPools})
        ->Load();
}

void RaceChickenManager::CreateEffectPools(AssetListRequest<Template>& request) {
    --pendingLoads;
    effectTemplates = request.Result();
    for (auto& effect : effectTemplates) {
        if (!effect) continue;
        auto& root = Object::Create("vfx_" + effect->name, &vfxRoot->GetObject());
        auto pool = MakeShared<PlaceablePool<OneShotVisualEffect>>(root, *effect->object);
        // Captures a plain pointer because the pool stores this action through OnInstantiated. A
        // shared pointer would make the pool own itself, and it would never be freed.
        Action<OneShotVisualEffect&> recycle(this, [pool = pool.get()](OneShotVisualEffect& copy) { pool->Return(&copy); });
        pool->OnInstantiated += {this, [recycle](OneShotVisualEffect& copy) { copy.Init(recycle); }};
        oneShotVfxPoolMap[effect->name] = pool;
    }
}

OneShotVisualEffect& RaceChickenManager::GetOneShotVisualEffect(const std::string& effectKey) {
    try {
        return oneShotVfxPoolMap.At(effectKey)->Get();
    } catch (const std::exception& e) {
        // "No such one-shot effect"
        throw std::runtime_error(Format("取得單發式vfx錯誤: {0}\n{1}", effectKey, e.what()));
    }
}

void RaceChickenManager::EmitMoveEffect(RaceChicken& chicken, const RaceChickenMoveClipData& data,
                                        const Action<OneShotVisualEffect&>& onAssetReady) {
    auto& effect = GetOneShotVisualEffect(PlayerChickenRacing::GetMoveVfxId(data.name));
    // Comes before the launch, so a caller can still adjust the copy.
    onAssetReady(effect);
    // As a child of the runner, the effect moves along with it while it plays.
    effect.GetObject().SetParent(&chicken.GetObject());
    effect.UpdateTransform(chicken.GetTransform().Position(), chicken.GetTransform().Rotation());
    effect.LaunchEffect(Engine::TimeManager()->GlobalTimeScale());
}

// Runs inside the chicken's coroutine, which a missing effect must not end.
void RaceChickenManager::OnMoveClipPlay(RaceChicken& chicken, const RaceChickenMoveClipData& data) {
    try {
        EmitMoveEffect(chicken, data);
    } catch (const std::exception& e) { LogError(e.what()); }
}

void RaceChickenManager::OnRaceStart() {
    for (auto& chicken : chickens) chicken->StartRacing({this, &RaceChickenManager::OnChickenRaceCompleted});
    // Has to start before the other watcher: its first pass fills currentRankDic, from which
    // GetChickenByRank(1) finds the leader.
    StartRoutine(this, "bet watcher", IfRunning::Replace, StopWhen::Destroyed, WatchBetChicken());
    StartRoutine(this, "first place watcher", IfRunning::Replace, StopWhen::Destroyed, WatchFirstPlace());
}

Routine RaceChickenManager::WatchBetChicken() {
    while (!betChickenGoal) {
        CaculateChickenRank();
        auto* rank = currentRankDic.Find(chickenRacingData->bet);
        // Sends 0 if the bet chicken is not among the ranked runners.
        Game::EventManager().SendEvent(EChickenRacingEvent::CHICKENRACING_BET_CHICKEN_RACING, rank ? *rank : 0);
        co_await NextFixedStep();
    }
}

Routine RaceChickenManager::WatchFirstPlace() {
    // The ranks stay fresh for as long as this loop runs, since the bet chicken cannot be home
    // before the first one is.
    while (!firstChickenGoal) {
        auto leader = GetChickenByRank(1);
        // At the start the runners all stand at 0, so with two or more of them none leads alone
        // and the camera does not turn to a lane.
        bool alone = std::ranges::count(chickens, leader->Progress(), ProgressOf) == 1;
        Game::EventManager().SendEvent(EChickenRacingEvent::CHICKENRACING_TARGET_CHICKEN_RACING,
                                       leader->GetTransform().Position(), alone);
        co_await NextFixedStep();
    }
}

// Chickens that are level share a rank: 1, 1, 3, 4.
void RaceChickenManager::CaculateChickenRank() {
    // Sorts a copy, so chickens keeps its order.
    auto byProgress = chickens;
    std::ranges::stable_sort(byProgress, std::greater(), ProgressOf);
    int rank = 1;
    for (std::size_t i = 0; i < byProgress.size(); ++i) {
        // A rank changes only where the progress does. With 9, 9, 6 and 4, the third differs from
        // the one before it and gets 2 + 1 = 3.
        if (i > 0 && byProgress[i]->Progress() != byProgress[i - 1]->Progress()) rank = int(i) + 1;
        currentRankDic[IdOf(byProgress[i])] = rank;
    }
}

Ref<RaceChicken> RaceChickenManager::GetChickenByRank(int rank) const {
    auto id = FirstWithRank(currentRankDic, rank);
    if (!id) LogError(Format("[GetChickenByRank]Can not find the chicken matching rank:{0}", rank));
    // If no runner holds the rank, the bet chicken stands in for it. The result is null if that
    // one is not on the track either.
    auto found = std::ranges::find(chickens, id.value_or(chickenRacingData->bet), IdOf);
    return found == chickens.end() ? nullptr : *found;
}

void RaceChickenManager::OnChickenRaceCompleted(RaceChicken& chicken) {
    // Must be read before this runner is added to the list.
    bool isFirst = chickenGoalList.empty();
    chicken.OnChickenGoal(isFirst);
    // The list's length gives the finishing place and the end of the race, so a runner may be
    // entered only once.
    if (!std::ranges::count(chickenGoalList, &chicken, &Ref<RaceChicken>::get)) chickenGoalList.push_back(&chicken);
    betChickenGoal = std::ranges::count(chickenGoalList, chickenRacingData->bet, IdOf) > 0;

    if (chickenGoalList.size() <= winVfxs.size()) {
        // The place home picks the marker: the third runner takes index 2. Runners that come in
        // after the markers are used up get none.
        auto& marker = *winVfxs[chickenGoalList.size() - 1];
        marker.SetParent(&chicken.GetObject());
        marker.GetTransform().SetLocalPosition({});
        marker.SetActive(true);
    }

    if (isFirst) {
        // Set before the event, whose handler starts the pull-back. The watcher then stops sending
        // leader positions, which would move the same camera.
        firstChickenGoal = true;
        Game::EventManager().SendEvent(EChickenRacingEvent::CHICKENRACING_FIRST_CHICKEN_GOAL);
    }
    // The runner that completes the list is the last one home, so its time is the one reported.
    if (chickenGoalList.size() == chickens.size()) {
        Game::EventManager().SendEvent(EChickenRacingEvent::CHICKENRACING_RACE_FINISH, CaculateTime(chicken));
    }
}

float RaceChickenManager::CaculateTime(const RaceChicken& chicken) {
    // Computed from the script and not measured, so neither the frame rate nor the doubled speed
    // affects it.
    return float(MeasureScript(chicken.AnimatorCtrler(), chicken.RaceChickenData().action).time);
}

void RaceChickenManager::ShowRaceResult(Shared<ChickenRacingData> resultData) {
    chickenRacingData = std::move(resultData);
    winVfxAll->SetActive(true);
    // The winner comes from the server's ranking, not from the live ranks or the order at the
    // goal.
    if (auto winner = FirstWithRank(chickenRacingData->rankDic, 1)) {
        auto show = [this](AssetRequest<Template>& request) {
            // The effect appears whenever its load ends, and is left out if the load gave nothing.
            if (auto effect = request.Result()) Instantiate(*effect->object, &winRoot->GetObject()).SetActive(true);
        };
        AssetLoader::AssetRequest<Template>(PlayerChickenRacing::GetWinVfxId(*winner), CacheMethod::CacheUntilSceneExit)
            ->OnCompleted({this, show})
            ->Load();
    }
    for (auto& chicken : chickens) {
        chicken->GetObject().SetParent(&winRoot->GetObject());
        auto* rank = chickenRacingData->rankDic.Find(IdOf(chicken));
        // A runner missing from the ranking gets 0, for which PlayWinMotion plays Stand.
        chicken->OnRaceResult(rank ? *rank : 0);
    }
}

}  // namespace game
