// Helpers shared by the chat, the friends screen and the clan screens.
#pragma once
#include "game/ui/common/widget_utils.h"
#include "runtime/draw/markup.h"

namespace game {
ENUM(ERelationShip, None, Friend, Black)
}

namespace game::social {

inline PlayerSocial& Lists() { return *Game::PlayerData()->social; }
inline bool Succeeded(const DBase& response) { return response.ReturnCode() == EReturnCodeCommon::RETURN_SUCCESS; }
inline bool IsBlank(std::string_view text) { return text.find_first_not_of(" \t\r\n") == text.npos; }

Shared<UserInfo> FindUser(const Users& users, std::string_view userId);  // null if absent
bool IsFull(const Users& users, std::string_view limitParameter);

URelationship RelationshipRequest(const char* command, const UserInfo& user);
// Sends the command, and calls back only on success.
void ChangeRelationship(Component& owner, const char* command, const UserInfo& user, Action<> onSuccess);

// Profile texts, escaped and with their fallbacks.
std::string IntroText(const UserInfo& user);
std::string ClanText(const UserInfo& user);
std::string ArenaRankText(const UserInfo& user);

void SetAlpha(Graphic& graphic, float alpha);
void SetUsable(NorvaneButton& button, bool isUsable);  // for the light buttons of profile popups; fades an unusable one
// Adds the handler until the scene exits, or removes it.
void Listen(bool on, EventKey event, const EventHandler& handler);

}  // namespace game::social
