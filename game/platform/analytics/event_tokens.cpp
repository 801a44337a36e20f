/*
 * Finds the analytics tokens for levels, chapters, combat power and purchases. Level, chapter and
 * combat power tokens are loaded from settings once, in the constructors, while purchase tokens
 * are read from the tracking table at each call. The lookups return whether an entry was found and
 * overwrite their output either way, so no old value survives a miss.
 */
#include "game/platform/analytics/event_tokens.h"

#include "game/tables/game_table.h"
#include "game/tables/shops/tracking_table.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/device/device.h"

namespace game {

REGISTER(EventTokens)

namespace {

bool IsAndroid() { return ThisDevice().platform == "Android"; }

bool FindToken(const TokenMap& map, int key, std::string& token) {
    auto* found = map.Find(key);
    token = found ? *found : "";
    return found != nullptr;
}

// Collects the levels above prevLevel up to and including currentLevel. The result can be true
// with an empty list, as it only says that the level rose and that a higher one exists in the map.
// With levels 5, 10 and 20, going from 5 to 12 gives 10 and true, from 5 to 7 nothing and true,
// and from 20 to 25 nothing and false.
bool FindLevelTokens(const TokenMap& map, int prevLevel, int currentLevel, LevelTokenPairs& reached) {
    reached.clear();
    bool hasHigherLevel = false;
    for (auto& [level, token] : map) {
        if (level <= prevLevel) continue;
        hasHigherLevel = true;
        if (level <= currentLevel) reached.emplace_back(level, token);
    }
    return hasHigherLevel && prevLevel < currentLevel;
}

// The column is a pointer to a member, so one lookup serves all editions. True means that the row
// exists; its text may still be empty.
bool FindTracking(int mallId, std::string TrackingData::* column, std::string& value) {
    auto row = GameTable::Tracking->Find(mallId);
    value = row ? (*row).*column : "";
    return row != nullptr;
}

}  // namespace

EventTokens EventTokens::Load(const std::string& edition) {
    return BuiltInOrDefault<EventTokens>("DefaultRes/Settings/EventTokens" + edition);
}

VaskJPEventTokenMap::VaskJPEventTokenMap() {
    auto tokens = EventTokens::Load("JP");
    LevelTokenMap = tokens.level;
    ChapterTokenMap = tokens.chapter;
}

bool VaskJPEventTokenMap::TryGetAllLevelToken(int prevLevel, int currentLevel, std::vector<std::string>& tokens) const {
    LevelTokenPairs reached;
    bool found = FindLevelTokens(LevelTokenMap, prevLevel, currentLevel, reached);
    tokens.clear();
    for (auto& [level, token] : reached) tokens.push_back(token);
    return found;
}

bool VaskJPEventTokenMap::TryGetChapterToken(int chapter, std::string& token) const {
    return FindToken(ChapterTokenMap, chapter, token);
}

bool VaskJPEventTokenMap::TryGetIAPToken(int mallId, std::string& token) const {
    return FindTracking(mallId, &TrackingData::JpAdjustToken, token);
}

PlatformEventTokenMap::PlatformEventTokenMap(const std::string& edition) {
    // Both platforms are loaded here and the choice is made at each lookup. Edition "NA" would
    // read the settings ending in "NAAndroid" and "NAIOS".
    auto android = EventTokens::Load(edition + "Android"), ios = EventTokens::Load(edition + "IOS");
    LevelTokenMapAndroid = android.level;
    ChapterTokenMapAndroid = android.chapter;
    CombatPowerTokenMapAndroid = android.combatPower;
    LevelTokenMapIOS = ios.level;
    ChapterTokenMapIOS = ios.chapter;
    CombatPowerTokenMapIOS = ios.combatPower;
}

bool PlatformEventTokenMap::TryGetAllLevelToken(int prevLevel, int currentLevel, LevelTokenPairs& tokenPairs) const {
    // Every platform other than "Android" uses the IOS maps.
    return FindLevelTokens(IsAndroid() ? LevelTokenMapAndroid : LevelTokenMapIOS, prevLevel, currentLevel, tokenPairs);
}

bool PlatformEventTokenMap::TryGetChapterToken(int chapter, std::string& token) const {
    return FindToken(IsAndroid() ? ChapterTokenMapAndroid : ChapterTokenMapIOS, chapter, token);
}

bool PlatformEventTokenMap::TryGetCombatPowerToken(int oldCP, int newCP, std::string& token, int& CPkey) const {
    token.clear();
    CPkey = 0;
    for (auto& [threshold, candidate] : IsAndroid() ? CombatPowerTokenMapAndroid : CombatPowerTokenMapIOS) {
        // A threshold counts if it lies above oldCP and at most at newCP, so one that was already
        // reached is not reported again. The loop stops at the first match in map order: with 1000
        // before 2000, a rise from 900 to 2500 yields only 1000.
        if (threshold <= oldCP || threshold > newCP) continue;
        token = candidate;
        CPkey = threshold;
        return true;
    }
    return false;
}

bool PlatformEventTokenMap::TryGetIAPName(int mallId, std::string& name) const {
    return FindTracking(mallId, &TrackingData::SAEventName, name);
}

bool VaskNAEventTokenMap::TryGetIAPToken(int mallId, std::string& token) const {
    return FindTracking(mallId, IsAndroid() ? &TrackingData::NAAdjustTokenAndroid : &TrackingData::NAAdjustTokenIOS, token);
}

bool VaskSAEventTokenMap::TryGetIAPToken(int mallId, std::string& token) const {
    return FindTracking(mallId, IsAndroid() ? &TrackingData::SAAdjustTokenAndroid : &TrackingData::SAAdjustTokenIOS, token);
}

}  // namespace game
