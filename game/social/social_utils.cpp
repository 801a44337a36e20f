/*
 * Finds users, tests list limits, sends relationship commands and prepares profile texts for the
 * social screens. ChangeRelationship builds its request with RelationshipRequest and ties the
 * response to the component passed as owner.
 */
#include "game/social/social_utils.h"

namespace game::social {

Shared<UserInfo> FindUser(const Users& users, std::string_view userId) {
    // A linear search that returns the first match.
    auto found = std::ranges::find_if(users, [&](auto& user) { return user->userid == userId; });
    return found == users.end() ? nullptr : *found;
}

bool IsFull(const Users& users, std::string_view limitParameter) {
    // Reaching the limit counts as full: with a limit of 50, the 50th user fills the list.
    return float(users.size()) >= Game::GetParameterTableValue(limitParameter);
}

URelationship RelationshipRequest(const char* command, const UserInfo& user) {
    URelationship request;
    request.Command(command);
    request.UserId(user.userid);
    return request;
}

void ChangeRelationship(Component& owner, const char* command, const UserInfo& user, Action<> onSuccess) {
    // A failed response ends here without a callback, so callers leave their lists unchanged.
    auto onResponse = [onSuccess](DRelationship& response) {
        if (response.Succeeded()) onSuccess();
    };
    ServerAPI::RequestRelationship(RelationshipRequest(command, user), {&owner, onResponse});
}

// "No introduction yet"
std::string IntroText(const UserInfo& user) { return IsBlank(user.intro) ? Game::GetMessage("2720") : EscapeMarkup(user.intro); }

std::string ClanText(const UserInfo& user) {
    return user.clanName.empty() ? Game::GetMessage("1302") : EscapeMarkup(user.clanName);  // "None"
}

std::string ArenaRankText(const UserInfo& user) {
    // Needs both a rank and a score: rank 3 with score 0 still reads as unranked.
    bool isRanked = user.pvp.rankNumber >= 1 && user.pvp.rankScore > 0;
    return isRanked ? Game::GetMessage("2656", user.pvp.rankNumber) : Game::GetMessage("2320");  // "No. {0}", "Unranked"
}

void SetUsable(NorvaneButton& button, bool isUsable) {
    float alpha = isUsable ? 1 : 0.4f;
    button.SetInteractable(isUsable);
    button.TargetImage().SetColor({1, 1, 1, alpha});
    UIUtils::SetAlpha(button.labelText->Label(), alpha);
}

}  // namespace game::social
