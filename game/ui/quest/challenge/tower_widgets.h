// The parts of the tower screen. A page has five stages, and a stage has ten floors.
#pragma once
#include "game/maps/forward.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

using TowerQuests = std::vector<Shared<const QuestData>>;

inline int TowerFloorOf(int questId) { return questId % 8000; }

// Base of the widgets that update themselves when a quest is cleared without a battle.
class TowerWidget : public Component {
    COMPONENT(TowerWidget, Component)
    FIELDS()

protected:
    void Awake() override;
    virtual void OnQuestCleared(int clearedId) = 0;

private:
    void OnEvent(const EventArguments& arguments);
    Subscriptions subscriptions;
};

class TowerStage : public TowerWidget {
    COMPONENT(TowerStage, TowerWidget)
    FIELDS(StageBtn, levelText, baseImage, pathImage, clearEffect, perfectEffect, grayMaterial, statusImages)

public:
    INNER_ENUM(StageStatus, Lock, Open, Clear, Perfect)

    void Set(TowerQuests quests);  // hides the stage if the list is empty

    StageStatus Status = StageStatus::Lock;
    Ref<NorvaneButton> StageBtn;

private:
    void OnQuestCleared(int clearedId) override;

    Ref<NorvaneText> levelText;
    Ref<NorvaneMultiStateImage> baseImage, pathImage;  // the path is optional
    Ref<Object> clearEffect, perfectEffect;
    MaterialPtr grayMaterial;
    std::vector<Ref<Image>> statusImages;
    TowerQuests questList;
};

class TowerMap : public Component {
    COMPONENT(TowerMap, Component)
    FIELDS(stages, stageMarker)

public:
    void Set(int startGroup, const OrderedMap<int, TowerQuests>& questLookup, const OrderedMap<int, int>& questStarCount,
             Action<int> onClickStage);
    // Showing the page selects a stage: the given one, or for -1 the highest that is open.
    void SetActive(bool value, int stageIdx = -1);

private:
    void Select(int stageIdx);

    std::vector<Ref<TowerStage>> stages;
    Ref<RectTransform> stageMarker;
    int initStageIdx = 0;
    Action<int> onSelect;
};

class TowerQuestButton : public TowerWidget {
    COMPONENT(TowerQuestButton, TowerWidget)
    FIELDS(Btn, bgImage, numberText, lockImage, friendProgressBtn, starImages)

public:
    // The friends are keyed by the quest id of the floor that they have reached.
    void Set(Shared<const QuestData> quest, int star, bool isUnlock, const OrderedMap<int, Users>& friendLookup);

    Ref<NorvaneButton> Btn;

private:
    void OnQuestCleared(int clearedId) override;
    void ShowState(int star, bool isUnlock);
    void ShowFriends(Users friends);

    Ref<Image> bgImage, lockImage;
    Ref<NorvaneText> numberText;
    Ref<FriendProgressButton> friendProgressBtn;
    std::vector<Ref<Image>> starImages;
    Shared<const QuestData> questData;
};

// A floor is open unless the floor before it is known to have no stars.
bool IsTowerFloorOpen(const QuestData& quest, const OrderedMap<int, int>& questStarCount);

}  // namespace game
