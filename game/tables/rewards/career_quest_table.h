// All missions: passes, daily and weekly missions, badges and clan missions.
#pragma once
#include "game/tables/enums/missions.h"
#include "game/tables/enums/qualities.h"
#include "game/tables/table.h"

namespace game {

// The fields of all kinds of missions share one row type, and QuestType tells the kinds apart.
struct CareerQuestData {
    int Id = 0;
    // These are message ids, not texts. NameMsg looks the name up at each call.
    std::string NameMsgId, ContentMsgId;
    EQualityColor Color{};
    ECareerQuestType QuestType{};
    int IconType = 0;
    // StartTime stays the text from the file and is not parsed here.
    std::string Icon, StartTime;
    int ResetType = 0, PremiseQuest = 0, GroupId = 0, OrderNum = 0, SeriesId = 0, ConditionType = 0, Param1 = 0,
        RedirectIndex = 0, TargetCount = 0, RewardPoint = 0;
    std::string Banner;
    int ColorType = 0;
    // Column names can differ a lot from the members: PremiseQuest is read from quest_id,
    // RewardPoint from pt and ColorType from label_color.
    FIELDS((Id, "id"), (NameMsgId, "name"), (ContentMsgId, "content"), (Color, "color"), (QuestType, "type"),
           (IconType, "icon_type"), (Icon, "icon"), (StartTime, "start_time"), (ResetType, "reset"), (PremiseQuest, "quest_id"),
           (GroupId, "group_id"), (OrderNum, "order"), (SeriesId, "series_id"), (ConditionType, "condition"), (Param1, "param_1"),
           (RedirectIndex, "index"), (TargetCount, "count"), (RewardPoint, "pt"), (Banner, "banner"), (ColorType, "label_color"))

    std::string NameMsg() const { return MessageOf(NameMsgId); }
};

using Entity_CareerQuest = RowList<&CareerQuestData::Id, "CareerQuest">;

class CareerQuestTable : public Table<Entity_CareerQuest> {
public:
    // An unknown id is logged and gives null instead of throwing, so callers of
    // GameTable::CareerQuestData must check the result.
    explicit CareerQuestTable(Entity_CareerQuest rows) : Table("CareerQuestTable", std::move(rows), IfMissing::LogError) {}

    // Holds each group once, however many missions it has.
    std::vector<int> GetAllLevelPassGroupIds() const;                 // ascending
    std::vector<RowPtr> GetCareerQuestsByGroupId(int groupId) const;  // sorted by id
};

}  // namespace game
