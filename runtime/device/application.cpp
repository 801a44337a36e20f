/*
 * Keeps the paused, focused and quit flags and raises the lifecycle events when they change. The
 * window or a test sets the flags, and Clear returns everything to its initial state.
 */
#include "runtime/device/application.h"

#include "runtime/base/log.h"
#include "runtime/device/device.h"
#include "runtime/device/orientation.h"
#include "runtime/device/services.h"

#include <SDL.h>

namespace rt {
namespace {

struct State {
    bool paused = false, focused = true, quit = false;
} state;

bool MayOpen(const std::string& address) {
    static constexpr std::string_view schemes[] = {"http://", "https://", "market://"};
    return std::ranges::any_of(schemes, [&](auto scheme) { return address.starts_with(scheme); }) &&
           std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 127; });
}

}  // namespace

void Application::Quit() {
    // The flag is set before the event is raised, so a handler that calls Quit again does not
    // start a second round.
    if (!std::exchange(state.quit, true)) onQuit.RaiseGuarded();
}
bool Application::HasQuit() { return state.quit; }

void Application::SetPaused(bool on) {
    if (std::exchange(state.paused, on) != on) onPause.RaiseGuarded(on);
}
void Application::SetFocused(bool on) {
    if (std::exchange(state.focused, on) != on) onFocus.RaiseGuarded(on);
}

bool Application::OpenAddress(const std::string& address) {
    if (!MayOpen(address)) {
        LogWarning("not an address to open: " + address);
        return false;
    }
    auto& device = ThisDevice();
    // Recorded even without a browser, where the call still succeeds; a refused address never gets
    // this far.
    device.openedAddress = address;
    if (!device.hasBrowser) return true;
    // Passes the URL as a separate argument, without a shell.
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    LogWarning("the system does not open " + address + ": " + SDL_GetError());
    return false;
}

void Application::Clear() {
    state = {};
    onPause.Clear();
    onFocus.Clear();
    onQuit.Clear();
    ThisDevice() = {};
    DeviceOrientationState() = {};
    ClearServices();
}

}  // namespace rt
