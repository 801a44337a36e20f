// The button of one station on the area screen, and the panel that lists a station's stages for a replay.
#pragma once
#include "game/maps/map_utils.h"

namespace game {

struct StationQuest {
    int questId = 0, battleUnitId = 0;
};
using StationQuests = std::array<StationQuest, questsPerStation>;  // the boss is last
using StationGrid = std::vector<StationQuests>;

class AreaSelection : public Component {
    COMPONENT(AreaSelection, Component)
    FIELDS(toggle, areaName, starCount, icon, newSelectionEfx, newSelectionEfx2, IconHintRoot, starCrumbPrompt, vipBossHint)

public:
    struct Stars {
        int won, maximum;
    };

    void Set(int bossQuestId, int number, Stars stars, bool isVipBoss, bool isDailyQuest);
    void ShowPrompt(bool show) { starCrumbPrompt->GetObject().SetActive(show); }
    void ShowVipBoss(bool show) { vipBossHint->SetActive(show); }

    NorvaneToggle& Toggle() const { return *toggle; }
    Object& NewSelectionEfx() const { return *newSelectionEfx; }

    bool HasStationCleared = false;  // with all stars

private:
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> areaName, starCount;
    Ref<Image> icon;
    Ref<Object> newSelectionEfx, newSelectionEfx2, IconHintRoot, vipBossHint;
    Ref<NorvanePrompt> starCrumbPrompt;

public:
    // Unused interface (docs/architecture.md)
    void ShowReviewMode(bool isReview) { IconHintRoot->SetActive(!isReview); }
    void RefreshReviewCleared(bool) { IconHintRoot->SetActive(false); }
};

class AreaReviewStage : public Component {
    COMPONENT(AreaReviewStage, Component)
    FIELDS(bg, icon, nameText, battleBtn, lockBtn)

public:
    void Set(int questId, int battleUnitId, bool isBoss);

private:
    Ref<Image> bg, icon;
    Ref<NorvaneText> nameText;
    Ref<NorvaneButton> battleBtn, lockBtn;
};

class AreaReview : public Component {
    COMPONENT(AreaReview, Component)
    FIELDS(closeButtons, stages)

public:
    void Open(const StationQuests& quests);
    void Close();

    Event<> OnClose;

protected:
    void Awake() override;

private:
    std::vector<Ref<NorvaneButton>> closeButtons;
    std::vector<Ref<AreaReviewStage>> stages;
};

}  // namespace game
