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
    auto tokens = Tokens(text);
    if (tokens.size() < 2) return false;
    position = {RealNumber(tokens[0]), RealNumber(tokens[1])};
    return true;
}

TutorialTable::Table::Rows Chained(const TutorialTable::Rows& list) {
    OrderedMap<int, const TutorialData*> byId;
    for (auto& row : list.rows) byId[row->Index] = row.get();
    for (auto& first : list.rows) {
        std::set<int> chain{first->Index};
        for (auto id = first->NextTutorialId; id > 0;) {
            auto* next = byId.Find(id);
            if (!next) break;
            if (!chain.insert(id).second) {
                LogError(Format("{0}: the tutorials that continue {1} lead back to {2}", list.file, first->Index, id));
                break;
            }
            first->SetContinueData(**next);
            id = (*next)->NextTutorialId;
        }
    }
    return {list.file, {list.rows.begin(), list.rows.end()}};
}

bool Plays(const TutorialData& tutorial, TutorialModeType when) {
    return tutorial.TutorialType == when && !tutorial.TargetDataList.empty();
}

}  // namespace

REGISTER(TutorialColumns)
REGISTER(TutorialData)
TABLE_FILE("Tutorial", GameTable::Tutorial)

TutorialTargetData::TutorialTargetData(const TutorialColumns& from)
    : BattleEventType(from.flag),
      TargetObjectType(from.target),
      TargetTagName(from.name),
      HintDialogId(from.hint),
      MainDialogId(from.dialog),
      DelayTime(from.delay) {
    IsHintForceAlign = ParsePosition(from.hintAlign, AlignHintVector);
    ParsePosition(from.effectAlign, AlignEffectVector);
}

void TutorialData::AfterRead() {
    for (auto& step : columns)
        if (step.target != TutorialTargetType::None) TargetDataList.emplace_back(step);
    ownSteps = TargetDataList.size();
}

void TutorialData::SetContinueData(const TutorialData& continueData) {
    auto own = continueData.TargetDataList.begin();
    TargetDataList.insert(TargetDataList.end(), own, own + std::ptrdiff_t(continueData.ownSteps));
}

TutorialTable::TutorialTable(const Rows& rows) : Table("TutorialTable", Chained(rows)) {}

TutorialTable::RowPtr TutorialTable::GetInBattleData(int questId, TutorialTriggerType eventType) const {
    return First([&](auto& tutorial) {
        return tutorial.QuestId == questId && tutorial.BattleTriggerFlag == eventType &&
               Plays(tutorial, TutorialModeType::InBattle);
    });
}

TutorialTable::RowPtr TutorialTable::GetInBattleDataWithVarify(int questId, TutorialTriggerType eventType,
                                                               std::string_view varifyString) const {
    return First([&](auto& tutorial) {
        return tutorial.QuestId == questId && tutorial.BattleTriggerFlag == eventType &&
               tutorial.BattleTriggerVarify == varifyString && Plays(tutorial, TutorialModeType::InBattle);
    });
}

TutorialTable::RowPtr TutorialTable::GetAfterBattleData(int tutorialId) const {
    auto tutorial = Find(tutorialId);
    return tutorial && Plays(*tutorial, TutorialModeType::AfterBattle) ? tutorial : nullptr;
}

TutorialTable::RowPtr TutorialTable::GetEnterQuestInfoData(int questId) const {
    return First(
        [&](auto& tutorial) { return tutorial.QuestId == questId && Plays(tutorial, TutorialModeType::EnterQuestInfo); });
}

bool TutorialTable::CheckInBattleTutorial(int questId) const {
    auto first = First([&](auto& tutorial) { return tutorial.QuestId == questId; });
    return first && first->TutorialType == TutorialModeType::InBattle;
}

int TutorialTable::FindAfterBattleTutorial(int questId) const {
    auto found = First(
        [&](auto& tutorial) { return tutorial.QuestId == questId && tutorial.TutorialType == TutorialModeType::AfterBattle; });
    if (!found) return 0;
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
    bool known = checkPlayed && player && player->records;
    if (known && player->records->IsTutorialDone(tutorialData->Index)) return false;
    return TutorialManager::instance().StartTutorial(tutorialData, {});
}

}  // namespace game
