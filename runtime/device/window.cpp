#include "runtime/device/window.h"

#include "runtime/device/application.h"
#include "runtime/device/device.h"
#include "runtime/device/orientation.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/input/input.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/input_field.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <chrono>
#include <thread>

namespace rt {
namespace {

using namespace std::chrono;

KeyCode KeyOf(const SDL_Keysym& key) {
    if (key.mod & (KMOD_CTRL | KMOD_GUI)) switch (key.sym) {
            case SDLK_a: return KeyCode::SelectAll;
            case SDLK_c: return KeyCode::Copy;
            case SDLK_x: return KeyCode::Cut;
            case SDLK_v: return KeyCode::Paste;
        }
    switch (key.sym) {
        case SDLK_AC_BACK:
        case SDLK_ESCAPE: return KeyCode::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return KeyCode::Enter;
        case SDLK_BACKSPACE: return KeyCode::Backspace;
        case SDLK_DELETE: return KeyCode::Delete;
        case SDLK_LEFT: return KeyCode::Left;
        case SDLK_RIGHT: return KeyCode::Right;
        case SDLK_HOME: return KeyCode::Home;
        case SDLK_END: return KeyCode::End;
        default: return KeyCode::Other;
    }
}

// Without a usable display SDL silently selects a driver that shows nothing.
bool IsInvisibleFallback() {
    std::string_view driver = SDL_GetCurrentVideoDriver();
    const char* requested = SDL_getenv("SDL_VIDEODRIVER");
    return (driver == "offscreen" || driver == "dummy") && !(requested && *requested);
}

SystemLanguage PreferredLanguage() {
    auto language = SystemLanguage::Unknown;
    if (auto* locales = SDL_GetPreferredLocales()) {
        std::string tag = locales->language ? locales->language : "";
        if (locales->country) tag += std::string("-") + locales->country;
        language = LanguageOf(tag);
        SDL_free(locales);
    }
    return language;
}

}  // namespace

struct Window::State {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    steady_clock::time_point last = steady_clock::now();
    bool offscreen = false, hidden = false, isTextInputOn = false;
    int sinceComposed = 0;  // frames since a composition ended without its text arriving
    std::string clipboard, composing;
    std::vector<DeviceEvent> held;
    std::vector<SDL_FingerID> fingers;  // indexed by touch id

    ~State() {
        SetWindowVisible(true);
        StopDrawing();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
    }

    Vector2 Pixels() const {
        int w, h;
        SDL_GL_GetDrawableSize(window, &w, &h);
        return {float(w), float(h)};
    }
    // SDL reports points from the upper left; positions map to pixel centers.
    float Density() const {
        int w, h;
        SDL_GetWindowSize(window, &w, &h);
        return Pixels().x / float(std::max(w, 1));
    }
    Vector2 PixelAt(int x, int y) const {
        float k = Density();
        return {(float(x) + 0.5f) * k, Pixels().y - (float(y) + 0.5f) * k};
    }

    int TouchOf(SDL_FingerID finger) {
        auto place = std::ranges::find(fingers, finger);
        if (place == fingers.end()) place = std::ranges::find(fingers, noFinger);
        if (place == fingers.end()) place = fingers.insert(place, finger);
        *place = finger;
        return int(place - fingers.begin());
    }
    void Finger(const SDL_TouchFingerEvent& e) {
        int touch = TouchOf(e.fingerId);
        auto kind = e.type == SDL_FINGERDOWN ? DeviceEvent::Press
                    : e.type == SDL_FINGERUP ? DeviceEvent::Release
                                             : DeviceEvent::Move;
        Input::Send({kind, touch, Vector2{e.x, 1 - e.y} * Pixels()});
        if (e.type == SDL_FINGERUP) fingers[std::size_t(touch)] = noFinger;
    }
    static constexpr SDL_FingerID noFinger = -1;

    // A space or Enter that ends a composition arrives before the composed text, so it is held back.
    void Typed(DeviceEvent e) {
        if (!composing.empty()) {
            held.push_back(std::move(e));
            return;
        }
        bool text = e.kind == DeviceEvent::Text;
        Input::Send(std::move(e));
        if (text) SendHeld();
    }
    void Compose(const char* text) {
        sinceComposed = !composing.empty() && !*text;
        composing = text;
        Input::Send({.kind = DeviceEvent::Composing, .text = text});
        if (!sinceComposed) SendHeld();
    }
    void SendHeld() {
        sinceComposed = 0;
        for (auto& e : std::exchange(held, {})) Input::Send(std::move(e));
    }

    // X11 does not report other programs' changes, so the clipboard is read when it is needed.
    void ReadClipboard() {
        if (char* text = SDL_GetClipboardText()) {
            Input::clipboard = clipboard = text;
            SDL_free(text);
        }
    }

    void Handle(const SDL_Event& e);
    void Handle(const SDL_WindowEvent& e);
    void Follow();
};

Window::Window(const std::string& title, Vector2 size) : state(std::make_unique<State>()) {
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // otherwise compositions are cut at 31 bytes
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // otherwise every touch is also a mouse press
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_Init(SDL_INIT_VIDEO) < 0) throw std::runtime_error(std::string("Cannot open a window: ") + SDL_GetError());
    if (IsInvisibleFallback()) throw std::runtime_error("Cannot open a window: no display is available (check DISPLAY)");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_LoadLibrary(nullptr);  // never unloaded: drivers do not handle that well
    state->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y),
                                     SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    state->context = state->window ? SDL_GL_CreateContext(state->window) : nullptr;
    if (!state->context) throw std::runtime_error(std::string("Cannot create a GL context: ") + SDL_GetError());
    state->offscreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();  // on by default, and the IME would swallow the game's keys
    StartDrawing();
    SetScreen(state->Pixels());

    auto& device = ThisDevice();
    device.graphics = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    float dpi = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(state->window), &dpi, nullptr, nullptr) == 0 && dpi > 0) device.dpi = dpi;
    device.model = SDL_GetPlatform();
    device.language = PreferredLanguage();
    device.hasBrowser = true;
}

Window::~Window() = default;

void Window::State::Handle(const SDL_WindowEvent& e) {
    switch (e.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: SetScreen(Pixels()); break;
        case SDL_WINDOWEVENT_EXPOSED: RestoreWindow(); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: Application::SetFocused(true); break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            Input::CancelTouches();
            Application::SetFocused(false);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            hidden = true;
            SetWindowVisible(false);
            Application::SetPaused(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            hidden = false;
            SetWindowVisible(true);
            RestoreWindow();
            Application::SetPaused(false);
            break;
    }
}

void Window::State::Handle(const SDL_Event& e) {
    switch (e.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (e.button.button != SDL_BUTTON_LEFT) break;
            Input::Send(
                {e.type == SDL_MOUSEBUTTONDOWN ? DeviceEvent::Press : DeviceEvent::Release, 0, PixelAt(e.button.x, e.button.y)});
            break;
        case SDL_MOUSEMOTION: Input::Send({DeviceEvent::Move, 0, PixelAt(e.motion.x, e.motion.y)}); break;
        case SDL_MOUSEWHEEL:
            Input::Send({DeviceEvent::Wheel, 0, PixelAt(e.wheel.mouseX, e.wheel.mouseY), {e.wheel.preciseX, e.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: Finger(e.tfinger); break;
        case SDL_TEXTINPUT: Typed({.kind = DeviceEvent::Text, .text = e.text.text}); break;
        case SDL_TEXTEDITING: Compose(e.edit.text); break;
        case SDL_TEXTEDITING_EXT:
            Compose(e.editExt.text);
            SDL_free(e.editExt.text);
            break;
        case SDL_KEYDOWN: {
            auto key = KeyOf(e.key.keysym);
            if (key == KeyCode::Other || (key == KeyCode::Escape && e.key.repeat)) break;
            if (key == KeyCode::Paste) ReadClipboard();
            Typed({.kind = DeviceEvent::KeyDown, .key = key, .shift = (e.key.keysym.mod & KMOD_SHIFT) != 0});
            break;
        }
        case SDL_WINDOWEVENT: Handle(e.window); break;
        case SDL_QUIT: Application::Quit(); break;
    }
}

// Applies the settings that the game changed since the last frame.
void Window::State::Follow() {
    auto& device = ThisDevice();
    if (Input::clipboard != clipboard) SDL_SetClipboardText((clipboard = Input::clipboard).c_str());
    if (device.sleeps && !SDL_IsScreenSaverEnabled()) SDL_EnableScreenSaver();
    if (!device.sleeps && SDL_IsScreenSaverEnabled()) SDL_DisableScreenSaver();

    auto* field = InputField::Focused();
    if (field && !isTextInputOn) SDL_StartTextInput();
    if (!field && isTextInputOn) SDL_StopTextInput();
    isTextInputOn = field != nullptr;
    if (!field) return;
    // Position the IME window.
    Rect area = field->ScreenArea();
    float k = Density();
    SDL_Rect place{int(area.x / k), int((Pixels().y - area.Max().y) / k), int(area.width / k), int(area.height / k)};
    SDL_SetTextInputRect(&place);
}

namespace {

// The arrow keys tilt the device. Only a change is passed on, so that a script can tilt it too.
void FollowArrowKeys() {
    static Vector2 before;
    const Uint8* keys = SDL_GetKeyboardState(nullptr);
    Vector2 direction{float(keys[SDL_SCANCODE_RIGHT] - keys[SDL_SCANCODE_LEFT]),
                      float(keys[SDL_SCANCODE_UP] - keys[SDL_SCANCODE_DOWN])};
    if (std::exchange(before, direction) != direction) DeviceOrientationState().Tilt(direction);
}

}  // namespace

void Window::Poll() {
    state->Follow();
    for (SDL_Event e; SDL_PollEvent(&e);) state->Handle(e);
    FollowArrowKeys();
    if (state->sinceComposed) ++state->sinceComposed;
    if (state->sinceComposed > 5) state->SendHeld();  // the composition was cancelled
}

void Window::Present(bool changed) {
    if (!changed) return;
    SDL_GL_SwapWindow(state->window);  // may wait for vsync
    if (state->offscreen) glFinish();  // otherwise frames would queue up, as no display takes them
}

void Window::WaitForNextFrame(bool hurry) {
    double rate = state->hidden ? 10 : hurry ? 500 : std::clamp(ThisDevice().frameRate, 1., 1000.);
    const microseconds frame(int(1e6 / rate));
    auto now = steady_clock::now();
    if (now - state->last > frame * 9 / 10) {  // vsync waited, or the frame was slow
        state->last = now;
    } else {
        state->last += frame;
        std::this_thread::sleep_until(state->last);
    }
}

void ShowSystemMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

}  // namespace rt
