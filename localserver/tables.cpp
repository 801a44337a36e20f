#include "localserver/tables.h"

#include <map>
#include <mutex>

#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

const Json missingRow;

// Tests read tables on the main thread while the server's threads do.
template <class Load> const Json& Cached(const std::string& key, Load load) {
    static std::mutex mutex;
    static std::map<std::string, Json> cache;
    std::lock_guard lock(mutex);
    auto found = cache.find(key);
    return found != cache.end() ? found->second : cache.emplace(key, load()).first->second;
}

// Rarities without limits of their own use those of the lowest.
std::int64_t WeaponLevelLimit(const char* parameter, const Json& itemRow) {
    constexpr std::array colors{"GREEN", "BLUE", "ORANGE", "PURPLE", "GOLD", "RED"};
    auto color = std::size_t(itemRow["color"].Int());
    return IntParameter(std::string(parameter) + colors[color < colors.size() ? color : 0]);
}

}  // namespace

const Json::Map& Rows(const std::string& table) {
    auto load = [&] {
        auto text = rt::ReadFile(ContentPath("tables/" + table + ".json"));
        if (!text) throw std::runtime_error("there is no table " + table);
        Json rows = Json::Read(*text), byId;
        for (auto& row : rows.All()) {
            auto id = row[row.Has("id") ? "id" : "quest_id"].String();
            byId[id] = std::move(row);
        }
        return byId;
    };
    return Cached(table, load).Entries();
}

const Json& Row(const std::string& table, const Json& id) {
    auto* row = Rows(table).Find(id.String());
    return row ? *row : missingRow;
}

double Parameter(const std::string& id) {
    auto& row = Row("Parameter", id);
    if (!row) throw std::runtime_error("there is no parameter " + id);
    return row["value"].Number();
}

std::int64_t IntParameter(const std::string& id) { return std::int64_t(Parameter(id)); }

const Json& Lookup(const std::string& name) {
    auto path = "lookups/" + name;
    return Cached(path, [&] { return ReadServed(path, ServerSeconds()); });
}

std::string Numbered(std::string_view prefix, std::int64_t number, int digits) {
    auto text = std::to_string(number);
    return std::string(prefix) + std::string(std::size_t(std::max(0, digits - int(text.size()))), '0') + text;
}

const Json& GradeRow(std::int64_t color, std::int64_t star) {
    for (auto& [id, row] : Rows("Character"))
        if (row["color_control"].Int() == color && row["star_control"].Int() == star) return row;
    return missingRow;
}

std::string Message(const Json& id) { return Row("Message", id)[ServesEnglish() ? "value_en" : "value_kr"].String(); }

bool IsWeapon(const Json& itemRow) { return itemRow["type"].Int() >= 22 && itemRow["type"].Int() <= 24; }
std::int64_t FirstWeaponLevel(const Json& itemRow) { return WeaponLevelLimit("WEAPONS_TALENT_LVMIN_", itemRow); }
std::int64_t LastWeaponLevel(const Json& itemRow) { return WeaponLevelLimit("WEAPONS_TALENT_LVMAX_", itemRow); }

bool IsHero(const Json& unitRow) { return unitRow["unit_id"].Int() == 1; }

}  // namespace localserver
