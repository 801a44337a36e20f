/*
 * Builds a horizontal track of milestones and plays the gain from an old star count to a new one.
 * Open reuses the track if the count is the one it was built for; otherwise it calls Init, after a
 * claim if a reward is due. Init filters and sorts the rows and starts StartInit, which creates
 * the first entries, hands over to PlayTrack and then adds the rest on demand.
 */
#include "game/battle/ui/clear/ui_star_reward.h"

#include "game/battle/ui/clear/story_reward_widgets.h"
#include "game/ui/common/request_utils.h"

namespace game {

REGISTER_SCREEN(UIStarReward, UIStarReward::ASSET_NAME_STORY, UIStarReward::ASSET_NAME_TOWER)

void UIStarReward::Awake() {
    UICanvasBase::Awake();
    skipBtn->OnClick += {this, &UIStarReward::Skip};
}

void UIStarReward::Open(Action<> closed) {
    auto& records = *Game::PlayerData()->records;
    int oldStar = Game::PlayerRecordCache()->starRewardCount[type], star = records.starCount[type];
    // setStar starts at -1, so the first opening builds the track. A later one with an unchanged
    // count only scrolls back to curIndex.
    if (setStar == star) {
        OpenUI(false, std::move(closed));
        scroll->SetNormalizedPosition(Axis::Horizontal, GetScrollPosition(curIndex));
    } else if (records.CanGetStarReward(type)) {
        auto show = [=, this](DCalStarReward& response) {
            if (!LogOutcome(response, "Get Star Reward")) return;
            OpenUI(true, closed);
            Init(oldStar, star, response.DiffItems);
        };
        OnGetReward({this, show});
    } else {
        OpenUI(false, std::move(closed));
        Init(star, star, {});
    }
}

void UIStarReward::OnGetReward(Action<DCalStarReward&> onFinish) {
    UCalStarReward request;
    request.Type(int(type));
    ServerAPI::RequestCalStarReward(request, std::move(onFinish));
}

void UIStarReward::OpenUI(bool useSkip, Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    ScaleToY(bgEfx, 11.35f, 0.3).From(6.81f).SetEase(Ease::OutBack);
    SetShown(skipBtn, useSkip);
}

void UIStarReward::Skip(NorvaneEmptyButton&) {
    if (!sequence) return;  // the animation has not started yet
    SetShown(skipBtn, false);
    // Completing the sequence, rather than killing it, still leads to ShowReceived, which gives
    // the panel its input back.
    sequence.Complete(Calls::All);
}

void UIStarReward::Init(int oldStar, int newStar, Items receiveItems) {
    setStar = newStar;
    dataList = GameTable::StoryReward->Where([this](auto& row) { return row.Difficulty == type; });
    // FirstIndexFrom and Progress both need the milestones in ascending order.
    SortBy(dataList, &StoryRewardData::Milestone);
    generateHandle = StartRoutine(this, "track", IfRunning::Replace, StopWhen::Destroyed,
                                  StartInit(oldStar, newStar, std::move(receiveItems)));
}

Routine UIStarReward::StartInit(int oldStar, int newStar, Items receiveItems) {
    // With curIndex 3 and 20 milestones, entries 0 to 8 exist before the animation starts.
    // PlayTrack reads objList up to curIndex, so at least those must be built.
    constexpr int builtAhead = 5;
    curIndex = FirstIndexFrom(newStar);
    // The marker sits on one of the old milestones and has to outlive them.
    progressMark->GetObject().SetParent(rewardModel->GetObject().Parent(), false);
    ClearEntries(*contentLayout);
    objList.clear();
    if (dataList.empty()) co_return;

    while (int(objList.size()) <= std::min(curIndex + builtAhead, LastIndex())) AddMilestone(oldStar);
    RebuildLayoutNow(*scroll->content);
    // One star more than before finds the first milestone not yet reached: with milestones 10, 20
    // and 30 and 10 old stars, 11 gives index 1.
    int oldIndex = FirstIndexFrom(oldStar + 1);
    scroll->SetNormalizedPosition(Axis::Horizontal, GetScrollPosition(oldIndex));
    objList.at(std::size_t(std::min(oldIndex, int(objList.size()) - 1)))->SetProgressMark();
    ShowCount(oldStar);
    co_await Seconds(0.7);
    PlayTrack(oldIndex, oldStar, newStar, std::move(receiveItems));

    // The rest is built as the view comes within two milestones of the end.
    while (objList.size() < dataList.size()) {
        co_await NextFrame();
        // Computed anew on each pass, because every new entry widens the content. Entries 200 wide
        // in a content of 2000 give 0.2, so the next one is added beyond position 0.8.
        float limit = 2 * rewardModel->rt->Size().x / ContentWidth();
        co_await Until([&] { return scroll->NormalizedPosition(Axis::Horizontal) > 1 - limit; });
        AddMilestone(newStar);
        RebuildLayoutNow(*scroll->content);
    }
}

void UIStarReward::AddMilestone(int stars) {
    constexpr float leastFirstFill = 0.3f;
    int index = int(objList.size());
    StoryRewardObject& object =
        index == LastIndex() ? AddEntry(rewardEndModel, *contentLayout) : AddEntry(rewardModel, *contentLayout);
    object.Set(dataList[objList.size()]);
    object.SetProgress(std::max(Progress(index, stars), index == 0 ? leastFirstFill : 0));
    objList.push_back(&object);
}

void UIStarReward::PlayTrack(int firstIndex, int oldStar, int newStar, Items receiveItems) {
    constexpr float stepSeconds = 0.5f;
    panelCanvasGroup->SetBlocksRaycasts(false);
    sequence = NewSequence();
    sequence.SetOwner(this);
    auto scrollTo = [this](float position) { scroll->SetNormalizedPosition(Axis::Horizontal, position); };
    // For milestones 10, 20 and 30, going from 5 to 25 stars gives the ratios 2.5, 1.5 and 0.5.
    // The counter runs to 10, 20 and 25, and the last ratio ends the loop.
    for (int index = firstIndex; oldStar < newStar && oldStar < Milestone(LastIndex()); ++index) {
        auto& object = objList.at(std::size_t(index));
        float ratio = Progress(index, newStar);
        int reached = ratio >= 1 ? Milestone(index) : newStar;
        Action<> onStart(this, [object] {
            object->SetProgressMark();
            Game::PlayOneShotSFX("sou_034");
        });
        sequence.Join(object->PlayProgress(ratio, stepSeconds).SetEase(Ease::OutQuart).OnStart(onStart));
        sequence.Join(TweenBetween(this, oldStar, reached, stepSeconds, &UIStarReward::ShowCount));
        oldStar = reached;
        if (ratio < 1) break;
        sequence.AppendCall({this, [object] { object->PlayGetItem(); }}).AppendGap(StoryRewardItem::stampSeconds);
        sequence.Append(
            TweenBetween(this, GetScrollPosition(index), GetScrollPosition(index + 1), 0.3, scrollTo).SetEase(Ease::OutQuart));
    }
    sequence.OnComplete({this, [this, items = std::move(receiveItems)] { ShowReceived(items); }});
}

void UIStarReward::ShowReceived(const Items& items) {
    panelCanvasGroup->SetBlocksRaycasts(true);
    SetShown(skipBtn, false);
    if (!items.empty()) OpenRewardPopup("1812", "", items, true);  // star rewards
}

void UIStarReward::ShowCount(int stars) { progressMark->Count->SetText(ToText(stars)); }

int UIStarReward::FirstIndexFrom(int stars) const {
    int index = 0;
    while (index < LastIndex() && Milestone(index) < stars) ++index;
    return index;
}

// Not clamped: between milestones 10 and 20, 15 stars give 0.5, 5 give -0.5 and 35 give 2.5. Equal
// milestones would divide by zero, so they count as full or empty.
float UIStarReward::Progress(int index, int stars) const {
    int start = Milestone(index - 1), span = Milestone(index) - start;
    if (span <= 0) return stars >= start ? 1 : 0;
    return float(stars - start) / float(span);
}

// Aims the right edge of the entry at the middle of the screen. With entries 200 wide, padding 50,
// screen 1000 and content 3050, index 5 gives 750 / 2050, about 0.37.
float UIStarReward::GetScrollPosition(int index) const {
    int screenWidth = ToInt(ScreenPixels().x);
    float range = ContentWidth() - float(screenWidth);
    if (range == 0) return 0;
    float offset = rewardModel->rt->Size().x * float(index + 1) - float(screenWidth / 2) + contentLayout->Padding().x;
    return std::clamp(offset / range, 0.f, 1.f);
}

}  // namespace game
