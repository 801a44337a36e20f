#include "game/ui/progression/claims/mission_panel.h"

#include "game/ui/common/widgets.h"

namespace game {

REGISTER(MissionPanel)

void MissionPanel::Awake() {
    if (!tipButton) return;
    SetShown(tipButton, !tipTitleId.empty());
    tipButton->OnClick += {this, [this] { UITip::OpenMessage(tipTitleId, tipContentId); }};
}

void MissionPanel::Set(ECareerQuestType type) {
    questType = type;
    questList = QuestsOfType(type);
    Set(-1);
}

void MissionPanel::Set(int inputPoint) {
    if (questType == ECareerQuestType::None) return;
    int point = inputPoint < 0 ? CalculateCurrentPoint() : inputPoint;
    pointText->SetText(ToText(point));
    pointRewardDataList = PointRewardsOfType(questType);
    UpdateMissions();

    ClearEntries(*rewardStateScroll->content);
    rewards.clear();
    Action<> onClaimed{this, [this] { UpdateChests(CalculateCurrentPoint()); }};
    for (auto& row : pointRewardDataList) {
        rewards.push_back(&AddEntry(rewardStateItem, *rewardStateScroll->content));
        rewards.back()->Set(questType, row, onClaimed, false);
    }
    KillTweens(progressSlider);
    progressSlider->SetWholeNumbers(false);
    progressSlider->Set(TrackValue(point), float(rewards.size()), 0);
    UpdateChests(point);
    Uncover(ReachedChests(point));
}

void MissionPanel::Open() {
    GetObject().SetActive(true);
    SetClaimableLoop(CanReceiveReward);
}

int MissionPanel::CalculateCurrentPoint() const {
    auto* record = Game::GetMission(questType);
    return record ? record->GetPt() : 0;
}

void MissionPanel::UpdateMissions() {
    if (questType == ECareerQuestType::None || !Game::PlayerData()) return;
    ClearEntries(*missionScroll->content);
    ScrollToTop(*missionScroll);
    auto* record = Game::GetMission(questType);
    if (!record) return;
    // Claimable first, then in progress, then claimed.
    std::ranges::sort(questList, {}, [&](auto& quest) {
        int rank = !IsComplete(*record, *quest) ? 1 : ListsId(record->ptList, quest->Id) ? 2 : 0;
        return std::tuple(rank, -quest->OrderNum, quest->Id);
    });
    for (auto& quest : questList)
        Instantiate(*missionItemRef, &missionScroll->content->GetObject())
            .Set(*quest, {this, &MissionPanel::OnMissionClaimed}, {this, &MissionPanel::ReceiveDiamondEffect});
}

void MissionPanel::OnMissionClaimed() {
    UpdateMissions();
    PlayReward();
}

void MissionPanel::PlayReward() {
    int point = CalculateCurrentPoint();
    pointText->SetText(ToText(point));
    KillTweens(progressSlider);
    auto onCompleted = [=, this] {
        UpdateChests(point);
        Uncover(ReachedChests(point));
    };
    TweenTo(progressSlider.get(), &NorvaneSlider::Value, &NorvaneSlider::SetValue, TrackValue(point), barTweenTime)
        .OnComplete({this, onCompleted});
}

int MissionPanel::ReachedChests(int point) const {
    return int(std::ranges::count_if(pointRewardDataList, [=](auto& row) { return point >= row->PointRequirement; }));
}

// A little past the last chest reached.
float MissionPanel::TrackValue(int point) const {
    if (point < 1) return 0;
    return std::min(float(ReachedChests(point)) + 0.4f, float(pointRewardDataList.size()));
}

void MissionPanel::UpdateChests(int point) {
    SetShown(rewardStateScroll, true);
    CanReceiveReward = false;
    for (auto& chest : rewards) CanReceiveReward |= chest->UpdateState(point);
    if (GetObject().IsActive()) SetClaimableLoop(CanReceiveReward);
}

void MissionPanel::Uncover(int count) {
    if (puzzleCounter < count) Game::PlayOneShotSFX("sou_008");
    for (int i = 0; i < int(puzzleArr.size()); ++i) {
        auto cover = puzzleArr[std::size_t(i)];
        KillTweens(cover);
        SetShown(cover, i >= std::min(puzzleCounter, count));
        cover->SetOverrideSprite(nullptr);
        UIUtils::SetAlpha(*cover, 1);
        if (i < puzzleCounter || i >= count) continue;
        auto fade = [=, this](SpritePtr shining) {
            cover->SetOverrideSprite(shining);
            FadeTo(cover, 0, puzzleFadeTime).SetEase(Ease::InQuint).OnComplete({this, [=] { SetShown(cover, false); }});
        };
        if (std::size_t(i) < puzzleShinigNameArr.size()) Game::LoadUIImage(puzzleShinigNameArr[std::size_t(i)], {this, fade});
        else fade(nullptr);
    }
    puzzleCounter = count;
}

}  // namespace game
