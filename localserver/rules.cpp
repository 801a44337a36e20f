#include "localserver/rules.h"

#include <map>

namespace localserver {
namespace {

struct Registry {
    std::map<int, Handler> rules;
    std::vector<int> duplicates;
    std::multimap<When, Handler> hooks;
    std::vector<CountHook::Counter> counters;
};

Registry& TheRegistry() {
    static Registry registry;
    return registry;
}

}  // namespace

Rule::Rule(Cmd command, Handler handler) {
    if (!TheRegistry().rules.emplace(int(command), handler).second) TheRegistry().duplicates.push_back(int(command));
}

Handler Rule::Find(int command) {
    auto found = TheRegistry().rules.find(command);
    return found == TheRegistry().rules.end() ? nullptr : found->second;
}

std::vector<int> Rule::Duplicates() { return TheRegistry().duplicates; }

Hook::Hook(When when, Handler handler) { TheRegistry().hooks.emplace(when, handler); }

void Hook::RunAll(When when, Transaction& t) {
    for (auto [hook, end] = TheRegistry().hooks.equal_range(when); hook != end; ++hook) hook->second(t);
}

CountHook::CountHook(Counter counter) { TheRegistry().counters.push_back(counter); }

void CountHook::RunAll(Transaction& t, MissionEvent event, std::int64_t amount, std::int64_t about) {
    for (auto counter : TheRegistry().counters) counter(t, event, amount, about);
}

bool RestartIfEnded(Json& event, std::int64_t now, const char* endKey, std::initializer_list<const char*> timeKeys) {
    if (!event.Has(endKey)) return false;
    bool isFarAhead = event["startTime"].Int() > now + week;  // it was set by a clock that was ahead
    if (event[endKey].Int() > now && !isFarAhead) return false;
    auto shift = DayStart(now) - event["startTime"].Int();
    for (auto* key : timeKeys) event[key] += shift;
    return true;
}

}  // namespace localserver
