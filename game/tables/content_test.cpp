// Loads content/tables and checks every row reference and message id. Add new references to AllReferencesResolve.
#include <gtest/gtest.h>

#include <filesystem>

#include "game/tables/battle/battle_test_table.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/battle/challenge_quest_table.h"
#include "game/tables/battle/challenge_reward_table.h"
#include "game/tables/battle/formation_table.h"
#include "game/tables/battle/quest_condition_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/battle/scene_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/contests/bow_game_table.h"
#include "game/tables/contests/pvp_tier_table.h"
#include "game/tables/contests/racing_chicken_table.h"
#include "game/tables/contests/world_war_rank_table.h"
#include "game/tables/contests/world_war_treasure_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/arm_table.h"
#include "game/tables/growth/building_table.h"
#include "game/tables/growth/character_table.h"
#include "game/tables/growth/hero_link_table.h"
#include "game/tables/growth/hero_skin_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/growth/new_patrol_table.h"
#include "game/tables/growth/patrol_event_table.h"
#include "game/tables/growth/skill_tree_table.h"
#include "game/tables/growth/talent_book.h"
#include "game/tables/growth/talent_table.h"
#include "game/tables/growth/temple_buff_table.h"
#include "game/tables/growth/weapon_talent_table.h"
#include "game/tables/rewards/achievement_buff_table.h"
#include "game/tables/rewards/badge_table.h"
#include "game/tables/rewards/career_quest_table.h"
#include "game/tables/rewards/chicken_burn_reward_table.h"
#include "game/tables/rewards/clan_reward_table.h"
#include "game/tables/rewards/daily_reward_table.h"
#include "game/tables/rewards/drop_table.h"
#include "game/tables/rewards/explore_reward_table.h"
#include "game/tables/rewards/leaderboard_reward_table.h"
#include "game/tables/rewards/point_reward_table.h"
#include "game/tables/rewards/story_reward_table.h"
#include "game/tables/rewards/world_boss_reward_table.h"
#include "game/tables/shops/charge_table.h"
#include "game/tables/shops/pop_up_package_table.h"
#include "game/tables/shops/shop_table.h"
#include "game/tables/shops/tracking_table.h"
#include "game/tables/social/clan_table.h"
#include "game/tables/social/emoji_table.h"
#include "game/tables/social/legion_symbol_table.h"
#include "game/tables/social/server_country_table.h"
#include "game/tables/story/collection_table.h"
#include "game/tables/story/dialog_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/tables/story/story_table.h"
#include "game/tables/story/tutorial_table.h"
#include "game/tables/texts/message_table.h"
#include "game/tables/texts/parameter_table.h"
#include "game/tables/texts/random_name_table.h"
#include "game/tables/tokens.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"

namespace game {
namespace {

const std::string folder = "content/tables/";

template <class T> std::string NameOfTable(const TableSlot<T>&) {
    std::string name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    return name.substr(0, name.size() - 1);
}

// Visits one id, or every id of a list.
void Each(int id, auto visit) { visit(id); }
void Each(const ItemCount& item, auto visit) { visit(item.id); }
void Each(const std::string& id, auto visit) { visit(id); }
template <std::ranges::range R> void Each(const R& all, auto visit) {
    for (auto& one : all) Each(one, visit);
}

// Checks that the fields hold keys of the table `to`; values below 1 mean no reference. `to` may also be
// a predicate.
template <class From, class To, class... Field> void Ids(const TableSlot<From>& from, const To& to, Field... fields) {
    for (auto& [key, row] : from->DataMap) {
        auto check = [&](int id) {
            bool known = id < 1;
            if constexpr (std::is_invocable_v<To, int>) known |= to(id);
            else known |= to->DataMap.Contains(id);
            EXPECT_TRUE(known) << NameOfTable(from) << " " << key << " names " << id;
        };
        (Each(std::invoke(fields, *row), check), ...);
    }
}

// Checks message ids whose texts take no arguments.
template <class From, class... Field> void Texts(const TableSlot<From>& from, Field... fields) {
    for (auto& [key, row] : from->DataMap) {
        auto check = [&](const std::string& id) {
            auto message = id.empty() ? nullptr : GameTable::Message->Find(id);
            EXPECT_TRUE(id.empty() || message) << NameOfTable(from) << " " << key << " has no message " << id;
            if (message) EXPECT_NO_THROW(Format(message->ValueKr) + Format(message->ValueEn)) << id;
        };
        (Each(std::invoke(fields, *row), check), ...);
    }
}
// Checks message ids whose texts have placeholders.
template <class From, class... Field> void Patterns(const TableSlot<From>& from, Field... fields) {
    for (auto& [key, row] : from->DataMap)
        (Each(std::invoke(fields, *row),
              [&](const std::string& id) {
                  EXPECT_TRUE(id.empty() || GameTable::Message->Find(id))
                      << NameOfTable(from) << " " << key << " has no message " << id;
              }),
         ...);
}

// Checks reward ids: a drop if the kind is 1, otherwise an item.
template <class From, class Row> void Rewards(const TableSlot<From>& from, int Row::* kind, int Row::* id) {
    for (auto& [key, row] : from->DataMap) {
        int reward = (*row).*id;
        bool known = (*row).*kind == 1 ? bool(GameTable::Drop->Find(reward)) : bool(GameTable::Item->Find(reward));
        EXPECT_TRUE(known || reward < 1) << NameOfTable(from) << " " << key << " gives " << reward;
    }
}

class TableContent : public testing::Test {
protected:
    static void SetUpTestSuite() {
        LogWatch log;
        for (auto& name : ListFiles(folder)) {
            auto table = std::filesystem::path(name).stem().string();
            GameTable::FillTable(table, ReadFile(folder + name).value());
            EXPECT_THROW(GameTable::FillTable(table, "damaged"), DataError) << "no table reads " << name;
        }
        EXPECT_TRUE(log.lines.empty()) << log.lines[0].text;
    }
};

TEST_F(TableContent, AllReferencesResolve) {
    using T = GameTable;
    auto unitGroup = [](int group) {
        return !T::BattleUnit->Where([&](auto& unit) { return unit.GroupIndex == group; }).empty();
    };
    auto questGroup = [](int group) { return T::Quest->DataGroupMap.Contains(group); };

    // texts
    for (auto& [id, message] : T::Message->DataMap) EXPECT_FALSE(message->ValueKr.empty() || message->ValueEn.empty()) << id;

    // battle
    Texts(T::BattleUnit, &BattleUnitData::Name, &BattleUnitData::UpgradeMessageIndex, &BattleUnitData::Tip,
          &BattleUnitData::HeroFea, &BattleUnitData::HeroSummonDialogue, &BattleUnitData::StoryTitle,
          &BattleUnitData::StoryInput);
    Ids(T::BattleUnit, T::Item, &BattleUnitData::UpgradeItem1Index, &BattleUnitData::UpgradeItem2Index,
        &BattleUnitData::UpgradeStoryRewardId);
    Ids(T::BattleUnit, T::BattleUnit, &BattleUnitData::UpgradeTarget);
    Ids(T::BattleUnit, T::Skill, &BattleUnitData::SkillIndices, &BattleUnitData::LinkSkill);
    Texts(T::Buff, &BuffData::Name, &BuffData::Word);
    Patterns(T::Buff, &BuffData::Tip);
    Texts(T::Skill, &SkillData::Name, &SkillData::DialogueId, &SkillData::DialogueId_2, &SkillData::DialogueId_3);
    Patterns(T::Skill, &SkillData::Description);
    Ids(T::Skill, T::Buff, &SkillData::BuffId, &SkillData::ExtraBuffId);
    Patterns(T::Quest, &QuestData::Name);  // a tower floor's name takes its number
    auto plainName = [](auto& quest) { return quest.QuestType == EQuestType::Tower ? std::string() : quest.Name; };
    Texts(T::Quest, plainName, &QuestData::Description, &QuestData::RewardDialogueIndex, &QuestData::RewardMsgId);
    Ids(T::Quest, T::Quest, &QuestData::RequiredQuest);
    Ids(T::Quest, T::Scene, &QuestData::SceneDataIndex);
    Ids(T::Quest, T::Dialog, &QuestData::DialogueIndex, &QuestData::WinDialogueIndex);
    Ids(T::Quest, T::Drop, &QuestData::Drop, &QuestData::ChestDrop);
    Ids(T::Quest, T::Item, &QuestData::questRewards);
    Ids(T::Quest, T::BattleUnit, &QuestData::RewardHeroId, &QuestData::RewardTroopId);
    Ids(T::Quest, T::QuestCondition, &QuestData::ThreeStarId);
    Ids(T::Quest, [](int group) { return T::Building->GroupDataMap.Contains(group); }, &QuestData::RewardBuildingGroup);
    for (std::size_t i : {0, 1, 2}) Patterns(T::QuestCondition, [=](auto& row) { return row.QuestConditionList[i].Desciption; });
    Ids(T::Scene, T::BattleUnit, &SceneData::GetBuildingBattleUnitIndices, &SceneData::GetEnemyBattleUnitIndices);
    Ids(T::Scene, T::Character, &SceneData::Level);
    Ids(T::Scene, T::Buff, &SceneData::SceneEffectBuffId);
    Texts(T::ChallengeQuest, &ChallengeQuestData::Title, &ChallengeQuestData::Content_01, &ChallengeQuestData::Content_02,
          &ChallengeQuestData::TipTitleId, &ChallengeQuestData::TipContentId);
    Ids(T::ChallengeQuest, questGroup, &ChallengeQuestData::QuestGroupId);
    Ids(T::ChallengeReward, T::Quest, &ChallengeRewardData::Index);
    Ids(T::ChallengeReward, T::Item, &ChallengeRewardData::RewardId);
    Texts(T::Formation, &FormationData::Name);
    Ids(T::Formation, T::Buff, &FormationData::BuffId);

    // growth
    Texts(T::Item, &ItemData::Name, &ItemData::Tip);
    Ids(T::Item, T::Item, &ItemData::SubstituteItem, &ItemData::PriceType);
    Ids(T::Item, T::Buff, &ItemData::BuffId);
    Ids(T::Item, T::WeaponTalent, &ItemData::TalentGroup);
    // the meaning of an item's info columns depends on its type
    auto info = [](auto... types) {
        return [=](const ItemData& item) { return ((item.Type == types) || ...) ? item.Info01 : 0; };
    };
    using enum EItemType;
    Ids(T::Item, T::Item, info(Melee, Ranged, Magic, Card_Resource));
    Ids(T::Item, unitGroup, info(HeroFragment, CardFragment, KnightSoul, HeroSoul, SoldierType));
    Ids(T::Item, T::BattleUnit, [](auto& item) { return item.Type == CardFragment ? item.Info02 : 0; });
    Texts(T::Building, &BuildingData::BuildingName);
    Ids(T::Building, T::Building, &BuildingData::NextBuildingId);
    Ids(T::Building, T::Quest, &BuildingData::RequiredQuest);
    Ids(T::Building, T::Item, &BuildingData::RequiredItem, &BuildingData::OutputItemId);
    Ids(T::Building, T::Drop, &BuildingData::OutputDropId);
    Ids(T::Arm, T::BattleUnit, &ArmData::Index, &ArmData::monster_ability);
    Ids(T::Arm, T::Quest, &ArmData::RequiredQuestIndex);
    Ids(T::Arm, T::Item, &ArmData::item_01, &ArmData::item_02);
    Texts(T::HeroSkin, &HeroSkinData::Name, &HeroSkinData::Tip, &HeroSkinData::SkinDialogList);
    Ids(T::HeroSkin, unitGroup, &HeroSkinData::UnitGroupIndex);
    Ids(T::HeroSkin, T::Buff, &HeroSkinData::BuffId);
    Ids(T::HeroSkin, T::Item, &HeroSkinData::UnlockItemId);
    Texts(T::HeroLink, &HeroLinkData::Title, &HeroLinkData::Content);
    Ids(T::HeroLink, unitGroup, &HeroLinkData::Index, &HeroLinkData::HeroGroup);
    for (std::size_t i = 0; i < 5; ++i) {
        Ids(T::HeroLink, T::Buff, [=](auto& link) { return link.Items[i].buffId; });
        Ids(T::HeroLink, T::Item, [=](auto& link) { return link.Items[i].itemId; });
        Ids(T::Talent, T::Buff, [=](auto& ring) { return ring.Buffs[i].buffId; });
        Texts(T::Talent, [=](auto& ring) { return ring.Buffs[i].text; });
    }
    Ids(T::Talent, unitGroup, &TalentData::Group);
    Texts(T::Talent, &TalentData::RingName);
    for (auto& [id, group] : T::WeaponTalent->DataMap)
        for (int level = 1; level <= group->MaxLevel; ++level) EXPECT_TRUE(T::Buff->Find((*group)[level]->buff_id)) << id;
    Ids(T::TempleBuff, T::Buff, &TempleBuffData::Index);
    Texts(T::SkillTree, &SkillTreeData::NameKey);
    Ids(T::SkillTree, T::Quest, &SkillTreeData::UnlockQuest);
    Ids(T::SkillTree, T::Buff, &SkillTreeData::BuffId);
    Ids(T::SkillTree, T::Item, &SkillTreeData::RequireItem1, &SkillTreeData::RequireItem2);
    Ids(T::NewPatrol, T::Item, &NewPatrolData::ItemId);
    Texts(T::PatrolEvent, &PatrolEventData::Dialogue);
    Ids(T::PatrolEvent, T::Drop, &PatrolEventData::Drop_a, &PatrolEventData::Drop_b, &PatrolEventData::Drop_c);

    // story
    Texts(T::MainStory, &MainStoryData::MapName, &MainStoryData::Title, &MainStoryData::SubTitle);
    Ids(T::MainStory, T::Quest, &MainStoryData::RequiredQuest, &MainStoryData::EndQuest, &MainStoryData::MiniGameRequiredQuest);
    Texts(T::Dialog, &DialogData::Name, &DialogData::Dialog_A);
    Ids(T::Dialog, T::Dialog, &DialogData::Next_A_Id);
    Texts(T::Collection, &CollectionData::HeroNameId, &CollectionData::NameId, &CollectionData::ContentId);
    Ids(T::Collection, unitGroup, &CollectionData::Group);
    Ids(T::Collection, T::Buff, &CollectionData::RewardBuffId);
    auto param = [](EAlbumUnlockType type, int CollectionData::* field) {
        return [=](auto& card) { return card.QuestType == type ? card.*field : 0; };
    };
    Ids(T::Collection, T::BattleUnit, param(EAlbumUnlockType::Hero, &CollectionData::QuestCount));
    Ids(T::Collection, T::Item, param(EAlbumUnlockType::ItemConsume, &CollectionData::QuestParam));
    Texts(T::Story, &StoryData::Name);
    Ids(T::Story, questGroup, &StoryData::QuestGroup);
    Ids(T::Tutorial, T::Quest, &TutorialData::QuestId);
    Ids(T::Tutorial, T::Tutorial, &TutorialData::NextTutorialId);
    for (auto& [id, tutorial] : T::Tutorial->DataMap)
        for (auto& step : tutorial->TargetDataList)
            for (int line : {step.HintDialogId, step.MainDialogId}) EXPECT_TRUE(line < 1 || T::Dialog->Find(line)) << id;

    // rewards
    Texts(T::CareerQuest, &CareerQuestData::NameMsgId);
    Patterns(T::CareerQuest, &CareerQuestData::ContentMsgId);
    Ids(T::StoryReward, T::Item, &StoryRewardData::ItemId);
    Ids(T::ChickenBurnReward, T::Drop, &ChickenBurnRewardData::DropId);
    Ids(T::LeaderboardReward, T::Item, &LeaderboardRewardData::rewardId);
    Ids(T::LeaderboardReward, T::Badge, &LeaderboardRewardData::badgeId);
    Ids(T::Drop, T::Item, &DropData::DropItemList);
    Ids(T::DailyReward, T::Item, &DailyRewardData::Rewards);
    Ids(T::ExploreReward, T::Item, &ExploreRewardData::RewardDataList, &ExploreRewardData::BonusRewardData);
    Rewards(T::PointReward, &PointRewardData::BasicRewardType, &PointRewardData::BasicRewardId);
    Rewards(T::PointReward, &PointRewardData::RandomRewardType, &PointRewardData::RandomRewardId);
    Rewards(T::PointReward, &PointRewardData::PassRewardType_1, &PointRewardData::PassRewardId_1);
    Rewards(T::PointReward, &PointRewardData::PassRewardType_2, &PointRewardData::PassRewardId_2);
    Ids(T::ClanReward, T::Quest, &ClanRewardData::QuestId);
    Ids(T::ClanReward, questGroup, &ClanRewardData::GroupId);
    Rewards(T::ClanReward, &ClanRewardData::RewardType, &ClanRewardData::RewardId);
    Ids(T::WorldBossReward, T::Quest, &WorldBossRewardData::QuestId);
    Ids(T::WorldBossReward, questGroup, &WorldBossRewardData::GroupId);
    Rewards(T::WorldBossReward, &WorldBossRewardData::RewardType, &WorldBossRewardData::RewardId);

    // shops
    Texts(T::Shop, &ShopData::Name);
    for (auto& [id, shop] : T::Shop->DataMap)
        for (auto& product : shop->Products)
            EXPECT_TRUE(T::Item->Find(product.ItemId) && T::Item->Find(product.CurrencyId)) << product.PurchaseKey();
    for (auto& offer : T::PopUpPackage->GetByType(EMallPopUpType::MainQuestClear))
        EXPECT_TRUE(T::Quest->Find(offer->Param)) << offer->Id;
    for (auto& [name, price] : T::Charge->DataMap) EXPECT_TRUE(T::Item->Find(price->Type)) << name;

    // contests
    Ids(T::PvpTier, T::Item, &PvpTierData::RewardId);
    Texts(T::PvpTier, &PvpTierData::MapMsgIdx);
    Texts(T::RacingChicken, &RacingChickenData::Name, &RacingChickenData::Tip);
    Ids(T::BowGame, T::Dialog, &BowGameData::OpeningDialogId, &BowGameData::WinDialogId, &BowGameData::LoseDialogId);
    Texts(T::WorldWarRank, &WorldWarRankData::Name);
    Texts(T::WorldWarTreasure, &WorldWarTreasureData::Name);
    Ids(T::WorldWarTreasure, T::Drop, &WorldWarTreasureData::DropId);
    Ids(T::BattleTest, T::Scene, &BattleTestData::SceneIndex);
    Ids(T::BattleTest, T::BattleUnit, &BattleTestData::UnitList);
    Ids(T::BattleTest, T::Item, &BattleTestData::WeaponList);

    // social
    Ids(T::Clan, T::Buff, &ClanData::BuffArray);
    Patterns(T::LegionSymbol, &LegionSymbolData::UnlcokMessageId);
    auto unlock = [](int condition) {
        return [=](auto& symbol) { return symbol.UnLockCond == condition ? symbol.UnlockParam : 0; };
    };
    Ids(T::LegionSymbol, T::Quest, unlock(1));
    Ids(T::LegionSymbol, unitGroup, unlock(2));
    Ids(T::LegionSymbol, T::HeroSkin, unlock(4));

    // parameters that hold ids are recognized by their suffix
    auto named = [](auto... ends) {
        return [=](auto& parameter) { return (parameter.id.ends_with(ends) || ...) ? int(parameter.value) : 0; };
    };
    Ids(T::Parameter, T::Item, named("_ITEM_ID", "_ITEMID", "_FEEDBACK_ITEM"));
    auto quest = named("_QUEST", "_QUEST_ID", "_UNLOCK");
    Ids(T::Parameter, T::Quest, [=](auto& parameter) { return parameter.id == "GOOGLE_REVIEW_UNLOCK" ? 0 : quest(parameter); });
}

template <Enumerated E> void MembersHaveTexts() {
    for (E member : EnumUtils::AllValues<E>())
        if (auto* id = EnumUtils::Attribute<StringAttribute>(member); id && !id->Value.empty())
            EXPECT_TRUE(GameTable::Message->Find(id->Value)) << NameOf(member);
}

TEST_F(TableContent, EnumerationsHaveTexts) {
    MembersHaveTexts<ERace>();
    MembersHaveTexts<EWeapon>();
    MembersHaveTexts<EBodySize>();
    MembersHaveTexts<EItemColor>();
    MembersHaveTexts<ERarity>();
    MembersHaveTexts<EMainStoryType>();
    MembersHaveTexts<ELordItemGroup>();
}

// Rows that the code looks up by id, and invariants that it assumes.
TEST_F(TableContent, HasTheRowsThatCodeAssumes) {
    using T = GameTable;
    EXPECT_EQ(ListFiles(folder).size(), 55u);
    for (int item = 101; item <= 111; ++item) EXPECT_TRUE(T::Item->Find(item)) << item;
    for (int chapter = 101; chapter <= 109; ++chapter) EXPECT_TRUE(T::MainStory->Find(chapter)) << chapter;
    for (int quest : {500, 505, 1000}) EXPECT_TRUE(T::Quest->Find(quest)) << quest;
    for (auto type : {EQuestType::AreaMapStage, EQuestType::Temple, EQuestType::Money, EQuestType::EXP, EQuestType::Material,
                      EQuestType::Tower})
        EXPECT_FALSE(T::Quest->GetByType(type).empty());
    for (auto& [id, quest] : T::Quest->DataMap)  // every battle reads its star conditions
        if (quest->SceneDataIndex > 0) EXPECT_TRUE(T::QuestCondition->Find(quest->ThreeStarId)) << id;
    for (auto& [id, stars] : T::QuestCondition->DataMap)  // a battle never reports that these have failed
        for (auto& goal : stars->QuestConditionList)
            EXPECT_TRUE(goal.Condition != EQuestCondition::TankHeroConstrain &&
                        goal.Condition != EQuestCondition::HealHeroConstrain)
                << id;
    EXPECT_TRUE(T::Dialog->Find(4));
    for (int first : {100001, 600001, 610001})
        for (int buff = first; buff < first + (first == 100001 ? 4 : 5); ++buff) EXPECT_TRUE(T::BuffData(buff)->CommandData_1());
    std::set<CommandContentType> albumTotals;  // a reward of another kind would be lost
    for (int buff = 600001; buff <= 600005; ++buff) albumTotals.insert(T::BuffData(buff)->CommandData_1()->commandType);
    for (auto& [id, card] : T::Collection->DataMap)
        if (card->RewardBuffId > 0)
            for (auto* command : T::BuffData(card->RewardBuffId)->CommandList())
                EXPECT_TRUE(albumTotals.contains(command->commandType)) << id;

    for (auto& [id, link] : T::HeroLink->DataMap) EXPECT_EQ(link->Items[4].buffId, 0) << id;  // a battle ignores it
    for (int level = 1; auto& [id, row] : T::Character->DataMap) EXPECT_EQ(id, level++);
    EXPECT_GE(int(T::Character->DataMap.size()), T::ParameterDataInt("CHAR_MAX_LEVEL"));
    for (auto& [id, item] : T::Item->DataMap)
        if (item->IsWeapon()) EXPECT_NO_THROW(T::Character->GetByColor(item->Color, item->Star)) << id;
    std::set<int> groups;
    for (auto& [id, unit] : T::BattleUnit->DataMap) {
        if (groups.insert(unit->GroupIndex).second) EXPECT_EQ(id % 100, 1) << id;
        EXPECT_GE(unit->ModelIndex.size(), 4u) << id;
        EXPECT_TRUE(unit->SummonAmount >= 1 && unit->SummonAmount <= 3) << id;
        if (unit->IsHero()) {
            EXPECT_NO_THROW(T::Character->GetByColor(unit->Quality, unit->Star)) << id;
            EXPECT_TRUE(T::HeroLink->Find(unit->GroupIndex)) << id;
            if (unit->CanUseBond()) EXPECT_GT(unit->LinkSkill, 0) << id;  // what the fifth bond gives
        }
        if (unit->UnitType == EBattleUnitType::Warrior) EXPECT_TRUE(T::Arm->Find(id)) << id;
    }
}

TEST_F(TableContent, TalentBooksAreComplete) {
    std::set<int> groups;
    LogWatch log;
    for (auto& [id, node] : GameTable::SkillTree->DataMap) {
        if (!groups.insert(node->Group).second) continue;
        auto book = MakeShared<const TalentBookData>(node->Group, 0);
        EXPECT_NE(book->BuffType, ESkillTreeBuffType::None) << id;
        for (; book->Next; book = book->Next)
            EXPECT_TRUE(book->BuffCoreContent != "" && book->BuffCoreContent != "N/A") << id << " at " << book->Level;
        EXPECT_EQ(book->NextBuffCoreValue, 0) << id;
    }
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(TableContent, QuestsShowTheirEnemiesWeaponAndFavourOneThatBeatsIt) {
    using enum EWeapon;
    constexpr EWeapon order[] = {Melee, Ranged, Magic, Melee, Ranged};  // each beats the next
    for (auto& [id, quest] : GameTable::Quest->DataMap) {
        if (quest->SceneDataIndex == 0) continue;
        auto enemies = GameTable::SceneData(quest->SceneDataIndex)->GetEnemyBattleUnitIndices();
        auto weaponOf = [](int unit) { return GameTable::BattleUnitData(unit)->Weapon; };
        if (quest->MainStoryColor != Normal) EXPECT_EQ(quest->MainStoryColor, weaponOf(enemies.at(0))) << id;
        if (quest->AdvantageWeapon == EWeapon{}) continue;
        auto count = [&](EWeapon weapon) { return std::ranges::count(enemies, weapon, weaponOf); };
        auto* favoured = std::ranges::find(order, quest->AdvantageWeapon);
        EXPECT_GE(count(favoured[1]), std::max<std::ptrdiff_t>(count(favoured[2]), 1)) << id;
        if (quest->DisadvantageWeapon == EWeapon{}) continue;
        auto* hindered = std::find(order + 1, std::end(order), quest->DisadvantageWeapon);
        EXPECT_TRUE(hindered != std::end(order) && *hindered != *favoured && count(hindered[-1]) > 0) << id;
    }
}

TEST_F(TableContent, BuffTipsHaveThePlaceholdersThatTheirSkillsFill) {
    auto expectWithout = [](const char* placeholder, int skillId, int buffId) {
        if (buffId <= 0) return;
        auto& tip = GameTable::BuffData(buffId)->Tip;
        if (tip.empty()) return;
        for (auto language : {SystemLanguage::English, SystemLanguage::Korean})
            EXPECT_EQ(GameTable::MessageData(tip)->GetValue(language).find(placeholder), std::string::npos) << skillId;
    };
    for (auto& [id, skill] : GameTable::Skill->DataMap) {
        expectWithout("{EX", id, skill->BuffId);
        expectWithout("{1:", id, skill->ExtraBuffId);
    }
}

TEST_F(TableContent, FeaturesFindTheirTutorials) {
    using T = GameTable;
    EXPECT_EQ(T::Tutorial->DataMap.begin()->second->TutorialType, TutorialModeType::InBattle);  // the very first battle
    for (auto& [key, parameter] : T::Parameter->DataMap)
        if (key.ends_with("_TUTORIAL")) EXPECT_TRUE(T::Tutorial->GetAfterBattleData(int(parameter->value))) << key;
}

TEST_F(TableContent, MissionsShopsAndContestsHaveWhatTheirScreensExpect) {
    using T = GameTable;
    auto points = [](int group, int sum) {
        return std::ranges::any_of(T::PointReward->DataGroupMap.At(group),
                                   [=](auto& row) { return row->PointRequirement == sum; });
    };
    for (int group : T::CareerQuest->GetAllLevelPassGroupIds()) {
        EXPECT_TRUE(T::Parameter->Find(Format("LEVEL_QUEST_MALL_{0}", group))) << group;
        for (int sum = 0; auto& step : T::CareerQuest->GetCareerQuestsByGroupId(group))
            EXPECT_TRUE(points(group, sum += step->RewardPoint)) << step->Id;
    }
    auto tierQuests = T::CareerQuest->Where([](auto& quest) { return quest.QuestType == ECareerQuestType::PvPRankTier; });
    EXPECT_GE(tierQuests.size(), T::PvpTier->DataMap.size());
    for (auto& map : T::PvpTier->PvpMapNameList) {
        int field = ParseInteger(std::string_view(map->BattleFieldName).substr(12));  // "pvp_defense_1"
        EXPECT_TRUE(T::Scene->Find(500 + field) && T::Scene->Find(400 + field)) << field;
    }
    for (auto* group : {"DAILY_REWARD_GROUP_INIT", "DAILY_REWARD_GROUP_CYCLE"})
        EXPECT_NO_THROW(T::DailyRewardDataGroup(T::ParameterDataInt(group)));
    EXPECT_NO_THROW(T::DailyRewardDataGroup(1001));  // first purchase rewards
    for (int chest = 1; chest <= 5; ++chest) EXPECT_TRUE(T::ChickenBurnReward->Find(chest));
    for (int rank : {0, 10000}) EXPECT_TRUE(T::WorldWarRank->Find(rank));
    EXPECT_FALSE(T::ServerCountry->GetByCountry("NONE").empty());
    for (auto& [level, clan] : T::Clan->DataMap) {
        auto values = clan->GetBuffEffectValueArray();
        EXPECT_EQ(std::ranges::count(values, 0.f), clan->BuffArray[0] ? 0 : 5) << level;
    }
}

}  // namespace
}  // namespace game
