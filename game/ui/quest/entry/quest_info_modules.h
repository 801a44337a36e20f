// The panels of the pre-battle screen. The screen decides which are visible for a kind of quest, and fills them.
#pragma once
#include "game/competitive/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

// Green if the deck is well above the reference power, red if it is well below.
ETextColor DeckPowerColor(int referencePower, int deckPower);

ENUM(EQuestInfoBgModule, White, Purple)
ENUM(EQuestEnterMode, Blue, Red)

class QuestInfoModule : public Component {
    // The second macro argument repeats the base class, and FIELDS repeats the names of the Ref
    // members declared further down. The classes below follow the same pattern, so a changed base
    // or a renamed member has to be changed in both places.
    COMPONENT(QuestInfoModule, Component)
    FIELDS()

public:
    // Unused interface (docs/architecture.md)
    float Height() const { return RectTransform::Of(*this).Size().y; }
};

// Derives from Component directly and not from QuestInfoModule, so it has no Height and cannot
// stand in where a panel is expected.
class QuestInfoBgModule : public Component {
    COMPONENT(QuestInfoBgModule, Component)
    FIELDS(backgroundL, backgroundLDeco, divideDecoTop, divideDecoBottom)

public:
    void SetModule(EQuestInfoBgModule module);

private:
    Ref<NorvaneMultiStateImage> backgroundL, backgroundLDeco, divideDecoTop, divideDecoBottom;
};

class QuestInfoTitleModule : public QuestInfoModule {
    COMPONENT(QuestInfoTitleModule, QuestInfoModule)
    FIELDS(questModeBgSprites, questNameText, questLevelText, timeLimitText)

public:
    void Set(const QuestData& questData, const SceneData& sceneData, int floor);

private:
    Ref<NorvaneMultiStateImage> questModeBgSprites;
    Ref<NorvaneText> questNameText, questLevelText, timeLimitText;
};

class QuestInfoPowerModule : public QuestInfoModule {
    COMPONENT(QuestInfoPowerModule, QuestInfoModule)
    FIELDS(powerLowestText, deckPowerText)

public:
    void Set(int lowest, int deckPower);
    // Takes the deck's power alone, so a changed deck needs no second copy of the quest's
    // reference power from the caller.
    void SetDeckPower(int deckPower);

private:
    Ref<NorvaneText> powerLowestText, deckPowerText;
    // Run-time state and not a bound reference, hence its absence from FIELDS. It is 0 until a
    // value is assigned.
    int powerLowest = 0;
};

class QuestInfoDescriptionModule : public QuestInfoModule {
    COMPONENT(QuestInfoDescriptionModule, QuestInfoModule)
    FIELDS(questDescriptionText)

public:
    // The text reference is dereferenced without a test, so it has to be bound before the first
    // call.
    void Set(std::string_view description) { questDescriptionText->SetText(description); }

private:
    Ref<NorvaneText> questDescriptionText;
};

class QuestInfoSpDescriptionModule : public QuestInfoModule {
    COMPONENT(QuestInfoSpDescriptionModule, QuestInfoModule)
    FIELDS(descriptionText)

public:
    void Set(std::string_view description) { descriptionText->SetText(description); }

private:
    Ref<NorvaneText> descriptionText;
};

class QuestInfoMatchModule : public QuestInfoModule {
    COMPONENT(QuestInfoMatchModule, QuestInfoModule)
    FIELDS(opponentLegionSymbol, tierIcon, opponentNameText, rankMessageText)

public:
    // Forwards the match's rank data, which must be present because the pointer is dereferenced
    // here. The other overload serves a caller that has an opponent's rank but no match, as in a
    // friendly battle.
    void Set(const PVPMatchData& matchData) { Set(*matchData.rankData); }
    void Set(const PVPRankData& rankData);

private:
    Ref<UILegionSymbol> opponentLegionSymbol;
    Ref<PVPTierIcon> tierIcon;
    Ref<NorvaneText> opponentNameText, rankMessageText;
};

class QuestInfoPVPModule : public QuestInfoModule {
    COMPONENT(QuestInfoPVPModule, QuestInfoModule)
    FIELDS(rankNumberText, rankScoreText, combatPowerText, offendWinCountText, defendWinCountText, deckPowerText)

public:
    void Set(const PVPMatchData& matchData);
    void SetDeckPower(int deckPower);

private:
    Ref<NorvaneText> rankNumberText, rankScoreText, combatPowerText, offendWinCountText, defendWinCountText, deckPowerText;
    // SetDeckPower is given no defence figure, so one that outlasts a call has to be held here.
    // Like powerLowest, it starts at 0 and is not a bound field.
    int defencePower = 0;
};

class QuestInfoTempleMatchModule : public QuestInfoModule {
    COMPONENT(QuestInfoTempleMatchModule, QuestInfoModule)
    FIELDS(templeLegionSymbol, templeOpponentNameText, templeDeckScoreText)

public:
    void Set(const PVPMatchData& matchData);

private:
    Ref<UILegionSymbol> templeLegionSymbol;
    Ref<NorvaneText> templeOpponentNameText, templeDeckScoreText;
};

class QuestInfoWorldWarModule : public QuestInfoModule {
    COMPONENT(QuestInfoWorldWarModule, QuestInfoModule)
    FIELDS(worldwarLegionSymbol, worldwarLegionBoard, worldwarOpponentNameText, worldwarDeckScoreText)

public:
    void Set(const QuestData& questData);

private:
    // These are plain images, while the arena and temple panels use UILegionSymbol, so code
    // written for one kind does not fit the other.
    Ref<Image> worldwarLegionSymbol, worldwarLegionBoard;
    Ref<NorvaneText> worldwarOpponentNameText, worldwarDeckScoreText;
};

// Unused interface (docs/architecture.md)
class QuestInfoWorldBossModule : public QuestInfoModule {
    COMPONENT(QuestInfoWorldBossModule, QuestInfoModule)
    FIELDS(questNameText, questDescriptionText, questLevelText, timeLimitText)

public:
    void SetLayout(const QuestData& questData);

private:
    Ref<NorvaneText> questNameText, questDescriptionText, questLevelText, timeLimitText;
};

// The three star conditions.
class QuestInfoRewardModule : public QuestInfoModule {
    COMPONENT(QuestInfoRewardModule, QuestInfoModule)
    FIELDS(questStars, conditionTexts)

public:
    // The span does not own its strings; the caller keeps them alive for the length of the call.
    void Set(const QuestStars& stars, std::span<const std::string> conditionMsg);

private:
    std::vector<Ref<Object>> questStars;
    std::vector<Ref<NorvaneText>> conditionTexts;
};

// Carries the state and the actions of the three buttons in one value. Each action takes another
// action as its argument: the one to call when the started flow ends without leaving the screen.
struct QuestEnterData {
    int requireId = 0;
    EQuestEnterMode mode{};
    // canSweep and isSweepUnlock are separate facts. QuestInfoVM::OpenSweep tests the unlock
    // itself and answers a locked sweep with a message box.
    bool isQuestCleared = false, canSweep = false, isSweepUnlock = false, canSkip = false;
    Action<Action<>> enterEvent, sweepEvent, skipEvent;
};

class QuestEnterModule : public QuestInfoModule {
    COMPONENT(QuestEnterModule, QuestInfoModule)
    FIELDS(enterBtn, enterImage, sweepBtn, sweepImage, skipBtn)
    METHODS(OnEnterBtnClick, OnSweepBtnClick, OnSkipBtnClick)

public:
    void Set(const QuestEnterData& data);
    void OnEnterBtnClick();
    // Passes an empty action, since nothing here waits for the sweep to end. The flow behind the
    // event must therefore accept an empty `done`; AsCancel in quest_info_vm_counts.cpp deals with
    // that case for message boxes.
    void OnSweepBtnClick() { sweepEvent({}); }
    void OnSkipBtnClick() { skipEvent({}); }

private:
    Ref<NorvaneButton> enterBtn, sweepBtn, skipBtn;
    Ref<NorvaneMultiStateImage> enterImage, sweepImage;
    // The click handlers take no data of their own and read these members, so they have to be
    // assigned before a button can be pressed.
    Action<Action<>> enterEvent, sweepEvent, skipEvent;
};

// Today's remaining entries; hidden for a quest without a limit.
class QuestQuataModule : public QuestInfoModule {  // i.e. quota
    COMPONENT(QuestQuataModule, QuestInfoModule)
    FIELDS(quotaText)

public:
    void RefreshQuestCount(const QuestQuota& oldCount, const QuestQuota& newCount);

private:
    Ref<NorvaneText> quotaText;
};

}  // namespace game
