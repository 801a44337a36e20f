// Responses of partner sign-in services. They are lookups, so they have no command number.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

// Unused interface (docs/architecture.md)
struct DSelvarLogin : DBase {
    FIELDS(BASE(DBase))
};

struct DQihooLogin : DBase {
    std::string QihooUserId, QihooUsername, Qid;
    FIELDS(BASE(DBase), (QihooUserId, "userID"), (QihooUsername, "username"), (Qid, "qid"))
};

struct DQihooLog : DBase {
    FIELDS(BASE(DBase))
};

struct DLoginCheck : DBase {
    FIELDS(BASE(DBase))
};

}  // namespace game
