#include "game/shell/scoped_switches.h"

#include "framework/core/time/time_manager.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {
namespace {

struct Holder {
    std::uint64_t id;
    const void* key;
    std::function<void()> restore;
};
PerSession<std::vector<Holder>> holders;  // oldest first
std::uint64_t lastId = 0;

// Only their addresses are used.
char connectingKey, inputKey, screensKey, timeScaleKey, pauseKey, delayNoticeKey, tutorialWaitKey;

// As the flows want it. EventSystem::enabled would not do, because an open message box enables input too.
PerSession<bool> isInputOn{true};

void SetInput(bool isOn) {
    isInputOn = isOn;
    Game::UIManager().SetEventSystem(isOn);
}

// Removes a holder and returns its restore function. If a newer guard holds the same switch, that one inherits the function.
std::function<void()> Remove(std::uint64_t id) {
    auto found = std::ranges::find(*holders, id, &Holder::id);
    if (found == holders->end()) return {};
    auto holder = std::move(*found);
    auto following = holders->erase(found);
    auto newer = std::ranges::find(following, holders->end(), holder.key, &Holder::key);
    if (newer == holders->end()) return holder.restore;
    newer->restore = std::move(holder.restore);
    return {};
}

}  // namespace

ScopedSwitch& ScopedSwitch::operator=(ScopedSwitch&& other) noexcept {
    if (this == &other) return *this;
    Release();
    id = std::exchange(other.id, 0);
    return *this;
}

void ScopedSwitch::Hold(const void* key, std::function<void()> restore) {
    id = ++lastId;
    holders->push_back({id, key, std::move(restore)});
}

void ScopedSwitch::HoldFlag(const void* key, std::function<void()> turnOff) {
    bool isHeld = std::ranges::count(*holders, key, &Holder::key) > 0;
    Hold(key, isHeld ? nullptr : std::move(turnOff));
}

void ScopedSwitch::Release() {
    if (!id) return;
    try {
        if (auto restore = Remove(std::exchange(id, 0))) restore();
    } catch (const std::exception& e) { LogError(e.what()); }  // called from the destructor
}

void ScopedSwitch::Keep() { Remove(std::exchange(id, 0)); }

ScopedConnecting::ScopedConnecting(std::string_view message, EConnectingAnchor anchor) {
    HoldFlag(&connectingKey, [] { Game::Connecting(false); });
    Game::Connecting(true, message, anchor);
}

void ScopedSwitch::HoldInput(bool isOn) {
    Hold(&inputKey, [wasOn = *isInputOn] {
        if (wasOn || *isInputOn) SetInput(wasOn);
    });
    SetInput(isOn);
}

ScopedInputOff::ScopedInputOff() { HoldInput(false); }

ScopedInputOn::ScopedInputOn() { HoldInput(true); }

ScopedScreensOff::ScopedScreensOff() {
    HoldFlag(&screensKey, [] { Game::UIManager().SetEventSystem(true, /*isOnlyUi=*/true); });
    Game::UIManager().SetEventSystem(false, /*isOnlyUi=*/true);
}

void EnableInput() {
    std::erase_if(*holders, [](auto& holder) { return holder.key == &inputKey || holder.key == &screensKey; });
    SetInput(true);
}

ScopedScreenLock::ScopedScreenLock(IUICanvas& screen) {
    HoldFlag(&screen, [locked = Ref<IUICanvas>(&screen)] {
        if (locked) locked->Unlock();
    });
    screen.Lock();
}

ScopedTimeScale::ScopedTimeScale(float scale) {
    auto& time = *Engine::TimeManager();
    Hold(&timeScaleKey, [previous = time.GlobalTimeScale()] { Engine::TimeManager()->SetGlobalTimeScale(previous); });
    time.SetGlobalTimeScale(scale);
}

ScopedPause::ScopedPause() {
    HoldFlag(&pauseKey, [] { Engine::TimeManager()->Resume(); });
    Engine::TimeManager()->Pause();
}

ScopedDelayNotice::ScopedDelayNotice() {
    HoldFlag(&delayNoticeKey, [] { Game::SetDelayNotice(false); });
    Game::SetDelayNotice(true);
}

ScopedTutorialWait::ScopedTutorialWait() {
    HoldFlag(&tutorialWaitKey, [] { TutorialManager::ForceWait = false; });
    TutorialManager::ForceWait = true;
}

}  // namespace game
