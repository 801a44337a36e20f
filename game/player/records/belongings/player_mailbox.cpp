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
    std::vector<const MailData*> shown;
    for (auto& [id, mail] : mailMap)
        if (mail && mail->status != MailStatus::Deleted) shown.push_back(mail.get());
    std::ranges::stable_sort(shown, std::greater(),
                             [](auto* mail) { return std::pair(mail->status == MailStatus::New, mail->obtainTime); });
    std::vector<std::string> ids;
    for (auto* mail : shown) ids.push_back(mail->messageId);
    return ids;
}

}  // namespace game
