// Bodies that are written next. This file must be gone in the end.
#include "game/server/command.h"
#include "game/server/replies/arena_replies.h"
#include "game/server/replies/social_replies.h"
#include "game/server/replies/world_war_replies.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/social_requests.h"
#include "game/server/requests/world_war_requests.h"
#include "game/server/server_api.h"

namespace game {

const Command<UGetPvp, DGetPvp> ServerAPI::RequestGetPvp;
const Command<UGetSocial, DGetSocial> ServerAPI::RequestGetSocial;
const Command<UGetWarDetail, DGetWarDetail> ServerAPI::RequestGetWarDetail;

}  // namespace game
