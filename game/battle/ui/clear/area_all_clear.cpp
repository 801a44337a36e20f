/*
 * Celebrates a cleared chapter on a panel and, for an event chapter, with a banner of its name as
 * well. OnEnable plays the panel in and unlocks the close button after a pause. A tap then either
 * loads the world map or, for an event chapter, calls onStayOnMap, plays the panel out and goes on
 * to the reward bubble and the banner. Close ends that second path and calls onClosed.
 */
#include "game/battle/ui/clear/area_all_clear.h"

#include "game/maps/world_map_scene_argument.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"

namespace game {

REGISTER(WorldStageClear)
REGISTER(AreaAllClear)

void WorldStageClear::Play(Action<> completed) {
    onComplete = std::move(completed);
    GetObject().SetActive(true);
    StartRoutine(this, "play", IfRunning::Refuse, StopWhen::Destroyed, Perform());
}

Routine WorldStageClear::Perform() {
    Game::PlayOneShotSFX("sou_005");
    co_await Seconds(0.2);
    tween->PlayForward();
    co_await Seconds(2);
    tween->PlayBackward();
    co_await Seconds(0.2);
    GetObject().SetActive(false);
    onComplete();
}

void AreaAllClear::Open(Chapter clearedChapter, Action<> stayOnMap, Action<> closed) {
    chapter = std::move(clearedChapter);
    onStayOnMap = std::move(stayOnMap);
    onClosed = std::move(closed);
    GetObject().SetActive(true);
}

void AreaAllClear::OnEnable() {
    // The button stays off for the whole opening tween and 2 seconds more, so an early tap cannot
    // cut the panel short.
    closeBtn->Interactable = false;
    Game::PlayOneShotSFX("sou_029");
    Game::PlayOneShotSFX("sou_055");
    tweenPlayer->PlayForward(
        {this, [this] { StartRoutine(this, "wait", IfRunning::Refuse, StopWhen::Destroyed, EnableCloseButton()); }});
}

Routine AreaAllClear::EnableCloseButton() {
    co_await Seconds(2);
    closeBtn->Interactable = true;
}

void AreaAllClear::OnCloseButtonClicked(NorvaneEmptyButton&) {
    // A second tap during the closing tween would start the celebration twice.
    closeBtn->Interactable = false;
    if (chapter->Type != EMainStoryType::Collab) {
        OnReturnWorldMap();
        return;
    }
    onStayOnMap();
    tweenPlayer->PlayBackward({this, &AreaAllClear::CelebrateEventChapter});
}

void AreaAllClear::OnReturnWorldMap() {
    auto arguments = MakeShared<WorldMapSceneArgument>("ui_area_map", "");
    arguments->PlayUnlock = chapter->Type == EMainStoryType::Normal;
    Game::LoadScene(arguments);
}

void AreaAllClear::CelebrateEventChapter() {
    static constexpr auto rewardKey = "RECOVER_MAP_SUCCESS";
    Action<> close{this, &AreaAllClear::Close};
    bool showsBubble = UIGetRewardBubble::HasReward(rewardKey) &&
                       WithScreen<UIGetRewardBubble>([close](UIGetRewardBubble& bubble) { bubble.Open(rewardKey, close); });
    // Only one of the two gets `close`. With a bubble it goes there; without a reward, or when
    // WithScreen returns false, the banner closes the panel as it ends.
    PlayStageClear(*chapter, showsBubble ? Action<>() : close);
}

void AreaAllClear::PlayStageClear(const MainStoryData& mainstoryData, Action<> onComplete) {
    stageClear->SetStageName(mainstoryData.NameMsg());
    stageClear->Play(std::move(onComplete));
}

void AreaAllClear::Close() {
    GetObject().SetActive(false);
    onClosed();
}

}  // namespace game
