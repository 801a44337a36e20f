// Responses to account commands.
#pragma once
#include "game/common.h"
#include "game/server/responses/d_base.h"

namespace game {

struct DGetAccountInfo : DBase {
    DGetAccountInfo() : DBase(MessageMode::D_GET_ACCOUNT_INFO) {}
    // Both start as false, so a response that was never filled in reads as no account and no user.
    // Check Succeeded() before trusting either flag.
    bool HasAccount = false, HasUser = false;
    std::int64_t CreateTime = 0;
    FIELDS(BASE(DBase), (HasAccount, "hasAccount"), (HasUser, "hasUser"), (CreateTime, "create_time"))
};

struct DUpdateAccount : DBase {
    DUpdateAccount() : DBase(MessageMode::D_UPDATE_ACCOUNT) {}
    // Listed in FIELDS without a key string, so it goes by its member name. Renaming it calls for
    // a pair with "bind".
    Shared<AuthUserBindInfo> bind;  // the bindings after the change
    FIELDS(BASE(DBase), bind)
};

struct DActivateNumber : DBase {
    DActivateNumber() : DBase(MessageMode::D_ACTIVATE_NUMBER) {}
    FIELDS(BASE(DBase))
};

// Unused interface (docs/architecture.md)
struct DCheat : DBase {
    DCheat() : DBase(MessageMode::D_CHEAT) {}
    FIELDS(BASE(DBase))
};

}  // namespace game
