// The game's design data: one table per file of the table archive, with rows looked up by key.
//
//  GameTable::QuestData(10203)->NameMsg()
//  for (auto& [id, chapter] : GameTable::MainStory->DataMap) ...
//
// All tables are loaded before the first screen and reloaded on an in-game restart. Rows that a caller still holds
// stay valid and unchanged.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"
#include "runtime/frame/routine.h"

namespace game {

namespace tables {
class ClanTable;  // the clan screens define another ClanTable
}

// Pointer-like holder of a table. Dereferencing it throws until the table has been loaded.
template <class T> class TableSlot {
public:
    using Table = T;
    explicit operator bool() const { return bool(table); }
    const T& operator*() const { return table ? *table : throw std::logic_error("a table is read before it is loaded"); }
    const T* operator->() const { return &**this; }

private:
    friend GameTable;
    Shared<const T> table;
};

class GameTable {
public:
    // Downloads the current table archive (or uses the cached copy) and loads all tables. Progress runs from 0 to 1.
    // onError is called at most once, and the game must not continue after it. onComplete is always called last.
    static Routine InitAllTableData(Action<float> onProgress, Action<> onComplete, Action<> onError);
    // Loads from an archive on disk. If the archive is damaged, its intact files are still loaded.
    static Routine SetupAllTableData(std::string zipFilePath, Action<float> onProgress, Action<> onError);
    // Loads one file of the archive. Unknown names are ignored. A damaged file throws DataError and leaves the
    // previous table in place.
    static void FillTable(std::string_view fileName, std::string_view bytes);
    template <auto& slot> static bool AddFile();  // see table_file.h
    // Dumps a row for debugging, one line per field: RowToString("Buff", "1001").
    static std::string RowToString(std::string_view fileName, std::string_view key);

    static inline TableSlot<class AchievementBuffTable> AchievementBuff;
    static inline TableSlot<class ArmTable> Arm;
    static inline TableSlot<class BattleUnitTable> BattleUnit;
    static inline TableSlot<class BuffTable> Buff;
    static inline TableSlot<class BuildingTable> Building;
    static inline TableSlot<class CareerQuestTable> CareerQuest;
    static inline TableSlot<class ChallengeQuestTable> ChallengeQuest;
    static inline TableSlot<class CharacterTable> Character;
    static inline TableSlot<class ChargeTable> Charge;
    static inline TableSlot<class DailyRewardTable> DailyReward;
    static inline TableSlot<class DialogTable> Dialog;
    static inline TableSlot<class DropTable> Drop;
    static inline TableSlot<class ItemTable> Item;
    static inline TableSlot<class LegionSymbolTable> LegionSymbol;
    static inline TableSlot<class MainStoryTable> MainStory;
    static inline TableSlot<class MessageTable> Message;
    static inline TableSlot<class ParameterTable> Parameter;
    static inline TableSlot<class PatrolEventTable> PatrolEvent;
    static inline TableSlot<class PointRewardTable> PointReward;
    static inline TableSlot<class QuestTable> Quest;
    static inline TableSlot<class RandomNameTable> RandomName;
    static inline TableSlot<class SceneTable> Scene;
    static inline TableSlot<class ShopTable> Shop;
    static inline TableSlot<class SkillTable> Skill;
    static inline TableSlot<class StoryRewardTable> StoryReward;
    static inline TableSlot<class WeaponTalentTable> WeaponTalent;
    static inline TableSlot<class TutorialTable> Tutorial;
    static inline TableSlot<class ChallengeRewardTable> ChallengeReward;
    static inline TableSlot<class TempleBuffTable> TempleBuff;
    static inline TableSlot<class LeaderboardRewardTable> LeaderboardReward;
    static inline TableSlot<class StoryTable> Story;
    static inline TableSlot<class PvpTierTable> PvpTier;
    static inline TableSlot<class FormationTable> Formation;
    static inline TableSlot<class QuestConditionTable> QuestCondition;
    static inline TableSlot<class WorldWarRankTable> WorldWarRank;
    static inline TableSlot<class BadgeTable> Badge;
    static inline TableSlot<class TalentTable> Talent;
    static inline TableSlot<class EmojiTable> Emoji;
    static inline TableSlot<class ExploreRewardTable> ExploreReward;
    static inline TableSlot<class RacingChickenTable> RacingChicken;
    static inline TableSlot<class BowGameTable> BowGame;
    static inline TableSlot<class ChickenBurnRewardTable> ChickenBurnReward;
    static inline TableSlot<class WorldBossRewardTable> WorldBossReward;
    static inline TableSlot<class HeroLinkTable> HeroLink;
    static inline TableSlot<class BattleTestTable> BattleTest;
    static inline TableSlot<class HeroSkinTable> HeroSkin;
    static inline TableSlot<class WorldWarTreasureTable> WorldWarTreasure;
    static inline TableSlot<tables::ClanTable> Clan;
    static inline TableSlot<class ClanRewardTable> ClanReward;
    static inline TableSlot<class CollectionTable> Collection;
    static inline TableSlot<class TrackingTable> Tracking;
    static inline TableSlot<class ServerCountryTable> ServerCountry;
    static inline TableSlot<class NewPatrolTable> NewPatrol;
    static inline TableSlot<class PopUpPackageTable> PopUpPackage;
    static inline TableSlot<class SkillTreeTable> SkillTree;

    // Row lookup by key. A missing row throws MissingRow, except where marked "or null".
    template <class Row> using Found = const Shared<Row>&;
    static Found<const struct ArmData> ArmData(int id);
    static Found<const struct BattleUnitData> BattleUnitData(int id);
    static Found<struct BuffData> BuffData(int id);
    static Found<const struct BuildingData> BuildingData(int id);
    static Found<const struct CareerQuestData> CareerQuestData(int id);  // or null
    static Found<const struct ChallengeQuestData> ChallengeQuestData(int id);
    static Found<const struct CharacterData> CharacterData(int id);
    static Found<const struct ChargeData> ChargeData(std::string_view id);
    static const std::vector<Shared<const struct DailyRewardData>>& DailyRewardDataGroup(int group);
    static Found<const struct DialogData> DialogData(int id);
    static Found<const struct DropData> DropData(int id);
    static Found<const struct ItemData> ItemData(int id);
    static Found<const struct LegionSymbolData> LegionSymbolData(int id);  // or null
    static Found<const struct MainStoryData> MainStoryData(int id);
    static Found<const struct MessageData> MessageData(std::string_view id);
    static int ParameterDataInt(std::string_view id);  // rounds half to even
    static Found<const struct PatrolEventData> PatrolEventData(int id);
    static Found<const struct PointRewardData> PointRewardData(int id);
    static Found<const struct QuestData> QuestData(int id);
    static Found<struct SceneData> SceneData(int id);
    static Found<struct SkillData> SkillData(int id);
    static Found<const struct WeaponTalentGroup> WeaponTalentGroup(int id);
    static Found<const struct ChallengeRewardData> ChallengeRewardData(int id);
    static Found<const struct TempleBuffData> TempleBuffData(int id);
    static Found<const struct PvpTierData> PvpTierData(int id);
    static Found<const struct QuestConditionData> QuestConditionData(int id);
    static Found<const struct EmojiData> EmojiData(int id);
    static Found<const struct ExploreRewardData> ExploreRewardData(int id);
    static Found<const struct RacingChickenData> RacingChickenData(int id);
    static Found<const struct BowGameData> BowGameData(int id);
    static Found<const struct ChickenBurnRewardData> ChickenBurnRewardData(int id);
    static Found<const struct HeroLinkData> HeroLinkData(int id);  // or null
    static Found<const struct HeroSkinData> HeroSkinData(int id);  // or null
    static Found<const struct NewPatrolData> NewPatrolData(int id);

    // Each returns a new list, sorted by group or id.
    template <class Row> using List = std::vector<Shared<const Row>>;
    static List<struct BattleUnitData> GetDefaultHeroBattleUnitData();
    static List<struct BattleUnitData> GetDefaultSoldierBattleUnitData();  // the first unit of each family
    static List<struct BattleUnitData> GetBuildingRelatedBattleUnit(int buildingId);
    static List<struct BuildingData> GetDefaultBuildingData();  // level 1 rows of existing chapters
    static List<struct ItemData> GetDefaultQualityEquipmentData();
    static List<struct CareerQuestData> GetDefaultAchievementBadgeData();  // badges of the lowest color
    static List<struct MainStoryData> GetDefaultMainStoryData();

    // Daily run limits of a quest type, and limits on buying more runs.
    struct QuestCount {
        static int GetMaxCount(EQuestType questType);
        static int GetBuyLimit(EQuestType questType);
        static int GetBuyUnit(EQuestType questType);  // runs that one purchase adds
    };

private:
    struct File {
        void (*read)(std::string_view text);
        std::string (*rowToString)(std::string_view key);
    };
    static OrderedMap<std::string, File>& Files();

public:
    // Unused interface (docs/architecture.md)
    static Found<const struct AchievementBuffData> AchievementBuffData(int id);
    static const std::vector<Shared<const struct BuildingData>>& BuildingDataGroup(int group);
    static Found<const struct DailyRewardData> DailyRewardData(int id);
    static Found<const struct ParameterData> ParameterData(std::string_view id);
    static Found<const struct RandomNameData> RandomNameData(int id);  // or null
    static Found<const struct ShopData> ShopData(int id);
    static Found<const struct StoryRewardData> StoryRewardData(int id);
    static Found<const struct LeaderboardRewardData> LeaderboardRewardData(int id);
    static Found<const struct StoryData> StoryData(int id);
    static Found<const struct TalentData> TalentData(int id);
    static Found<const struct TrackingData> TrackingData(int id);
    static Found<const struct ServerCountryData> ServerCountryData(std::string_view id);
};

}  // namespace game
