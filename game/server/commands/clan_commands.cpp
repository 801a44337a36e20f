#include "game/platform/analytics/event_log.h"
#include "game/player/records/people/player_clan.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/clan_responses.h"
#include "game/server/requests/clan_requests.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "runtime/base/json.h"

namespace game {

using enum EReturnCodeCustom;

namespace {

// What the game shows of the clan is out of date beyond repair.
const CodeRow expelled{NOT_CLAN_MEMBER, ending::Box("2870", Ending::Restart)};

PlayerClan* MyClan() { return merge::Into(merge::Player().clan); }
ClanInfo* MyClanInfo() {
    auto* clan = MyClan();
    return clan ? merge::Into(clan->info) : nullptr;
}

void EnterClan(const Shared<PlayerClan>& clan) {
    if (!clan) return;
    merge::Player().UpdateClan(clan);
    ServerAPI::JoinClanChannel(*clan->uid);
}

}  // namespace

const Command<UGetClan, DGetClan> ServerAPI::RequestGetClan{
    [](auto&, auto& answer) {
        auto* clan = MyClan();
        if (!clan) return;
        if (answer.clanInfo) {
            if (*clan->uid != answer.clanInfo->uid) JoinClanChannel(answer.clanInfo->uid);
            clan->UpdateClanInfo(answer.clanInfo);
        }
        if (answer.clanBoss) clan->boss = answer.clanBoss;
    },
    {{NOT_CLAN_MEMBER, ending::Depends([](const UGetClan&, const DGetClan&) {
          auto& clan = merge::Player().clan;
          return clan && clan->HasClan() ? expelled.ending : ending::CallBack;
      })}}};

const Command<UCreateClan, DCreateClan> ServerAPI::RequestCreateClan{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        EnterClan(answer.Clan);
        Game::EventLogProcessor().SendEvent(EventLogPoint::CreateClan);
    },
    {{EReturnCodeCommon::FORBIDDEN_WORD_DETECTED, ending::Box("2806")},
     {EReturnCodeCommon::NAME_IS_EMPTY, ending::Box("2806")},
     {EReturnCodeCommon::NAME_LENGTH_ERROR, ending::Depends([](const UCreateClan&, const DCreateClan& answer) {
          return ending::Box("3670", Ending::OnConfirm, {answer.min, answer.max});
      })},
     {EReturnCodeCommon::USER_EXIST_ERROR, ending::Box("2807")},
     {USER_CLAN_EXIST, ending::Box("2875")},
     {NOT_ENOUGH_ITEM_ERROR, ending::Box("326")}}};

const Command<UJoinClan, DJoinClan> ServerAPI::RequestJoinClan{
    [](auto& request, auto& answer) {
        bool applies = request.Type();
        if (applies && !answer.Status) return EnterClan(answer.Clan);
        auto* clan = MyClan();
        if (clan && applies) clan->MoveSuggestToApply(answer.ClanId);
        else if (clan) clan->MoveApplyToSuggest(request.ClanId());
    },
    {{EReturnCodeCommon::RETURN_SUCCESS, ending::Depends([](const UJoinClan& request, const DJoinClan& answer) {
          bool joined = request.Type() && !answer.Status;
          return joined ? Ending{.box = "2805", .merges = true} : ending::Success;
      })},
     {NOT_FREE_JOIN_CLAN, ending::Box("2802")},
     {CLAN_APPLY_LIMIT, ending::Box("2803", Ending::OnConfirm, {5})},
     {CLAN_AUDIT_LIMIT, ending::Box("2804")},
     {USER_CLAN_EXIST, ending::Box("2875")}}};

const Command<UQuitClan, DQuitClan> ServerAPI::RequestQuitClan{
    [](auto&, auto& answer) {
        if (!answer.Clan) return;
        if (auto* clan = MyClan()) LeaveClanChannel(*clan->uid);
        merge::Player().UpdateClan(answer.Clan);
    },
    {expelled, {CLAN_LEADER_QUIT_ERROR, ending::Box("2817")}}};

const Command<UClanDonate, DClanDonate> ServerAPI::RequestClanDonate{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        merge::Items(answer.Minus);
        auto* clan = MyClan();
        if (clan && answer.DailyClan) clan->UpdateDailyClan(*answer.DailyClan);
        if (clan && answer.UserExp) clan->UpdateUserExp(answer.UserExp);
        if (auto* info = answer.ClanExp ? MyClanInfo() : nullptr) info->exp = answer.ClanExp;
    },
    {expelled, {NOT_ENOUGH_ITEM_ERROR, ending::Box("326")}}};

// An applicant who has joined another clan or changed his mind leaves the list as well.
const Command<UAuditMember, DAuditMember> ServerAPI::RequestAuditMember{
    [](auto& request, auto& answer) {
        auto* info = MyClanInfo();
        if (!info) return;
        if (request.AuditType() == EClanReviewAction::RefuseAll) return info->auditList.clear();
        if (answer.Headcount) info->headcount = answer.Headcount;
        if (answer.MemberData) info->AddMember(answer.MemberData);
        info->RemoveAuditList(request.UserId());
    },
    {expelled,
     {LIMIT_ERROR, ending::Box("2819")},
     {USER_CLAN_EXIST, {.box = "2820", .merges = true}},
     {CLAN_APPLY_CANCEL, {.box = "2820", .merges = true}}}};

const Command<UExpelMember, DExpelMember> ServerAPI::RequestExpelMember{
    [](auto& request, auto& answer) {
        auto* info = MyClanInfo();
        if (!info) return;
        if (answer.Headcount) info->headcount = answer.Headcount;
        info->RemoveMember(request.UserId());
    },
    {expelled, {EReturnCodeCommon::NOT_CORRECT, ending::Box("2872")}}};

const Command<UChangeLeader, DChangeLeader> ServerAPI::RequestChangeLeader{
    [](auto& request, auto&) {
        auto* info = MyClanInfo();
        if (!info) return;
        info->leaderUserId = request.UserId();
        MyClan()->UpdatePermission(EClanPosition::Member);
        info->UpdateMemberPermission(request.UserId(), EClanPosition::Leader);
        info->UpdateMemberPermission(merge::Player().userId, EClanPosition::Member);
    },
    {expelled, {EReturnCodeCommon::NOT_CORRECT, ending::Box("2872")}}};

const Command<USubLeader, DSubLeader> ServerAPI::RequestSubLeader{
    [](auto& request, auto&) {
        auto* info = MyClanInfo();
        if (!info) return;
        auto former = std::exchange(info->viceUserId, request.UserId());
        info->UpdateMemberPermission(former, EClanPosition::Member);
        info->UpdateMemberPermission(request.UserId(), EClanPosition::SubLeader);
    },
    {expelled, {EReturnCodeCommon::NOT_CORRECT, ending::Box("2872")}}};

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
    {expelled, {EReturnCodeCommon::NAME_LENGTH_ERROR, ending::Box("2871")}}};

const Command<URefreshSuggest, DRefreshSuggest> ServerAPI::RequestRefreshSuggest{
    [](auto&, auto& answer) {
        if (auto* clan = answer.SuggestList ? MyClan() : nullptr) clan->UpdateSuggestList(*answer.SuggestList);
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, ending::Box("2837")}}};

const Command<USearchClan, DSearchClan> ServerAPI::RequestSearchClan{
    [](auto&, auto& answer) {
        if (auto* clan = answer.Clan ? MyClan() : nullptr) clan->UpdateSuggestList({answer.Clan});
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, ending::Box("2837")}}};

const Command<UReceiveClanReward, DReceiveClanReward> ServerAPI::RequestReceiveClanReward{
    [](auto&, auto& answer) {
        if (auto* clan = answer.RewardList ? MyClan() : nullptr) clan->UpdateWeeklyReward(*answer.RewardList);
        merge::Items(answer.Items);
    },
    {expelled, {INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

}  // namespace game
