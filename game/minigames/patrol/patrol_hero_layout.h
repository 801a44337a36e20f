// One slot on the patrol screen: its heroes, state, elapsed time and output so far.
#pragma once
#include "game/minigames/patrol/patrol_widgets.h"

namespace game {

// A slot's view, bound to a record by Set and driven by its own one-second routine and the slot's
// timers. The owner supplies the click handler and onStateChanged.
class PatrolHeroLayout : public Component {
    COMPONENT(PatrolHeroLayout, Component)
    FIELDS(patrolBannerGroup, patrolBanner, patrolStateSprites, patrolHeroRoot, patrolHeroSample, patrolStateImg, patrolStateText,
           patrolProgressText, patrolRewardIcon, patrolRewardText, assignButton, button, prompt)

public:
    struct PatrolTime {
        std::int64_t elapsed, max;  // seconds; `elapsed` is within 0 and `max`
    };

    static bool CheckPatrolLayoutPrompt(PromptNode& node);
    // Relies on the order of the enum: Middle and whatever ranks above it count as collectable.
    static bool IsCollectable(const PlayerPatrolData& patrol) { return patrol.GetPatrolState() >= EPatrolState::Middle; }

    // Needs a record, so it must not be called before Set.
    int Index() const { return playerPatrolData->index; }
    void Set(Shared<PlayerPatrolData> patrol);
    void Refresh();
    void UpdateState();
    void SetEvents(Action<PatrolHeroLayout&> onClicked) { onButtonClicked = std::move(onClicked); }
    void AssignPatrolTutorial();
    PatrolTime GetPatrolTime() const;

    // Runs at the end of each UpdateState, even if the state has stayed the same.
    Action<> onStateChanged;

protected:
    void Awake() override;

private:
    // Moves the prompt and the timer handlers to another record without redrawing, which is left
    // to the caller.
    void Follow(Shared<PlayerPatrolData> patrol);
    void OnTimerCompleted(RealTimer&) { UpdateState(); }
    Routine FollowProgress();
    void ShowProgress();

    Ref<PatrolBannerGroup> patrolBannerGroup;
    Ref<Image> patrolBanner, patrolStateImg;
    std::array<SpritePtr, 2> patrolStateSprites;  // not collectable, collectable
    Ref<RectTransform> patrolHeroRoot;
    Ref<PatrolHero> patrolHeroSample;
    Ref<NorvaneText> patrolStateText, patrolProgressText, patrolRewardText;
    Ref<ItemIcon> patrolRewardIcon;
    Ref<NorvaneButton> assignButton, button;
    Ref<NorvanePrompt> prompt;  // optional

    Shared<PlayerPatrolData> playerPatrolData;
    Action<PatrolHeroLayout&> onButtonClicked;
    // The state at the last UpdateState; FollowProgress compares the record with it.
    EPatrolState shownState{};
    std::optional<std::pair<std::int64_t, int>> shownProgress;  // the elapsed seconds and the player's level
    // Starts below zero so that a first output of 0 is still written.
    int currentOutput = -1;
};

}  // namespace game
