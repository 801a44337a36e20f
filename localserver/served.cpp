#include "localserver/served.h"

#include <atomic>
#include <charconv>
#include <stdexcept>

#include "localserver/calendar.h"
#include "localserver/tables.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

std::string contentRoot = "content";
std::atomic<bool> servesEnglish = false;

// Parses "-30d"; an empty span is 0.
std::int64_t SecondsIn(std::string_view span) {
    std::int64_t count = 0;
    if (span.empty()) return count;
    std::from_chars(span.data() + (span.front() == '+'), span.data() + span.size(), count);
    switch (span.back()) {
        case 'd': return count * day;
        case 'h': return count * hour;
        case 'm': return count * minute;
        default: throw std::runtime_error("unknown unit of time in " + std::string(span));
    }
}

Json ReadWithTimes(const std::string& path, std::int64_t now) try {
    auto text = rt::ReadFile(path);
    if (!text) throw std::runtime_error("no such file");
    for (auto [mark, time] :
         {std::pair{std::string_view("\"now"), now}, {"\"today", DayStart(now)}, {"\"cycle", CycleStart(now)}})
        for (std::size_t at = 0; (at = text->find(mark, at)) != text->npos; ++at) {
            auto begin = at + mark.size(), end = text->find('"', begin);
            auto span = std::string_view(*text).substr(begin, end - begin);
            if (span.empty() || span[0] == '+' || span[0] == '-')
                text->replace(at, end + 1 - at, std::to_string(time + SecondsIn(span)));
        }
    return Json::Read(*text);
} catch (const std::exception& e) { throw std::runtime_error(path + ": " + e.what()); }

void Merge(Json& into, const Json& from) {
    if (!from.IsMap()) {
        into = from;
        return;
    }
    if (!into.IsMap()) into = Json::Map();
    for (auto& [key, value] : from.Entries()) {
        if (!key.ends_with('+')) Merge(into[key], value);
        else
            for (auto& entry : value.All()) into[key].Add(entry);
    }
}

// Runs after all files of a directory are merged, so that their order does not matter.
void ApplyAppends(Json& value) {
    if (!value.IsMap()) return;
    std::vector<std::string> keys;
    for (auto& [key, child] : value.Entries()) {
        if (key.ends_with('+')) keys.push_back(key);
        else ApplyAppends(child);
    }
    for (auto& key : keys) {
        const Json added = value[key];
        value.Erase(key);
        auto& list = value[key.substr(0, key.size() - 1)];
        for (auto& entry : added.All()) {
            auto* id = entry.Has("uid") ? "uid" : "id";
            if (auto* old = entry.Has(id) ? list.Find(id, entry[id]) : nullptr) *old = entry;
            else list.Add(entry);
        }
    }
}

void Translate(Json& value, const Json& dictionary) {
    const Json& current = value;
    if (value.IsMap())
        for (auto& [key, child] : value.Entries()) Translate(child, dictionary);
    else if (!current.All().empty())
        for (auto& entry : value.All()) Translate(entry, dictionary);
    else if (auto& translation = dictionary[value.String()]) value = translation;
}

}  // namespace

void SetContentRoot(std::string folder) { contentRoot = std::move(folder); }
void ServeInEnglish(bool on) { servesEnglish = on; }
bool ServesEnglish() { return servesEnglish; }
std::string ContentPath(const std::string& relative) { return contentRoot + "/" + relative; }

Json ReadServed(const std::string& name, std::int64_t now, Json base) {
    auto path = ContentPath("served/" + name);
    auto files = rt::ListFiles(path);
    if (files.empty()) Merge(base, ReadWithTimes(path + ".json", now));
    for (auto& file : files) Merge(base, ReadWithTimes(path + "/" + file, now));
    ApplyAppends(base);
    if (servesEnglish) Translate(base, ReadWithTimes(ContentPath("served/english.json"), now));
    return base;
}

Json PlayerTemplate(std::string_view name, std::int64_t now) {
    Json player;
    for (std::string layer : {"newcomer", "sample", "veteran"}) {
        player = ReadServed("players/" + layer, now, std::move(player));
        if (layer == "veteran") {
            Translate(player, {{"u1001", "u1003"}, {"100000001", "100000003"}});  // another player than the sample
            auto& finished = player["record"]["initList"] = Json::List();
            for (auto& [id, tutorial] : Rows("Tutorial")) finished.Add(tutorial["id"]);
        }
        if (layer == name) return player;
    }
    throw std::runtime_error("there is no player template " + std::string(name));
}

std::string SamplePlayer(std::int64_t now) {
    auto player = PlayerTemplate("sample", now);
    player.Erase("server");
    return player.Text();
}

}  // namespace localserver
