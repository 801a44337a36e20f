#include "game/ui/quest/entry/quest_info_model.h"

#include <charconv>

#include "game/ui/quest/entry/quest_utils.h"

namespace game {

namespace {

constexpr std::string_view arenaFieldPrefix = "pvp_defense_", templeFieldPrefix = "temple_defense_";
constexpr int firstArenaScene = 500, firstTempleScene = 400, friendlyQuest = 500;

// 0 if the key has no number after the prefix.
int FieldNumber(std::string_view key, std::string_view prefix) {
    int number = 0;
    if (key.size() > prefix.size()) std::from_chars(key.data() + prefix.size(), key.data() + key.size(), number);
    return number;
}

QuestInfoData CommonInfo(Shared<const QuestData> quest, Shared<SceneData> scene) {
    QuestInfoData info;
    info.RequireId = QuestInfoModel::GetQuestRequireId(quest->QuestType);
    info.CanSweep = Game::IsQuestCanSweep(quest->QuestType);
    info.IsSweepUnlock = Game::HasQuestPerfect(quest->Index);
    info.CanSkip = quest->CanSkip();
    info.QuestData = std::move(quest);
    info.SceneData = std::move(scene);
    return info;
}

QuestInfoData CommonInfo(const Shared<const QuestData>& quest) {
    return CommonInfo(quest, GameTable::SceneData(quest->SceneDataIndex));
}

template <class Rows> QuestInfoData BossInfo(const Shared<const QuestData>& quest, const Rows& rewards, const char* rateKey) {
    auto info = CommonInfo(quest);
    for (auto& row : rewards)
        info.BossRewards.push_back({row->Count, row->RewardType, row->RewardId, row->RewardCount, row->RewardIcon});
    auto& group = GameTable::Quest->GetByGroup(quest->QuestGroup);
    auto found = std::ranges::find(group, quest->Index, [](auto& row) { return row->Index; });
    info.BossDamgeBonus = Game::GetParameterTableValue(Format(rateKey, found == group.end() ? 0 : found - group.begin() + 1));
    return info;
}

}  // namespace

void QuestInfoModel::SetStars(QuestInfoData& info, const OrderedMap<int, QuestStars>& records) {
    info.QuestStar = QuestUtils::StarsOf(records, info.QuestData->Index);
    info.IsQuestCleared = CheckQuestCleared(info.QuestStar);
}

Shared<SceneData> QuestInfoModel::ExtendArenaScene(const PVPRankData& rankData, const PVPDefenseData& defense) {
    auto scene = GameTable::SceneData(firstArenaScene + FieldNumber(defense.battleFieldKey, arenaFieldPrefix));
    scene->ExtendData(rankData, defense, EQuestType::PVP);
    return scene;
}

QuestInfoData QuestInfoModel::GetNormalQuestInitData(Quest questData, bool isReview) {
    auto info = CommonInfo(questData);
    auto& records = *Game::PlayerData()->records;
    SetStars(info, isReview && questData->QuestType != EQuestType::Memoir ? records.reviewQuestMap : records.questMap);
    return info;
}

QuestInfoData QuestInfoModel::GetPVPQuestInitData(int questId, Match matchData) {
    auto info = CommonInfo(GameTable::QuestData(questId), ExtendArenaScene(*matchData->rankData, *matchData->defenseData));
    info.MatchData = std::move(matchData);
    info.QuestStar = {true, true, true};
    info.RequireId = -1;
    return info;
}

QuestInfoData QuestInfoModel::GetFriendPVPQuestInitData(const PVPRankData& rankData, QuestInfoData::DefenseMap battleMap) {
    QuestInfoData info;
    info.QuestData = GameTable::QuestData(friendlyQuest);
    if (auto* defense = battleMap.Find(EDeckTypeExtension::ToId(EDeckType::PVP_Friend)))
        info.SceneData = ExtendArenaScene(rankData, **defense);
    info.RankData = MakeShared<PVPRankData>(rankData);
    info.BattleMap = std::move(battleMap);
    info.QuestStar = {true, true, true};
    return info;
}

QuestInfoData QuestInfoModel::GetTempleQuestInitData(Quest questData, Match matchData) {
    auto& key = matchData->defenseData->battleFieldKey;
    if (key.starts_with(arenaFieldPrefix)) key.replace(0, arenaFieldPrefix.size(), templeFieldPrefix);
    auto info = CommonInfo(questData, GameTable::SceneData(firstTempleScene + FieldNumber(key, templeFieldPrefix)));
    info.SceneData->ExtendData(*matchData->rankData, *matchData->defenseData, EQuestType::Temple);
    info.MatchData = std::move(matchData);
    info.BanType = GetBannedWeapon(*questData);
    SetStars(info, Game::PlayerData()->records->questMap);
    return info;
}

QuestInfoData QuestInfoModel::GetWorldWarQuestInitData(int warId, int warTileId, int campId, Quest questData, Match matchData) {
    auto info = CommonInfo(questData);
    info.SceneData->ExtendData(*matchData->rankData, *matchData->defenseData, EQuestType::WorldWarPVP);
    info.MatchData = std::move(matchData);
    info.WarId = warId;
    info.WarTileId = warTileId;
    info.CampId = campId;
    return info;
}

QuestInfoData QuestInfoModel::GetWorldWarQuestInitData(int warId, int warTileId, Quest questData) {
    auto info = CommonInfo(questData);
    info.SceneData->ResetData();
    info.WarId = warId;
    info.WarTileId = warTileId;
    SetStars(info, Game::PlayerData()->records->questMap);
    return info;
}

QuestInfoData QuestInfoModel::GetWorldBossQuestInitData(Quest questData, int totalDamage,
                                                        const std::vector<MonsterData>& bossHpList) {
    constexpr int damageMilestone = 2;
    auto info = BossInfo(questData, GameTable::WorldBossReward->GetByQuest(questData->Index, damageMilestone),
                         "WORLDBOSS_QUEST_RATE_{0}");
    info.SceneData->ExtendData(bossHpList);
    info.WorldBossTotalDamage = totalDamage;
    return info;
}

QuestInfoData QuestInfoModel::GetClanBossQuestInitData(Quest questData) {
    return BossInfo(questData, GameTable::ClanReward->GetPrivateRewardDatas(questData->Index, questData->QuestGroup),
                    "CLAN_QUEST_RATE_{0}");
}

int QuestInfoModel::GetQuestRequireId(EQuestType type) {
    bool isWar = type == EQuestType::WorldWar || type == EQuestType::Relic || type == EQuestType::WorldWarPVP;
    return isWar ? PlayerItemInventory::WORLD_WAR_DEFENCE : -1;
}

QuestEnergy QuestInfoModel::GetQuestRequireEnergy(int questId, EQuestType type, bool) {
    int item = GetQuestRequireId(type);
    if (item < 1) return {};
    return {Game::PlayerData()->items->GetItemAmount(item), Game::GetQuestRequireEnergy(questId)};
}

QuestQuota QuestInfoModel::GetQuestQuota(int questId) { return Game::PlayerData()->records->GetDailyQuestCount(questId); }

QuestQuota QuestInfoModel::GetPVPQuestQuota(EPVPType type) {
    auto& records = *Game::PlayerData()->records;
    return type == EPVPType::FightBack ? records.GetPvpFightbackCount() : records.GetPvpCount();
}

}  // namespace game
