// Awaitables for the coroutines of screens.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Lets a coroutine wait for a callback:  Completion closed; window.Open(closed.Callback()); co_await closed.Wait();
// The wait also ends if the callback can no longer come, because its last copy has been released. IsSet is false then.
class Completion : public Entity {
public:
    void Set() { done = true; }
    bool IsSet() const { return done; }
    bool IsOver() const { return done || (isHandedOut && callback.expired()); }
    Action<> Callback() {
        auto held = callback.lock();
        if (!held) callback = held = MakeShared<bool>();
        isHandedOut = true;
        return {this, [this, held] { Set(); }};
    }
    auto Wait() {
        return Until([this] { return IsOver(); });
    }

private:
    bool done = false, isHandedOut = false;
    std::weak_ptr<bool> callback;
};

// Awaits a screen, retrying while another request for it is pending. Yields null if it cannot be loaded.
template <class Screen> class [[nodiscard]] FetchScreen final : public Wait {
public:
    FetchScreen() = default;
    Ref<Screen> await_resume() const { return screen; }

private:
    bool Ready() override {
        auto& screens = Game::UIManager();
        if (!requested)
            requested = screens.GetUICanvas<Screen>(Screen::AssetName, {&owner, [this](Screen& loaded) { screen = &loaded; }});
        return screen || (requested && !screens.IsUiLoading());
    }

    Entity owner;
    Ref<Screen> screen;
    bool requested = false;
};

// Awaits a message box with confirm and cancel. Yields true for confirm.
class [[nodiscard]] Confirmation final : public Wait {
public:
    template <class... T> explicit Confirmation(std::string_view messageId, const T&... arguments) {
        Game::ShowMessageBox(messageId, confirmed.Callback(), cancelled.Callback(), arguments...);
    }
    bool await_resume() const { return confirmed.IsSet(); }

private:
    bool Ready() override { return confirmed.IsSet() || cancelled.IsSet() || (confirmed.IsOver() && cancelled.IsOver()); }

    Completion confirmed, cancelled;
};

}  // namespace game
