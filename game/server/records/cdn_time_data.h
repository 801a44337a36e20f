// When each kind of server-wide data last changed.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct CdnTimeData {
    static constexpr std::int64_t Never = -9999;
    std::int64_t word_ban = Never, banner = Never, mall = Never;
    OrderedMap<std::string, std::int64_t> leaderboard;  // by server
    std::int64_t generalData = Never;
    bool forceUpdate = false;
    FIELDS(word_ban, banner, mall, leaderboard, generalData, forceUpdate)
};

struct DCheckTime : DBase {
    DCheckTime() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    Shared<CdnTimeData> time;
    FIELDS(BASE(DBase), (time, "map"))
};

}  // namespace game
