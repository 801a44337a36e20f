#include "framework/core/engine.h"

#include <stdexcept>

#include "framework/core/event_manager.h"
#include "framework/core/update_manager.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(Engine)

namespace {

struct Entry {
    ServiceId id;
    IService* service;
};
std::vector<Entry>& ServicePool() {
    static std::vector<Entry> all;
    return all;
}

}  // namespace

Ref<Engine> Engine::instance;

IEventManager* Engine::EventManager() { return instance->eventManager.get(); }
IUpdateManager* Engine::UpdateManager() { return instance->updateManager.get(); }

void Engine::Awake() {
    GetObject().name = "Engine";
    GetObject().KeepForever();
    instance = this;
    updateManager = &GetObject().AddComponent<EngineUpdateManager>();
    eventManager = &GetObject().AddComponent<EngineEventManager>();
    eventManager->AddEventHandler(EEngineEvent::AfterExitMainScene, &Engine::SendCleanUpEvent, CacheMethod::Permanent);
}

void Engine::Update() { updateManager->OnUpdate(); }
void Engine::LateUpdate() { updateManager->OnLateUpdate(); }

IService* Engine::Find(ServiceId id) {
    for (auto& entry : ServicePool())
        if (entry.id == id) return entry.service;
    return nullptr;
}

void Engine::AddService(IService& service) {
    auto id = service.ServiceId();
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

void Engine::RemoveService(IService& service) {
    std::erase_if(ServicePool(), [&](auto& entry) { return entry.id == service.ServiceId(); });
}

// One that was refused takes nothing of the one that stands.
void RemoveService(IService& service) {
    for (auto& entry : ServicePool())
        if (entry.service == &service) return Engine::RemoveService(service);
}
void AddService(IService& service) { Engine::AddService(service); }

void Engine::SendCleanUpEvent(const EventArguments&) {
    // Services leave during it.
    for (auto entry : std::vector(ServicePool()))
        if (Find(entry.id) == entry.service) entry.service->CleanUp();
}

}  // namespace Norvane
