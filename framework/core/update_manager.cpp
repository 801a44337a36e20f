/*
 * Keeps two lists of handlers for each kind of update, one per cache method, and calls them in the
 * order they were added. CleanUp empties the first list of each kind, while the second survives
 * until Restart.
 */
#include "framework/core/update_manager.h"

#include <algorithm>

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(EngineUpdateManager)

namespace {

// The cache method is not known here, so both lists are searched. At most one entry per list is
// erased: a handler added twice to the same list needs two removals. An unknown handler changes
// nothing.
template <class T> void Remove(std::vector<Ref<T>> (&pool)[2], const Ref<T>& handler) {
    for (auto& list : pool) {
        auto found = std::ranges::find_if(list, [&](auto& one) { return one.Same(handler); });
        if (found != list.end()) list.erase(found);
    }
}

template <class T> void Walk(std::vector<Ref<T>> (&pool)[2], void (T::*call)()) {
    // A handler may add others during the pass, which can reallocate the list, so the loop uses an
    // index and reads the size again each time.
    for (auto& list : pool)
        for (std::size_t i = 0; i < list.size(); ++i)
            if (T* handler = list[i].get()) (handler->*call)();
    // Drop handlers that were destroyed without being removed.
    for (auto& list : pool) std::erase_if(list, [](auto& one) { return !one; });
}

}  // namespace

// The cache method is the array index, so its values must stay 0 and 1.
void EngineUpdateManager::AddUpdateHandler(Ref<IUpdateHandler> handler, CacheMethod cacheMethod) {
    updatePool[int(cacheMethod)].push_back(std::move(handler));
}
void EngineUpdateManager::RemoveUpdateHandler(const Ref<IUpdateHandler>& handler) { Remove(updatePool, handler); }
void EngineUpdateManager::AddLateUpdateHandler(Ref<ILateUpdateHandler> handler, CacheMethod cacheMethod) {
    lateUpdatePool[int(cacheMethod)].push_back(std::move(handler));
}
void EngineUpdateManager::RemoveLateUpdateHandler(const Ref<ILateUpdateHandler>& handler) { Remove(lateUpdatePool, handler); }
void EngineUpdateManager::AddFixedUpdateHandler(Ref<IFixedUpdateHandler> handler, CacheMethod cacheMethod) {
    fixedUpdatePool[int(cacheMethod)].push_back(std::move(handler));
}
void EngineUpdateManager::RemoveFixedUpdateHandler(const Ref<IFixedUpdateHandler>& handler) { Remove(fixedUpdatePool, handler); }

void EngineUpdateManager::OnUpdate() { Walk(updatePool, &IUpdateHandler::OnUpdate); }
void EngineUpdateManager::OnLateUpdate() { Walk(lateUpdatePool, &ILateUpdateHandler::OnLateUpdate); }
void EngineUpdateManager::OnFixedUpdate() { Walk(fixedUpdatePool, &IFixedUpdateHandler::OnFixedUpdate); }

void EngineUpdateManager::CleanUp() {
    updatePool[0].clear();
    lateUpdatePool[0].clear();
    fixedUpdatePool[0].clear();
}

void EngineUpdateManager::Restart() {
    CleanUp();
    updatePool[1].clear();
    lateUpdatePool[1].clear();
    fixedUpdatePool[1].clear();
}

}  // namespace Norvane
