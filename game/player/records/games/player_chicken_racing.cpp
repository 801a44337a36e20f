#include "game/player/records/games/player_chicken_racing.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/games/class_list.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/shell/player_prefs_key.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"

#include <algorithm>

namespace game {

REGISTER(RaceChickenData)
REGISTER(ChickenRacingData)
REGISTER(ChickenBet)
REGISTER(PlayerChickenRacing)

namespace {

PerSession<OrderedMap<int, ChickenBet>> bets;  // by class
PerSession<std::int64_t> betsChanged;          // 0 until they are loaded or the player bets
PerSession<int> lastClass;

std::string BetsKey() { return std::string(PlayerPrefsKey::CHICKEN_RACING_BET) + "_" + Game::PlayerData()->userId; }
std::string ChangedKey() { return std::string(PlayerPrefsKey::CHICKEN_RACING_BET_DIFF_TIME) + "_" + Game::PlayerData()->userId; }

// Races reset daily at 06:00.
DateTime LastReset() {
    auto now = DateTimeUtils::NowSync();
    auto today = now.Date() + TimeSpan::Hours(6);
    return now < today ? today - TimeSpan::Days(1) : today;
}

bool AreBetsOfToday() { return DateTimeUtils::UnixToDataTimeLocal(*betsChanged) > LastReset(); }

}  // namespace

Shared<ChickenRacingData> PlayerChickenRacing::GetChickenRacingData(int raceClass) const {
    return AtClass(ChickenRacingList, raceClass);
}

void PlayerChickenRacing::UpdateChickenRacingList(int classId, Shared<ChickenRacingData> source) {
    UpdateClass(EMiniGame::ChickenRacing, ChickenRacingList, classId, std::move(source));
}

bool PlayerChickenRacing::hasStarted(int raceClass) const {
    auto race = GetChickenRacingData(raceClass);
    return race && race->bet >= 1 && race->amount > 0;
}

bool PlayerChickenRacing::hasBet(int raceClass) const {
    auto race = GetChickenRacingData(raceClass);
    if (!race) return false;
    return hasStarted(raceClass) || std::ranges::count(race->chickens, GetBetCache(raceClass).chickenId, &RaceChickenData::id);
}

bool PlayerChickenRacing::CheckChickenRacingEntry() const {
    auto race = GetChickenRacingData(1);
    return race && race->rankDic.empty();
}

ChickenBet PlayerChickenRacing::GetBetCache(int raceClass) {
    auto* bet = bets->Find(raceClass);
    return bet ? *bet : ChickenBet();
}

void PlayerChickenRacing::UpdateBetCacheDic(int raceClass, int betChickenId, int betAmount) {
    (*bets)[raceClass] = {betChickenId, betAmount};
    betsChanged = DateTimeUtils::UtcNowTimestampSync();
}

void PlayerChickenRacing::RemoveBetCache(int raceClass) { bets->Erase(raceClass); }
int PlayerChickenRacing::LastRaceClass() { return *lastClass; }
void PlayerChickenRacing::UpdateLastRaceClass(int raceClass) { lastClass = raceClass; }

void PlayerChickenRacing::LoadPlayerChickenRacingCache() {
    if (*betsChanged) {
        if (!AreBetsOfToday()) bets->clear();
        return;
    }
    try {
        if (auto changed = Preferences::GetText(ChangedKey()); !changed.empty()) FromJson(changed, *betsChanged, ChangedKey());
        if (!AreBetsOfToday()) return;
        if (auto saved = Preferences::GetText(BetsKey()); !saved.empty()) FromJson(saved, *bets, BetsKey());
    } catch (const DataError& e) { LogError(e.what()); }
}

void PlayerChickenRacing::SavePlayerChickenRacingCache() {
    if (!*betsChanged) return;  // never loaded: keep the saved bets
    Preferences::SetText(BetsKey(), ToJson(*bets));
    Preferences::SetText(ChangedKey(), std::to_string(*betsChanged));
}

std::string PlayerChickenRacing::GetWinVfxId(int chickenId) { return Format("win_effects_{0:00}", chickenId); }

std::string PlayerChickenRacing::GetMoveSfxId(int motion) {
    if (motion < 2 || motion > 7) return "";
    return motion < 5 ? "sou_ch_event_01" : "sou_ch_event_02";
}

}  // namespace game
