#include "framework/ui/ui_canvas_base.h"

#include "framework/core/engine.h"
#include "framework/core/tween/tween_player.h"
#include "framework/ui/camera_helper.h"
#include "framework/ui/ui_manager.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/object/layers.h"
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

REGISTER(UICanvasBase)

namespace {

void PutOnInterfaceLayer(Object& object) {
    if (object.layer == 0) object.layer = LayerOf("UI");
    for (auto& child : object.Children()) PutOnInterfaceLayer(*child);
}

template <class T> void ShiftOrders(const Object& object, int by) {
    for (auto* sorted : object.GetAllInChildren<T>()) sorted->SetSortingOrder(sorted->SortingOrder() + by);
}

}  // namespace

void UICanvasBase::SetUp() {
    PutOnInterfaceLayer(GetObject());
    std::erase_if(listIgnoreSafeArea, [](auto& rect) { return !rect; });
}

void UICanvasBase::Awake() {
    IUICanvas::Awake();
    rectTransform->SetPivot({0.5f, 0.5f});
    rectTransform->Fill();
    auto& object = GetObject();
    for (auto* child : object.GetAllInChildren<CanvasLayer>())
        if (child != canvas.get()) childrenCanvases.push_back({child, child->SortingOrder()});
    for (auto* child : object.GetAllInChildren<SortingGroup>()) childrenSortingGroups.push_back({child, child->SortingOrder()});
}

void UICanvasBase::Start() { ApplySafeArea(); }

void UICanvasBase::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
    SetMainCamera(false);
}

void UICanvasBase::EnterStack(Action<> closed) {
    if (closing) CloseAtOnce();
    auto& manager = *Engine::UIManager();
    if (!manager.IsStacked(*this) || !onClosed || closed == onClosed) onClosed = std::move(closed);
    else if (closed)
        onClosed = {this, [first = onClosed, closed] {
                        first();
                        closed();
                    }};
    manager.OnUICanvasOpen(*this);
}

void UICanvasBase::Show() { GetObject().SetActive(true); }

bool UICanvasBase::HidesScreensBelow() const {
    return hidesScreensBelow && GetObject().IsActive() && (!canvasGroup || canvasGroup->Alpha() >= 1);
}

void UICanvasBase::PlayOpening() {
    if (!tweenPlayer || !useOpenTween) {
        AfterOpen();
        return;
    }
    // Skip AfterOpen if the screen is closed before the tween ends.
    auto onCompleted = [this, before = closes] {
        if (closes == before) AfterOpen();
    };
    tweenPlayer->PlayForwardSolid({this, onCompleted});
}

void UICanvasBase::Close() {
    if (closing) return;
    SetMainCamera(true);
    PlayClosing();
}

void UICanvasBase::PlayClosing() {
    if (!tweenPlayer || !useCloseTween) {
        EndClose();
        return;
    }
    closing = true;
    // The controls of a closing screen would act on state that its Close has already released.
    bool tookTouches = canvasGroup && canvasGroup->BlocksRaycasts();
    Lock();
    auto onCompleted = [this, tookTouches] {
        if (tookTouches) Unlock();
        EndClose();
    };
    tweenPlayer->PlayBackwardSolid({this, onCompleted});
}

void UICanvasBase::EndClose() {
    closing = false;
    LeaveStack();
    GetObject().SetActive(false);
    onClosed();
}

void UICanvasBase::LeaveStack() {
    ++closes;
    Engine::UIManager()->OnUICanvasClose(*this);
}

void UICanvasBase::CloseAtOnce() {
    if (tweenPlayer) tweenPlayer->SetFastMode(true);
    if (closing) tweenPlayer->Rewind();
    else Close();
}

void UICanvasBase::Destroy() { Engine::UIManager()->OnUICanvasDestroy(*this); }

void UICanvasBase::ReplaceOpen() {
    auto& manager = *Engine::UIManager();
    if (!manager.IsStacked(*this)) onClosed = {};  // of its previous opening
    Ref<UICanvasBase> replaced = manager.OnUICanvasReplaceOpen(*this);
    if (!replaced) {
        Open();
        return;
    }
    Show();
    onClosed = std::exchange(replaced->onClosed, {});
    if (!tweenPlayer || !useOpenTween) EndReplace(replaced);
    else tweenPlayer->PlayForwardSolid({this, [this, replaced] { EndReplace(replaced); }});
}

void UICanvasBase::EndReplace(const Ref<UICanvasBase>& replaced) {
    Unlock();
    if (replaced) {
        replaced->GetObject().SetActive(false);
        StartRoutine(replaced.get(), "", IfRunning::Parallel, StopWhen::Destroyed, replaced->SwitchMainCamera(true));
    }
    StartRoutine(this, "", IfRunning::Parallel, StopWhen::Destroyed, SwitchMainCamera(false));
}

void UICanvasBase::SetMainCamera(bool enable) {
    StartRoutine(this, "main camera", IfRunning::Replace, StopWhen::Destroyed, SwitchMainCamera(enable));
}

Routine UICanvasBase::SwitchMainCamera(bool enable) {
    auto& manager = *Engine::UIManager();
    if (!enable) {
        // A screen capture in progress still needs the scene.
        co_await Until([&] { return !manager.UICameraHelper().IsRendering; });
        if (closing || !manager.IsStacked(*this)) co_return;
    }
    manager.SetMainCamera(*this, enable);
}

void UICanvasBase::UpdateOrderInLayer(int order) {
    // Rows and effects that were added later have copied the previous order.
    if (int shift = order - canvas->SortingOrder()) {
        ShiftOrders<CanvasLayer>(GetObject(), shift);
        ShiftOrders<SortingGroup>(GetObject(), shift);
    }
    canvas->SetSortingOrder(order);
    for (auto& child : childrenCanvases)
        if (child.what) child.what->SetSortingOrder(order + child.order);
    for (auto& child : childrenSortingGroups)
        if (child.what) child.what->SetSortingOrder(order + child.order);
}

int UICanvasBase::InitialOrderInLayer() const { return canvas->SortingOrder(); }
TweenPlayer* UICanvasBase::CanvasTween() const { return tweenPlayer.get(); }

void UICanvasBase::Appear(float duration) { Fade(1, duration); }
void UICanvasBase::Hide(float duration) { Fade(0, duration); }
void UICanvasBase::Fade(float alpha, float duration) {
    if (!canvasGroup) return;
    KillTweens(canvasGroup);
    if (duration > 0) FadeTo(canvasGroup, alpha, duration);
    else canvasGroup->SetAlpha(alpha);
}

void UICanvasBase::OpenSubUI(IUICanvas& subCanvas, Action<> closed) {
    // A panel can be opened again during its own tween. With two entries, closing it would unlock it as the revealed one.
    std::erase(subUIStack, Ref<IUICanvas>(&subCanvas));
    if (auto* top = TopSubUI()) top->Lock();
    subUIStack.push_back(&subCanvas);
    subCanvas.Open(std::move(closed));
    subCanvas.UpdateOrderInLayer(InitialOrderInLayer());
}

void UICanvasBase::CloseSubUI() {
    Ref<IUICanvas> top = TopSubUI();
    if (!top) {
        LogWarning("不存在 Sub Canvas 堆疊: " + Name());  // no subcanvas is open
        return;
    }
    subUIStack.pop_back();
    top->Close();
    if (auto* revealed = TopSubUI()) revealed->Unlock();
}

IUICanvas* UICanvasBase::TopSubUI() {
    DropClosedSubUIs();
    return subUIStack.empty() ? nullptr : subUIStack.back().get();
}

void UICanvasBase::DropClosedSubUIs() {
    auto dropped = std::erase_if(subUIStack, [](auto& sub) { return !sub || !sub->GetObject().ActiveSelf(); });
    if (dropped && !subUIStack.empty()) subUIStack.back()->Unlock();
}

Action<> UICanvasBase::GetCommand(const std::string& command) {
    if (command == "open") return {this, [this] { Open(); }};
    if (command == "close") return {this, &UICanvasBase::Close};
    return {};
}

void UICanvasBase::GetBackButtonClick() {
    if (Closeable()) Close();
}

void UICanvasBase::ApplySafeArea() {
    struct RevertUI {
        RectTransform* rect;
        Vector2 size;
        Vector3 position;
    };
    std::vector<RevertUI> ignored;
    for (auto& rect : listIgnoreSafeArea) {
        if (!rect) {
            LogError("::UICanvasBase:: " + Name() + " include null object which needs to be removed.");
            continue;
        }
        // A rectangle nested in another listed one follows its parent.
        bool inside = std::ranges::any_of(listIgnoreSafeArea,
                                          [&](auto& other) { return other && rect->GetObject().IsUnder(other->GetObject()); });
        if (!inside) ignored.push_back({rect.get(), rect->Size(), rect->Position()});
    }
    rectTransform->SetAnchors({EngineUIManager::SafeAreaAnchorMin.x, 0}, {EngineUIManager::SafeAreaAnchorMax.x, 1});
    for (auto& [rect, size, position] : ignored) {
        rect->SetSize(size);
        rect->SetPosition(position);
    }
}

}  // namespace Norvane
