// The player's own affairs: profile, mail, academy, patrols, and what small games ask.
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/chicken_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/purchase_requests.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/server_api.h"
#include "game/ui/common/ui_get_reward_bubble.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {
namespace {

using enum EReturnCodeCustom;

// Such mail says that something was bought elsewhere.
bool TellsOfPurchase(const std::string& mailId) { return mailId.starts_with("card_") || mailId.starts_with("unlock_"); }

void Patrols(const PatrolReply& answer) {
    merge::Items(answer.DiffItemData);
    if (auto* patrols = merge::Into(merge::Player().patrols)) patrols->UpdatePatrolList(answer.DiffPatrolList);
}

}  // namespace

const Command<UModifyUser, DModifyUser> ServerAPI::RequestModifyUser{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        if (auto* records = merge::Into(merge::Player().records)) records->UpdateInitList(answer.initList);
    },
    {{EReturnCodeCommon::FORBIDDEN_WORD_DETECTED, ending::CallBack},
     {EReturnCodeCommon::NAME_LENGTH_ERROR, ending::CallBack},
     {EReturnCodeCommon::USER_EXIST_ERROR, ending::CallBack},
     {EReturnCodeCommon::NAME_IS_EMPTY, ending::CallBack},
     {NOT_ENOUGH_ITEM_ERROR, ending::CallBack}}};

const Command<UUpdateMail, DUpdateMail> ServerAPI::RequestUpdateMail{
    [](auto&, auto& answer) {
        merge::Items(answer.DiffItemData);
        merge::Cards(answer.DiffCardData);
        auto* mailbox = merge::Into(merge::Player().mailbox);
        if (mailbox && answer.DiffMailData) mailbox->UpdateMailData(*answer.DiffMailData);
        if (mailbox && answer.MailMap) {
            if (std::ranges::any_of(*answer.MailMap, [&](auto& mail) {
                    return TellsOfPurchase(mail.first) && !mailbox->mailMap.Contains(mail.first);
                }))
                ServerAPI::RequestCheckIAP(UCheckIAP());
            mailbox->UpdateMailData(*answer.MailMap);
        }
        merge::ItemCollection(answer);
        merge::Career(answer);
        merge::FirstPackage(answer.Package);
    },
    {{EXPIRED_ERROR, ending::Box("2184")}, {INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

const Command<USearchUserData, DSearchUserData> ServerAPI::RequestSearchUserData;

const Command<UUpgradeSkillTree, DUpdateSkillTree> ServerAPI::RequestUpgradeSkillTree{
    [](auto&, auto& answer) {
        merge::Items(answer.DiffItemData);
        merge::Player().UpdateSkillTree(answer.DiffSkillTree);
        merge::Career(answer);
        merge::HighestScore(answer.CorpsScore);
        merge::CurrentScore(answer.CorpsScore);
    },
    {{LIMIT_ERROR, ending::Box("513")}, {NOT_ENOUGH_ITEM_ERROR, ending::Box("1517")}}};

const Command<UResolveWeapon, DResolveWeapon> ServerAPI::RequestResolveWeapon{[](auto&, auto& answer) {
    merge::Items(answer.minus);
    merge::Items(answer.items);
    merge::ItemCollection(answer);
}};

const Command<UStartPatrol, DStartPatrol> ServerAPI::RequestStartPatrol{
    [](auto&, auto& answer) { Patrols(answer); }, {{INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

const Command<UPatrolDone, DPatrolDone> ServerAPI::RequestPatrolDone{
    [](auto&, auto& answer) {
        Patrols(answer);
        UIGetRewardBubble::AddReward(answer.Bubble);
    },
    {{INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

const Command<UChickenExclude, DChickenExclude> ServerAPI::RequestChickenExclude{[](auto& request, auto& answer) {
    merge::Items(answer.DiffItemData);
    if (auto* racing = answer.ChickenRacingData ? merge::Into(merge::Player().chickenRacing) : nullptr)
        racing->UpdateChickenRacingList(request.BetNumber(), answer.ChickenRacingData);
}};

const Command<UIslandReward, DIslandReward> ServerAPI::RequestIslandReward{
    [](auto&, auto& answer) {
        merge::Items(answer.Items);
        if (auto* island = answer.IslandMap ? merge::Into(merge::Player().island) : nullptr)
            island->UpdateIslandMap(*answer.IslandMap);
        merge::Mails(answer.DiffMailData);
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::CallBack}, {ITEM_ADD_ERROR, ending::CallBack}}};

}  // namespace game
