/*
 * Keeps a list of handlers for each event key and calls them in the order they were added. A list
 * is copied before a change if a running send still holds it, so handlers may add and remove
 * handlers, and such changes count from the next send.
 */
#include "framework/core/event_manager.h"

#include <algorithm>

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(EngineEventManager)

std::vector<EventHandlerPool::Entry>& EventHandlerPool::Mutable() {
    // A count above 1 means that someone else, such as SendEvent, still holds this list.
    if (handlerPool.use_count() > 1) handlerPool = MakeShared<std::vector<Entry>>(*handlerPool);
    return *handlerPool;
}

void EventHandlerPool::AddHandler(EventHandler handler, CacheMethod cacheMethod) {
    auto& pool = Mutable();
    // Adding an equal handler again only updates its lifetime, so it is still called once per
    // event.
    auto found = std::ranges::find(pool, handler, &Entry::handler);
    if (found == pool.end()) pool.push_back({std::move(handler), cacheMethod});
    else found->cacheMethod = cacheMethod;
}

void EventHandlerPool::RemoveHandler(const EventHandler& handler) {
    std::erase_if(Mutable(), [&](const Entry& entry) { return entry.handler == handler; });
}

void EventHandlerPool::SendEvent(const EventArguments& arguments) const {
    // This second reference makes Mutable copy, and keeps the list alive even if a handler causes
    // the whole pool to be erased.
    auto pool = handlerPool;
    for (auto& entry : *pool) entry.handler(arguments);
}

void EventHandlerPool::CleanUp() {
    std::erase_if(Mutable(), [](const Entry& entry) { return entry.cacheMethod == CacheMethod::CacheUntilSceneExit; });
}

void EngineEventManager::AddEventHandler(EventKey eventId, EventHandler handler, CacheMethod cacheMethod) {
    eventHandlerPool[eventId].AddHandler(std::move(handler), cacheMethod);
}

void EngineEventManager::RemoveHandler(EventKey eventId, const EventHandler& handler) {
    auto found = eventHandlerPool.find(eventId);
    if (found == eventHandlerPool.end()) return;
    found->second.RemoveHandler(handler);
    if (found->second.HasNoElement()) eventHandlerPool.erase(found);
}

void EngineEventManager::Send(EventKey eventId, const EventArguments& arguments) {
    auto found = eventHandlerPool.find(eventId);
    if (found != eventHandlerPool.end()) found->second.SendEvent(arguments);
}

void EngineEventManager::CleanUp() {
    for (auto entry = eventHandlerPool.begin(); entry != eventHandlerPool.end();) {
        entry->second.CleanUp();
        // Erasing returns the next entry, so the loop stays valid.
        entry = entry->second.HasNoElement() ? eventHandlerPool.erase(entry) : std::next(entry);
    }
}

// Permanent handlers go too, which is why Engine::Restart subscribes its own again.
void EngineEventManager::Restart() { eventHandlerPool.clear(); }

}  // namespace Norvane
