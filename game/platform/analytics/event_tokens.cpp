#include "game/platform/analytics/event_tokens.h"

#include "game/tables/game_table.h"
#include "game/tables/shops/tracking_table.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/device/device.h"

namespace game {

REGISTER(EventTokenMap::Tokens)

namespace {

bool IsApple() { return ThisDevice().platform == "iOS"; }

std::string At(const OrderedMap<int, std::string>& tokens, int key) {
    auto* token = tokens.Find(key);
    return token ? *token : "";
}

}  // namespace

EventTokenMap EventTokenMap::Load(EEventEdition edition) {
    EventTokenMap map;
    map.edition = edition;
    auto address = "DefaultRes/Settings/EventTokens" + std::string(NameOf(edition));
    if (edition != EEventEdition::JP) address += IsApple() ? "IOS" : "Android";
    if (auto record = GetBuiltIn<Record<Tokens>>(address)) map.tokens = record->value;
    return map;
}

std::vector<EventTokenMap::LevelToken> EventTokenMap::LevelTokens(int prevLevel, int currentLevel) const {
    std::vector<LevelToken> reached;
    for (auto& [level, token] : tokens.level)
        if (prevLevel < level && level <= currentLevel) reached.push_back({level, token});
    return reached;
}

std::string EventTokenMap::ChapterToken(int chapter) const { return At(tokens.chapter, chapter); }

EventTokenMap::LevelToken EventTokenMap::CombatPowerToken(int oldCP, int newCP) const {
    for (auto& [power, token] : tokens.combatPower)
        if (oldCP < power && power <= newCP) return {power, token};
    return {};
}

std::string EventTokenMap::IAPToken(int mallId) const {
    auto row = GameTable::Tracking->Find(mallId);
    if (!row) return {};
    switch (edition) {
        case EEventEdition::NA: return IsApple() ? row->NAAdjustTokenIOS : row->NAAdjustTokenAndroid;
        case EEventEdition::SA: return IsApple() ? row->SAAdjustTokenIOS : row->SAAdjustTokenAndroid;
        default: return row->JpAdjustToken;
    }
}

std::string EventTokenMap::IAPName(int mallId) {
    auto row = GameTable::Tracking->Find(mallId);
    return row ? row->SAEventName : "";
}

}  // namespace game
