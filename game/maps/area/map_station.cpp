/*
 * Spawns the signs, lock effects and star crumbs of one map station and reports how far the
 * station has been cleared. Each spawning routine loads a template by address, instantiates it in
 * the scene and passes the new object to the caller's callback, so the caller decides whether it
 * is visible. The boss, the VIP boss and the daily quest share one path through GenerateBossSign
 * and differ in address, parent and quest id. That path keeps one reference, so a later sign takes
 * the place of an earlier one there.
 */
#include "game/maps/area/map_station.h"

#include "game/maps/area/map_signs.h"
#include "game/maps/map_utils.h"

namespace game {

REGISTER(MapStage)
REGISTER(MapStation)

namespace {

// The sample must carry a Sign component, because the result is dereferenced at once. The scale
// replaces the template's own.
template <class Sign> Sign& SpawnSign(const Object& sample, Object& parent, float scale) {
    Ref<Sign> sign = Instantiate(sample, &parent).Get<Sign>();
    sign->GetTransform().SetLocalScale({scale, scale, scale});
    return *sign;
}

// Chapter, station and spot; empty if the key is not three numbers.
std::optional<std::array<int, 3>> ParseCrumbId(std::string_view crumbId) {
    // "101_01_02" gives 101, 1 and 2. Two or four parts give nothing, and neither does a part that
    // is not an integer.
    auto parts = Split(crumbId, '_');
    std::array<int, 3> numbers{};
    if (parts.size() != numbers.size()) return {};
    for (std::size_t i = 0; i < parts.size(); ++i) {
        auto number = TryParseInteger(parts[i]);
        if (!number) return {};
        numbers[i] = *number;
    }
    return numbers;
}

}  // namespace

Routine MapStage::GenerateMonsterModel(Action<MapQuest&> onComplete) {
    // Captures the callback by copy, because this function may have returned by the time the
    // template is loaded.
    auto onLoaded = [=, this](const Object& sample) {
        quest = &SpawnSign<MapQuest>(sample, GetObject(), modelScale);
        quest->Set(questIndex, battleUnitIndex);
        onComplete(*quest);
    };
    return WithTemplate("area_monster", {this, onLoaded});
}

bool MapStation::IsAllStageCleared() const {
    return std::ranges::all_of(stages, [](auto& stage) { return stage->IsCleared(); });
}

QuestQuota MapStation::DailyQuestCount() const {
    return dailyQuestIndex > 0 ? Game::PlayerData()->records->GetDailyQuestCount(dailyQuestIndex) : QuestQuota();
}

bool MapStation::ContainsQuest(int id) const {
    // An id of 0 would match a station without a daily quest, whose dailyQuestIndex is 0, so Init
    // looks up only ids from 1.
    return id == questIndex || id == dailyQuestIndex ||
           std::ranges::any_of(stages, [=](auto& stage) { return stage->QuestIndex() == id; });
}

Routine MapStation::GenerateBossSign(std::string address, Ref<Object> parent, int questId, Action<MapQuestBoss&> onComplete) {
    auto onLoaded = [=, this](const Object& sample) {
        quest = &SpawnSign<MapQuestBoss>(sample, *parent, modelScale);
        quest->Set(questId, battleUnitIndex);
        onComplete(*quest);
    };
    return WithTemplate(std::move(address), {this, onLoaded});
}

Routine MapStation::GenerateMonsterModel(Action<MapQuestBoss&> onComplete) {
    return GenerateBossSign(isFinal ? "area_boss_final" : "area_boss", &GetObject(), questIndex, std::move(onComplete));
}

// Uses the final boss's template whatever isFinal says, and stands at clearBossPosition instead of
// under the station itself.
Routine MapStation::GenerateVipBossModel(int vipBossQuestId, Action<MapQuestBoss&> onComplete) {
    return GenerateBossSign("area_boss_final", clearBossPosition, vipBossQuestId, std::move(onComplete));
}

Routine MapStation::GenerateDailyQuestModel(Action<MapQuest&> onComplete) {
    return GenerateVipBossModel(dailyQuestIndex, {this, [=](MapQuestBoss& sign) { onComplete(sign); }});
}

Routine MapStation::GenerateLockedEfx(Action<Object&> onComplete) {
    auto onLoaded = [=, this](const Object& sample) {
        lockedEfx = &Instantiate(sample, &GetObject());
        auto& transform = lockedEfx->GetTransform();
        // Multiplies the template's scale instead of replacing it, so 2 becomes 3.
        if (isFinal) transform.SetLocalScale(transform.LocalScale() * 1.5f);
        onComplete(*lockedEfx);
    };
    return WithTemplate("area_locked", {this, onLoaded});
}

Routine MapStation::GenerateStarCrumbModels(Action<MapStarCrumb&> onComplete) {
    auto& record = *Game::PlayerData()->starCrumb;
    auto* crumbs = record.CurrentData();
    if (!crumbs) co_return;
    // Ids and spots are copied before the load is awaited, so the spawning step does not depend on
    // the record's container staying unchanged.
    std::vector<std::pair<std::string, Ref<Object>>> spots;
    for (auto& [id, claimed] : *crumbs)
        if (auto* spot = claimed ? nullptr : SpotOf(id)) spots.emplace_back(id, spot);
    if (spots.empty()) co_return;

    auto spawn = [=, hour = record.CurrentHour()](const Object& sample) {
        for (auto& [id, spot] : spots) {
            Ref<MapStarCrumb> crumb = Instantiate(sample, spot.get()).Get<MapStarCrumb>();
            crumb->GetObject().name = "star_crumb_" + id;
            crumb->Set(id, hour);
            onComplete(*crumb);
        }
    };
    co_await RunTied(this, WithTemplate("area_star_crumb", {this, spawn}));
}

Object* MapStation::SpotOf(const std::string& crumbId) const {
    auto numbers = ParseCrumbId(crumbId);
    if (!numbers) {
        if (stationIndex == 0) LogError("malformed star crumb: " + crumbId);  // every station sees it
        return nullptr;
    }
    auto [chapter, station, spot] = *numbers;
    // Integer division drops the last two digits: quest 10115 belongs to chapter 101. Stations
    // count from 1 in the key and from 0 here, so "101_01_02" fits stationIndex 0.
    if (chapter != questIndex / 100 || station != stationIndex + 1) return nullptr;
    // Spots count from 1 too, so spot 2 reads element 1. Only the station named by the key gets
    // this far, so a bad spot is logged by that station alone.
    if (spot >= 1 && spot <= std::ssize(starCrumbPositions)) return starCrumbPositions[std::size_t(spot - 1)].get();
    LogError("the map has no spot for the star crumb " + crumbId);
    return nullptr;
}

}  // namespace game
