// Owns the runners of the race scene: loads and starts them, reports the live ranks and the goals as events, and poses them on
// the winners' stand. The live ranks are only for display; the ranking that counts comes from the server.
#pragma once
#include "game/battle/effects/visual_effects.h"
#include "game/minigames/racing/race_chicken.h"

namespace game {

class RaceChickenManager : public Component {
    COMPONENT(RaceChickenManager, Component)
    FIELDS(startRoot, winRoot, vfxRoot, winVfxAll, winVfxs)

public:
    static constexpr float GOAL_POS_X = RaceChicken::GOAL_POS_X;

    // onFinish runs once the loads are requested; IsLoaded reports their end.
    void Init(Shared<ChickenRacingData> data, const Action<>& onFinish = {});
    bool IsLoaded() const { return pendingLoads == 0; }
    void OnRaceStart();
    void ShowRaceResult(Shared<ChickenRacingData> resultData);

    // Both throw if the effect has no pool.
    void EmitMoveEffect(RaceChicken& chicken, const RaceChickenMoveClipData& data,
                        const Action<OneShotVisualEffect&>& onAssetReady = {});
    OneShotVisualEffect& GetOneShotVisualEffect(const std::string& effectKey);

private:
    void PlaceChicken(AssetRequest<Template>& request);
    void PreloadMoveEffects();
    void CreateEffectPools(AssetListRequest<Template>& request);
    void OnMoveClipPlay(RaceChicken& chicken, const RaceChickenMoveClipData& data);
    Routine WatchBetChicken();
    Routine WatchFirstPlace();
    void CaculateChickenRank();  // i.e. calculate
    Ref<RaceChicken> GetChickenByRank(int rank) const;
    void OnChickenRaceCompleted(RaceChicken& chicken);
    static float CaculateTime(const RaceChicken& chicken);  // i.e. calculate

    std::vector<Ref<Transform>> startRoot;  // by lane
    Ref<Transform> winRoot, vfxRoot;
    Ref<Object> winVfxAll;
    std::vector<Ref<Object>> winVfxs;  // the goal markers, in goal order

    Shared<ChickenRacingData> chickenRacingData;
    std::vector<Ref<RaceChicken>> chickens, chickenGoalList;
    OrderedMap<int, int> currentRankDic;  // by chicken id
    OrderedMap<std::string, Shared<PlaceablePool<OneShotVisualEffect>>> oneShotVfxPoolMap;
    std::vector<Shared<Template>> effectTemplates;  // the pools copy from these
    int pendingLoads = 0;
    bool firstChickenGoal = false, betChickenGoal = false;
};

}  // namespace game
