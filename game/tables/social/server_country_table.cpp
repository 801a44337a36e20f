#include "game/tables/social/server_country_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ServerCountryData)
TABLE_FILE("Country", GameTable::ServerCountry)

const std::shared_ptr<const ServerCountryData>& GameTable::ServerCountryData(std::string_view id) {
    return ServerCountry->Get(id);
}

}  // namespace game
