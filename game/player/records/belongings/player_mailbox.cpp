/*
 * Merges mail by id and lists what to show. Deleted mail stays in the map with its status and is
 * filtered out only when listing.
 */
#include "game/player/records/belongings/player_mailbox.h"

#include "game/shell/game.h"
#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(MailData)
REGISTER(PlayerMailbox)

void PlayerMailbox::UpdateMailData(const OrderedMap<std::string, Shared<MailData>>& source) {
    Game::SetupRefreshMailTimer();
    for (auto& [id, mail] : source) {
        if (!mail) continue;
        mailMap[id] = mail;
        Game::AddOrUpdateMailNode(id);
    }
}

std::vector<std::string> PlayerMailbox::GetShowIdList() const {
    std::vector<std::string> ids;
    for (auto& [id, mail] : mailMap)
        if (mail && mail->status != MailStatus::Deleted) ids.push_back(id);
    // Descending by the pair, so unread mail obtained at 80 precedes read mail obtained at 100;
    // ties keep the map's order.
    std::ranges::stable_sort(ids, std::greater(), [this](auto& id) {
        auto& mail = *mailMap.At(id);
        return std::pair(mail.status == MailStatus::New, mail.obtainTime);
    });
    return ids;
}

}  // namespace game
