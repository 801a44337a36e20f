// The tower: a ladder of floors that the player climbs in order, a limited number of times a day.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/quest/challenge/tower_widgets.h"

namespace game {

// Between openings, the quest groups stay cached while stars and friends are read anew.
// Subscriptions, the pulse and the input switch last only until the screen is disabled.
class UITower : public UICanvasBase {
    COMPONENT(UITower, UICanvasBase)
    FIELDS(closeBtn, leftBtn, rightBtn, starRewardBtn, starRewardEffect, pageText, questCountText, starCountText, rankBadge,
           rankText, stageMarker, maps, scroll, questButtonRef)
    METHODS(ShowTowerLeaderBoard)

public:
    static constexpr const char* AssetName = "ui_tower";

    void Open(Action<> closed = {}) override;
    void Lock() override;
    void Unlock() override;
    void SetMap(int mapIdx);
    // Pages take turns on the available maps: with 3 maps, page 4 uses map 1. The check for an
    // empty list avoids a remainder by zero, and at() then throws.
    TowerMap& GetMap(int mapIdx) const { return *maps.at(maps.empty() ? 0 : std::size_t(mapIdx) % maps.size()); }
    void ShowTowerLeaderBoard();

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    // Where the screen reopens after a replayed floor; -1 follows the player's progress.
    struct Position {
        // All three count from 0. QuestIdx is the place in the stage's floor list, not a quest id.
        int MapIdx = -1, StageIdx = -1, QuestIdx = -1;
    };
    static PerSession<Position> remembered;

    void ReadProgress();
    int ProgressPage() const;
    int StarsOf(int questId) const;
    void ShowStars();
    void ShowRank();
    void ShowFloors(int stageIdx);
    void OnSwitchMap(int delta);
    void OnClickQuest(const Shared<const QuestData>& quest);
    void OnOpenStarReward();
    void RefreshStarRewardEffect();
    void OnTowerQuestCountChange();
    void OnTowerQuestCleared(const EventArguments& arguments);

    Ref<NorvaneButton> closeBtn, leftBtn, rightBtn, starRewardBtn;
    Ref<Object> starRewardEffect;
    Ref<NorvaneText> pageText, questCountText, starCountText, rankText;
    Ref<Image> rankBadge;
    Ref<RectTransform> stageMarker;
    std::vector<Ref<TowerMap>> maps;
    Ref<ScrollView> scroll;
    Ref<TowerQuestButton> questButtonRef;

    OrderedMap<int, TowerQuests> questLookup;  // by group
    OrderedMap<int, int> questStarCount;       // of every floor and every required quest
    OrderedMap<int, Users> friendLookup;
    // maxMapPage is the number of pages, so the last valid mapIndex is one less.
    int maxMapPage = 0, maxQuestCount = 0, questCount = 0;
    // The page and stage on show and the floor last clicked, which together make up a remembered
    // Position.
    int mapIndex = 0, stageIndex = 0, questIndex = 0;
    Ref<TowerMap> currentMap;
    std::vector<Ref<CanvasGroup>> canvasGroups;
    Tween pulse;
    // Held from the click on the star rewards until their screen arrives.
    ScopedSwitch inputOff;
    Subscriptions subscriptions;
};

}  // namespace game
