// Single heroes and what they wear.
#include "game/platform/analytics/event_log.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/command.h"
#include "game/server/merge.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/ui/common/ui_get_reward_bubble.h"

namespace game {
namespace {

using enum EReturnCodeCustom;

void Grown(const HeroGrowthReply& answer) {
    merge::Items(answer.Minus);
    merge::Card(answer.CardData);
    merge::Decks(answer.Decks);
    merge::Career(answer);
    merge::HighestScore(answer.corpsScore);
    merge::CurrentScore(answer.corpsScore);
}

void Reset(const HeroResetReply& answer) {
    merge::Items(answer.Minus);
    merge::Cards(answer.DiffCards);
    merge::Mails(answer.DiffMailData);
    merge::Decks(answer.Decks);
    merge::CurrentScore(answer.corpsScore);
    merge::HighestScore(answer.corpsScore);
    merge::Career(answer);
}

void HeroBadges(const Maybe<BadgeData>& badges) {
    if (auto* records = badges ? merge::Into(merge::Player().records) : nullptr) records->UpdateHeroBadgeData(badges);
}

}  // namespace

const Command<UUpgradeHero, DUpgradeHero> ServerAPI::RequestUpgradeHero{
    [](auto&, auto& answer) {
        bool failed = answer.ReturnCode() == HERO_UPGRADE_FAIL;  // a throw of the dice, which costs items all the same
        if (!failed) HeroBadges(answer.heroBadgeMap);
        merge::Items(answer.DiffItemData);
        merge::Card(answer.CardData);
        if (failed) return;
        merge::Decks(answer.Decks);
        merge::Career(answer);
        merge::CardCollection(answer);
        merge::HighestScore(answer.corpsScore);
        merge::CurrentScore(answer.corpsScore);
        UIGetRewardBubble::AddReward(answer.Bubble);
        Game::EventLogProcessor().SendEvent(EventLogPoint::UpgradeHero);
    },
    {{HERO_UPGRADE_FAIL, ending::Success}}};

const Command<UChgEquipment, DChgEquipment> ServerAPI::RequestChgEquipment{[](auto&, auto& answer) {
    merge::Items(answer.Items);
    merge::Cards(answer.Cards);
    merge::Decks(answer.Decks);
    merge::CurrentScore(answer.corpsScore);
    merge::HighestScore(answer.corpsScore);
}};

const Command<UUpgradeWeapon, DUpgradeWeapon> ServerAPI::RequestUpgradeWeapon{[](auto& request, auto& answer) {
    merge::Items(answer.Minus);
    merge::Item(answer.Item);
    merge::Decks(answer.Decks);
    merge::Career(answer);
    merge::ItemCollection(answer);
    merge::HighestScore(answer.corpsScore);
    merge::CurrentScore(answer.corpsScore);
    Game::EventLogProcessor().SendEvent(EventLogPoint::UpgradeWeapon, request.MaterialList().size());
}};

const Command<UChangeItemLock, DhangeItemLock> ServerAPI::RequestChangeItemLock{
    [](auto&, auto& answer) { merge::Item(answer.Item); }};

const Command<ULevelUpHero, DLevelUpHero> ServerAPI::RequestLevelUpHero{
    [](auto&, auto& answer) { Grown(answer); },
    {{CARD_NOT_FOUND, ending::Silent}, {HERO_LEVEL_LIMIT, ending::Silent}, {NOT_ENOUGH_ITEM_ERROR, ending::Silent}}};

const Command<UResetHero, DResetHero> ServerAPI::RequestResetHero{
    [](auto&, auto& answer) {
        HeroBadges(answer.heroBadgeMap);
        Reset(answer);
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::Silent}}};

const Command<UChgLinkHero, DChgLinkHero> ServerAPI::RequestChgLinkHero{
    [](auto&, auto& answer) { merge::Cards(answer.DiffCards); }};

const Command<ULevelUpTalent, DLevelUpTalent> ServerAPI::RequestLevelUpTalent{[](auto&, auto& answer) {
    Grown(answer);
    Game::EventLogProcessor().SendEvent(EventLogPoint::UpgradeTalent);
}};

const Command<UResetTalent, DResetTalent> ServerAPI::RequestResetTalent{
    [](auto&, auto& answer) { Reset(answer); }, {{INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")}}};

const Command<USummonHero, DSummonHero> ServerAPI::RequestSummonHero{
    [](auto&, auto& answer) {
        merge::Items(answer.DiffItemData);
        merge::Cards(answer.DiffCardData);
        merge::Mails(answer.DiffMailData);
        merge::Decks(answer.Decks);
        merge::Career(answer);
        merge::CardCollection(answer);
        merge::HighestScore(answer.corpsScore);
        merge::CurrentScore(answer.corpsScore);
        UIGetRewardBubble::AddReward(answer.Bubble);
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::Box("326")},
     {INVENTORY_SPACE_NOT_ENOUGH, ending::Box("1512")},
     {PRODUCT_NOT_SALE, ending::Box("1514")}}};

const Command<ULinkEnable, DLinkEnable> ServerAPI::RequestLinkEnable{
    [](auto&, auto& answer) { Grown(answer); }, {{CARD_NOT_FOUND, ending::Silent}, {NOT_ENOUGH_ITEM_ERROR, ending::Silent}}};

const Command<UExchangeSkin, DExchangeSkin> ServerAPI::RequestExchangeSkin{
    [](auto&, auto& answer) {
        if (auto* records = answer.DiffSkinList ? merge::Into(merge::Player().records) : nullptr)
            records->UpdateSkinList(*answer.DiffSkinList);
        merge::Items(answer.DiffItemData);
        merge::Career(answer);
    },
    {{NOT_ENOUGH_ITEM_ERROR, ending::Silent}}};

const Command<UUseSkin, DUseSkin> ServerAPI::RequestUseSkin{
    [](auto&, auto& answer) {
        if (!answer.CardData) return;
        merge::Card(answer.CardData);
        Game::EventManager().SendEvent(
            EPlayerDataEvent::UpdateHeroCostume, answer.CardData->UnitData()->GroupIndex, answer.CardData->skin);
    },
    {{EReturnCodeCommon::DATA_NOT_FOUND, ending::Silent}}};

const Command<UWeaponBindHero, DWeaponBindHero> ServerAPI::RequestWeaponBindHero{
    [](auto&, auto& answer) { merge::Item(answer.Item); }};

const Command<UResolveItem, DResolveItem> ServerAPI::RequestResolveItem{[](auto&, auto& answer) {
    merge::Items(answer.DiffItemData);
    merge::Items(answer.items);
    merge::ItemCollection(answer);
}};

}  // namespace game
