// A text that counts down to the next world war item, and is hidden while no timer runs.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

ENUM(eWorldWarItemTimerType, BATTLE, OUT)

class WorldWarItemTimerDisplay : public Component {
    COMPONENT(WorldWarItemTimerDisplay, Component)
    FIELDS(timerType, displayText)

public:
    void OnTimerStart(const EventArguments&) { FollowTimer(); }
    void OnTimerEnd(const EventArguments&);
    void OnTimerUpdate(RealTimer& timer);
    void OnTimerComplete(RealTimer& timer);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool IsBattle() const { return timerType == eWorldWarItemTimerType::BATTLE; }
    EUIEvent StartEvent() const { return IsBattle() ? EUIEvent::WorldWarBattleTimerStart : EUIEvent::WorldWarPutTimerStart; }
    EUIEvent EndEvent() const { return IsBattle() ? EUIEvent::WorldWarBattleTimerEnd : EUIEvent::WorldWarPutTimerEnd; }
    Shared<RealTimer> CurrentTimer() const { return IsBattle() ? Game::WorldWarDefenceTimer() : Game::WorldWarActiveTimer(); }
    void FollowTimer();

    eWorldWarItemTimerType timerType = eWorldWarItemTimerType::BATTLE;
    Ref<NorvaneText> displayText;  // on another object, because it is hidden
    std::string currentTimerKey;
    Subscriptions subscriptions;
};

}  // namespace game
