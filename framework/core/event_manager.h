// The event bus: whoever is interested in an enumeration's value hears when it is sent.
#pragma once
#include <memory>
#include <unordered_map>
#include <vector>
#include "framework/core/cache_method.h"
#include "framework/core/service.h"
#include "framework/core/utils/enum_utils.h"
#include "runtime/base/action.h"

namespace Norvane {

ENUM(EEngineEvent, BeforeExitMainScene, AfterExitMainScene, BeforeEnterMainScene, AfterEnterMainScene, EscapeKeyInput)

// What comes with an event. The values are the sender's own: they are good for the length of the call.
class EventArguments {
public:
    struct Value {
        const void* value;
        const std::type_info* type;
    };
    EventArguments(const Value* values, std::size_t count) : values(values), count(count) {}
    std::size_t Count() const { return count; }
    // None if there are fewer values, or if it is of another type.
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
    // The same method of the same object is one handler, however often it is added; the last cache method counts.
    virtual void AddEventHandler(EventKey eventId, EventHandler handler, CacheMethod cacheMethod) = 0;
    virtual void RemoveHandler(EventKey eventId, const EventHandler& handler) = 0;
    // Handlers run inside the call, in order of registration. An error in one ends the delivery and reaches the sender.
    template <class... Args> void SendEvent(EventKey eventId, const Args&... args) {
        const EventArguments::Value values[] = {{&args, &typeid(Args)}..., {}};
        Send(eventId, {values, sizeof...(Args)});
    }

protected:
    virtual void Send(EventKey eventId, const EventArguments& arguments) = 0;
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
    struct Entry {
        EventHandler handler;
        CacheMethod cacheMethod;
    };
    struct Hash {
        std::size_t operator()(const EventKey& key) const { return key.type->hash_code() * 31 + std::size_t(key.value); }
    };
    // A delivery walks the list that it found; whoever changes it meanwhile changes a copy.
    using Pool = Shared<std::vector<Entry>>;
    static std::vector<Entry>& Own(Pool& pool);

    std::unordered_map<EventKey, Pool, Hash> eventHandlerPool;
};

}  // namespace Norvane
