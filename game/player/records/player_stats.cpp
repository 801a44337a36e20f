/*
 * Derives the player's level from total experience and keeps the earlier values that the
 * experience display starts from. OnParsed has to run first, because it loads the maxLevel that
 * caps CalculateLevel. UpdateLevelAndExp then takes each new total, saves the old state, and shows
 * either a level change or a gain within the level. It and the setters end by sending UpdateStats.
 */
#include "game/player/records/player_stats.h"

#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/character_table.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerStats)

namespace {

// The last level requires no experience and shows as full.
float Filled(std::int64_t gained, std::int64_t needed) {
    return needed > 0 ? std::clamp(float(gained) / float(needed), 0.f, 1.f) : 1;
}

void NotifyChanged(const PlayerStats& stats) { Game::EventManager().SendEvent(EPlayerDataEvent::UpdateStats, stats); }

}  // namespace

void PlayerStats::OnParsed() {
    maxLevel = GameTable::ParameterDataInt("CHAR_MAX_LEVEL");
    if (!GameTable::Character->Find(level)) {
        int known = CalculateLevel(exp);
        LogWarning(Format("the player's level {0} has no row; level {1} is used", level, known));
        level = known;
    }
    // Gives the earlier values a valid start, using the level as corrected above.
    UpdateLastDataBefore();
}

void PlayerStats::UpdatePlayerName(std::string to) {
    name = std::move(to);
    NotifyChanged(*this);
}

void PlayerStats::UpdatePlayerIntro(std::string to) {
    intro = std::move(to);
    NotifyChanged(*this);
}

void PlayerStats::UpdateSymbolData(std::vector<PlayerSymbolData> to) {
    symbol = std::move(to);
    NotifyChanged(*this);
}

void PlayerStats::UpdateLastDataBefore() {
    auto row = GameTable::Character->Find(level);
    beforeLevel = level;
    // Turns the total into progress within the level: if level 2 starts at 100, a total of 250
    // gives 150.
    beforeExp = exp - CalculateExp(level);
    beforeNeedExp = row ? row->Exp : 0;
}

void PlayerStats::UpdateLevelAndExp(std::int64_t newExp) {
    // Must come before exp and level are assigned, or the old state would be lost.
    UpdateLastDataBefore();
    bool changed = exp != newExp;
    exp = newExp;
    if (int reached = CalculateLevel(newExp); reached != level) {
        level = reached;
        // Combat power depends on the player's level, so every card is recalculated.
        if (auto& cards = Game::PlayerData()->cards)
            for (auto& card : cards->cardList) card->CalculateCombatPower();
        Game::ShowPlayerLevelUp({});
    } else if (changed) {
        // The level is unchanged here, so the old requirement serves both ends: going from 40 to
        // 90 of 100 fills the bar from 0.4 to 0.9.
        Game::ShowPlayerExpAdd(Filled(beforeExp, beforeNeedExp), Filled(newExp - CalculateExp(level), beforeNeedExp), {});
    }
    NotifyChanged(*this);
}

int PlayerStats::CalculateLevel(std::int64_t exp) const {
    int level = 1;
    // Climbs while the next level's starting total is reached. With starts of 100 and 300 for
    // levels 2 and 3, a total of 100 gives level 2. A missing row or maxLevel ends the climb, and
    // the result is at least 1.
    for (int next = 2; next <= maxLevel; level = next++) {
        auto* start = GameTable::Character->UsedExp.Find(next);
        if (!start || exp < *start) break;
    }
    return level;
}

std::int64_t PlayerStats::CalculateExp(int level) {
    auto* start = GameTable::Character->UsedExp.Find(level);
    return start ? *start : 0;
}

}  // namespace game
