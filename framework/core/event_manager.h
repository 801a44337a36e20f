// The event bus. Events are keyed by enumeration type and value.
#pragma once
#include <memory>
#include <unordered_map>
#include <vector>
#include "framework/core/cache_method.h"
#include "framework/core/cleanable.h"
#include "framework/core/service.h"
#include "framework/core/utils/enum_utils.h"
#include "framework/forward.h"
#include "runtime/base/action.h"

namespace Norvane {

ENUM(EEngineEvent, BeforeExitMainScene, AfterExitMainScene, BeforeEnterMainScene, AfterEnterMainScene, EscapeKeyInput)

// An event's arguments. They point to the sender's values and are valid only during the call.
class EventArguments {
public:
    struct Value {
        const void* value;
        const std::type_info* type;
    };
    EventArguments(const Value* values, std::size_t count) : values(values), count(count) {}
    std::size_t Count() const { return count; }
    // Returns null if the index is out of range or the type differs.
    template <class T> const T* Get(std::size_t i) const {
        return i < count && *values[i].type == typeid(T) ? static_cast<const T*>(values[i].value) : nullptr;
    }

private:
    const Value* values;
    std::size_t count;
};
using EventHandler = Action<const EventArguments&>;

using EventKey = EnumKey;

class IEventManager : public IService {
public:
    static constexpr std::string_view Name = "IEventManager";
    // Adding the same method of the same object again only updates its cache method.
    virtual void AddEventHandler(EventKey eventId, EventHandler handler, CacheMethod cacheMethod) = 0;
    virtual void RemoveHandler(EventKey eventId, const EventHandler& handler) = 0;
    // Handlers run inside the call, in registration order. An exception ends the delivery and reaches the sender.
    template <class... Args> void SendEvent(EventKey eventId, const Args&... args) {
        const EventArguments::Value values[] = {{&args, &typeid(Args)}..., {}};
        Send(eventId, {values, sizeof...(Args)});
    }

protected:
    virtual void Send(EventKey eventId, const EventArguments& arguments) = 0;
};

// The handlers of one event.
class EventHandlerPool final : public ICleanable {
public:
    void AddHandler(EventHandler handler, CacheMethod cacheMethod);
    void RemoveHandler(const EventHandler& handler);
    void SendEvent(const EventArguments& arguments) const;
    void CleanUp() override;  // drops the scene-scoped handlers
    bool HasNoElement() const { return handlerPool->empty(); }

private:
    struct Entry {
        EventHandler handler;
        CacheMethod cacheMethod;
    };
    std::vector<Entry>& Mutable();

    // Copy-on-write: a delivery in progress keeps iterating over the old list.
    Shared<std::vector<Entry>> handlerPool = MakeShared<std::vector<Entry>>();
};

class EngineEventManager : public PermanentService<IEventManager> {
    COMPONENT(EngineEventManager, PermanentService<IEventManager>)
    FIELDS()

public:
    void CleanUp() override;
    void AddEventHandler(EventKey eventId, EventHandler handler, CacheMethod cacheMethod) override;
    void RemoveHandler(EventKey eventId, const EventHandler& handler) override;
    void Restart();

protected:
    void Send(EventKey eventId, const EventArguments& arguments) override;

private:
    struct Hash {
        std::size_t operator()(const EventKey& key) const { return key.type->hash_code() * 31 + std::size_t(key.value); }
    };
    std::unordered_map<EventKey, EventHandlerPool, Hash> eventHandlerPool;
};

}  // namespace Norvane
