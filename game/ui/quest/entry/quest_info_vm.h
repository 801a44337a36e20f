// The view model of the pre-battle screen: it publishes the quest, and runs the enter, sweep and skip flows. An opener binds it
// to UIQuestInfo, calls one Init, then opens the screen.
//
// A flow calls its `done` action when it ends without leaving the screen.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/quest/entry/quest_info_model.h"

namespace game {

struct QuestPropertyData {
    bool IsReview = false;
    int Floor = 0;
    EPVPType PVPType = EPVPType::Offend;
    int SkipPower = 0;     // the basis of the power that a skip needs
    int WarEnemyType = 0;  // 1 for a tile that a player holds
    bool operator==(const QuestPropertyData&) const = default;
};

struct QuestEventData {
    Action<Action<>> EnterFunction, SweepFunction, SkipFunction;
    Action<int> OnBattleMapSelectFunction;
    bool operator==(const QuestEventData&) const = default;
};

struct QuestUnionData {
    QuestInfoData Info;
    QuestPropertyData Property;
    QuestEventData Event;
    bool operator==(const QuestUnionData&) const = default;
};

class QuestInfoVM : public UIViewModelBase {
public:
    using Quest = Shared<const QuestData>;
    using Match = Shared<PVPMatchData>;
    enum class ECardDeckErrorType { Empty, NotEnoughToSummon, NotEnoughEnergy, NotEnoughPower, BannedType, HasCooldownCard };

    explicit QuestInfoVM(Shared<DeckViewModel> deckViewModel) : deckViewModel(std::move(deckViewModel)) {}

    void Init(Quest questData, bool isReview, int floor);
    void Init(int questId, EPVPType type, Match matchData);                             // arena
    void Init(const PVPRankData& rankData, QuestInfoData::DefenseMap battleMap);        // friendly battle
    void Init(Quest questData, Match matchData);                                        // temple
    void Init(int warId, int warTileId, int campId, Match matchData, Quest questData);  // a tile that a player holds
    void Init(int warId, int warTileId, Quest questData);                               // a monster tile
    void InitBoss(Quest questData, int totalDamage, const std::vector<MonsterData>& bossHpList);
    void InitBoss(Quest questData);  // clan boss

    void OnViewOpened() override;
    void OnViewCloesed() override;

    BindableProperty<QuestUnionData> UnionData;
    BindableProperty<QuestEnergy> EnergyData;
    BindableProperty<QuestQuota> QuotaData;  // -1 of -1 for a friendly battle

    auto& DeckEventData() const { return deckViewModel->EventData; }
    auto& BattleFieldTableData() const { return deckViewModel->BattleFieldTableData; }
    auto& AvailableUnits() const { return deckViewModel->AvailableUnits; }
    auto& CurrentDeckData() const { return deckViewModel->CurrentDeckData; }
    auto& DeckPower() const { return deckViewModel->DeckPower; }

private:
    using Cards = std::vector<Shared<PlayerCardData>>;
    using EnterFunction = void (QuestInfoVM::*)(Action<>);

    const QuestInfoData& Info() const { return UnionData.Value().Info; }
    const QuestPropertyData& Property() const { return UnionData.Value().Property; }
    int questId() const { return Info().QuestData->Index; }
    EQuestType questType() const { return Info().QuestData->QuestType; }
    int questGroup() const { return Info().QuestData->QuestGroup; }
    int requireId() const { return Info().RequireId; }
    std::int64_t requiredEnergy() const { return EnergyData.Value().required; }
    bool isReview() const { return Property().IsReview; }
    EPVPType pvpType() const { return Property().PVPType; }
    const std::string& pvpMatchId() const { return Info().MatchData->id; }
    int warId() const { return Info().WarId; }
    int warTileId() const { return Info().WarTileId; }
    int warEnemyType() const { return Property().WarEnemyType; }
    const PlayerDeckData& playerDeck() const { return *CurrentDeckData().Value(); }

    QuestEventData GetEventData();
    void Publish(QuestInfoData info, QuestPropertyData property, EnterFunction enter, QuestQuota quota);
    void Publish(QuestInfoData info, QuestPropertyData property, EnterFunction enter);  // with the quest's own quota
    void RefreshEnergy();
    void OnUpdateItem(const EventArguments& arguments);
    void OnBattleMapSelected(int index);
    static void CloseView();

    // quest_info_vm_enter.cpp
    void EnterNormalQuest(Action<> done);
    void EnterPVPQuest(Action<> done);
    void EnterFriendPVP(Action<> done);
    void EnterTempleQuest(Action<> done);
    void EnterWorldWarQuest(Action<> done);
    void EnterWorldBossQuest(Action<> done);
    void EnterClanBossQuest(Action<> done);
    Cards TakeCards(const Action<>& done) const;  // calls `done` and returns no cards if the deck is refused
    static std::vector<std::string> UidsOf(const Cards& cards);
    void SendQuestStart(const BattleStartData& data, Action<> onStarted, Action<ReturnCode> onRefused);
    void LoadOpponentBattle(const Cards& cards, const std::string& matchId) const;
    void LoadBossBattle(const Cards& cards) const;
    bool IsQualifiedForCardDeckConstrain(const PlayerDeckData& deck) const;  // shows the reason for a refusal
    std::optional<ECardDeckErrorType> FindDeckError(const Cards& cards) const;
    static void ShowWarningWindow(ECardDeckErrorType type);

    // quest_info_vm_counts.cpp
    void ProcessQuestCountLimit(Action<> done);
    void ProcessPVPQuestCountLimit(Action<> done);
    Action<> BuyThen(int count, EnterFunction next, Action<> done);
    void OfferTickets(EnterFunction next, Action<> done);
    void OpenSweep(Action<> done);
    void QuickSweep(Action<> done);
    void CommonSweep(Action<> done);
    void AfterQuestSweep();
    void SkipQuest(Action<> done);
    void AfterQuestSkip();
    Routine ReportWin(Shared<BattleResultData> result, Action<> next);
    void FinishQuestTutorials() const;

    QuestInfoModel model;
    Shared<DeckViewModel> deckViewModel;
    Event<> onViewClosed;
    std::int64_t startTimeStamp = 0;  // when the screen opened
    Subscriptions subscriptions;
};

}  // namespace game
