// Event tokens of the attribution service, one map per edition. This edition sends named events instead; other editions supply
// their tokens in DefaultRes/Settings/EventTokens*.json. Every lookup returns whether it found something.
#pragma once
#include "game/common.h"
#include "runtime/base/ordered_map.h"

namespace game {

using TokenMap = OrderedMap<int, std::string>;  // in ascending order
using LevelTokenPairs = std::vector<std::pair<int, std::string>>;

// The contents of one settings file.
struct EventTokens {
    TokenMap level, chapter, combatPower;
    FIELDS(level, chapter, combatPower)
    static EventTokens Load(const std::string& edition);
};

// Unused interface (docs/architecture.md)
class VaskJPEventTokenMap {
public:
    VaskJPEventTokenMap();

    bool TryGetAllLevelToken(int prevLevel, int currentLevel, std::vector<std::string>& tokens) const;
    bool TryGetChapterToken(int chapter, std::string& token) const;
    bool TryGetIAPToken(int mallId, std::string& token) const;

    TokenMap LevelTokenMap, ChapterTokenMap;
};

// An edition with separate tokens for Android and iOS.
class PlatformEventTokenMap {
public:
    bool TryGetAllLevelToken(int prevLevel, int currentLevel, LevelTokenPairs& tokenPairs) const;
    bool TryGetChapterToken(int chapter, std::string& token) const;
    bool TryGetCombatPowerToken(int oldCP, int newCP, std::string& token, int& CPkey) const;  // the lowest threshold passed

    TokenMap LevelTokenMapAndroid, ChapterTokenMapAndroid, CombatPowerTokenMapAndroid;
    TokenMap LevelTokenMapIOS, ChapterTokenMapIOS, CombatPowerTokenMapIOS;

protected:
    explicit PlatformEventTokenMap(const std::string& edition);

public:
    // Unused interface (docs/architecture.md)
    bool TryGetIAPName(int mallId, std::string& name) const;
};

class VaskNAEventTokenMap : public PlatformEventTokenMap {
public:
    VaskNAEventTokenMap() : PlatformEventTokenMap("NA") {}

    // Unused interface (docs/architecture.md)
    bool TryGetIAPToken(int mallId, std::string& token) const;
};

// Unused interface (docs/architecture.md)
class VaskSAEventTokenMap : public PlatformEventTokenMap {
public:
    VaskSAEventTokenMap() : PlatformEventTokenMap("SA") {}
    bool TryGetIAPToken(int mallId, std::string& token) const;
};

}  // namespace game
