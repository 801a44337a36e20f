/*
 * Computes the levels of achievement badges from the game tables and the player's data.
 * BuildBadgeRecords picks the BadgeBuilder method for the type, which groups levels under a badge
 * key, and Finish hands over the sorted result. Nothing is cached, so each query for claimable
 * badges or red dots builds the records again. Whether a reward was received is not part of that
 * result but read from the player's records when asked.
 */
#include "game/ui/progression/achievements/badge_records.h"

#include "game/ui/progression/claims/claim_utils.h"

namespace game {

namespace {

// Null means that there are no records or none for this type; callers treat both as nothing
// earned.
const BadgeData* PlayerBadges(EBadgeType type) { return RecordsOrNull() ? RecordsOrNull()->badgeMap.Find(type) : nullptr; }

// Good for one use: call one Add method, then Finish, which moves the badges out.
class BadgeBuilder {
public:
    BadgeBuilder(EBadgeType type, std::optional<int> onlyKey) : type(type), onlyKey(onlyKey) {}

    // Works in two passes: the table gives every level as not achieved, then the owned cards mark
    // theirs. Without card data the levels remain, unachieved.
    void AddHeroes() {
        for (auto& [id, unit] : GameTable::BattleUnit->DataMap)
            if (Wants(unit->GroupIndex) && unit->IsHero()) Add(unit->GroupIndex, id, unit->Achievement_Score, false);
        if (!player.cards) return;
        std::set<int> owned;
        for (auto& card : player.cards->cardList) {
            auto& unit = *card->UnitData();
            auto* levels = badges.Find(unit.GroupIndex);
            // The order of the two tests matters. A group without a badge must not enter owned, or
            // the size check below could end the loop too early. A further card of the same group
            // is ignored.
            if (!levels || !owned.insert(unit.GroupIndex).second) continue;
            // Relies on ids rising with the level within a group: owning unit 1102 achieves 1101
            // and 1102 but not 1103.
            for (auto& level : *levels) level.IsAchieved = unit.Index >= level.Id;
            if (owned.size() == badges.size()) break;
        }
    }

    // A weapon counts once its id is in the record of added items, whatever the player holds now.
    void AddWeapons() {
        for (auto& [id, item] : GameTable::Item->DataMap)
            if (Wants(item->ItemGroup) && item->IsWeapon())
                Add(item->ItemGroup, id, item->Achievement_Score, player.records->addItemMap.Contains(id));
    }

    void AddQuests() {
        auto* data = PlayerBadges(type);
        for (auto& [id, quest] : GameTable::CareerQuest->DataMap) {
            if (quest->QuestType != ECareerQuestType::AchievementBadge || !Wants(quest->SeriesId)) continue;
            auto* count = data ? data->recordMap.Find(id) : nullptr;
            // A quest with no recorded count is treated as having a count of 0.
            Add(quest->SeriesId, id, quest->RewardPoint, (count ? *count : 0) >= quest->TargetCount);
        }
    }

    // One badge holds a boss quest's difficulties, whose ids are 100000 apart.
    void AddBosses() {
        // Ids 100104 and 200104 both end in 4 and leave 104, so they become two levels of badge
        // 104. Stories that are not open yet add no level.
        for (auto difficulty : EnumUtils::AllValues<EMainStoryDifficulty>())
            for (auto& story : Game::GetOpenedMainStoryData(difficulty)) {
                auto* quests = GameTable::Quest->DataGroupMap.Find(story->Index);
                if (!quests) continue;
                for (auto& quest : *quests)
                    if (int id = quest->Index; id % 10 == 4 && Wants(id % 100000))
                        Add(id % 100000, id, quest->AchievementScore, Game::GetQuestStar(id) > 0);
            }
    }

    void AddBuildings() {
        for (auto& [group, rows] : GameTable::Building->GroupDataMap) {
            if (!Wants(group)) continue;
            // The end iterator stands for a building the player does not have.
            auto built = rows.end();
            for (auto& building : player.buildings->buildingList)
                if (auto& own = *building->Data(); own.BuildingGroup == rows.front()->BuildingGroup)
                    built = std::ranges::find(rows, own.Index, &BuildingData::Index);
            // Rows up to the built one are achieved: if it is the third, so are the first two. The
            // test against end is needed because end compares greater than every row and would
            // mark them all.
            for (auto row = rows.begin(); row != rows.end(); ++row)
                Add(group, (*row)->Index, (*row)->Achievement_Score, built != rows.end() && built >= row);
        }
    }

    BadgeMap Finish() {
        if (type != EBadgeType::building)  // buildings keep their table order
            for (auto& [key, levels] : badges) std::ranges::sort(levels, {}, &BadgeRecord::Id);
        // A member is not moved implicitly on return, so without std::move the whole map would be
        // copied.
        return std::move(badges);
    }

private:
    // Key 0 belongs to no badge. Without onlyKey the key is compared with itself, so every other
    // key passes.
    bool Wants(int key) const { return key != 0 && key == onlyKey.value_or(key); }
    void Add(int key, int id, int score, bool isAchieved) { badges[key].push_back({type, id, score, isAchieved}); }

    const PlayerData& player = *Game::PlayerData();
    const EBadgeType type;
    const std::optional<int> onlyKey;
    BadgeMap badges;
};

}  // namespace

bool BadgeRecord::IsReceived() const {
    auto* data = PlayerBadges(Type);
    return data && data->rewardList.contains(Id);
}

std::string BadgeRecord::ToString() const {
    return Format("[BadgeRecord] Type = {0}, Id = {1}, Score = {2}, IsAchieved = {3}, IsReceived = {4}", Type, Id, Score,
                  IsAchieved, IsReceived());
}

BadgeMap BuildBadgeRecords(EBadgeType type, std::optional<int> onlyKey) {
    // Also protects AddWeapons, which reads the player's records without a check.
    if (!RecordsOrNull()) return {};
    BadgeBuilder builder(type, onlyKey);
    switch (type) {
        case EBadgeType::hero: builder.AddHeroes(); break;
        case EBadgeType::weapon: builder.AddWeapons(); break;
        case EBadgeType::quest: builder.AddQuests(); break;
        // When the parameter is not above 0 no level is added and the result is an empty map.
        case EBadgeType::mainstory:
            if (Game::GetParameterTableValue("LORD_MAINSTORY_ENABLE") > 0) builder.AddBosses();
            break;
        case EBadgeType::building: builder.AddBuildings(); break;
        default: break;
    }
    return builder.Finish();
}

// Returns a copy, which is empty if the player has no data for this type.
OrderedMap<int, int> AchievementScores(EBadgeType type) {
    auto* data = PlayerBadges(type);
    return data ? data->score : OrderedMap<int, int>();
}

bool HasClaimableBadge(EBadgeType type, std::optional<int> onlyKey) {
    return std::ranges::any_of(BuildBadgeRecords(type, onlyKey),
                               [](auto& badge) { return std::ranges::any_of(badge.second, &BadgeRecord::IsClaimable); });
}

void UpdateLordBadgeNodes(EBadgeType type) {
    for (auto& [key, levels] : BuildBadgeRecords(type)) Game::AddOrUpdateLordNode(type, key);
}

}  // namespace game
