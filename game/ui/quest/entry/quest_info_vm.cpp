/*
 * Turns each kind of quest into the same published state for the pre-battle screen. Every Init and
 * InitBoss asks the model for the quest's data, adds the properties of its kind and the matching
 * enter function, and hands them to Publish. Publish sets the bindable values and then initialises
 * the deck. After that, item changes refresh the energy while the view is open, and closing the
 * view runs the onViewClosed handlers.
 */
#include "game/ui/quest/entry/quest_info_vm.h"

#include "game/ui/quest/entry/ui_quest_info.h"

namespace game {

void QuestInfoVM::Init(Quest questData, bool review, int floor) {
    Publish(model.GetNormalQuestInitData(questData, review),
            {.IsReview = review, .Floor = floor, .SkipPower = questData->PowerLowest}, &QuestInfoVM::EnterNormalQuest);
}

// The power a skip is measured against is the defender's deck score, where most quest kinds use
// the quest's PowerLowest. The quota also comes from the arena type and not from the quest.
void QuestInfoVM::Init(int id, EPVPType type, Match matchData) {
    Publish(model.GetPVPQuestInitData(id, matchData), {.PVPType = type, .SkipPower = matchData->defenseData->cardDeckScore},
            &QuestInfoVM::EnterPVPQuest, model.GetPVPQuestQuota(type));
}

void QuestInfoVM::Init(const PVPRankData& rankData, QuestInfoData::DefenseMap battleMap) {
    Publish(model.GetFriendPVPQuestInitData(rankData, std::move(battleMap)), {.PVPType = EPVPType::Friend},
            &QuestInfoVM::EnterFriendPVP, {-1, -1});
}

void QuestInfoVM::Init(Quest questData, Match matchData) {
    Publish(model.GetTempleQuestInitData(questData, matchData), {.SkipPower = questData->PowerLowest},
            &QuestInfoVM::EnterTempleQuest);
}

void QuestInfoVM::Init(int war, int tile, int campId, Match matchData, Quest questData) {
    Publish(model.GetWorldWarQuestInitData(war, tile, campId, questData, matchData),
            {.SkipPower = matchData->defenseData->cardDeckScore, .WarEnemyType = 1}, &QuestInfoVM::EnterWorldWarQuest);
}

void QuestInfoVM::Init(int war, int tile, Quest questData) {
    Publish(model.GetWorldWarQuestInitData(war, tile, questData), {.SkipPower = questData->PowerLowest},
            &QuestInfoVM::EnterWorldWarQuest);
}

void QuestInfoVM::InitBoss(Quest questData, int totalDamage, const std::vector<MonsterData>& bossHpList) {
    Publish(model.GetWorldBossQuestInitData(questData, totalDamage, bossHpList), {.SkipPower = questData->PowerLowest},
            &QuestInfoVM::EnterWorldBossQuest);
}

void QuestInfoVM::InitBoss(Quest questData) {
    Publish(model.GetClanBossQuestInitData(questData), {.SkipPower = questData->PowerLowest}, &QuestInfoVM::EnterClanBossQuest);
}

// The enter action stays empty here because it depends on the kind of quest; Publish fills it in.
QuestEventData QuestInfoVM::GetEventData() {
    return {{}, {this, &QuestInfoVM::OpenSweep}, {this, &QuestInfoVM::SkipQuest}, {this, &QuestInfoVM::OnBattleMapSelected}};
}

void QuestInfoVM::Publish(QuestInfoData info, QuestPropertyData property, EnterFunction enter) {
    // Read into a local first: info is moved in the next call, and the order in which arguments
    // are evaluated is unspecified.
    auto quota = model.GetQuestQuota(info.QuestData->Index);
    Publish(std::move(info), property, enter, quota);
}

// The screen relies on this order: the quest clears the quota row, and the field creates the tiles for the deck.
void QuestInfoVM::Publish(QuestInfoData info, QuestPropertyData property, EnterFunction enter, QuestQuota quota) {
    auto events = GetEventData();
    events.EnterFunction = {this, enter};
    UnionData.SetValue({std::move(info), property, events});
    QuotaData.SetValue(quota);
    // Reads the quest's id and type back from UnionData, so it has to come after that value is
    // set.
    RefreshEnergy();
    deckViewModel->Init();
}

void QuestInfoVM::RefreshEnergy() { EnergyData.SetValue(model.GetQuestRequireEnergy(questId(), questType(), false)); }

void QuestInfoVM::OnViewOpened() {
    subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &QuestInfoVM::OnUpdateItem});
    startTimeStamp = DateTimeUtils::UtcNowTimestampSync();
}

void QuestInfoVM::OnViewCloesed() {
    // The handlers run first, so an event that a sweep or a skip has put off until closing is sent
    // before the subscriptions go.
    onViewClosed();
    subscriptions.Clear();
}

void QuestInfoVM::OnUpdateItem(const EventArguments& arguments) {
    auto* changed = arguments.Get<ChangedItems>(0);
    // A required item id below 1 means that no item is needed, so no change can matter. Otherwise
    // the energy is refreshed only if the changed items include the required one.
    if (!changed || requireId() < 1) return;
    if (std::ranges::any_of(*changed, [this](auto& item) { return item && item->itemId == requireId(); })) RefreshEnergy();
}

void QuestInfoVM::OnBattleMapSelected(int index) {
    // The defence decks are keyed by deck id, so the selected index is added to the id of the
    // first friendly deck. An index without an entry is ignored.
    if (auto* defense = Info().BattleMap.Find(EDeckTypeExtension::ToId(EDeckType::PVP_Friend) + index))
        model.ExtendArenaScene(*Info().RankData, **defense);
}

void QuestInfoVM::CloseView() {
    WithScreen<UIQuestInfo>([](UIQuestInfo& screen) { screen.Close(); });
}

}  // namespace game
