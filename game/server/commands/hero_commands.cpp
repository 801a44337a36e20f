// Commands for heroes and their equipment.
#include "game/platform/analytics/event_log.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/commands/refusals.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"

namespace game {
namespace {

using enum EReturnCodeCustom;

void MergeGrowth(const HeroGrowthResponse& response) {
    merge::Items(response.Minus);
    merge::Card(response.CardData);
    merge::Decks(response.Decks);
    merge::HighestScore(response.corpsScore);
    merge::CurrentScore(response.corpsScore);
}

void Refund(const HeroResetResponse& response) {
    merge::Items(response.Minus);
    merge::Cards(response.DiffCards);
    merge::Mails(response.DiffMailData);
    merge::Decks(response.Decks);
    merge::CurrentScore(response.corpsScore);
}

void HeroBadges(const Maybe<BadgeData>& badges) {
    if (auto* records = badges ? merge::Into(merge::Player().records) : nullptr) records->UpdateHeroBadgeData(badges);
}

}  // namespace

const Command<UUpgradeHero, DUpgradeHero> ServerAPI::RequestUpgradeHero{
    [](auto&, auto& response) {
        if (response.ReturnCode() == HERO_UPGRADE_FAIL) {  // a failed roll still costs the items
            merge::Card(response.CardData);
            return merge::Items(response.DiffItemData);
        }
        HeroBadges(response.heroBadgeMap);
        merge::Items(response.DiffItemData);
        merge::Card(response.CardData);
        merge::Decks(response.Decks);
        merge::HighestScore(response.corpsScore);
        merge::CurrentScore(response.corpsScore);
        UIGetRewardBubble::AddReward(response.Bubble);
        Game::EventLogProcessor().SendEvent(EventLogPoint::UpgradeHero);
    },
    {{HERO_UPGRADE_FAIL, action::Success}}};

const Command<UChgEquipment, DChgEquipment> ServerAPI::RequestChgEquipment{[](auto&, auto& response) {
    merge::Items(response.Items);
    merge::Cards(response.Cards);
    merge::Decks(response.Decks);
    merge::CurrentScore(response.corpsScore);
    merge::HighestScore(response.corpsScore);
}};

const Command<UUpgradeWeapon, DUpgradeWeapon> ServerAPI::RequestUpgradeWeapon{[](auto& request, auto& response) {
    merge::Items(response.Minus);
    merge::Item(response.Item);
    merge::Decks(response.Decks);
    merge::HighestScore(response.corpsScore);
    merge::CurrentScore(response.corpsScore);
    Game::EventLogProcessor().SendEvent(EventLogPoint::UpgradeWeapon, request.MaterialList().size());
}};

const Command<UChangeItemLock, DhangeItemLock> ServerAPI::RequestChangeItemLock{
    [](auto&, auto& response) { merge::Item(response.Item); }};

const Command<ULevelUpHero, DLevelUpHero> ServerAPI::RequestLevelUpHero{
    [](auto&, auto& response) { MergeGrowth(response); }, {refusals::notEnoughItems}};

const Command<UResetHero, DResetHero> ServerAPI::RequestResetHero{
    [](auto&, auto& response) {
        HeroBadges(response.heroBadgeMap);
        Refund(response);
        merge::HighestScore(response.corpsScore);
    },
    {refusals::notEnoughItems}};

const Command<UChgLinkHero, DChgLinkHero> ServerAPI::RequestChgLinkHero{
    [](auto&, auto& response) { merge::Cards(response.DiffCards); }};

const Command<ULevelUpTalent, DLevelUpTalent> ServerAPI::RequestLevelUpTalent{[](auto&, auto& response) {
    MergeGrowth(response);
    Game::EventLogProcessor().SendEvent(EventLogPoint::UpgradeTalent);
}};

const Command<UResetTalent, DResetTalent> ServerAPI::RequestResetTalent{
    [](auto&, auto& response) {
        Refund(response);
        merge::HighestScore(response.corpsScore);
    },
    {refusals::inventoryFull}};

const Command<USummonHero, DSummonHero> ServerAPI::RequestSummonHero{
    [](auto&, auto& response) {
        merge::Items(response.DiffItemData);
        merge::Cards(response.DiffCardData);
        merge::Mails(response.DiffMailData);
        merge::Decks(response.Decks);
        merge::HighestScore(response.corpsScore);
        merge::CurrentScore(response.corpsScore);
        UIGetRewardBubble::AddReward(response.Bubble);
    },
    {refusals::notEnoughItems, refusals::inventoryFull, refusals::notForSale}};

const Command<ULinkEnable, DLinkEnable> ServerAPI::RequestLinkEnable{
    [](auto&, auto& response) { MergeGrowth(response); }, {refusals::notEnoughItems}};

const Command<UExchangeSkin, DExchangeSkin> ServerAPI::RequestExchangeSkin{
    [](auto&, auto& response) {
        if (auto* records = response.DiffSkinList ? merge::Into(merge::Player().records) : nullptr)
            records->UpdateSkinList(*response.DiffSkinList);
        merge::Items(response.DiffItemData);
    },
    {refusals::notEnoughItems}};

const Command<UUseSkin, DUseSkin> ServerAPI::RequestUseSkin{[](auto&, auto& response) {
    if (!response.CardData) return;
    merge::Card(response.CardData);
    Game::EventManager().SendEvent(
        EPlayerDataEvent::UpdateHeroCostume, response.CardData->UnitData()->GroupIndex, response.CardData->skin);
}};

const Command<UWeaponBindHero, DWeaponBindHero> ServerAPI::RequestWeaponBindHero{
    [](auto&, auto& response) { merge::Item(response.Item); }};

const Command<UResolveItem, DResolveItem> ServerAPI::RequestResolveItem{[](auto&, auto& response) {
    merge::Items(response.DiffItemData);
    merge::Items(response.items);
}};

}  // namespace game
