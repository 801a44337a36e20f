// The one root of the framework. It outlives every scene, carries the services, and passes each frame on to them.
#pragma once
#include <vector>
#include "framework/core/service.h"

namespace Norvane {

class EngineEventManager;
class EngineUpdateManager;
class EventArguments;
class IEventManager;
class IUpdateManager;

class Engine : public Component {
    COMPONENT(Engine, Component)
    FIELDS()

public:
    static IUpdateManager* UpdateManager();
    static IEventManager* EventManager();

    // A second service for the same interface is refused with an error; the first one stays.
    static void AddService(IService& service);
    static void ReplaceService(IService& service);
    static void RemoveService(IService& service);
    template <class T> static T* GetService() { return dynamic_cast<T*>(Find(ServiceId::Of<T>())); }
    template <class T> static bool TryGetService(T*& service) { return (service = GetService<T>()); }

    static void SendCleanUpEvent(const EventArguments& arguments);

protected:
    void Awake() override;
    void Update() override;
    void LateUpdate() override;

private:
    static IService* Find(ServiceId id);

    static Ref<Engine> instance;

    Ref<EngineUpdateManager> updateManager;
    Ref<EngineEventManager> eventManager;
};

}  // namespace Norvane
