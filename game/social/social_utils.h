// Helpers shared by the chat, the friends screen and the clan screens.
#pragma once
#include "game/ui/common/widget_utils.h"
#include "runtime/base/strings.h"
#include "runtime/draw/markup.h"

namespace game {
ENUM(ERelationShip, None, Friend, Black)
}

namespace game::social {

inline PlayerSocial& Lists() { return *Game::PlayerData()->social; }
inline bool IsBlank(std::string_view text) { return Trimmed(text).empty(); }

Shared<UserInfo> FindUser(const Users& users, std::string_view userId);  // null if absent
bool IsFull(const Users& users, std::string_view limitParameter);

URelationship RelationshipRequest(const char* command, const UserInfo& user);
// Sends the command, and calls back only on success.
void ChangeRelationship(Component& owner, const char* command, const UserInfo& user, Action<> onSuccess);

// Profile texts, escaped and with their fallbacks.
std::string IntroText(const UserInfo& user);
std::string ClanText(const UserInfo& user);
std::string ArenaRankText(const UserInfo& user);

void SetUsable(NorvaneButton& button, bool isUsable);  // for the light buttons of profile popups; fades an unusable one

}  // namespace game::social
