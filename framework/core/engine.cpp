/*
 * Builds the root object from a built-in template, puts the managers on it and passes the frame
 * callbacks to the update manager. Managers are reached through instance, while services are found
 * by interface id in a separate pool. Leaving a main scene sends an event whose handler here calls
 * CleanUp on the pooled services.
 */
#include "framework/core/engine.h"

#include <stdexcept>

#include "framework/core/asset_manager.h"
#include "framework/core/audio/audio_manager.h"
#include "framework/core/event_manager.h"
#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/core/time/time_manager.h"
#include "framework/core/update_manager.h"
#include "framework/net/network_manager.h"
#include "framework/ui/ui_manager.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/device/application.h"
#include "runtime/object/scene.h"

namespace Norvane {

REGISTER(Engine)

namespace {

struct Entry {
    ServiceId id;
    IService* service;
};
// The list is made on first use, so it exists for a service that registers early, whatever the
// order of static initialization.
std::vector<Entry>& ServicePool() {
    static std::vector<Entry> all;
    return all;
}

}  // namespace

// Set by Init. The getters below go through it, so PrepareEngine must have run before they are
// called.
Ref<Engine> Engine::instance;

ISceneManager* Engine::SceneManager() { return instance->sceneManager.get(); }
IAssetManager* Engine::AssetManager() { return instance->assetManager.get(); }
IAudioManager* Engine::AudioManager() { return instance->audioManager.get(); }
INetworkManager* Engine::NetworkManager() { return instance->networkManager.get(); }
IPromptManager* Engine::PromptManager() { return instance->promptManager.get(); }
ITimeManager* Engine::TimeManager() { return instance->timeManager.get(); }
IUIManager* Engine::UIManager() { return instance->uiManager.get(); }
IUpdateManager* Engine::UpdateManager() { return instance->updateManager.get(); }
IEventManager* Engine::EventManager() { return instance->eventManager.get(); }

void Engine::PrepareEngine() {
    auto root = GetBuiltIn<Template>("DefaultRes/Engine");
    if (!root) throw std::runtime_error("::Engine:: 讀取 Engine 失敗");  // the engine could not be loaded
    Instantiate(*root->object).Get<Engine>()->Init();
}

void Engine::Init() {
    GetObject().name = "Engine";
    // Set before the managers and preloaded objects are created, so their code can already reach
    // the managers added before them.
    instance = this;
    GetObject().MakePersistent();
    AddDefaultServices();
    // The exchange leaves preload empty, and the templates are let go when the loop ends.
    for (auto& sample : std::exchange(preload, {}))
        if (sample) Instantiate(*sample->object);
    // Looked up after the loop because a preloaded object brings it. It may be null, which Restart
    // checks.
    uiManager = World::Find<EngineUIManager>();
}

void Engine::AddDefaultServices() {
    auto& root = GetObject();
    sceneManager = &root.AddComponent<EngineSceneManager>();
    updateManager = &root.AddComponent<EngineUpdateManager>();
    eventManager = &root.AddComponent<EngineEventManager>();
    // Needs the event manager from the line above. Handlers run in the order they were added, so
    // this one comes before those that later managers add for the same event.
    SubscribeCleanUp();
    assetManager = &root.AddComponent<EngineKeyloadManager>();
    audioManager = &root.AddComponent<EngineAudioManager>();
    networkManager = &root.AddComponent<EngineNetworkManager>();
    timeManager = &root.AddComponent<EngineTimeManager>();
    promptManager = MakeShared<EnginePromptManager>();
}

void Engine::SubscribeCleanUp() {
    // Permanent, because the event manager's CleanUp drops the other kind and this handler must
    // serve for each later scene too.
    eventManager->AddEventHandler(EEngineEvent::AfterExitMainScene, &Engine::SendCleanUpEvent, CacheMethod::Permanent);
}

void Engine::Restart() {
    instance->eventManager->Restart();
    instance->updateManager->Restart();
    if (instance->uiManager) instance->uiManager->Restart();
    instance->networkManager->Restart();
    instance->audioManager->Restart();
    instance->assetManager->ReleaseAllAsset();
    // The event manager's Restart has cleared all handlers, this one included, so it has to be
    // added again afterwards.
    instance->SubscribeCleanUp();
}

void Engine::QuitGame() { Application::Quit(); }

void Engine::Start() { sceneManager->Init(); }
void Engine::Update() { updateManager->OnUpdate(); }
void Engine::LateUpdate() { updateManager->OnLateUpdate(); }

// Gives null for an unknown id, which GetService passes on as null.
IService* Engine::Find(ServiceId id) {
    for (auto& entry : ServicePool())
        if (entry.id == id) return entry.service;
    return nullptr;
}

void Engine::AddService(IService& service) {
    auto id = service.ServiceId();
    // "The service exists already"
    if (Find(id)) throw std::logic_error("要新增的 service: " + std::string(id.Name()) + " 已存在，將不會繼續");
    ServicePool().push_back({id, &service});
}

void Engine::ReplaceService(IService& service) {
    for (auto& entry : ServicePool())
        if (entry.id == service.ServiceId()) {
            entry.service = &service;
            return;
        }
    ServicePool().push_back({service.ServiceId(), &service});
}

// Matches by interface id, not by address, so another object with the same id would remove the
// registered one. The free function below compares addresses first.
void Engine::RemoveService(IService& service) {
    std::erase_if(ServicePool(), [&](auto& entry) { return entry.id == service.ServiceId(); });
}

// Destroying a rejected duplicate must not unregister the original.
void RemoveService(IService& service) {
    for (auto& entry : ServicePool())
        if (entry.service == &service) {
            Engine::RemoveService(service);
            // Leaves at once, since the removal has invalidated the loop's iterators.
            return;
        }
}
void AddService(IService& service) { Engine::AddService(service); }

// Each entry of the copy is looked up again, so a service that an earlier CleanUp removed or
// replaced is not called.
void Engine::SendCleanUpEvent(const EventArguments&) {
    // Services may unregister during the loop.
    for (auto entry : std::vector(ServicePool()))
        if (Find(entry.id) == entry.service) entry.service->CleanUp();
}

}  // namespace Norvane
