// The builders of BattleResultData, and the survival times of UnitDamageRecord.
#include "framework/net/json_utils.h"
#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/records/battle_result_data.h"
#include "game/battle/records/unit_damage_record.h"
#include "game/battle/units/battle_unit_stats.h"

namespace game {

namespace {

// SetResponseData takes a card change of exactly this amount as a lost soldier.
constexpr int lostSoldierAmount = -999;

// Two decimals, with ties going to the even digit: 0.125 gives 0.12 and 0.375 gives 0.38. A share
// below 0.005 becomes 0, which MeetsCondition counts as a destroyed building.
float RoundedShare(double fraction) { return float(RoundHalfEven(fraction * 100) / 100); }

TimeSpan BattleTime() {
    // Zero without a unit manager or a timer, so damage records can be used outside a battle.
    auto& units = Game::BattleUnitManager;
    return units && units->BattleTimer() ? units->BattleTimer()->ExecutionTime() : TimeSpan();
}

// A started second counts in full: from 10.2 to 15 seconds gives 5.
int SecondsSince(TimeSpan start) { return ToInt(std::ceil((BattleTime() - start).TotalSeconds())); }

std::vector<int> HeroIds(const UnitStatsList& units) {
    std::vector<int> ids;
    for (auto& unit : units)
        if (unit->UnitData()->IsHero()) ids.push_back(unit->UnitData()->Index);
    return ids;
}

// The keys must match those of RecordBuildings. Both towers are listed whatever the field has.
void SetAllBuildings(BattleResultData& result, float fraction) {
    result.BuildingHpPercentMap =
        OrderedMap<std::string, float>{{"castle", fraction}, {"tower01", fraction}, {"tower02", fraction}};
}

// Shared by both battle constructors and the surrender. Both camps must exist. It leaves the
// building shares alone, so the callers fill those themselves.
void RecordCamps(BattleResultData& result, const BattleInfo& info, const IBattleUnitManager& units, int status) {
    result.QuestId = info.QuestData()->Index;
    result.SpendTime = units.BattleTimer() ? ToInt(units.BattleTimer()->ExecutionTime().TotalSeconds()) : 0;
    result.Status = status;
    result.Review = info.IsReview();

    auto& player = *units.PlayerCamp();
    result.PlayerLv = player.CampInfo().level;
    result.SummonHeroList = HeroIds(player.SummonedBattleUnits());
    result.HeroDeadList = HeroIds(player.DeadBattleUnits());
    result.MaxHeroDamage = player.HeroMaxDamage();
    if (auto* records = player.UnitDamageRecords()) {
        auto& list = result.UnitDmgList.Renew();
        for (auto& [id, record] : *records) {
            // Needs SpendTime, which is set above, to close the survival time of units that are
            // still alive.
            record->RecordFinalSurviveTime(result.SpendTime);
            list.push_back(record);
        }
    }

    auto& enemy = *units.EnemyCamp();
    result.EnemyLv = enemy.CampInfo().level;
    // The share is taken over the summed health, not averaged per unit: 50 of 100 and 300 of 300
    // give 350 / 400, rounded to 0.88. Without any summoned unit it is 0.
    double hp = 0, hpMax = 0;
    for (auto& unit : enemy.SummonedBattleUnits()) {
        hp += unit->HpInfo.Hp;
        hpMax += unit->HpInfo.HpMax;
    }
    result.EnemyHpPercent = hpMax > 0 ? RoundedShare(hp / hpMax) : 0;
    // The constructor leaves this map null. It is created even when nothing died, because
    // MeetsCondition dereferences it.
    auto& dead = result.EnemyDeadMap.Emplace();
    for (auto& unit : enemy.DeadBattleUnits()) ++dead[unit->UnitData()->Index];
    result.ClearAllEnemies = enemy.HasAllUnitsCleared();
}

void RecordBuildings(BattleResultData& result, const IBattleUnitManager& units) {
    // Only the defending camp's buildings are reported, whichever side the player is on.
    auto& defender = units.PlayerCamp()->CampInfo().campType == EBattleCampType::Defence ? units.PlayerCamp() : units.EnemyCamp();
    auto buildings = defender->BuildingBattleUnits();
    auto& shares = result.BuildingHpPercentMap.Emplace();
    // Stands if the defender has no buildings. Otherwise the first building overwrites it, so the
    // castle must come first in the list. Three buildings give castle, tower01 and tower02.
    shares["castle"] = 1;
    for (std::size_t i = 0; i < buildings.size(); ++i)
        shares[i == 0 ? "castle" : "tower0" + std::to_string(i)] = RoundedShare(buildings[i]->HpInfo.HpPercent);
}

// Absent for a condition that the client does not evaluate.
std::optional<bool> MeetsCondition(const BattleResultData& result, const QuestCondition& condition) {
    // Both maps must be filled before this runs.
    int kills = 0, destroyed = 0, standing = 0, wanted = condition.Argument;
    for (auto& [id, count] : *result.EnemyDeadMap) kills += count;
    // The castle counts as a building here, along with the towers.
    for (auto& [name, fraction] : *result.BuildingHpPercentMap) ++(fraction > 0 ? standing : destroyed);
    switch (condition.Condition) {
        // The limit itself fails: with 60 wanted, 59 seconds pass and 60 do not. The hero deaths
        // below include their limit.
        case EQuestCondition::TimeAttack: return result.SpendTime < wanted;
        // A wanted number of 0 means all: every enemy cleared or, for buildings, none left
        // standing.
        case EQuestCondition::KillEnemy: return wanted == 0 ? result.ClearAllEnemies : kills >= wanted;
        case EQuestCondition::DestroyBuilding: return wanted == 0 ? standing == 0 : destroyed >= wanted;
        case EQuestCondition::ProtectBuilding: return standing >= wanted;
        case EQuestCondition::HeroDeadCount: return std::ssize(result.HeroDeadList) <= wanted;
        default: return std::nullopt;
    }
}

// A friendly battle is not reported, so the client awards its stars.
void ProcessQuestStar(BattleResultData& result, const QuestData& quest) {
    auto row = GameTable::QuestCondition->Find(quest.ThreeStarId);
    // Star i belongs to condition i, so the row needs a condition for each star. A condition that
    // gives no answer keeps the star's present value, and a missing row keeps them all.
    for (std::size_t i = 0; row && i < result.ResultStars.size(); ++i)
        result.ResultStars[i] = MeetsCondition(result, row->QuestConditionList[i]).value_or(result.ResultStars[i]);
}

void RecordChestAndMode(BattleResultData& result, const BattleInfo& info, const IBattleUnitManager& units) {
    result.Chest = units.GetValueByName<int>("Chest");
    auto& arguments = *info.SceneArguments();
    switch (info.QuestType()) {
        case EQuestType::Temple:
        case EQuestType::PVP:
            result.PvpType = arguments.PvpType;
            result.PvpMatchId = arguments.PvpMatchId;
            result.PvpResources = arguments.PvpResources;
            // Judges the stars from the camp and building results, so those must be recorded
            // before this function is called.
            if (result.PvpType == EPVPType::Friend) ProcessQuestStar(result, *info.QuestData());
            break;
        case EQuestType::WorldWar:
        case EQuestType::WorldWarPVP:
            result.WarId = arguments.WarId;
            result.WarTileId = arguments.WarTileId;
            result.TimeId = arguments.TimeId;
            result.WarEnemyType = arguments.WarEnemyType;
            result.ScoreConverRate = GameTable::Parameter->ScoreConverRate();
            // War quests also report the enemy's remaining health, as the boss quests do.
            [[fallthrough]];
        case EQuestType::WorldBossA:
        case EQuestType::WorldBossB:
        case EQuestType::WorldBossC:
        case EQuestType::ClanBoss: {
            // A list rather than a map, so units with the same index keep separate entries.
            auto& monsters = result.EnemyUnitMap.Renew();
            for (auto& unit : units.EnemyCamp()->AllUnitStats()) monsters.push_back({unit->UnitData()->Index, unit->HpInfo.Hp});
            break;
        }
        default: break;
    }
}

// The derived fields are computed before the callers add their own values. That works because
// those values do not change the win, the rewards or the star total.
Shared<BattleResultData> NewResult(int questId, int status) {
    auto result = MakeShared<BattleResultData>();
    result->QuestId = questId;
    result->Status = status;
    result->ComputeDerivedFields();
    return result;
}

Shared<BattleResultData> WonWithoutBattle(int questId, EBattleMode battleMode) {
    auto result = NewResult(questId, BattleResultData::Won);
    // A won defence leaves all buildings at full health, a won attack leaves none.
    SetAllBuildings(*result, battleMode == EBattleMode::Defense ? 1 : 0);
    // No chest is rolled for: one is credited whenever the quest can drop any.
    result->Chest = GameTable::QuestData(questId)->ChestDrop > 0 ? 1 : 0;
    result->UnitDmgList.Renew();
    return result;
}

}  // namespace

// The order matters. Camps and buildings come first because a friendly battle's stars are judged
// from them in RecordChestAndMode, and the derived fields follow once the status is known.
BattleResultData::BattleResultData(const BattleInfo& battleInfo, const IBattleUnitManager& battleUnitManager, bool playerWin)
    : BattleResultData() {
    RecordCamps(*this, battleInfo, battleUnitManager, playerWin ? Won : Lost);
    RecordBuildings(*this, battleUnitManager);
    RecordChestAndMode(*this, battleInfo, battleUnitManager);
    ComputeDerivedFields();
    LogInfo(JsonUtils::Serialize(*this, true));
}

// The variant for a bet. It records the camps but no buildings, chest or mode data, so the
// building map stays null.
BattleResultData::BattleResultData(const BattleInfo& battleInfo, const IBattleUnitManager& battleUnitManager, int status,
                                   EBetType result)
    : BattleResultData() {
    RecordCamps(*this, battleInfo, battleUnitManager, status);
    BetResult = result;
    auto& startData = battleInfo.TryGetBattleStartData();
    // -1 stands for a battle without start data.
    BetNumber = startData ? startData->BetNumber : -1;
    ComputeDerivedFields();
    LogInfo(JsonUtils::Serialize(*this, true));
}

Shared<BattleResultData> BattleResultData::GenerateSurrenderData(const BattleInfo& battleInfo,
                                                                 const IBattleUnitManager& battleUnitManager) {
    auto result = MakeShared<BattleResultData>();
    // A surrender reports every building at full health, whatever its real state. This must
    // precede RecordChestAndMode, which may read the map.
    SetAllBuildings(*result, 1);
    RecordCamps(*result, battleInfo, battleUnitManager, Surrendered);
    RecordChestAndMode(*result, battleInfo, battleUnitManager);
    result->ComputeDerivedFields();
    return result;
}

Shared<BattleResultData> BattleResultData::GenerateSweepData(int questId, EBattleMode battleMode) {
    auto result = WonWithoutBattle(questId, battleMode);
    // The star factor max(1, sweep) is 1 for both 0 and 1, so the derived fields need no second
    // pass.
    result->sweep = 1;
    return result;
}

Shared<BattleResultData> BattleResultData::GenerateSkipData(int questId, EBattleMode battleMode,
                                                            std::vector<std::string> cardList, bool isReview, EPVPType pvpType,
                                                            std::string matchId) {
    auto result = WonWithoutBattle(questId, battleMode);
    result->CardList = std::move(cardList);
    result->Review = isReview;
    // No enemy was fought, so the kill map stays null and this flag alone says that all were
    // cleared.
    result->ClearAllEnemies = result->skip = true;
    result->PvpType = pvpType;
    result->PvpMatchId = std::move(matchId);
    return result;
}

Shared<BattleResultData> BattleResultData::GenerateChickenRacingData(int questId, int betNumber) {
    auto result = NewResult(questId, Won);
    // All buildings count as destroyed, as in a won attack.
    SetAllBuildings(*result, 0);
    result->BetNumber = betNumber;
    result->UnitDmgList.Renew();
    return result;
}

Shared<BattleResultData> BattleResultData::GenerateArcheryFieldData(int questId, int gameIndex, bool isWin,
                                                                    OrderedMap<int, BowStageData> recordData) {
    auto result = NewResult(questId, isWin ? Won : Lost);
    // The game index starts at 0 and the reported number at 1.
    result->BetNumber = gameIndex + 1;
    result->BowResult = std::move(recordData);
    return result;
}

Shared<BattleResultData> BattleResultData::GenerateChickenBurnData(int questId, int classId, int spendTime, int feather) {
    auto result = NewResult(questId, Won);
    // BetNumber carries the class id here. The building map stays null.
    result->BetNumber = classId;
    result->SpendTime = spendTime;
    result->BurnFeather = feather;
    return result;
}

// The try block covers the whole body. An exception is rethrown with a prefix, and the fields
// assigned before it keep their new values.
void BattleResultData::SetResponseData(const DQuestResult& response) try {
    if (response.QuestStar && response.QuestStar->size() > 0) {
        // Cleared first, so a short answer leaves the remaining stars at zero. Surplus values are
        // ignored, and an empty or absent list keeps the old stars.
        ResultStars = {};
        std::copy_n(response.QuestStar->begin(), std::min(response.QuestStar->size(), ResultStars.size()), ResultStars.begin());
    }
    auto* bubble = response.Bubble.Find("CORPS_UPGRADE");
    BubbleDiamondAmount = bubble ? *bubble : 0;
    if (auto* buildings = response.DiffItemDetail.Find("building")) {
        BuildingRewards.clear();
        // Only the ids are kept, not the amounts.
        for (auto& [id, amount] : *buildings) BuildingRewards.push_back(id);
    }
    // A section missing from the response leaves its list unchanged.
    for (auto [key, rewards] : {std::pair{"soldier", &SoldierRewards}, {"item", &ItemRewards}, {"bonus", &ItemBonus}})
        if (auto* amounts = response.DiffItemDetail.Find(key)) *rewards = *amounts;
    for (auto& card : response.DiffCardData)
        if (card->amount == lostSoldierAmount) VainshedSoldierList.push_back(card->cardId);

    // With these inputs at zero, ComputeDerivedFields gives a star total of 0 and HasReward
    // depends on the items alone.
    TileStarBase = 0;
    TileStarBuff = TileStarKill = 0;
    DiffRankScore = response.diffRankScore;
    WorldWarFever = false;
    KillGroupCount = response.KillGroupCount;
    BossScore = response.DiffScore;
    QuestOwner = response.QuestOwner;
    CampScore = response.CampScore;
    // World boss data wins over clan boss data. With neither, the old total remains.
    if (response.DiffWorldBossData) BossTotalDamage = response.DiffWorldBossData->totalDamage;
    else if (response.DiffClanBossData) BossTotalDamage = float(response.DiffClanBossData->totalDamage);
    BossThisTurnDamage = response.DiffDamage;
    DropRewardList = response.DiffRewardIdList;
    // Must follow the reward lists, because HasReward is derived from them.
    ComputeDerivedFields();
} catch (const std::exception& error) { throw std::runtime_error(Format("SetResponseData Exception:\n{0}", error.what())); }

bool BattleResultData::IsClear() const { return Game::HasQuestClear(ResultStars); }
bool BattleResultData::IsPerfect() const { return Game::HasQuestPerfect(ResultStars); }

void UnitDamageRecord::RecordSummonTime() { theLastSummonTime = BattleTime(); }

void UnitDamageRecord::RecordDeadTime() {
    theLastDeadTime = BattleTime();
    // Adds to earlier lives. Summoned at 10 and dead at 25 gives 15. Summoned again at 40 and
    // alive at the end, 60, the final time is 15 + 20 = 35. Each death needs a RecordSummonTime
    // before it.
    lastSurviveTime += SecondsSince(theLastSummonTime);
}

void UnitDamageRecord::RecordFinalSurviveTime(int spendTime) {
    // Uses the reported battle time instead of the running timer, so the result agrees with
    // SpendTime.
    FinalSurviveTime = lastSurviveTime + (IsAlive() ? spendTime - ToInt(theLastSummonTime.TotalSeconds()) : 0);
}

int UnitDamageRecord::TotalSurvieTime() const {
    if (!IsAlive()) return lastSurviveTime;
    // A living unit without a unit manager gives 0, dropping even its earlier lives.
    return Game::BattleUnitManager ? lastSurviveTime + SecondsSince(theLastSummonTime) : 0;
}

}  // namespace game
