// Commands for the profile, mail, academy, patrols and minigames.
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/commands/refusals.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/requests/lord_requests.h"
#include "game/server/requests/purchase_requests.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/chicken_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {
namespace {

using enum EReturnCodeCustom;

// "This text cannot be used"
const ResponseAction unusableText = action::MessageBox("1428");

// These mails report a purchase made outside the client.
bool IsPurchaseMail(const std::string& mailId) { return mailId.starts_with("card_") || mailId.starts_with("unlock_"); }

void Patrols(const PatrolResponse& response) {
    merge::Items(response.DiffItemData);
    if (auto* patrols = merge::Into(merge::Player().patrols)) patrols->UpdatePatrolList(response.DiffPatrolList);
}

}  // namespace

const Command<UModifyUser, DModifyUser> ServerAPI::RequestModifyUser{
    "RequestModifyUser SUCCESS",
    [](auto&, auto& response) {
        merge::Items(response.Items);
        if (auto* records = merge::Into(merge::Player().records)) records->UpdateInitList(response.initList);
    },
    {{EReturnCodeCommon::FORBIDDEN_WORD_DETECTED, unusableText},
     {EReturnCodeCommon::NAME_IS_EMPTY, unusableText},
     {EReturnCodeCommon::USER_EXIST_ERROR, action::MessageBox("1420")},  // "This name is already taken"
     {EReturnCodeCommon::NAME_LENGTH_ERROR, action::Depends([](const UModifyUser& request, const DModifyUser& response) {
          if (request.Command() != "editName") return action::MessageBox("text_length");
          // "A name must have {0} to {1} characters"
          return action::MessageBox("3670", ResponseAction::OnConfirm, {response.min, response.max});
      })},
     {NOT_ENOUGH_ITEM_ERROR, action::CallBack}}};  // renaming then offers diamonds

const Command<UUpdateMail, DUpdateMail> ServerAPI::RequestUpdateMail{
    [](auto&, auto& response) {
        merge::Items(response.DiffItemData);
        merge::Cards(response.DiffCardData);
        auto* mailbox = merge::Into(merge::Player().mailbox);
        if (mailbox && response.DiffMailData) mailbox->UpdateMailData(*response.DiffMailData);
        if (mailbox && response.MailMap) {
            if (std::ranges::any_of(*response.MailMap, [&](auto& mail) {
                    return IsPurchaseMail(mail.first) && !mailbox->mailMap.Contains(mail.first);
                }))
                ServerAPI::RequestCheckIAP(UCheckIAP());
            mailbox->UpdateMailData(*response.MailMap);
        }
        merge::FirstPackage(response.Package);
    },
    {{EXPIRED_ERROR, action::MessageBox("2184")}, refusals::inventoryFull}};  // "This mail has expired"

const Command<USearchUserData, DSearchUserData> ServerAPI::RequestSearchUserData;

const Command<UUpgradeSkillTree, DUpdateSkillTree> ServerAPI::RequestUpgradeSkillTree{
    [](auto&, auto& response) {
        merge::Items(response.DiffItemData);
        merge::Player().UpdateSkillTree(response.DiffSkillTree);
        merge::HighestScore(response.CorpsScore);
        merge::CurrentScore(response.CorpsScore);
    },
    // "This skill cannot be raised any further", "You cannot afford this"
    {{LIMIT_ERROR, action::MessageBox("513")}, {NOT_ENOUGH_ITEM_ERROR, action::MessageBox("1517")}}};

const Command<UResolveWeapon, DResolveWeapon> ServerAPI::RequestResolveWeapon{[](auto&, auto& response) {
    merge::Items(response.minus);
    merge::Items(response.items);
}};

const Command<UStartPatrol, DStartPatrol> ServerAPI::RequestStartPatrol{
    "RequestStartPatrol SUCCESS", [](auto&, auto& response) { Patrols(response); }, {refusals::inventoryFull}};

const Command<UPatrolDone, DPatrolDone> ServerAPI::RequestPatrolDone{
    "RequestPatrolDone SUCCESS",
    [](auto&, auto& response) {
        Patrols(response);
        UIGetRewardBubble::AddReward(response.Bubble);
    },
    {refusals::inventoryFull}};

const Command<UChickenExclude, DChickenExclude> ServerAPI::RequestChickenExclude{[](auto& request, auto& response) {
    merge::Items(response.DiffItemData);
    if (auto* racing = response.ChickenRacingData ? merge::Into(merge::Player().chickenRacing) : nullptr)
        racing->UpdateChickenRacingList(request.BetNumber(), response.ChickenRacingData);
}};

const Command<UIslandReward, DIslandReward> ServerAPI::RequestIslandReward{
    [](auto&, auto& response) {
        merge::Items(response.Items);
        if (auto* island = response.IslandMap ? merge::Into(merge::Player().island) : nullptr)
            island->UpdateIslandMap(*response.IslandMap);
        merge::Mails(response.DiffMailData);
    },
    {{NOT_ENOUGH_ITEM_ERROR, action::CallBack}, {ITEM_ADD_ERROR, action::CallBack}}};

}  // namespace game
