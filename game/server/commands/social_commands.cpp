#include "game/platform/analytics/event_log.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/social_requests.h"
#include "game/server/responses/social_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"

namespace game {

using enum EReturnCodeCustom;

const Command<URelationship, DRelationship> ServerAPI::RequestRelationship{
    [](auto&, auto&) { Game::EventLogProcessor().SendEvent(EventLogPoint::AddFriend); },
    {{LIMIT_ERROR, action::Depends([](const URelationship& request, const DRelationship&) {
          // "Your block list is full", "The other player's friend list is full"
          return action::MessageBox(request.Command() == "beBlack" ? "2199" : "2669");
      })},
     {SOCIAL_LIMIT_ERROR, action::MessageBox("2668")}}};  // "Your friend list is full"

const Command<UGift, DGift> ServerAPI::RequestGift{[](auto&, auto& response) {
    merge::Items(response.DiffItemData);
    if (auto* social = merge::Into(merge::Player().social)) {
        if (response.sendGiftMap) social->UpdateSendGiftMap(*response.sendGiftMap);
        if (response.receiveGiftMap) social->UpdateReceiveGiftMap(*response.receiveGiftMap);
    }
    Game::UpdateAllFriendListNode();
}};

const Command<UGetSocial, DGetSocial> ServerAPI::RequestGetSocial{[](auto&, auto& response) {
    auto* social = merge::Into(merge::Player().social);
    if (!social) return;
    if (response.friendList) {
        social->UpdateFriendList(*response.friendList);
        Game::EventLogProcessor().SendEvent(EventLogPoint::HaveFriends, int(response.friendList->size()));
    }
    if (response.blackList) social->UpdateBlackList(*response.blackList);
    if (response.applyList) social->UpdateApplyList(*response.applyList);
    if (response.auditList) social->UpdateAuditList(*response.auditList);
    if (response.suggestList) social->UpdateSuggestList(*response.suggestList);
    if (response.sendGiftMap) social->UpdateSendGiftMap(*response.sendGiftMap);
    if (response.receiveGiftMap) social->UpdateReceiveGiftMap(*response.receiveGiftMap);
    Game::ReAddAllFriendListNode();
    Game::ReAddAllFriendRequestNode();
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateSocial);
}};

const Command<USearch, DSearch> ServerAPI::RequestSearch{
    nullptr, {{EReturnCodeCommon::DATA_NOT_FOUND, action::CallBack}, {EReturnCodeCommon::NOT_CORRECT, action::CallBack}}};

}  // namespace game
