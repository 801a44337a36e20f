// Which countries a game server is meant for.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ServerCountryData {
    std::string ServerId, code;
    FIELDS((ServerId, "stream_id"), code)
};

class ServerCountryTable : public Table<&ServerCountryData::ServerId> {
public:
    explicit ServerCountryTable(Rows rows) : Table("ServerCountryTable", std::move(rows)) {}
};

}  // namespace game
