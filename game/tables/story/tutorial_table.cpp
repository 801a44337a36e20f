/*
 * Prepares tutorials for play and picks the one that fits a quest and moment. Reading a row turns
 * its step columns into a target list, and the table's constructor then appends the steps of the
 * tutorials that continue it. The lookups return null if nothing fits, and PlayTutorial hands a
 * found tutorial to TutorialManager unless it was already done.
 */
#include "game/tables/story/tutorial_table.h"

#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/tables/table_file.h"
#include "game/tables/tokens.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/base/log.h"
#include "runtime/frame/routine.h"

namespace game {
namespace {

// Parses "0.5,-120". Returns false for fewer than two numbers.
bool ParsePosition(std::string_view text, Vector2& position) {
    auto tokens = GetMatchValues(text);
    // Position stays untouched in this case, and numbers after the second are ignored.
    if (tokens.size() < 2) return false;
    position = {ParseReal(tokens[0]), ParseReal(tokens[1])};
    return true;
}

// Counts appended steps as well, so a tutorial with no steps of its own can play through its
// continuation.
bool Plays(const TutorialData& tutorial, TutorialModeType when) {
    return tutorial.TutorialType == when && !tutorial.TargetDataList.empty();
}

}  // namespace

REGISTER(TutorialColumns)
REGISTER(TutorialData)
TABLE_FILE(GameTable::Tutorial)

TutorialTargetData::TutorialTargetData(const TutorialColumns& from)
    : BattleEventType(from.flag),
      TargetObjectType(from.target),
      TargetTagName(from.name),
      HintDialogId(from.hint),
      MainDialogId(from.dialog),
      DelayTime(from.delay) {
    // The flag is set only if the column holds a full position, so it tells whether
    // AlignHintVector was read.
    IsHintForceAlign = ParsePosition(from.hintAlign, AlignHintVector);
    ParsePosition(from.effectAlign, AlignEffectVector);
}

void TutorialData::AfterRead() {
    for (auto& step : columns)
        if (step.target != TutorialTargetType::None) TargetDataList.emplace_back(step);
    // Remembers where the row's own steps end, before the table appends others.
    ownSteps = TargetDataList.size();
}

void TutorialData::SetContinueData(const TutorialData& continueData) {
    auto own = continueData.TargetDataList.begin();
    // Copies only the other row's own steps, since it may already have been extended. With 1
    // followed by 2 and 3, row 2 may hold the steps of 3 too, and copying them all would make 1
    // play those twice.
    TargetDataList.insert(TargetDataList.end(), own, own + std::ptrdiff_t(continueData.ownSteps));
}

TutorialTable::TutorialTable(Entity_Tutorial rows) : Table("TutorialTable", std::move(rows)) {
    for (auto& [id, first] : DataMap) {
        std::set<int> chain{id};
        // Follows the links to the end, which is a missing row or an id below 1.
        for (auto next = Find(first->NextTutorialId); next && next->Index > 0; next = Find(next->NextTutorialId)) {
            // The chain starts with the row's own id, so a loop ends before the row is appended to
            // itself. Steps gathered up to then are kept: if 1 and 2 continue each other, 1 still
            // gets the steps of 2.
            if (!chain.insert(next->Index).second) {
                LogError(Format("Tutorial: the tutorials that continue {0} lead back to {1}", id, next->Index));
                break;
            }
            first->SetContinueData(*next);
        }
    }
}

TutorialTable::RowPtr TutorialTable::GetInBattleData(int questId, TutorialTriggerType eventType) const {
    return First([&](auto& tutorial) {
        return tutorial.QuestId == questId && tutorial.BattleTriggerFlag == eventType &&
               Plays(tutorial, TutorialModeType::InBattle);
    });
}

// Like GetInBattleData, but the trigger's text must match exactly too, which separates tutorials
// with the same quest and event.
TutorialTable::RowPtr TutorialTable::GetInBattleDataWithVarify(int questId, TutorialTriggerType eventType,
                                                               std::string_view varifyString) const {
    return First([&](auto& tutorial) {
        return tutorial.QuestId == questId && tutorial.BattleTriggerFlag == eventType &&
               tutorial.BattleTriggerVarify == varifyString && Plays(tutorial, TutorialModeType::InBattle);
    });
}

// Takes a tutorial id, not a quest id, such as the one FindAfterBattleTutorial returns.
TutorialTable::RowPtr TutorialTable::GetAfterBattleData(int tutorialId) const {
    auto tutorial = Find(tutorialId);
    return tutorial && Plays(*tutorial, TutorialModeType::AfterBattle) ? tutorial : nullptr;
}

TutorialTable::RowPtr TutorialTable::GetEnterQuestInfoData(int questId) const {
    return First(
        [&](auto& tutorial) { return tutorial.QuestId == questId && Plays(tutorial, TutorialModeType::EnterQuestInfo); });
}

// Only the quest's first row decides; a later in-battle row does not count. Steps are not checked
// here.
bool TutorialTable::CheckInBattleTutorial(int questId) const {
    auto first = First([&](auto& tutorial) { return tutorial.QuestId == questId; });
    return first && first->TutorialType == TutorialModeType::InBattle;
}

// Returns the tutorial's id, or 0 if the quest has none. It does not check for steps, which
// GetAfterBattleData does.
int TutorialTable::FindAfterBattleTutorial(int questId) const {
    auto found = First(
        [&](auto& tutorial) { return tutorial.QuestId == questId && tutorial.TutorialType == TutorialModeType::AfterBattle; });
    if (!found) return 0;
    // A match also sets up the manager if there is none yet, so this is more than a query.
    if (!TutorialManager::CheckExist()) TutorialManager::instance().Init();
    return found->Index;
}

std::vector<TutorialTable::RowPtr> TutorialTable::GetTutorialByQuestId(int questId) const {
    return Where([&](auto& tutorial) { return tutorial.QuestId == questId; });
}

bool TutorialExtension::PlayTutorial(const Shared<const TutorialData>& tutorialData, bool checkPlayed) {
    if (!tutorialData) {
        LogError("TutorialExtension.PlayTutorial tutorialData == null");
        return false;
    }
    auto& player = Game::PlayerData();
    // Without the check, or without player records, the tutorial starts even if it was played
    // before.
    bool known = checkPlayed && player && player->records;
    if (known && player->records->IsTutorialDone(tutorialData->Index)) return false;
    // The result tells whether the manager accepted the tutorial, not whether it was finished.
    return TutorialManager::instance().StartTutorial(tutorialData, {});
}

}  // namespace game
