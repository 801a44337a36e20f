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

Period UpdatePeriod(Json& record, Json& others, std::int64_t now) {
    auto isOn = [=](const Json& one) {
        return one["startTime"].Int() <= now && now < one[one.Has("closeTime") ? "closeTime" : "endTime"].Int();
    };
    auto move = [&](std::int64_t by) {
        for (auto* key : {"startTime", "endTime", "closeTime"})
            if (record.Has(key)) record[key] += by;
    };
    auto moved = record["moved"].Int();
    move(moved);
    record.Erase("moved");
    if (isOn(record)) return Period::Current;
    if (auto other = std::ranges::find_if(others.All(), isOn); other != others.All().end()) {
        std::swap(record, *other);
        return Period::Resumed;
    }
    if (record["startTime"].Int() <= now) return Period::Ended;
    if (moved == 0 || record["startTime"].Int() - moved > now) moved = record["startTime"].Int() - DayStart(now);
    move(-moved);
    if (!isOn(record)) return Period::Ended;
    record["moved"] = moved;
    return Period::Current;
}

}  // namespace localserver
