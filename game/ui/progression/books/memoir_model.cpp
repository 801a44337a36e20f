/*
 * Supplies the memoir with its chapters, its quests and the player's progress. The quest list is
 * built from the tables on first use and cached, and chapter lists and records are derived from it
 * on each call. The test model shares that list but makes up the progress.
 */
#include "game/ui/progression/books/memoir_model.h"

#include "game/battle/records/enemy_generation_data.h"
#include "runtime/base/random.h"

namespace game {
namespace {

// The position is the chapter minus one and the value is the number of its image: chapter 1 shows
// his_story_17 and chapter 2 his_story_01. The length also sets how many chapters have texts.
constexpr std::array memoirImages{17, 1, 18, 19, 21, 2, 20, 5, 4, 22, 7, 6, 3, 8, 9, 10, 23, 11, 12, 13, 14, 24, 15, 16};

}  // namespace

std::vector<std::string> MemoirModel::GetChapterBackground() const {
    std::vector<std::string> addresses;
    for (int image : memoirImages) addresses.push_back(Format("his_story_{0:00}", image));
    return addresses;
}

std::vector<MemoirChapterText> MemoirModel::GetChapterText() const {
    std::vector<MemoirChapterText> texts;
    for (int chapter = 1; chapter <= std::ssize(memoirImages); ++chapter)
        texts.emplace_back(Format("his_title_{0}", chapter), Format("his_con_{0}", chapter));
    return texts;
}

const MemoirQuests& MemoirModel::GetQuestList() {
    // The returned reference points into the cache, so it must not outlive the model.
    if (questListCache) return *questListCache;
    // Because the cache is filled before the tables are read, a failed attempt is not repeated:
    // later calls return the empty list.
    questListCache.emplace();  // stays empty if a row is missing

    MemoirQuests quests;
    for (auto& row : GameTable::Quest->GetByType(EQuestType::Memoir)) {
        auto& enemy =
            *GameTable::BattleUnitData(GameTable::SceneData(row->SceneDataIndex)->EnemyGenerationData.at(0)->BattleUnitIndex);
        auto& quest = quests.emplace_back(row->Index, row->RequiredQuest, "", enemy.Weapon, enemy.Race);
        // The name needs the id, so it is set after the entry exists. Id 610523 has chapter 5,
        // group 2 and position 3, which gives number 3 + 4 * 2 - 4 = 7 and the name 5-7.
        quest.QuestName = Game::GetMessage("3612", quest.Chapter(), quest.Number());  // "{0}-{1}"
    }
    // Given how an id is composed, this orders by difficulty, then chapter, then group and
    // position.
    std::ranges::sort(quests, {}, &MemoirQuestData::QuestId);
    return questListCache.emplace(std::move(quests));
}

MemoirRecords MemoirModel::GetQuestRecords() {
    auto& played = Game::PlayerData()->records->questMap;
    auto records = MakeShared<OrderedMap<int, MemoirQuestRecord>>();
    for (auto& quest : GetQuestList()) {
        // Null for a quest that has no entry, which counts as zero stars. Unlocking depends only
        // on an entry for the required quest, not on its stars.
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

bool MemoirModel::CheckQuestIsClear(int questId) const {
    auto* stars = Game::PlayerData()->records->questMap.Find(questId);
    // The size is the number of stars there are and Count the number earned, so a quest with some
    // of them is not clear.
    return stars && stars->Count() == int(stars->size());
}

MemoirRecords TestMemoirModel::GetQuestRecords() {
    // Positions 0 to 580 get stars, position 581 is unlocked without any, and all later ones are
    // locked.
    constexpr int playedQuests = 581;
    auto records = MakeShared<OrderedMap<int, MemoirQuestRecord>>();
    for (int position = 0; auto& quest : GetQuestList()) {
        (*records)[quest.QuestId] = {position <= playedQuests, position < playedQuests ? Random::visuals.Range(1, 4) : 0};
        ++position;
    }
    // Stars are drawn anew on every call, so the last map is kept for CheckQuestIsClear to agree
    // with what was returned.
    questRecords = records;
    return records;
}

bool TestMemoirModel::CheckQuestIsClear(int questId) const {
    // Before the first call of GetQuestRecords there is no map, and no quest counts as clear.
    auto* record = questRecords ? questRecords->Find(questId) : nullptr;
    return record && record->Star == 3;
}

}  // namespace game
