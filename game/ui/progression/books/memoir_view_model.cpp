#include "game/ui/progression/books/memoir_view_model.h"

#include "game/battle/records/enemy_generation_data.h"

namespace game {

std::string MemoirModel::GetChapterBackground(int chapter) {
    constexpr std::array pictures{17, 1, 18, 19, 21, 2, 20, 5, 4, 22, 7, 6, 3, 8, 9, 10, 23, 11, 12, 13, 14, 24, 15, 16};
    return Format("his_story_{0:00}", pictures.at(std::size_t(chapter - 1)));
}

std::pair<std::string, std::string> MemoirModel::GetChapterText(int chapter) {
    return {Format("his_title_{0}", chapter), Format("his_con_{0}", chapter)};
}

bool MemoirModel::CheckQuestIsClear(int questId) {
    auto* stars = Game::PlayerData()->records->questMap.Find(questId);
    return stars && stars->Count() == int(stars->size());
}

const MemoirQuests& MemoirModel::GetQuestList() {
    if (!questListCache.empty()) return questListCache;
    for (auto& row : GameTable::Quest->GetByType(EQuestType::Memoir)) {
        auto& enemy =
            *GameTable::BattleUnitData(GameTable::SceneData(row->SceneDataIndex)->EnemyGenerationData.at(0)->BattleUnitIndex);
        auto& quest = questListCache.emplace_back(row->Index, row->RequiredQuest, "", enemy.Weapon, enemy.Race);
        quest.QuestName = Game::GetMessage("3612", quest.Chapter(), quest.Number());
    }
    std::ranges::sort(questListCache, {}, &MemoirQuestData::QuestId);
    return questListCache;
}

MemoirRecords MemoirModel::GetQuestRecords() {
    auto& played = Game::PlayerData()->records->questMap;
    auto records = MakeShared<OrderedMap<int, MemoirQuestRecord>>();
    for (auto& quest : GetQuestList()) {
        auto* stars = played.Find(quest.QuestId);
        (*records)[quest.QuestId] = {played.Contains(quest.RequireQuestId), stars ? stars->Count() : 0};
    }
    return records;
}

MemoirQuests MemoirModel::GetChapterQuests(int chapter, EMemoirDifficulty difficulty) {
    MemoirQuests quests;
    for (auto& quest : GetQuestList())
        if (quest.Chapter() == chapter && quest.Difficulty() == difficulty) quests.push_back(quest);
    return quests;
}

void MemoirViewModel::Init() {
    Game::EventManager().AddEventHandler(EUIEvent::QuestCleared, {this, &MemoirViewModel::RefreshQuestRecords},
                                         CacheMethod::CacheUntilSceneExit);
    ChapterQuestList.IsForceUpdate = true;
    UnionData.SetValue({model.GetQuestList(), ToInt(Game::GetParameterTableValue("HIS_LAST"))});
    RefreshQuestRecords();
}

void MemoirViewModel::OpenQuestInfo(int questId) const {
    Game::OpenQuestInfoUI(GameTable::QuestData(questId), MemoirModel::CheckQuestIsClear(questId), 0);
}

}  // namespace game
