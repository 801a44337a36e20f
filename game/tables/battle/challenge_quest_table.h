// The entries of the challenge lobby: resource dungeons and the other modes.
#pragma once
#include "game/tables/enums/quests.h"
#include "game/tables/table.h"

namespace game {

// Holds message ids, not finished texts. The Msg methods resolve them through MessageOf on each
// call, so no resolved text is stored in the row.
struct ChallengeQuestData {
    int Index = 0;
    EQuestType QuestType{};
    int QuestGroupId = 0;
    std::string Title, Content_01, Content_02;
    int Time = 0, RewardType = 0, RewardId = 0;
    std::string TipTitleId, TipContentId;
    // Ties each member to its column name. A member can be renamed freely, but the quoted names
    // must match the table's columns.
    FIELDS((Index, "id"), (QuestType, "type"), (QuestGroupId, "group_id"), (Title, "title"), (Content_01, "content_01"),
           (Content_02, "content_02"), (TipTitleId, "tip_title"), (TipContentId, "tip"), (Time, "time"),
           (RewardType, "reward_type"), (RewardId, "reward_id"))

    static constexpr int RewardCount = 0;  // the table has no column for it
    std::string TitleMsg() const { return MessageOf(Title); }
    std::string Content01Msg() const { return MessageOf(Content_01); }
    std::string Content02Msg() const { return MessageOf(Content_02); }
};

using Entity_ChallengeQuest = RowList<&ChallengeQuestData::Index, "ChallengeQuest">;

class ChallengeQuestTable : public Table<Entity_ChallengeQuest> {
public:
    // The rows are moved into the base table, which does all the storing and lookup.
    explicit ChallengeQuestTable(Entity_ChallengeQuest rows) : Table("ChallengeQuestTable", std::move(rows)) {}
};

}  // namespace game
