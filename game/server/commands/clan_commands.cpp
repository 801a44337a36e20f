#include "game/platform/analytics/event_log.h"
#include "game/player/records/people/player_clan.h"
#include "game/server/command.h"
#include "game/server/commands/refusals.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/clan_requests.h"
#include "game/server/responses/clan_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "runtime/base/json.h"

namespace game {

using enum EReturnCodeCustom;

namespace {

// The cached clan data cannot be repaired, so the game restarts.
const CodeRow expelled{
    NOT_CLAN_MEMBER, action::MessageBox("2870", ResponseAction::Restart)};  // "You are no longer a member of this clan"

PlayerClan* MyClan() { return merge::Into(merge::Player().clan); }
ClanInfo* MyClanInfo() {
    auto* clan = MyClan();
    return clan ? merge::Into(clan->info) : nullptr;
}

// The member list is only sent with the whole clan, so the player's own row is kept up to date here.
void CreditDonation(PlayerClan& clan, std::int64_t exp) {
    if (!clan.info) return;
    for (auto& member : clan.info->memberList) {
        if (member->userid != merge::Player().userId) continue;
        for (auto* sum : {&member->exp, &member->weeklyDonate, &member->dailyDonate}) *sum += exp;
    }
}

void EnterClan(const Shared<PlayerClan>& clan) {
    if (!clan) return;
    merge::Player().UpdateClan(clan);
    ServerAPI::JoinClanChannel(*clan->uid);
}

}  // namespace

const Command<UGetClan, DGetClan> ServerAPI::RequestGetClan{
    [](auto&, auto& response) {
        auto* clan = MyClan();
        if (!clan) return;
        if (response.clanInfo) {
            if (*clan->uid != response.clanInfo->uid) JoinClanChannel(response.clanInfo->uid);
            clan->UpdateClanInfo(response.clanInfo);
        }
        if (response.clanBoss) clan->boss = response.clanBoss;
    },
    {{NOT_CLAN_MEMBER, action::Depends([](const UGetClan&, const DGetClan&) {
          auto& clan = merge::Player().clan;
          return clan && clan->HasClan() ? expelled.action : action::CallBack;
      })}}};

const Command<UCreateClan, DCreateClan> ServerAPI::RequestCreateClan{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        EnterClan(response.Clan);
        Game::EventLogProcessor().SendEvent(EventLogPoint::CreateClan);
    },
    {{EReturnCodeCommon::FORBIDDEN_WORD_DETECTED, action::MessageBox("2806")},  // "This name cannot be used"
     {EReturnCodeCommon::NAME_IS_EMPTY, action::MessageBox("2806")},            // "This name cannot be used"
     {EReturnCodeCommon::NAME_LENGTH_ERROR, action::Depends([](const UCreateClan&, const DCreateClan& response) {
          // "A name must have {0} to {1} characters"
          return action::MessageBox("3670", ResponseAction::OnConfirm, {response.min, response.max});
      })},
     {EReturnCodeCommon::USER_EXIST_ERROR, action::MessageBox("2807")},  // "Another clan has this name"
     {USER_CLAN_EXIST, action::MessageBox("2875")},                      // "You are in a clan already"
     refusals::notEnoughItems}};

const Command<UJoinClan, DJoinClan> ServerAPI::RequestJoinClan{
    [](auto& request, auto& response) {
        bool applies = request.Type();
        if (applies && !response.Status) {
            EnterClan(response.Clan);
            return;
        }
        auto* clan = MyClan();
        if (clan && applies) clan->MoveSuggestToApply(response.ClanId);
        else if (clan) clan->MoveApplyToSuggest(request.ClanId());
    },
    {{EReturnCodeCommon::RETURN_SUCCESS, action::Depends([](const UJoinClan& request, const DJoinClan& response) {
          bool joined = request.Type() && !response.Status;
          return joined ? ResponseAction{.messageId = "2805", .merges = true} : action::Success;  // "Welcome to the clan!"
      })},
     {NOT_FREE_JOIN_CLAN, action::MessageBox("2802")},                                // "This clan now requires an application"
     {CLAN_APPLY_LIMIT, action::MessageBox("2803", ResponseAction::OnConfirm, {5})},  // "You can apply to {0} clans at a time"
     {CLAN_AUDIT_LIMIT, action::MessageBox("2804")},   // "This clan has too many applications already"
     {USER_CLAN_EXIST, action::MessageBox("2875")}}};  // "You are in a clan already"

const Command<UQuitClan, DQuitClan> ServerAPI::RequestQuitClan{
    [](auto&, auto& response) {
        if (!response.Clan) return;
        if (auto* clan = MyClan()) LeaveClanChannel(*clan->uid);
        merge::Player().UpdateClan(response.Clan);
    },
    {expelled, {CLAN_LEADER_QUIT_ERROR, action::MessageBox("2817")}}};  // "A leader has to name a successor first"

const Command<UClanDonate, DClanDonate> ServerAPI::RequestClanDonate{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        merge::Items(response.Minus);
        auto* clan = MyClan();
        if (clan && response.DailyClan) clan->UpdateDailyClan(*response.DailyClan);
        if (clan && response.UserExp) {
            CreditDonation(*clan, response.UserExp - clan->exp);
            clan->UpdateUserExp(response.UserExp);
        }
        if (auto* info = response.ClanExp ? MyClanInfo() : nullptr) info->exp = response.ClanExp;
    },
    {expelled, refusals::notEnoughItems}};

const Command<UAuditMember, DAuditMember> ServerAPI::RequestAuditMember{
    [](auto& request, auto& response) {
        auto* info = MyClanInfo();
        if (!info) return;
        // An applicant who has withdrawn or joined another clan can only be removed from the list.
        auto action = response.Succeeded() ? request.AuditType() : EClanReviewAction::Refuse;
        if (action == EClanReviewAction::RefuseAll) {
            info->auditList->clear();
            return;
        }
        if (action == EClanReviewAction::Approve) {
            if (response.Headcount) info->headcount = response.Headcount;
            if (response.MemberData) info->AddMember(response.MemberData);
        }
        info->RemoveAuditList(request.UserId());
    },
    {expelled,
     {LIMIT_ERROR, action::MessageBox("2819")},                     // "The clan is full"
     {USER_CLAN_EXIST, {.messageId = "2820", .merges = true}},      // "This player no longer wants to join"
     {CLAN_APPLY_CANCEL, {.messageId = "2820", .merges = true}}}};  // "This player no longer wants to join"

const Command<UExpelMember, DExpelMember> ServerAPI::RequestExpelMember{
    [](auto& request, auto& response) {
        auto* info = MyClanInfo();
        if (!info) return;
        if (response.Headcount) info->headcount = response.Headcount;
        info->RemoveMember(request.UserId());
    },
    {expelled, {EReturnCodeCommon::NOT_CORRECT, action::MessageBox("2872")}}};  // "This player has left the clan"

const Command<UChangeLeader, DChangeLeader> ServerAPI::RequestChangeLeader{
    [](auto& request, auto&) {
        auto* info = MyClanInfo();
        if (!info) return;
        info->leaderUserId = request.UserId();
        MyClan()->UpdatePermission(EClanPosition::Member);
        info->UpdateMemberPermission(request.UserId(), EClanPosition::Leader);
        info->UpdateMemberPermission(merge::Player().userId, EClanPosition::Member);
    },
    {expelled, {EReturnCodeCommon::NOT_CORRECT, action::MessageBox("2872")}}};  // "This player has left the clan"

const Command<USubLeader, DSubLeader> ServerAPI::RequestSubLeader{
    [](auto& request, auto&) {
        auto* info = MyClanInfo();
        if (!info) return;
        auto former = std::exchange(info->viceUserId, request.UserId());
        info->UpdateMemberPermission(former, EClanPosition::Member);
        info->UpdateMemberPermission(request.UserId(), EClanPosition::SubLeader);
    },
    {expelled, {EReturnCodeCommon::NOT_CORRECT, action::MessageBox("2872")}}};  // "This player has left the clan"

const Command<UEditClan, DEditClan> ServerAPI::RequestEditClan{
    [](auto& request, auto&) {
        auto* info = MyClanInfo();
        if (!info) return;
        auto command = request.Command(), data = request.Data();
        if (command == "editIntro") info->intro = data;
        if (command == "editPost") info->post = data;
        if (command == "editSymbol") FromJson(data, info->symbols);
        if (command == "editAuditType") FromJson(data, info->auditType);
    },
    {expelled, {EReturnCodeCommon::NAME_LENGTH_ERROR, action::MessageBox("2871")}}};  // "This text is too long"

const Command<URefreshSuggest, DRefreshSuggest> ServerAPI::RequestRefreshSuggest{
    [](auto&, auto& response) {
        if (auto* clan = response.SuggestList ? MyClan() : nullptr) clan->UpdateSuggestList(*response.SuggestList);
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, action::MessageBox("2837")}}};  // "No clan was found"

const Command<USearchClan, DSearchClan> ServerAPI::RequestSearchClan{
    [](auto&, auto& response) {
        if (auto* clan = response.Clan ? MyClan() : nullptr) clan->UpdateSuggestList({response.Clan});
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, action::MessageBox("2837")}}};  // "No clan was found"

const Command<UReceiveClanReward, DReceiveClanReward> ServerAPI::RequestReceiveClanReward{
    [](auto&, auto& response) {
        if (auto* clan = response.RewardList ? MyClan() : nullptr) clan->UpdateWeeklyReward(*response.RewardList);
        merge::Items(response.Items);
    },
    {expelled, refusals::inventoryFull}};

}  // namespace game
