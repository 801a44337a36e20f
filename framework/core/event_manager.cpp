#include "framework/core/event_manager.h"

#include <algorithm>

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(EngineEventManager)

std::vector<EngineEventManager::Entry>& EngineEventManager::Own(Pool& pool) {
    if (!pool) pool = MakeShared<std::vector<Entry>>();
    else if (pool.use_count() > 1) pool = MakeShared<std::vector<Entry>>(*pool);
    return *pool;
}

void EngineEventManager::AddEventHandler(EventKey eventId, EventHandler handler, CacheMethod cacheMethod) {
    auto& pool = Own(eventHandlerPool[eventId]);
    auto found = std::ranges::find(pool, handler, &Entry::handler);
    if (found == pool.end()) pool.push_back({std::move(handler), cacheMethod});
    else found->cacheMethod = cacheMethod;
}

void EngineEventManager::RemoveHandler(EventKey eventId, const EventHandler& handler) {
    auto found = eventHandlerPool.find(eventId);
    if (found == eventHandlerPool.end()) return;
    auto& pool = Own(found->second);
    std::erase_if(pool, [&](const Entry& entry) { return entry.handler == handler; });
    if (pool.empty()) eventHandlerPool.erase(found);
}

void EngineEventManager::Send(EventKey eventId, const EventArguments& arguments) {
    auto found = eventHandlerPool.find(eventId);
    if (found == eventHandlerPool.end()) return;
    Pool pool = found->second;
    for (auto& entry : *pool) entry.handler(arguments);
}

void EngineEventManager::CleanUp() {
    for (auto entry = eventHandlerPool.begin(); entry != eventHandlerPool.end();) {
        auto& pool = Own(entry->second);
        std::erase_if(pool, [](const Entry& e) { return e.cacheMethod == CacheMethod::CacheUntilSceneExit; });
        entry = pool.empty() ? eventHandlerPool.erase(entry) : std::next(entry);
    }
}

void EngineEventManager::Restart() { eventHandlerPool.clear(); }

}  // namespace Norvane
