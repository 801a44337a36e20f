#include "framework/ui/ui_manager.h"

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/core/scene/scene_main_camera.h"
#include "framework/core/tween/tween_player.h"
#include "framework/core/utils/graphic_utils.h"
#include "framework/core/utils/transform_utils.h"
#include "framework/ui/camera_helper.h"
#include "framework/ui/ui_asset_container.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/device.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/device.h"
#include "runtime/input/event_system.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/raw_image.h"

namespace Norvane {

REGISTER(EngineUIManager)

namespace {

constexpr int ordersPerScreen = 100;  // sorting orders

void DropDestroyed(std::vector<Ref<UICanvasBase>>& screens) {
    std::erase_if(screens, [](auto& screen) { return !screen; });
}

void SetFastMode(const UICanvasBase& screen, bool on) {
    if (auto* tween = screen.CanvasTween()) tween->SetFastMode(on);
}

// A covered screen may have been hidden by a caller whose closed callback was replaced when the covering screen was opened again.
void Reveal(UICanvasBase& top) {
    top.Canvas().SetEnabled(true);
    top.Unlock();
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
    events.AddEventHandler(EEngineEvent::BeforeEnterMainScene, {this, &EngineUIManager::BeforeEnterMainScene},
                           CacheMethod::Permanent);
    events.AddEventHandler(EEngineEvent::AfterEnterMainScene, {this, &EngineUIManager::AfterEnterMainScene},
                           CacheMethod::Permanent);
}

void EngineUIManager::BeforeExitMainScene() {
    ReleaseScreens(CacheMethod::CacheUntilSceneExit);
    DropDestroyed(activeUICanvases);
    DetachMainCamera();
}

void EngineUIManager::BeforeEnterMainScene() {
    DropDestroyed(activeUICanvases);
    DropDestroyed(listMainCameraCounter);
}

void EngineUIManager::AfterEnterMainScene() {
    // A permanent screen that is still open also disables the new scene's camera.
    if (listMainCameraCounter.empty()) AttachMainCamera();
    else SwitchMainCamera();
}

void EngineUIManager::Restart() {
    ReleaseScreens(CacheMethod::Permanent);
    activeUICanvases.clear();
    loadingUiCounter = 0;
    EventSystem::enabled = true;  // the code that disabled it no longer runs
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
        onAssetReady(instances == Instances::Single ? to->GetUICanvas(root, screenClass) : to->GetInstance(root, screenClass));
    });
    if (container->IsLoading()) container->OnCompleted(std::move(deliver));
    else deliver();
    if (isNew) container->Load();
    return true;
}

void EngineUIManager::OnUICanvasOpen(UICanvasBase& uiCanvas) {
    // SetEventSystem unlocks the whole stack. A screen that stayed unlocked would take the touches that pass through the locked
    // screens above it.
    for (auto& screen : std::vector(activeUICanvases))
        if (screen) screen->Lock();
    auto* top = GetLastUICanvas();
    PutOnTop(uiCanvas, top ? top->InitialOrderInLayer() + ordersPerScreen : 0);
}

UICanvasBase* EngineUIManager::OnUICanvasReplaceOpen(UICanvasBase& uiCanvas) {
    auto* replaced = GetLastUICanvas();
    if (activeUICanvases.size() < 2 || !replaced) {
        OnUICanvasOpen(uiCanvas);
        return nullptr;
    }
    RemoveActiveUIListElement(*replaced);
    PutOnTop(uiCanvas, replaced->InitialOrderInLayer());
    return replaced;
}

// The screen stays locked until its opening finishes.
void EngineUIManager::PutOnTop(UICanvasBase& uiCanvas, int order) {
    uiCanvas.UpdateOrderInLayer(order);
    RemoveActiveUIListElement(uiCanvas);
    if (isFastTweenPlayer) SetFastMode(uiCanvas, true);
    activeUICanvases.push_back(&uiCanvas);
}

void EngineUIManager::RemoveActiveUIListElement(UICanvasBase& uiCanvas) {
    std::erase(activeUICanvases, Ref<UICanvasBase>(&uiCanvas));
    uiCanvas.Lock();
}

void EngineUIManager::OnUICanvasClose(UICanvasBase& uiCanvas) {
    RemoveActiveUIListElement(uiCanvas);
    if (auto* top = GetLastUICanvas()) Reveal(*top);
    SetFastMode(uiCanvas, false);
}

void EngineUIManager::OnUICanvasDestroy(UICanvasBase& uiCanvas) {
    RemoveActiveUIListElement(uiCanvas);
    if (auto* top = GetLastUICanvas()) Reveal(*top);
    SetMainCamera(uiCanvas, true);
    uiCanvas.GetObject().Destroy();
}

void EngineUIManager::SetParent(UICanvasBase& uiCanvas) {
    TransformUtils::SetParentAndResetLocalStats(uiCanvas.GetTransform(), GetTransform());
}

UICanvasBase* EngineUIManager::GetLastUICanvas() const {
    return activeUICanvases.empty() ? nullptr : activeUICanvases.back().get();
}

bool EngineUIManager::IsStacked(const UICanvasBase& uiCanvas) const {
    return std::ranges::any_of(activeUICanvases, [&](auto& screen) { return screen.get() == &uiCanvas; });
}

bool EngineUIManager::FindTopUIIsDerivedClass(const std::vector<const Type*>& topList) const {
    auto* top = GetLastUICanvas();
    return top && Contains(topList, *top);
}

void EngineUIManager::CloseOrKeepDerivedClass(const std::vector<const Type*>& closeList, const std::vector<const Type*>&) {
    for (auto& screen : std::vector(activeUICanvases))
        if (screen && Contains(closeList, *screen)) screen->Close();
}

void EngineUIManager::SetAllTweenPlayerMode(bool isFastMode) {
    isFastTweenPlayer = isFastMode;
    for (auto& screen : activeUICanvases)
        if (screen) SetFastMode(*screen, isFastMode);
}

void EngineUIManager::OnUpdate() {
    if (!Input::EscapeDown() || isIntutorial) return;
    if (std::ranges::any_of(covers, [](auto& cover) { return cover && cover->IsActive(); })) return;
    auto* top = GetLastUICanvas();
    if (!top || !top->AccessBackButton()) return;
    if (auto* sub = top->TopSubUI()) {
        if (sub->Closeable()) top->CloseSubUI();
    } else if (top->Closeable()) top->GetBackButtonClick();
}

void EngineUIManager::SetEventSystem(bool enable, bool isOnlyUi) {
    if (!isOnlyUi) EventSystem::enabled = enable;
    for (auto& screen : std::vector(activeUICanvases)) {
        if (!screen) continue;
        if (enable) screen->Unlock();
        else screen->Lock();
    }
    LogInfo(Format("{0}: SetEventSystem --> {1} isOnlyUi:{2}", rtType.name, enable, isOnlyUi));
}

void EngineUIManager::SetMainCamera(UICanvasBase& uibase, bool enable) {
    DropDestroyed(listMainCameraCounter);
    std::erase(listMainCameraCounter, Ref<UICanvasBase>(&uibase));
    if (!enable) listMainCameraCounter.push_back(&uibase);
    SwitchMainCamera();
}

void EngineUIManager::SwitchMainCamera() {
    bool on = listMainCameraCounter.empty();
    if (on && sceneImage) {
        sceneImage->GetObject().SetActive(false);
        sceneImage->SetTexture({});
    }
    auto* scene = SceneMainCamera::Instance();
    if (!scene) return;
    if (on) {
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
    sceneImage->SetTexture(GraphicUtils::GenerateScreenShot(scene));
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
    for (auto& screen : std::vector(activeUICanvases))
        if (screen) screen->ApplySafeArea();
}

}  // namespace Norvane
