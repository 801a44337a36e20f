// The framework's root. It outlives every scene, owns the services and updates them each frame.
#pragma once
#include <memory>
#include <vector>
#include "framework/core/service.h"
#include "framework/forward.h"

namespace Norvane {

class Engine : public Component {
    COMPONENT(Engine, Component)
    FIELDS(preload)

public:
    // Call once, after the first scene's Awake calls and before its first frame.
    static void PrepareEngine();

    static ISceneManager* SceneManager();
    static IAssetManager* AssetManager();
    static IUpdateManager* UpdateManager();
    static IEventManager* EventManager();
    static IAudioManager* AudioManager();
    static INetworkManager* NetworkManager();
    static IPromptManager* PromptManager();
    static ITimeManager* TimeManager();
    static IUIManager* UIManager();

    // Adding a second service for the same interface throws; the first one stays.
    static void AddService(IService& service);
    static void RemoveService(IService& service);
    template <class T> static T* GetService() { return dynamic_cast<T*>(Find(ServiceId::Of<T>())); }

    // Drops what the services hold, for a restart of the game; the services stay.
    static void Restart();
    static void QuitGame();
    static void SendCleanUpEvent(const EventArguments& arguments);

protected:
    void Start() override;
    void Update() override;
    void LateUpdate() override;

private:
    static IService* Find(ServiceId id);
    void Init();
    void AddDefaultServices();
    void SubscribeCleanUp();

    static Ref<Engine> instance;

    std::vector<Shared<Template>> preload;
    Ref<EngineSceneManager> sceneManager;
    Ref<EngineUpdateManager> updateManager;
    Ref<EngineEventManager> eventManager;
    Ref<EngineKeyloadManager> assetManager;
    Ref<EngineAudioManager> audioManager;
    Ref<EngineNetworkManager> networkManager;
    Ref<EngineTimeManager> timeManager;
    Shared<EnginePromptManager> promptManager;  // not a service, so it is never cleaned up
    Ref<EngineUIManager> uiManager;             // comes from the preload list

public:
    // Unused interface (docs/architecture.md)
    static void ReplaceService(IService& service);
    template <class T> static bool TryGetService(T*& service) { return (service = GetService<T>()); }
};

}  // namespace Norvane
