// The countries that each game server serves.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ServerCountryData {
    std::string ServerId;
    std::vector<std::string> CountryCodeArray;
    FIELDS((ServerId, "stream_id"), code)
    void AfterRead();

private:
    std::string code;  // "KR;JP;TW"
};

using Entity_Country = RowList<&ServerCountryData::ServerId, "Country">;

class ServerCountryTable : public Table<Entity_Country> {
public:
    explicit ServerCountryTable(Entity_Country rows) : Table("ServerCountryTable", std::move(rows)) {}

    const RowPtr& Get(std::string_view id) const { return DataMap.At(id); }  // throws std::out_of_range if missing
    std::vector<std::string> GetByCountry(std::string_view country) const;   // server ids
};

}  // namespace game
