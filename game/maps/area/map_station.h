// A station of a chapter's map, with its three stages and its boss. Stations and stages spawn their own signs.
#pragma once
#include "game/maps/forward.h"
#include "game/ui/screen.h"

namespace game {

class MapStage : public Component {
    COMPONENT(MapStage, Component)
    FIELDS(questIndex, battleUnitIndex, modelScale)

public:
    int QuestIndex() const { return questIndex; }
    int BattleUnitIndex() const { return battleUnitIndex; }
    bool IsCleared() const { return Game::HasQuestClear(questIndex); }

private:
    int questIndex = 0, battleUnitIndex = 0;
    float modelScale = 1;
    Ref<MapQuest> quest;

public:
    // Unused interface (docs/architecture.md)
    Routine GenerateMonsterModel(Action<MapQuest&> onComplete);
};

class MapStation : public Component {
    COMPONENT(MapStation, Component)
    FIELDS(stationIndex, questIndex, battleUnitIndex, clearSfx, isFinal, dailyQuestIndex, modelScale, stages, clearBossPosition,
           starCrumbPositions)

public:
    int StationIndex() const { return stationIndex; }
    int QuestIndex() const { return questIndex; }  // of its boss
    int BattleUnitIndex() const { return battleUnitIndex; }
    int DailyQuestIndex() const { return dailyQuestIndex; }  // 0 outside collaboration chapters
    const std::string& ClearSfx() const { return clearSfx; }
    const std::vector<Ref<MapStage>>& Stages() const { return stages; }
    bool IsFinal() const { return isFinal; }

    bool IsBossCleared() const { return Game::HasQuestClear(questIndex); }
    bool IsAllStageCleared() const;
    bool IsDailyQuestCleared() const { return DailyQuestCount().left < 1; }
    QuestQuota DailyQuestCount() const;
    bool ContainsQuest(int quest) const;

    // Each ends when its signs exist and have been passed to the callback. A sign that cannot be loaded is skipped.
    Routine GenerateVipBossModel(int vipBossQuestId, Action<MapQuestBoss&> onComplete);
    Routine GenerateStarCrumbModels(Action<MapStarCrumb&> onComplete);
    Routine GenerateLockedEfx(Action<Object&> onComplete);

private:
    Routine GenerateBossSign(std::string address, Ref<Object> parent, int questId, Action<MapQuestBoss&> onComplete);
    // The spot of a crumb such as "101_01_02". Null if it belongs to another station, or is malformed.
    Object* SpotOf(const std::string& crumbId) const;

    int stationIndex = 0, questIndex = 0, battleUnitIndex = 0, dailyQuestIndex = 0;
    std::string clearSfx;
    bool isFinal = false;
    float modelScale = 1;
    std::vector<Ref<MapStage>> stages;
    Ref<Object> clearBossPosition;
    std::vector<Ref<Object>> starCrumbPositions;
    Ref<MapQuestBoss> quest;  // the sign that was spawned last
    Ref<Object> lockedEfx;

public:
    // Unused interface (docs/architecture.md)
    Routine GenerateMonsterModel(Action<MapQuestBoss&> onComplete);
    Routine GenerateDailyQuestModel(Action<MapQuest&> onComplete);
};

}  // namespace game
