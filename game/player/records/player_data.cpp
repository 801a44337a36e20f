/*
 * Finishes the player's records after parsing and replaces or merges single ones later. OnParsed
 * lets the records derive their data, and StartTimers is a separate step for login. The update
 * methods take over a new record and handle what goes with it, such as a timer or an analytics
 * event. Null records are skipped throughout.
 */
#include "game/player/records/player_data.h"

#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/games/player_bow.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/games/player_monster_arena.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/people/player_social.h"
#include "game/player/records/player_settings.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/player_stats.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerData)

namespace {

// Runs OnParsed on the records from left to right and passes over types that have no such method.
// The header only declares the record types, so each one's own header must be included here: for
// an incomplete type the check is false, and the record would be skipped without an error.
template <class... T> void NotifyParsed(const Shared<T>&... records) {
    auto derive = [](auto* record) {
        if constexpr (requires { record->OnParsed(); })
            if (record) record->OnParsed();
    };
    (derive(records.get()), ...);
}

// True only for a record whose uid is present and empty. A null record or an absent uid gives
// false.
bool HasEmptyUid(const PlayerClan* clan) { return clan && clan->uid && clan->uid->empty(); }

}  // namespace

void PlayerData::OnParsed() {
    NotifyParsed(stats, cards, items, buildings, patrols, records, purchase, pvp, temple, social, worldwar, monsterArena,
                 soldierWar, chickenRacing, island, bow, chickenBurn, worldboss, clan);
}

void PlayerData::StartTimers() {
    if (starCrumb) starCrumb->ResetTimers();
    if (mailbox) Game::SetupRefreshMailTimer();
}

std::string PlayerData::ClanName() const { return clan && clan->info ? clan->info->name : ""; }

void PlayerData::UpdateTemple(Shared<PlayerTemple> newData) {
    temple = std::move(newData);
    // A temple that arrives here has not gone through PlayerData::OnParsed, so it is derived now,
    // before the timer reads its mana.
    if (temple) temple->OnParsed();
    if (temple && temple->mana) Game::RefreshTempleManaTimer(temple->mana->fullTime);
}

void PlayerData::UpdateClan(Shared<PlayerClan> newData) {
    // Must run before the assignment below, since it compares the old clan with the new one. A
    // change of uid from "" to "k1" sends the event, but one from "k1" to "k2" does not.
    if (newData && HasEmptyUid(clan.get()) && !HasEmptyUid(newData.get()))
        Game::EventLogProcessor().SendEvent(EventLogPoint::JoinClan);
    clan = std::move(newData);
}

// Merges the changes and keeps the other groups: levels {1: 2, 3: 1} with the change {3: 2} become
// {1: 2, 3: 2}.
void PlayerData::UpdateSkillTree(const OrderedMap<int, int>& diffMap) {
    for (auto& [group, level] : diffMap) skillTreeMap[group] = level;
}

}  // namespace game
