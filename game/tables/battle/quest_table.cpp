/*
 * Turns the raw columns of a quest into rewards, days and a valid colour, and decodes difficulty
 * and chapter from its id.
 */
#include "game/tables/battle/quest_table.h"

#include "game/tables/enum_convert.h"
#include "game/tables/table_file.h"
#include "game/tables/tokens.h"

namespace game {

REGISTER(QuestData)
TABLE_FILE(GameTable::Quest)

const Shared<const QuestData>& GameTable::QuestData(int id) { return Quest->Get(id); }

void QuestData::AfterRead() {
    // Appends to the list, so this must run just once per row.
    for (auto& reward : {firstReward, secondReward, thirdReward})
        if (reward.id > 0) questRewards.push_back(reward);
    // A number that names no weapon, such as 7, becomes Normal.
    if (NameOf(MainStoryColor).empty()) MainStoryColor = EWeapon::Normal;
    if (days.empty()) return;
    for (auto day : Split(days, ':')) AvailableDays.insert(ParseInteger(day));
}

bool QuestData::IsBossQuest() const { return EQuestTypeExtension::IsWorldBoss(QuestType) || QuestType == EQuestType::ClanBoss; }

EMainStoryType QuestData::QuestDiffuculty() const {
    auto digits = std::to_string(Index);
    if (digits.size() < 6 || digits[0] < '1' || digits[0] > '4') return EMainStoryType::Normal;
    // 310112 starts with 3, which gives 4, Extreme.
    return EMainStoryType(digits[0] - '0' + 1);
}

// 20305 / 100 is 203, and 203 % 100 gives chapter 3.
int QuestData::Chapter() const { return Index < 10000 ? 0 : Index / 100 % 100; }

QuestTable::QuestTable(Entity_Quest rows)
    : Table("QuestTable", std::move(rows)),
      DataGroupMap(GroupBy(&QuestData::QuestGroup)),
      types(GroupBy(&QuestData::QuestType)) {}

}  // namespace game
