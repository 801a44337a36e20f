/*
 * Keeps the open screens in one list and derives drawing, touches, music and the need for the
 * scene from it. Push, ReplaceTop and Remove change the list and set sorting orders at once, while
 * requests to hide something are only recorded. Drawing, touches and music follow when Update
 * walks the list. An entry whose screen was destroyed stays as a null reference until Push or
 * Update erases it, so code that runs in between has to check for null.
 */
#include "framework/ui/screen_stack.h"

#include "framework/core/audio/audio_manager.h"
#include "framework/core/engine.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/ui/canvas.h"

namespace Norvane {
namespace {

constexpr int ordersPerScreen = 100;      // sorting orders
constexpr int highestScreenOrder = 8900;  // below the loading image, the news ticker and the alarms
constexpr int lowestBoxOrder = 10100;     // above them
constexpr float musicFade = 1;            // seconds

bool IsBox(const UICanvasBase& screen) { return screen.Layer() != ScreenLayer::Screen; }

}  // namespace

UICanvasBase* ScreenStack::Top() const { return open.empty() ? nullptr : open.back().screen.get(); }

bool ScreenStack::Contains(const UICanvasBase& screen) const {
    return std::ranges::any_of(open, [&](auto& entry) { return entry.screen.get() == &screen; });
}

std::vector<Ref<UICanvasBase>> ScreenStack::Screens() const {
    std::vector<Ref<UICanvasBase>> screens;
    for (auto& entry : open)
        if (entry.screen) screens.push_back(entry.screen);
    return screens;
}

std::vector<ScreenStack::Entry>::iterator ScreenStack::Find(const UICanvasBase& screen) {
    return std::ranges::find_if(open, [&](auto& entry) { return entry.screen.get() == &screen; });
}

void ScreenStack::Push(UICanvasBase& screen) {
    // The lines below dereference the entries, so destroyed screens go first.
    std::erase_if(open, [](auto& entry) { return !entry.screen; });
    auto layer = screen.Layer();
    auto above = std::ranges::find_if(open, [=](auto& entry) { return entry.screen->Layer() > layer; });
    // One step above the highest screen of the same or a lower layer: with screens at 0 and 100
    // the new one gets 200.
    int order = above == open.begin() ? 0 : std::prev(above)->screen->InitialOrderInLayer() + ordersPerScreen;

    Entry entry;
    entry.screen = &screen;
    entry.music = screen.Music();
    // A reopened screen keeps its entry, and with it its music and cover.
    if (auto before = Find(screen); before != open.end()) {
        entry = std::move(*before);
        // Erasing shifts what follows and invalidates the iterator, so the place is corrected and
        // held as an index. Raising the second of three screens, it goes from 3 to 2, behind the
        // two that remain.
        if (before < above) --above;
        auto index = above - open.begin();
        open.erase(before);
        above = open.begin() + index;
    }
    open.insert(above, std::move(entry));
    if (!IsBox(screen) && order <= highestScreenOrder) {
        screen.UpdateOrderInLayer(order);
        return;
    }
    // Raising open screens over and over takes their orders ever higher, so at the limit they start again from 0.
    order = IsBox(screen) ? lowestBoxOrder : 0;
    // The new screen is already in the list and gets its number here too: two boxes get 10100 and
    // 10200.
    for (auto& other : open) {
        if (IsBox(*other.screen) != IsBox(screen)) continue;
        other.screen->UpdateOrderInLayer(order);
        order += ordersPerScreen;
    }
}

UICanvasBase* ScreenStack::ReplaceTop(UICanvasBase& by) {
    auto isReplaceable = [&](auto& entry) { return entry.screen && entry.screen->Layer() <= by.Layer(); };
    if (std::ranges::count_if(open, isReplaceable) < 2) return nullptr;
    Ref<UICanvasBase> replaced = std::ranges::find_if(open.rbegin(), open.rend(), isReplaceable)->screen;
    if (replaced == &by) return nullptr;
    // Taken out first, so that it cannot be in the list twice. This moves entries, so the replaced
    // one is searched for afterwards.
    Remove(by);
    by.UpdateOrderInLayer(replaced->InitialOrderInLayer());
    Find(*replaced)->screen = &by;
    std::ranges::replace(listMainCameraCounter, replaced, Ref<UICanvasBase>(&by));
    return replaced.get();
}

void ScreenStack::Remove(const UICanvasBase& screen) {
    SetHidesScene(screen, false);
    if (auto found = Find(screen); found != open.end()) open.erase(found);
}

void ScreenStack::Clear() {
    open.clear();
    listMainCameraCounter.clear();
    music.clear();
    isBoxOpen = false;
}

void ScreenStack::SetHiddenBehindTop(const UICanvasBase& screen, bool hidden) {
    auto found = Find(screen);
    if (found == open.end()) return;
    if (!hidden) found->cover = nullptr;
    // A cover that is still open above is kept, so a repeated call does not move on to a newer
    // top.
    if (!hidden || IsOpenAbove(found->cover, std::size_t(found - open.begin()))) return;
    auto isInLayer = [&](auto& entry) { return entry.screen && entry.screen->Layer() <= screen.Layer(); };
    // The search always succeeds, as the screen itself matches. If it is the topmost match it
    // becomes its own cover, which is never found above it, so it stays drawn.
    found->cover = std::ranges::find_if(open.rbegin(), open.rend(), isInLayer)->screen;
}

void ScreenStack::SetHidesScene(const UICanvasBase& screen, bool hides) {
    // Erasing first keeps a screen from being listed twice.
    std::erase_if(listMainCameraCounter, [&](auto& other) { return !other || other.get() == &screen; });
    if (auto found = Find(screen); hides && found != open.end()) listMainCameraCounter.push_back(found->screen);
}

bool ScreenStack::IsOpenAbove(const Ref<UICanvasBase>& cover, std::size_t index) const {
    return cover &&
           std::any_of(open.begin() + std::ptrdiff_t(index) + 1, open.end(), [&](auto& entry) { return entry.screen == cover; });
}

void ScreenStack::Update(bool isCapturing) {
    std::erase_if(open, [](auto& entry) { return !entry.screen; });
    bool isCovered = false;
    std::string_view wanted;
    needsScene = true;
    isBoxOpen = !open.empty() && IsBox(*Top());
    // From the top down, because a screen can only be covered by those above it.
    for (auto i = open.size(); i-- > 0;) {
        auto& entry = open[i];
        auto& canvas = entry.screen->Canvas();
        bool isDrawn = !isCovered && !IsOpenAbove(entry.cover, i);
        if (canvas.Enabled() != isDrawn && (isDrawn || !isCapturing)) canvas.SetEnabled(isDrawn);
        canvas.SetTakesTouches(i + 1 == open.size());
        // A screen that is not drawn itself cannot hide the scene.
        if (isDrawn && std::ranges::count(listMainCameraCounter, entry.screen)) needsScene = false;
        if (isDrawn && entry.screen->HidesScreensBelow()) isCovered = true;
        // The topmost screen with a music name decides, even if it is not drawn.
        if (wanted.empty()) wanted = entry.music;
    }
    PlayMusic(wanted);
}

// The scene's own music stays in the track's history below that of the screens.
void ScreenStack::PlayMusic(std::string_view wanted) {
    // Update comes here every frame, and the same name must not start the track again.
    if (wanted == music) return;
    auto before = std::exchange(music, wanted);
    if (!music.empty()) Engine::AudioManager()->PlayAudio("BGM", music, musicFade);
    if (!before.empty()) Engine::AudioManager()->ForgetAudio("BGM", before, musicFade);
}

// With the name gone, no later change makes PlayMusic forget this track.
void ScreenStack::LeaveMusicPlaying() { music.clear(); }

}  // namespace Norvane
