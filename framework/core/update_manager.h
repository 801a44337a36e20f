// Calls the registered handlers every frame.
#pragma once
#include <vector>
#include "framework/core/cache_method.h"
#include "framework/core/service.h"

namespace Norvane {

class IUpdateHandler {
public:
    virtual void OnUpdate() = 0;

protected:
    ~IUpdateHandler() = default;
};
class ILateUpdateHandler {
public:
    virtual void OnLateUpdate() = 0;

protected:
    ~ILateUpdateHandler() = default;
};
class IFixedUpdateHandler {
public:
    virtual void OnFixedUpdate() = 0;

protected:
    ~IFixedUpdateHandler() = default;
};

// A handler added twice is called twice. The live lists are iterated: a handler added during a pass runs in that pass, and
// one that removes itself makes the pass skip the next one. Battle states rely on both.
class IUpdateManager : public IService {
public:
    static constexpr std::string_view Name = "IUpdateManager";
    virtual void AddUpdateHandler(Ref<IUpdateHandler> handler, CacheMethod cacheMethod) = 0;
    virtual void RemoveUpdateHandler(const Ref<IUpdateHandler>& handler) = 0;
    virtual void AddLateUpdateHandler(Ref<ILateUpdateHandler> handler, CacheMethod cacheMethod) = 0;

    // Unused interface (docs/architecture.md)
    virtual void RemoveLateUpdateHandler(const Ref<ILateUpdateHandler>& handler) = 0;
};

class EngineUpdateManager : public PermanentService<IUpdateManager> {
    COMPONENT(EngineUpdateManager, PermanentService<IUpdateManager>)
    FIELDS()

public:
    void CleanUp() override;
    void AddUpdateHandler(Ref<IUpdateHandler> handler, CacheMethod cacheMethod) override;
    void RemoveUpdateHandler(const Ref<IUpdateHandler>& handler) override;
    void AddLateUpdateHandler(Ref<ILateUpdateHandler> handler, CacheMethod cacheMethod) override;
    void OnUpdate();
    void OnLateUpdate();
    void Restart();

private:
    // One list for each cache method.
    std::vector<Ref<IUpdateHandler>> updatePool[2];
    std::vector<Ref<ILateUpdateHandler>> lateUpdatePool[2];
    std::vector<Ref<IFixedUpdateHandler>> fixedUpdatePool[2];

public:
    // Unused interface (docs/architecture.md)
    void RemoveLateUpdateHandler(const Ref<ILateUpdateHandler>& handler) override;
    void AddFixedUpdateHandler(Ref<IFixedUpdateHandler> handler, CacheMethod cacheMethod);
    void RemoveFixedUpdateHandler(const Ref<IFixedUpdateHandler>& handler);
    void OnFixedUpdate();  // the engine does not call it; components override FixedUpdate instead
};

}  // namespace Norvane
