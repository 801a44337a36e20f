#include "game/player/decks/auto_deck.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_data.h"
#include "game/player/stats/final_stats.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/enum_convert.h"
#include "game/tables/growth/item_table.h"

#include <ranges>

namespace game {
namespace {

using CardPtr = Shared<PlayerCardData>;
using Cards = std::vector<CardPtr>;

// A card that the player has locked in a deck slot.
struct Locked {
    std::size_t place;
    CardPtr card;
};

std::vector<Locked> LockedHeroes(const PlayerDeckData& deck) {
    std::vector<Locked> locked;
    for (std::size_t i = 0; i < deck.cardArray.size(); ++i)
        if (auto card = deck.lockArray[i] ? Game::PlayerData()->cards->Find(deck.cardArray[i]) : nullptr)
            locked.push_back({i, card});
    return locked;
}

int CaculateScore(const PlayerCardData& card) {
    auto& unit = *card.UnitData();
    int bonds = card.link ? int(std::ranges::count(card.link->linkData, true)) : 0;
    return bonds && unit.Quality == EQualityColor::Golden ? 60 + bonds : unit.Star + 10 * int(unit.Quality);
}

// All unlocked heroes, most suitable first.
Cards Rank(const QuestData& quest, const std::vector<Locked>& locked) {
    struct Candidate {
        std::tuple<bool, bool, int, float> worth;
        CardPtr card;
    };
    std::vector<Candidate> candidates;
    for (auto& card : Game::PlayerData()->cards->cardList) {
        auto& unit = *card->UnitData();
        if (!unit.IsHero() || std::ranges::find(locked, card, &Locked::card) != locked.end()) continue;
        candidates.push_back({{unit.Weapon == quest.AdvantageWeapon, unit.Weapon != quest.DisadvantageWeapon,
                               CaculateScore(*card), card->GetFinalStats().Combat},
                              card});
    }
    std::ranges::stable_sort(candidates, std::greater(), &Candidate::worth);
    Cards cards;
    for (auto& candidate : candidates) cards.push_back(std::move(candidate.card));
    return cards;
}

bool IsCardNotCooldown(const QuestData& quest, const std::string& uid) {
    auto& player = *Game::PlayerData();
    switch (quest.QuestType) {
        case EQuestType::WorldBossA:
        case EQuestType::WorldBossB:
        case EQuestType::WorldBossC: return !player.worldboss || !player.worldboss->IsCardCooldown(quest.QuestGroup, uid);
        case EQuestType::ClanBoss: return !player.clan || !player.clan->boss || !player.clan->boss->IsCardCooldown(uid);
        default: return true;
    }
}

int JobOrder(const CardPtr& card) {
    switch (auto job = card->UnitData()->Job) {
        case EJob::Tank: return -2;
        case EJob::Support: return -1;
        default: return int(job);
    }
}

PlayerDeckData::CardMap MapOf(const Cards& heroes) {
    PlayerDeckData::CardMap map;
    auto& uids = map[PlayerDeckData::HERO_KEY];
    for (auto& hero : heroes) uids.push_back(hero->uid);
    map.Add(PlayerDeckData::SOLDIER_KEY);
    return map;
}

}  // namespace

PlayerDeckData::CardMap GeneralAutoDeck::GetAutoDeck(const QuestData& quest, const PlayerDeckData& deck) const {
    auto locked = LockedHeroes(deck);
    int places = Game::GetDeckAvailableHeroCount(deck.type()) - int(locked.size());
    auto banned = GetBannedWeapon(quest);
    Cards heroes;
    for (auto& card : Rank(quest, locked)) {
        if (std::ssize(heroes) >= places) break;
        if (card->UnitData()->Weapon != banned && IsCardNotCooldown(quest, card->uid)) heroes.push_back(card);
    }
    std::ranges::stable_sort(heroes, {}, JobOrder);
    for (auto& [place, card] : locked) heroes.insert(heroes.begin() + std::ptrdiff_t(std::min(place, heroes.size())), card);
    return MapOf(heroes);
}

PlayerDeckData::CardMap PVPAutoDeck::GetAutoDeck(const QuestData& quest, const PlayerDeckData& deck) const {
    auto locked = LockedHeroes(deck);
    auto pool = Rank(quest, locked);
    Cards heroes(std::size_t(Game::GetDeckAvailableHeroCount(deck.type())));
    auto take = [&](CardPtr& place, auto fits) {
        auto found = std::ranges::find_if(pool, fits);
        if (place || found == pool.end()) return;
        place = *found;
        pool.erase(found);
    };
    constexpr EJob jobs[] = {EJob::Melee, EJob::Tank, EJob::Magic, EJob::Ranged, EJob::Melee, EJob::Support};
    for (std::size_t i = 0; i < heroes.size(); ++i) take(heroes[i], [&](auto& card) { return card->UnitData()->Job == jobs[i]; });
    for (auto& place : heroes) take(place, [](auto&) { return true; });
    std::erase(heroes, nullptr);
    for (auto& [place, card] : locked) {
        if (place < heroes.size()) heroes[place] = card;
        else heroes.push_back(card);
    }
    return MapOf(heroes);
}

namespace {

// Uid of the first best match, or an empty string.
template <class T, class Fits, class Order> std::string BestOf(const std::vector<T>& all, Fits fits, Order order) {
    const T* best = nullptr;
    for (auto& one : all)
        if (fits(*one) && (!best || order(*one) < order(**best))) best = &one;
    return best ? (*best)->uid : "";
}

std::string FreeWeapon(const PlayerCardData& hero) {
    auto fits = [&, weapon = hero.UnitData()->Weapon](const PlayerItemData& item) {
        return item.use.empty() && (item.bind.empty() || item.bind == hero.uid) && item.Data()->IsWeapon() &&
               EnumConvert::ToWeapon(item.Data()->Type) == weapon;
    };
    return BestOf(Game::PlayerData()->items->itemList, fits, [](const PlayerItemData& item) {
        return std::tuple(-int(item.Data()->Color), -item.Data()->Star, item.itemId, item.obtainTime);
    });
}

std::string BestSoldiers() {
    auto isSoldier = [](const PlayerCardData& card) { return card.UnitData()->IsSoldier(); };
    return BestOf(Game::PlayerData()->cards->cardList, isSoldier, [](const PlayerCardData& card) {
        auto& unit = *card.UnitData();
        return std::tuple(-int(unit.Quality), -unit.Star, unit.Index);
    });
}

}  // namespace

std::optional<UChgEquipment> AutoEquipment(const PlayerCardData& hero) {
    std::string weapon(hero.GetEquipment()), soldiers = hero.slaves;
    if (weapon.empty()) weapon = FreeWeapon(hero);
    if (soldiers.empty()) soldiers = BestSoldiers();
    if (weapon == hero.GetEquipment() && soldiers == hero.slaves) return {};
    UChgEquipment command;
    command.CardUid(hero.uid);
    command.Equipments(weapon.empty() ? std::vector<std::string>() : std::vector{weapon});
    command.Arm(soldiers);
    return command;
}

EWeapon GetBannedWeapon(const QuestData& quest) {
    auto& temple = Game::PlayerData()->temple;
    EWeapon banned{};
    if (temple) temple->TryGetBan(quest.Index, banned);
    return banned;
}

}  // namespace game
