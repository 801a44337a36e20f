// One cycle of missions: their list, the track of chests that their points fill, and an image that is uncovered chest by chest.
// The layout part is "mission_panel".
#pragma once
#include "game/ui/progression/claims/mission_items.h"

namespace game {

class MissionPanel : public Component {
    COMPONENT(MissionPanel, Component)
    FIELDS(pointText, missionScroll, missionItemRef, progressSlider, rewardStateScroll, rewardStateItem, puzzleArr,
           puzzleShinigNameArr, diamondImage, barTweenTime, puzzleFadeTime, tipButton, tipTitleId, tipContentId)

public:
    void Set(ECareerQuestType type);
    void Set(int inputPoint);  // negative: the claimed points
    void Open();
    void Close() { GetObject().SetActive(false); }
    void UpdateMissions();
    void PlayReward();
    int CalculateCurrentPoint() const;
    void ReceiveDiamondEffect(int diamondCount, Vector3 from) { diamondPool.Fly(*diamondImage, diamondCount, from); }

    bool CanReceiveReward = false;

protected:
    void Awake() override;

private:
    void OnMissionClaimed();
    void UpdateChests(int point);
    void Uncover(int count);
    int ReachedChests(int point) const;
    float TrackValue(int point) const;

    Ref<NorvaneText> pointText;
    Ref<ScrollView> missionScroll, rewardStateScroll;
    Ref<CycleMissionItem> missionItemRef;
    Ref<NorvaneSlider> progressSlider;
    Ref<CycleRewardStateItem> rewardStateItem;
    std::vector<Ref<Image>> puzzleArr;             // the image's covers
    std::vector<std::string> puzzleShinigNameArr;  // the image that each shows as it fades; i.e. shining
    Ref<Image> diamondImage;
    float barTweenTime = 0.4f, puzzleFadeTime = 0.4f;
    Ref<NorvaneButton> tipButton;
    std::string tipTitleId, tipContentId;

    ECareerQuestType questType{};
    std::vector<CareerQuestRow> questList;
    std::vector<PointRewardRow> pointRewardDataList;
    std::vector<Ref<CycleRewardStateItem>> rewards;
    DiamondPool diamondPool;
    int puzzleCounter = 0;

public:
    // Unused interface (docs/architecture.md)
    void HideRewardScoll() { rewardStateScroll->GetObject().SetActive(false); }  // i.e. scroll
};

}  // namespace game
