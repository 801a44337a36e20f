// The temple.
#include "localserver/rules.h"

namespace localserver::temple {
namespace {

void RenewTemple(Transaction& t) {
    auto& temple = t.player["temple"];
    if (temple["deadlineTime"].Int() > t.now) return;
    temple["deadlineTime"] = NextWeek(t.now);
    for (auto* map : {"matchHistory", "purchaseMap", "starMap", "timeMap"}) temple[map] = Json::Map();
    for (auto* list : {"bufferList", "buffList"}) temple[list] = Json::List();
}

const Hook hooks[] = {{When::NewDay, &RenewTemple}, {When::Login, &RenewTemple}};

}  // namespace
}  // namespace localserver::temple
