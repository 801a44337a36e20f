/*
 * Keeps the player's clan record in step with the clan data it is given and edits the member,
 * applicant and suggestion lists. Users and clans are looked up by id, and an unknown id changes
 * nothing. UpdateClanInfo stores the clan first and then copies the player's own exp and
 * permission out of its member list.
 */
#include "game/player/records/people/player_clan.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(ClanBasicUser)
REGISTER(ClanUserInfo)
REGISTER(BasicClan)
REGISTER(ClanSuggest)
REGISTER(ClanInfo)
REGISTER(DailyClan)
REGISTER(ClanBoss)
REGISTER(PlayerClan)

namespace {

auto Is(std::string_view userId) {
    return [userId](auto& user) { return user->userid == userId; };
}

// The two lists must be different vectors: push_back on the same one could invalidate the iterator
// that erase needs.
void Move(PlayerClan::Suggestions& from, PlayerClan::Suggestions& to, std::string_view clanUid) {
    auto clan = std::ranges::find(from, clanUid, [](auto& clan) -> std::string_view { return clan->uid; });
    if (clan == from.end()) return;
    to.push_back(std::move(*clan));
    from.erase(clan);
}

}  // namespace

void ClanInfo::RemoveMember(std::string_view userId) { std::erase_if(memberList, Is(userId)); }
void ClanInfo::RemoveAuditList(std::string_view userId) { std::erase_if(*auditList, Is(userId)); }

void ClanInfo::UpdateMemberPermission(std::string_view userId, EClanPosition permission) {
    auto member = std::ranges::find_if(memberList, Is(userId));
    if (member == memberList.end()) return;
    (*member)->permission = permission;
    // The members behind this one move up by one and keep their order.
    std::rotate(member, member + 1, memberList.end());
}

// A card without an entry is ready, and so is one whose end time equals the current second.
bool ClanBoss::IsCardCooldown(std::string_view uid) const {
    auto* stamp = heroMap.Find(uid);
    return stamp && DateTimeUtils::UtcNowTimestampSync() < *stamp;
}

ClanBoss& PlayerClan::Boss() {
    if (!boss) boss = MakeShared<ClanBoss>();
    return *boss;
}

void PlayerClan::UpdateClanInfo(Shared<ClanInfo> to) {
    info = std::move(to);
    uid = info->uid;
    auto me = std::ranges::find_if(info->memberList, Is(Game::PlayerData()->userId));
    // If the list lacks the player, exp and permission keep their earlier values.
    if (me == info->memberList.end()) return;
    exp = (*me)->exp;
    permission = (*me)->permission;
}

void PlayerClan::MoveApplyToSuggest(std::string_view clanUid) { Move(applyList, suggestList, clanUid); }
void PlayerClan::MoveSuggestToApply(std::string_view clanUid) { Move(suggestList, applyList, clanUid); }

}  // namespace game
