// The base of every screen. Others fetch a screen from the UI manager, fill it, and open it:
//
//   Engine::UIManager()->GetUICanvas<UIFriend>(UIFriend::AssetName, {this, &UIMenu::ShowFriends});
//   void UIMenu::ShowFriends(UIFriend& screen) { screen.Init(list); screen.Open({this, &UIMenu::Refresh}); }
#pragma once
#include <string>
#include <vector>
#include "framework/ui/ui_canvas.h"
#include "runtime/frame/routine.h"

namespace rt {
class SortingGroup;
}

namespace Norvane {

class UICanvasBase : public IUICanvas {
    COMPONENT(UICanvasBase, IUICanvas)
    FIELDS(useOpenTween, useCloseTween, listIgnoreSafeArea, bgmId)
    METHODS(GetBackButtonClick)

public:
    void Open(Action<> onClosed = {}) override;
    // In place of the screen that is on top, which vanishes without a word; this one answers to whoever opened that.
    virtual void ReplaceOpen();
    void Close() override;
    void CloseAtOnce();  // without the tween, or what is left of it
    virtual void Destroy();
    void UpdateOrderInLayer(int initialOrderInLayer) override;  // everything inside moves along
    int InitialOrderInLayer() const;
    virtual void Appear(float duration);
    virtual void Hide(float duration);

    // One panel at a time takes input: the last one that was opened.
    virtual void OpenSubUI(IUICanvas& subCanvas, Action<> onClosed = {});
    virtual void CloseSubUI();
    IUICanvas* TopSubUI();
    void DropClosedSubUIs();  // those that closed themselves, too

    // Words that others leave for it, such as "open" and "close"; none for a word that it does not know.
    virtual Action<> GetCommand(const std::string& command);
    void UseCommand(const std::string& command) { GetCommand(command)(); }

    virtual void GetBackButtonClick();
    bool AccessBackButton() const { return accessBackButton; }
    void EnableBackButton(bool enable) { accessBackButton = enable; }

    // Whether the scene behind goes on being drawn while this screen is open.
    void SetMainCamera(bool enable);
    // Keeps the screen clear of a notch; what listIgnoreSafeArea names stays where it is.
    virtual void ApplySafeArea();
    TweenPlayer* CanvasTween() const;

protected:
    void SetUp() override;
    void Awake() override;
    void Start() override;
    virtual void AfterOpen() { Unlock(); }

    // What opening and closing consist of. A screen that does without one of these steps calls the others.
    void EnterStack();
    void Show();
    void PlayMusic();
    void PlayOpening();  // then AfterOpen
    void PlayClosing();  // then EndClose
    void EndClose();
    void LeaveStack();
    void ReturnMusic();

    bool useOpenTween = true, useCloseTween = true;
    std::vector<Ref<RectTransform>> listIgnoreSafeArea;
    std::string bgmId;  // heard while it is open

private:
    void EndReplace(const Ref<UICanvasBase>& replaced);
    void Fade(float alpha, float duration);
    Routine SwitchMainCamera(bool enable);

    // The orders in the template of what is sorted by itself inside: they are added to the screen's.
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
