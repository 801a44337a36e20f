// The base of every screen. Others fetch a screen from the UI manager, fill it, and open it:
//
//   Engine::UIManager()->GetUICanvas<UIFriend>(UIFriend::AssetName, {this, &UIMenu::ShowFriends});
//   void UIMenu::ShowFriends(UIFriend& screen) { screen.Init(list); screen.Open({this, &UIMenu::Refresh}); }
#pragma once
#include <string>
#include <vector>
#include "framework/forward.h"
#include "framework/ui/screen_stack.h"
#include "framework/ui/ui_canvas.h"
#include "runtime/frame/routine.h"

namespace Norvane {

class UICanvasBase : public IUICanvas {
    COMPONENT(UICanvasBase, IUICanvas)
    FIELDS(useOpenTween, useCloseTween, listIgnoreSafeArea, bgmId, hidesScreensBelow)
    METHODS(GetBackButtonClick)

public:
    // A screen that is open already comes to the front. Its closing then runs the callbacks of both callers.
    void Open(Action<> onClosed = {}) override;
    // Replaces the top screen, which is hidden without a callback; this screen inherits its onClosed.
    virtual void ReplaceOpen();
    void Close() override;
    void CloseAtOnce();  // skips the tween, or the rest of it
    virtual void Destroy();
    void UpdateOrderInLayer(int initialOrderInLayer) override;  // also shifts the nested canvases and sorting groups
    int InitialOrderInLayer() const;
    virtual void Appear(float duration);
    virtual void Hide(float duration);

    // Only the most recently opened panel accepts input.
    virtual void OpenSubUI(IUICanvas& subCanvas, Action<> onClosed = {});
    virtual void CloseSubUI();
    IUICanvas* TopSubUI();
    void DropClosedSubUIs();  // including panels that closed themselves

    // Looks up a named command such as "open" or "close". Returns an empty action for an unknown name.
    virtual Action<> GetCommand(const std::string& command);
    void UseCommand(const std::string& command) { GetCommand(command)(); }

    virtual void GetBackButtonClick();
    bool AccessBackButton() const { return accessBackButton; }
    void EnableBackButton(bool enable) { accessBackButton = enable; }

    // Whether the scene keeps rendering while this screen is open.
    void SetMainCamera(bool enable);
    virtual ScreenLayer Layer() const { return ScreenLayer::Screen; }
    const std::string& Music() const { return bgmId; }
    bool HidesScreensBelow() const;  // once it has faded in
    // Keeps the screen clear of a notch; rectangles in listIgnoreSafeArea keep their position and size.
    virtual void ApplySafeArea();
    TweenPlayer* CanvasTween() const;

protected:
    void SetUp() override;
    void Awake() override;
    void Start() override;
    virtual void AfterOpen() { Unlock(); }

    // The steps of Open and Close, for subclasses that need to skip one.
    void EnterStack(Action<> closed);
    void Show();
    void PlayOpening();  // then AfterOpen
    void PlayClosing();  // then EndClose
    void EndClose();
    void LeaveStack();

    bool useOpenTween = true, useCloseTween = true;
    std::vector<Ref<RectTransform>> listIgnoreSafeArea;
    std::string bgmId;  // music played while it is open
    bool hidesScreensBelow = false;

private:
    void EndReplace(const Ref<UICanvasBase>& replaced);
    void Fade(float alpha, float duration);
    Routine SwitchMainCamera(bool enable);

    // The template's sorting orders of nested canvases and groups; they are offsets from the screen's order.
    template <class T> struct Sorted {
        Ref<T> what;
        int order;
    };
    std::vector<Sorted<CanvasLayer>> childrenCanvases;
    std::vector<Sorted<SortingGroup>> childrenSortingGroups;
    std::vector<Ref<IUICanvas>> subUIStack;
    bool accessBackButton = true, closing = false;
    int closes = 0;
};

}  // namespace Norvane
