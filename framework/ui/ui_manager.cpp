#include "framework/ui/ui_manager.h"

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/core/scene/scene_main_camera.h"
#include "framework/core/tween/tween_player.h"
#include "framework/core/utils/graphic_utils.h"
#include "framework/core/utils/transform_utils.h"
#include "framework/ui/camera_helper.h"
#include "framework/ui/controls/back_key_button.h"
#include "framework/ui/controls/norvane_clickable_base.h"
#include "framework/ui/ui_asset_container.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/device.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/camera_stack.h"
#include "runtime/draw/device.h"
#include "runtime/draw/texture.h"
#include "runtime/input/double_tap.h"
#include "runtime/input/event_system.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/raw_image.h"
#include "runtime/ui/text_entry.h"

namespace Norvane {

REGISTER(EngineUIManager)

namespace {

void SetFastMode(const UICanvasBase& screen, bool on) {
    if (auto* tween = screen.CanvasTween()) tween->SetFastMode(on);
}

bool Contains(const std::vector<const Type*>& classes, const UICanvasBase& screen) {
    return std::ranges::find(classes, &screen.GetType()) != classes.end();
}

}  // namespace

void EngineUIManager::Awake() {
    GetObject().name = GAME_OBJECT_NAME;
    GetObject().MakePersistent();
    PermanentService::Awake();
    Subscribe();
    CalculateSafeArea();
    // Scale the drag threshold with the pixel density.
    auto& threshold = EventSystem::dragThreshold;
    threshold = std::max(threshold, std::trunc(ThisDevice().dpi * threshold / 160));
}

void EngineUIManager::Subscribe() {
    Engine::UpdateManager()->AddUpdateHandler(this, CacheMethod::Permanent);
    auto& events = *Engine::EventManager();
    events.AddEventHandler(EEngineEvent::BeforeExitMainScene, {this, &EngineUIManager::BeforeExitMainScene},
                           CacheMethod::Permanent);
    // A permanent screen that is still open also disables the new scene's camera.
    events.AddEventHandler(EEngineEvent::AfterEnterMainScene, {this, &EngineUIManager::SwitchMainCamera}, CacheMethod::Permanent);
}

void EngineUIManager::BeforeExitMainScene() {
    activeUICanvases.LeaveMusicPlaying();
    ReleaseScreens(CacheMethod::CacheUntilSceneExit);
    DetachMainCamera();
}

void EngineUIManager::Restart() {
    ReleaseScreens(CacheMethod::Permanent);
    activeUICanvases.Clear();
    loadingUiCounter = 0;
    EventSystem::enabled = isInputOn = true;  // the code that disabled it no longer runs
    Subscribe();
}

// Fetches are refused meanwhile: an onClosed handler could open a screen that would leak into the next scene.
void EngineUIManager::ReleaseScreens(CacheMethod upTo) {
    for (int method = 0; method <= int(upTo); ++method) refused[method] = true;
    for (auto* containers : {&uniqueUIAssetMap, &instanceUIAssetMap})
        for (auto& [name, container] : Containers(*containers)) {
            if (container->CacheMethod > upTo) continue;
            containers->Erase(name);
            loadingUiCounter -= container->Waiting();
            container->ReleaseAsset();
        }
    std::ranges::fill(refused, false);
}

bool EngineUIManager::Fetch(const std::string& uiAssetName, const Type& screenClass, Action<Component&> onAssetReady,
                            CacheMethod cacheMethod, Instances instances) {
    if (refused[int(cacheMethod)]) return false;
    auto [entry, isNew] = (instances == Instances::Single ? uniqueUIAssetMap : instanceUIAssetMap).Add(uiAssetName);
    if (isNew) *entry = MakeShared<UIAssetContainer>(uiAssetName, screenClass, cacheMethod);
    auto container = *entry;
    if (instances == Instances::Single && !isNew && container->IsLoading()) {
        LogWarning(uiAssetName + " 仍在載入中...");  // is still loading
        return false;
    }
    ++loadingUiCounter;
    Action<> deliver(this, [=, this, &screenClass, to = container.get()] {
        --loadingUiCounter;
        auto& root = GetObject();
        try {
            onAssetReady(instances == Instances::Single ? to->GetUICanvas(root, screenClass)
                                                        : to->GetInstance(root, screenClass));
        } catch (...) {
            UnlockTop();  // the caller locked itself until the new screen has opened
            throw;
        }
    });
    if (container->IsLoading()) container->OnCompleted(std::move(deliver));
    else deliver();
    if (isNew) container->Load();
    return true;
}

void EngineUIManager::OnUICanvasOpen(UICanvasBase& uiCanvas) {
    DoubleTap::ForgetControl();  // a window that opens again at once has the same controls
    activeUICanvases.Push(uiCanvas);
    // The screen itself stays locked until its opening finishes. A box above it can still be answered.
    for (auto& screen : activeUICanvases.Screens()) {
        screen->Lock();
        if (screen.get() == &uiCanvas) break;
    }
    if (isFastTweenPlayer) SetFastMode(uiCanvas, true);
    UpdateStack();
}

UICanvasBase* EngineUIManager::OnUICanvasReplaceOpen(UICanvasBase& uiCanvas) {
    auto* replaced = activeUICanvases.ReplaceTop(uiCanvas);
    if (!replaced) {
        OnUICanvasOpen(uiCanvas);
        return nullptr;
    }
    replaced->Lock();
    uiCanvas.Lock();
    if (isFastTweenPlayer) SetFastMode(uiCanvas, true);
    UpdateStack();
    return replaced;
}

void EngineUIManager::RemoveActiveUIListElement(UICanvasBase& uiCanvas) {
    activeUICanvases.Remove(uiCanvas);
    uiCanvas.Lock();
    UpdateStack();
}

void EngineUIManager::UnlockTop() {
    if (auto* top = activeUICanvases.Top()) top->Unlock();
}

void EngineUIManager::OnUICanvasClose(UICanvasBase& uiCanvas) {
    RemoveActiveUIListElement(uiCanvas);
    UnlockTop();
    SetFastMode(uiCanvas, false);
}

void EngineUIManager::OnUICanvasDestroy(UICanvasBase& uiCanvas) {
    RemoveActiveUIListElement(uiCanvas);
    UnlockTop();
    uiCanvas.GetObject().Destroy();
}

void EngineUIManager::SetParent(UICanvasBase& uiCanvas) {
    TransformUtils::SetParentAndResetLocalStats(uiCanvas.GetTransform(), GetTransform());
}

bool EngineUIManager::FindTopUIIsDerivedClass(const std::vector<const Type*>& topList) const {
    auto* top = GetLastUICanvas();
    return top && Contains(topList, *top);
}

void EngineUIManager::CloseOrKeepDerivedClass(const std::vector<const Type*>& closeList, const std::vector<const Type*>&) {
    for (auto& screen : activeUICanvases.Screens())
        if (screen && Contains(closeList, *screen)) screen->Close();
}

void EngineUIManager::SetAllTweenPlayerMode(bool isFastMode) {
    isFastTweenPlayer = isFastMode;
    for (auto& screen : activeUICanvases.Screens()) SetFastMode(*screen, isFastMode);
}

void EngineUIManager::OnUpdate() {
    UpdateStack();
    if (!Input::EscapeDown() || isIntutorial || IsTextEntryOpen()) return;
    auto* top = GetLastUICanvas();
    if (!top || !top->AccessBackButton()) return;
    auto covers = [&](const Ref<CanvasLayer>& overlay) {
        return overlay && overlay->GetObject().IsActive() && overlay->SortingOrder() > top->InitialOrderInLayer();
    };
    if (std::ranges::any_of(overlays, covers)) return;
    auto* sub = top->TopSubUI();
    if (!(sub ? sub->Closeable() : top->Closeable())) return;
    if (!sub && BackKeyButton::PressIn(top->GetObject())) return;
    NorvaneClickableBase::PlayClickSound("sou_002");  // as a button that leads back
    if (sub) top->CloseSubUI();
    else top->GetBackButtonClick();
}

void EngineUIManager::SetEventSystem(bool enable, bool isOnlyUi) {
    if (!isOnlyUi) {
        isInputOn = enable;
        EventSystem::enabled = enable || activeUICanvases.IsBoxOpen();
    }
    for (auto& screen : activeUICanvases.Screens()) {
        if (!screen) continue;
        if (enable) screen->Unlock();
        else if (screen->Layer() == ScreenLayer::Screen) screen->Lock();
    }
    LogInfo(Format("{0}: SetEventSystem --> {1} isOnlyUi:{2}", rtType.name, enable, isOnlyUi));
}

void EngineUIManager::SetMainCamera(UICanvasBase& uibase, bool enable) {
    activeUICanvases.SetHidesScene(uibase, !enable);
    UpdateStack();
}

void EngineUIManager::SetHiddenBehindTop(UICanvasBase& uiCanvas, bool hidden) {
    activeUICanvases.SetHiddenBehindTop(uiCanvas, hidden);
    UpdateStack();
}

// Not while a scene's screens are released: one after the other would become the top.
void EngineUIManager::UpdateStack() {
    if (refused[int(CacheMethod::CacheUntilSceneExit)]) return;
    bool wasBoxOpen = activeUICanvases.IsBoxOpen();
    activeUICanvases.Update(uiCameraHelper && uiCameraHelper->IsRendering);
    if (activeUICanvases.IsBoxOpen() || wasBoxOpen) EventSystem::enabled = isInputOn || activeUICanvases.IsBoxOpen();
    if (isSceneOn == activeUICanvases.NeedsScene()) return;
    isSceneOn = activeUICanvases.NeedsScene();
    SwitchMainCamera();
}

void EngineUIManager::SwitchMainCamera() {
    if (isSceneOn && sceneImage) {
        sceneImage->GetObject().SetActive(false);
        sceneImage->SetTexture({});
    }
    auto* scene = SceneMainCamera::Instance();
    if (!scene) return;
    if (isSceneOn) {
        scene->GetObject().SetActive(true);
        AttachMainCamera();
    } else if (scene->GetObject().IsActive()) {
        DetachMainCamera();
        CaptureScene(scene->Cam());
        scene->GetObject().SetActive(false);
    }
}

// Screens need not cover the scene: a message box is drawn over the scene's last frame.
void EngineUIManager::CaptureScene(const Camera& scene) {
    if (!sceneImage || !CanDraw()) return;
    Vector2 pixels = ScreenPixels();
    auto image = MakeShared<Texture>(int(pixels.x), int(pixels.y));
    CameraStack stack;
    stack.Set(scene);
    stack.Collect(pixels);
    stack.Render(image.get(), stage::Mode::Continuous);
    sceneImage->SetTexture(std::move(image));
    sceneImage->GetObject().SetActive(true);
}

void EngineUIManager::AttachMainCamera() {
    auto* scene = SceneMainCamera::Instance();
    if (!scene) return;
    auto& overlays = scene->Cam().overlays;
    if (std::ranges::find(overlays, uiCamera) == overlays.end()) overlays.push_back(uiCamera);
}

void EngineUIManager::DetachMainCamera() {
    if (auto* scene = SceneMainCamera::Instance()) std::erase(scene->Cam().overlays, uiCamera);
}

bool EngineUIManager::UseSafeArea() { return std::abs(ScreenPixels().y - SafeArea.height) >= 0.0001f; }

void EngineUIManager::CalculateSafeArea() {
    Vector2 screen = ScreenPixels();
    SafeArea = ThisDevice().SafeArea();
    Vector2 min = SafeArea.Min(), max = SafeArea.Max();
    // A notch on one side gives both sides the same margin.
    if (SafeArea.width < screen.x) {
        if (max.x == screen.x) max.x = SafeArea.width;
        else if (max.x == SafeArea.width) min.x = screen.x - SafeArea.width;
    }
    SafeAreaAnchorMin = {min.x / screen.x, min.y / screen.y};
    SafeAreaAnchorMax = {max.x / screen.x, max.y / screen.y};
    // Anchors that reach from the safe area to slightly beyond the screen's edges.
    ReverseSafeAreaAnchorMin = -SafeAreaAnchorMin - Vector2{0.01f, 0.01f};
    ReverseSafeAreaAnchorMax = Vector2{2.01f, 2.01f} - SafeAreaAnchorMax;
}

void EngineUIManager::ApplySafeAreaAll() {
    CalculateSafeArea();
    for (auto& screen : activeUICanvases.Screens())
        if (screen) screen->ApplySafeArea();
}

}  // namespace Norvane
