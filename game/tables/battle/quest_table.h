// All quests: story stages, dungeons, tower floors, arenas, bosses and mini-games.
#pragma once
#include <set>
#include "game/tables/enums/qualities.h"
#include "game/tables/enums/quests.h"
#include "game/tables/enums/stories.h"
#include "game/tables/enums/units.h"
#include "game/tables/item_count.h"
#include "game/tables/table.h"

namespace game {

// One quest row. Most members are copied straight from columns, but questRewards and AvailableDays
// are filled by AfterRead from the private members at the end, so they are empty until it has run.
struct QuestData {
    int Index = 0;
    EQuestType QuestType{};
    int QuestGroup = 0;  // shown and unlocked together: a chapter, the levels of a boss
    int Level = 0, RequiredEnergy = 0, DailyAmount = 0, RequiredQuest = 0;
    EBattleMode BattleMode{};
    float TimeLimit = 0;  // seconds
    std::string Name, Description;
    int IconIndex = 0;
    EQualityColor Quality{};
    int DialogueIndex = 0, SceneDataIndex = 0, WinDialogueIndex = 0;
    std::vector<ItemCount> questRewards;  // per star; stars without a reward are skipped
    std::string RewardDialogueIndex;
    int Drop = 0, RewardBuildingGroup = 0, RewardHeroId = 0, RewardTroopId = 0;
    EAreaRewardType RewardIconType{};
    std::string RewardMsgId;
    int PowerLowest = 0;
    EWeapon AdvantageWeapon{}, DisadvantageWeapon{};
    EWeapon MainStoryColor{};
    std::set<int> AvailableDays;  // 0 is Sunday; empty means every day
    int ThreeStarId = 0;          // its star conditions; below 1 if it has no conditions
    std::string Icon;
    int QuestOption = 0, ChestDrop = 0, AchievementScore = 0;

    // The reward columns go to three separate members, not to questRewards, because AfterRead
    // first has to drop those without an item id.
    FIELDS((Index, "id"), (QuestType, "type"), (QuestGroup, "quest_group"), (RequiredEnergy, "ap"), (DailyAmount, "count"),
           (days, "available"), (PowerLowest, "power_lowest"), (RequiredQuest, "quest_id"), (BattleMode, "conditions_id"),
           (TimeLimit, "quest_time"), (Name, "name"), (Level, "level"), (Description, "content"), (IconIndex, "quest_icon"),
           (Quality, "quality"), (DialogueIndex, "dialog_id_0"), (SceneDataIndex, "scene_id_01"),
           (WinDialogueIndex, "dialog_id_win"), (ThreeStarId, "threestars_id"), (firstReward, "first_reward_*"),
           (secondReward, "second_reward_*"), (thirdReward, "third_reward_*"), (RewardBuildingGroup, "reward_building"),
           (RewardHeroId, "reward_card"), (RewardTroopId, "reward_card_arm"), (RewardDialogueIndex, "reward_dialog_id"),
           (Drop, "quest_drop_id"), (ChestDrop, "box_drop_id"), (RewardIconType, "icon_type"), (RewardMsgId, "icon_tip"),
           (AchievementScore, "achievement_integral"), (Icon, "achievement_icon"), (AdvantageWeapon, "pros_weapon"),
           (DisadvantageWeapon, "cons_weapon"), (QuestOption, "quest_option"), (MainStoryColor, "quest_color"))
    void AfterRead();

    std::string NameMsg() const { return MessageOf(Name); }
    std::string DescriptionMsg() const { return MessageOf(Description); }
    // The unit is fixed text, not a message. A whole number shows no decimals: 180 gives "180sec."
    std::string GetTimeLimitText() const { return Format("{0}sec.", TimeLimit); }

    // The bits of QuestOption differ in sense: 1 permits skipping, while 2 and 4 forbid auto play
    // and auto ult. With 5, skipping and auto play are allowed but auto ult is not; with 0, just
    // skipping is denied.
    bool CanSkip() const { return QuestOption & 1; }
    bool CanAutoPlay() const { return !(QuestOption & 2); }
    bool CanAutoUlt() const { return !(QuestOption & 4); }
    // Either kind of drop is enough, so a quest with just a chest drop counts too.
    bool HasDrop() const { return Drop >= 1 || ChestDrop > 0; }
    bool IsBossQuest() const;
    // The index counts the kept rewards: if just the first and third stars have one, 1 returns the
    // third star's. An index past the end throws std::out_of_range, as does a negative one, which
    // turns into a huge unsigned number.
    const ItemCount& GetQuestReward(int starAmount) const { return questRewards.at(std::size_t(starAmount)); }  // zero-based

    // Both are derived from the digits of the id: 310112 is Extreme, chapter 1.
    EMainStoryType QuestDiffuculty() const;  // i.e. difficulty
    int Chapter() const;

private:
    // Day numbers joined by colons, such as "0:6" for Sunday and Saturday.
    std::string days;
    ItemCount firstReward, secondReward, thirdReward;
};

using Entity_Quest = RowList<&QuestData::Index, "Quest">;

// Adds two indexes, by type and by group, to the lookup by id. They refer to the same rows as the
// table.
class QuestTable : public Table<Entity_Quest> {
public:
    // The base class takes over the rows before the members are initialised, which the grouping
    // relies on.
    explicit QuestTable(Entity_Quest rows);
    const std::vector<RowPtr>& GetByType(EQuestType type) const { return InGroup(types, type, "type="); }
    const std::vector<RowPtr>& GetByGroup(int group) const { return InGroup(DataGroupMap, group, "group="); }

    // Built once in the constructor; GetByGroup reads it, so changing it from outside changes what
    // that returns.
    Groups<int> DataGroupMap;

private:
    Groups<EQuestType> types;
};

}  // namespace game
