/*
 * Splits each server's country list while reading and searches those lists for the servers of a
 * country.
 */
#include "game/tables/social/server_country_table.h"

#include "game/tables/table_file.h"
#include "game/tables/tokens.h"

namespace game {

REGISTER(ServerCountryData)
TABLE_FILE(GameTable::ServerCountry)

const Shared<const ServerCountryData>& GameTable::ServerCountryData(std::string_view id) { return ServerCountry->Get(id); }

void ServerCountryData::AfterRead() {
    for (auto country : Split(code, ';')) CountryCodeArray.emplace_back(country);
}

// Compares whole codes with case and lists servers in table order. A server appears once even if
// its list repeats the code.
std::vector<std::string> ServerCountryTable::GetByCountry(std::string_view country) const {
    std::vector<std::string> servers;
    for (auto& [id, server] : DataMap)
        if (std::ranges::find(server->CountryCodeArray, country) != server->CountryCodeArray.end()) servers.push_back(id);
    return servers;
}

}  // namespace game
