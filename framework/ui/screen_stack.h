// The open screens in drawing order. Whatever depends on that order is derived here in one place: which screens are drawn, which
// one takes touches, which music plays, and whether the scene is rendered.
#pragma once
#include <string>
#include <vector>
#include "framework/forward.h"
#include "runtime/base/entity.h"

namespace Norvane {

// A screen stays above those of the layers before its own, whenever they open.
enum class ScreenLayer { Screen, Message, Error, Restart };

class ScreenStack {
public:
    UICanvasBase* Top() const;
    bool Contains(const UICanvasBase& screen) const;
    std::vector<Ref<UICanvasBase>> Screens() const;  // the last is on top

    void Push(UICanvasBase& screen);  // an open screen is raised
    // The new screen inherits what the replaced one requested. Returns null if there is nothing below to return to.
    UICanvasBase* ReplaceTop(UICanvasBase& by);
    void Remove(const UICanvasBase& screen);
    void Clear();

    // Such a screen is not drawn until the one that is on top now has closed.
    void SetHiddenBehindTop(const UICanvasBase& screen, bool hidden);
    void SetHidesScene(const UICanvasBase& screen, bool hides);

    // Call it after each change, and once a frame: a screen may fade. A capture in progress still needs what would be hidden.
    void Update(bool isCapturing);
    bool NeedsScene() const { return needsScene; }
    bool IsBoxOpen() const { return isBoxOpen; }
    void LeaveMusicPlaying();  // until the next scene replaces it

private:
    struct Entry {
        Ref<UICanvasBase> screen;
        std::string music;
        Ref<UICanvasBase> cover;
    };
    std::vector<Entry>::iterator Find(const UICanvasBase& screen);
    bool IsOpenAbove(const Ref<UICanvasBase>& cover, std::size_t index) const;
    void PlayMusic(std::string_view wanted);

    std::vector<Entry> open;                               // the last is on top
    std::vector<Ref<UICanvasBase>> listMainCameraCounter;  // those that hide the scene
    std::string music;                                     // the one that a screen requested
    bool needsScene = true, isBoxOpen = false;
};

}  // namespace Norvane
