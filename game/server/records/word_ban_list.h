// Words that no name and no message may contain.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct DWordBanList : DBase {
    DWordBanList() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    OrderedMap<int, std::vector<std::string>> ForbiddenWords;  // by level; a level forbids those of the lower ones too
    FIELDS(BASE(DBase), (ForbiddenWords, "wordList"))
};

}  // namespace game
