// Scope guards for the global switches that a flow turns on. The switch is restored when the guard is destroyed, so an
// exception or a stopped coroutine cannot leave the game blocked.
//
//   Routine UIExample::Claim() {
//       ScopedScreenLock lock(*this);
//       auto response = co_await ServerAPI::RequestGetDailyReward.SendAsync({});
//       ...
//   }
//
// Guards of one switch may overlap and end in any order. To hold a switch across callbacks, keep a ScopedSwitch member and
// assign a guard to it, or let the callback capture a shared guard: it also ends if the callback is dropped. A restart resets the
// switches itself and disarms all guards.
#pragma once
#include <cstdint>
#include <functional>
#include "framework/ui/ui_canvas.h"
#include "game/shell/facade/game_boxes.h"

namespace game {

class [[nodiscard]] ScopedSwitch {
public:
    ScopedSwitch() = default;
    ScopedSwitch(ScopedSwitch&& other) noexcept : id(std::exchange(other.id, 0)) {}
    ScopedSwitch& operator=(ScopedSwitch&& other) noexcept;
    ~ScopedSwitch() { Release(); }

    void Release();  // restores the switch now
    void Keep();     // leaves the switch as it is

protected:
    // Registers the guard. `key` identifies the switch; `restore` runs once no newer guard holds it.
    void Hold(const void* key, std::function<void()> restore);
    // For on/off switches: `turnOff` runs when the last guard of the switch ends.
    void HoldFlag(const void* key, std::function<void()> turnOff);
    void HoldInput(bool isOn);

private:
    std::uint64_t id = 0;
};

// Shows the connecting indicator. Commands show and hide it themselves, so a response also hides a guard's indicator.
struct [[nodiscard]] ScopedConnecting : ScopedSwitch {
    explicit ScopedConnecting(std::string_view message = "", EConnectingAnchor anchor = EConnectingAnchor::Center);
};

// Disables all input.
struct [[nodiscard]] ScopedInputOff : ScopedSwitch {
    ScopedInputOff();
};

// Enables input inside a flow that keeps it off, for a window that needs the player.
struct [[nodiscard]] ScopedInputOn : ScopedSwitch {
    ScopedInputOn();
};

// Locks the open screens, while the scene takes input.
struct [[nodiscard]] ScopedScreensOff : ScopedSwitch {
    ScopedScreensOff();
};

// Enables input at once, unlocks every open screen, and disarms the guards above: for error boxes and for code that hands over
// to the player.
void EnableInput();

// Locks one screen or panel. It may be destroyed before the guard.
struct [[nodiscard]] ScopedScreenLock : ScopedSwitch {
    explicit ScopedScreenLock(IUICanvas& screen);
};

// Sets the global time scale, and restores the previous one.
struct [[nodiscard]] ScopedTimeScale : ScopedSwitch {
    explicit ScopedTimeScale(float scale);
};

// Pauses game time.
struct [[nodiscard]] ScopedPause : ScopedSwitch {
    ScopedPause();
};

// Defers experience and level-up notices; see Game::DelayShowNotice.
struct [[nodiscard]] ScopedDelayNotice : ScopedSwitch {
    ScopedDelayNotice();
};

// Keeps a running tutorial from starting its next step; see TutorialManager::ForceWait.
struct [[nodiscard]] ScopedTutorialWait : ScopedSwitch {
    ScopedTutorialWait();
};

}  // namespace game
