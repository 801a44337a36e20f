// Responses to friend and player search commands.
#pragma once
#include "game/common.h"
#include "game/player/records/people/player_social.h"
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

// Adds nothing to DBase, so the caller learns only what the base fields say about the outcome.
struct DRelationship : DBase {
    DRelationship() : DBase(MessageMode::D_RELATIONSHIP) {}
    FIELDS(BASE(DBase))
};

struct DGift : DBase {
    DGift() : DBase(MessageMode::D_GIFT) {}
    ChangedItems DiffItemData;
    int friendPoint = 0;
    Maybe<FriendGifts> sendGiftMap, receiveGiftMap;
    FIELDS(BASE(DBase), DiffItemData, friendPoint, sendGiftMap, receiveGiftMap)
};

struct DGetSocial : DBase {
    DGetSocial() : DBase(MessageMode::D_GET_SOCIAL) {}
    // Each list is optional, so a response can carry some and omit the rest; an absent list
    // differs from a present but empty one.
    Maybe<Users> friendList, blackList, applyList, auditList, suggestList;
    Maybe<FriendGifts> sendGiftMap, receiveGiftMap;
    FIELDS(BASE(DBase), friendList, blackList, applyList, auditList, suggestList, sendGiftMap, receiveGiftMap)
};

struct DSearch : DBase {
    DSearch() : DBase(MessageMode::D_SEARCH) {}
    Shared<UserInfo> search;
    OrderedMap<int, Shared<PVPDefenseData>> battleMap;
    // The key is "deckMap", although the member is battleMap; keep the pair if the member is
    // renamed.
    FIELDS(BASE(DBase), search, (battleMap, "deckMap"))
};

}  // namespace game
