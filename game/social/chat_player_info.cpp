#include "game/social/chat_player_info.h"

namespace game {

REGISTER(ChatPlayerInfo)

void ShowArenaMedal(const UserInfo& user, Object& holder, PVPBadgeIcon& icon) {
    if (!user.titles) LogError(Format("user({0}) badgeList is null", user.userid));
    auto medal = std::ranges::find_if(*user.titles, [](int title) {
        return std::ranges::any_of(GameTable::LeaderboardReward->PvpData, [=](auto& row) { return row->badgeId == title; });
    });
    bool hasMedal = medal != user.titles->end() && *medal >= 1;
    holder.SetActive(hasMedal);
    if (!hasMedal) return;
    try {
        icon.Set(*medal);
    } catch (const std::exception& error) {
        LogError(error.what());  // one bad profile must not empty a whole list
    }
}

void ChatPlayerInfo::Set(const UserInfo& info) {
    nameText->SetText(EscapeMarkup(info.username));
    levelText->SetText(info.servername.empty() ? "" : "[" + EscapeMarkup(info.servername) + "]");
    symbol->UpdateSymbolData(info.symbols);
    rankTypeObj->SetActive(false);
    ShowArenaMedal(info, *pvpBadgeObj, *pvpBadge);
}

}  // namespace game
