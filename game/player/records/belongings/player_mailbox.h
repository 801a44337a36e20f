// The player's mail.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(MailStatus, New, Read, Deleted)

struct MailData {
    std::string messageId, subject, body;
    OrderedMap<int, int> rewardData;  // amounts by item
    MailStatus status{};
    std::int64_t deadlineTime = 0;  // below 1: never expires
    std::int64_t obtainTime = 0;
    FIELDS(messageId, subject, body, rewardData, status, deadlineTime, obtainTime)
};

struct PlayerMailbox {
    OrderedMap<std::string, Shared<MailData>> mailMap;  // by messageId
    FIELDS(mailMap)

    // Merges by id and restarts the ten-minute refresh timer.
    void UpdateMailData(const OrderedMap<std::string, Shared<MailData>>& source);
    std::vector<std::string> GetShowIdList() const;  // without deleted mail; unread first, then newest first
};

}  // namespace game
