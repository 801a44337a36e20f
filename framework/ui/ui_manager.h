// The UI root: fetches screens by name, stacks the open ones, and passes the back key to the top one.
#pragma once
#include <memory>
#include "framework/core/cache_method.h"
#include "framework/core/service.h"
#include "framework/core/update_manager.h"
#include "framework/forward.h"
#include "framework/ui/screen_stack.h"
#include "runtime/base/action.h"
#include "runtime/base/math.h"
#include "runtime/base/ordered_map.h"

namespace Norvane {

class IUIManager : public IService {
public:
    static constexpr std::string_view Name = "IUIManager";

    virtual Camera& UICamera() const = 0;
    virtual CameraHelper& UICameraHelper() const = 0;
    virtual CanvasLayer& Canvas() const = 0;
    virtual Transform& RootTransform() const = 0;  // the screens are its children

    // Delivers the shared instance of a screen, for the caller to fill and open; inside the call if it is cached. Returns false,
    // and never runs the action, if the screen is already being loaded or the scene is being left.
    template <class T> bool GetUICanvas(const std::string& uiAssetName, Action<T&> onAssetReady,
                                        CacheMethod cacheMethod = CacheMethod::CacheUntilSceneExit) {
        return Fetch(uiAssetName, T::rtType, Untyped(std::move(onAssetReady)), cacheMethod, Instances::Single);
    }
    // Delivers a new instance per call, for screens that may be open more than once, such as a message box.
    template <class T> bool GetUIInstance(const std::string& uiAssetName, Action<T&> onAssetReady,
                                          CacheMethod cacheMethod = CacheMethod::CacheUntilSceneExit) {
        return Fetch(uiAssetName, T::rtType, Untyped(std::move(onAssetReady)), cacheMethod, Instances::Multiple);
    }
    // The same with a runtime type.
    enum class Instances { Single, Multiple };
    virtual bool Fetch(const std::string& uiAssetName, const Type& screenClass, Action<Component&> onAssetReady,
                       CacheMethod cacheMethod, Instances instances) = 0;
    virtual bool IsUiLoading() const = 0;

    // Called by the screens.
    virtual void OnUICanvasOpen(UICanvasBase& uiCanvas) = 0;
    virtual UICanvasBase* OnUICanvasReplaceOpen(UICanvasBase& uiCanvas) = 0;  // returns the previous top screen
    virtual void OnUICanvasClose(UICanvasBase& uiCanvas) = 0;
    virtual void OnUICanvasDestroy(UICanvasBase& uiCanvas) = 0;
    virtual void RemoveActiveUIListElement(UICanvasBase& uiCanvas) = 0;
    virtual void SetParent(UICanvasBase& uiCanvas) = 0;
    // The scene camera is disabled while a screen that is drawn requests it; its last frame stays behind the screens.
    virtual void SetMainCamera(UICanvasBase& uibase, bool enable) = 0;
    // Stops drawing a screen until the one that is on top now has closed.
    virtual void SetHiddenBehindTop(UICanvasBase& uiCanvas, bool hidden) = 0;

    virtual UICanvasBase* GetLastUICanvas() const = 0;  // the one on top
    virtual bool IsStacked(const UICanvasBase& uiCanvas) const = 0;
    virtual bool FindTopUIIsDerivedClass(const std::vector<const Type*>& topList) const = 0;
    virtual void CloseOrKeepDerivedClass(const std::vector<const Type*>& closeList, const std::vector<const Type*>& keepList) = 0;
    virtual void SetAllTweenPlayerMode(bool isFastMode) = 0;

    // A flag, not a counter: enabling unlocks every open screen. A message box can always be answered.
    virtual void SetEventSystem(bool enable, bool isOnlyUi = false) = 0;
    virtual void UpdateTutorial(bool isTrue) = 0;  // the back key is ignored during a tutorial

    virtual void CalculateSafeArea() = 0;
    virtual void ApplySafeAreaAll() = 0;

private:
    template <class T> Action<Component&> Untyped(Action<T&> onAssetReady) {
        return {AsEntity(), [onAssetReady](Component& screen) { onAssetReady(static_cast<T&>(screen)); }};
    }
};

class EngineUIManager : public PermanentService<IUIManager>, public IUpdateHandler {
    COMPONENT(EngineUIManager, PermanentService<IUIManager>)
    FIELDS(uiCamera, uiCameraHelper, canvas, sceneImage, overlays)

public:
    static constexpr const char* GAME_OBJECT_NAME = "UIRoot";

    // The safe area in pixels, and the anchors derived from it for screens and full-size backgrounds.
    static inline Rect SafeArea;
    static inline Vector2 SafeAreaAnchorMin, SafeAreaAnchorMax, ReverseSafeAreaAnchorMin, ReverseSafeAreaAnchorMax;
    static bool UseSafeArea();

    Camera& UICamera() const override { return *uiCamera; }
    CameraHelper& UICameraHelper() const override { return *uiCameraHelper; }
    CanvasLayer& Canvas() const override { return *canvas; }
    Transform& RootTransform() const override { return GetTransform(); }
    bool Fetch(const std::string& uiAssetName, const Type& screenClass, Action<Component&> onAssetReady, CacheMethod cacheMethod,
               Instances instances) override;
    bool IsUiLoading() const override { return loadingUiCounter > 0; }
    void OnUICanvasOpen(UICanvasBase& uiCanvas) override;
    UICanvasBase* OnUICanvasReplaceOpen(UICanvasBase& uiCanvas) override;
    void OnUICanvasClose(UICanvasBase& uiCanvas) override;
    void OnUICanvasDestroy(UICanvasBase& uiCanvas) override;
    void RemoveActiveUIListElement(UICanvasBase& uiCanvas) override;
    void SetParent(UICanvasBase& uiCanvas) override;
    void SetMainCamera(UICanvasBase& uibase, bool enable) override;
    void SetHiddenBehindTop(UICanvasBase& uiCanvas, bool hidden) override;
    UICanvasBase* GetLastUICanvas() const override { return activeUICanvases.Top(); }
    bool IsStacked(const UICanvasBase& uiCanvas) const override { return activeUICanvases.Contains(uiCanvas); }
    bool FindTopUIIsDerivedClass(const std::vector<const Type*>& topList) const override;
    void CloseOrKeepDerivedClass(const std::vector<const Type*>& closeList, const std::vector<const Type*>& keepList) override;
    void SetAllTweenPlayerMode(bool isFastMode) override;
    void SetEventSystem(bool enable, bool isOnlyUi) override;
    void UpdateTutorial(bool isTrue) override { isIntutorial = isTrue; }
    void CalculateSafeArea() override;
    void ApplySafeAreaAll() override;

    void Restart();
    void OnUpdate() override;

protected:
    void Awake() override;

private:
    using Containers = OrderedMap<std::string, Shared<UIAssetContainer>>;
    void Subscribe();
    void BeforeExitMainScene();
    void ReleaseScreens(CacheMethod upTo);
    void UpdateStack();
    void UnlockTop();
    void SwitchMainCamera();
    void AttachMainCamera();
    void DetachMainCamera();
    void CaptureScene(const Camera& scene);

    Ref<Camera> uiCamera;
    Ref<CameraHelper> uiCameraHelper;
    Ref<CanvasLayer> canvas;
    Ref<RawImage> sceneImage;
    std::vector<Ref<CanvasLayer>> overlays;  // the back key does not reach a screen below an active one
    Containers uniqueUIAssetMap, instanceUIAssetMap;
    ScreenStack activeUICanvases;
    int loadingUiCounter = 0;
    bool isFastTweenPlayer = false, isIntutorial = false, isSceneOn = true, isInputOn = true;
    bool refused[2] = {};  // per cache method: fetches are refused while such screens are being released

public:
    // Unused interface (docs/architecture.md)
    bool IsIntutorial() const { return isIntutorial; }
};

}  // namespace Norvane
