#include <gtest/gtest.h>
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/contests/monster_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/games/player_monster_arena.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/people/player_social.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/player_stats.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/banner_data.h"
#include "runtime/base/json.h"

namespace game {
namespace {

template <class T> T Read(std::string_view json) {
    T record;
    FromJson(json, record);
    return record;
}

TEST(ModeRecords, ReadWhatTheServerSends) {
    auto stats =
        Read<PlayerStats>(R"({"name": "Mina", "exp": 5000000000, "maxLevel": 9, "symbol": [{"name": "icon", "index": 4}]})");
    EXPECT_EQ(stats.exp, 5'000'000'000);
    EXPECT_EQ(stats.maxLevel, 0) << "is computed by the client";
    EXPECT_EQ(stats.symbol.at(0).index, 4);

    auto crumbs = Read<PlayerStarCrumb>(R"({"crumbMap": {"18": {"1001_02_a1": 1}, "6": {"1001_01_a1": 0}}})");
    EXPECT_EQ(crumbs.crumbMap.begin()->first, 6) << "hours are sorted as numbers";
    EXPECT_EQ(crumbs.crumbMap[18]["1001_02_a1"], 1);

    auto burn = Read<PlayerChickenBurn>(R"({"chickenBurnList": [{"bet": 1}, {"score": 30}], "chickenBurnScore": 70})");
    EXPECT_EQ(burn.Points, 70);
    EXPECT_EQ(burn.ChickenBurnList.at(1)->score, 30);

    auto arena = Read<PlayerMonsterArena>(R"({"arenaList": [{"camp1": [7, 8], "bet": 2, "result": 3}]})");
    EXPECT_EQ(arena.ArenaList.at(0)->result, EBetType::Draw);

    auto war = Read<PlayerWorldWar>(R"({"campId": 3, "rank": {"leader": 1}})");
    EXPECT_EQ(war.rank.leader, 1);

    auto bosses = Read<PlayerWorldBoss>(
        R"({"worldbossList": [{"heroMap": {"c1": 1700000000}, "battleHistory": {"1700000000000": {"damage": 5000000000}}}]})");
    EXPECT_EQ(bosses.WorldBossList.at(0)->battleHistory[1'700'000'000'000].damage, 5'000'000'000);
    EXPECT_EQ(bosses.WorldBossList[0]->heroMap["c1"], 1'700'000'000);
}

TEST(ModeRecords, OpponentsComeWithTheirDefence) {
    auto temple = Read<PlayerTemple>(R"({
        "mana": {"itemId": 140, "amount": 20},
        "matchHistory": {"40001": {"state": 3, "defenseData": {
            "positionsMap": {"1": 0}, "enemyUnitBuff": {"skinBuffMap": {"12": [5]}},
            "enemyBattleUnits": {"heroes": [{"uid": "h1"}], "links": [{"uid": "l1"}], "items": [{"uid": "i1"}]}}}},
        "starMap": {"40001": [true, false, true]}, "banMap": {"40002": 3}})");
    EXPECT_EQ(temple.mana->amount, 20);
    EXPECT_EQ(temple.matchData, nullptr);
    auto& met = *temple.matchHistory[40001];
    EXPECT_EQ(met.state, EPVPMatchState::DefenseWin);
    EXPECT_EQ(met.defenseData->enemyBattleUnits.links.at(0)->uid, "l1");
    EXPECT_EQ(met.defenseData->enemyUnitBuff.skinBuffMap[12], std::vector{5});
    EXPECT_EQ(temple.starMap[40001], (QuestStars{true, false, true}));
    EXPECT_EQ(temple.banMap[40002], EWeapon::Ranged);
}

TEST(ModeRecords, ClansAndFriends) {
    EXPECT_FALSE(Read<PlayerClan>("{}").uid);
    auto clan = Read<PlayerClan>(R"({"uid": "", "permission": 4, "boss": {"totalDamage": 5000000000},
        "info": {"name": "Larks", "weeklyGiftMap": {"ptList": [3]}, "memberList": [{"userid": "u1", "bossDmg": 9}]}})");
    EXPECT_EQ(*clan.uid, "");
    EXPECT_EQ(clan.permission, EClanPosition::Member);
    EXPECT_EQ(clan.boss->totalDamage, 5'000'000'000);
    EXPECT_EQ(clan.info->name, "Larks");
    EXPECT_EQ(clan.info->weeklyGiftMap.ptList, std::vector{3});
    EXPECT_EQ(clan.info->memberList.at(0)->userid, "u1");
    EXPECT_EQ(clan.info->memberList[0]->bossDmg, 9);

    auto social = Read<PlayerSocial>(R"({"receiveGiftMap": {"u2": false}, "friendList": [
        {"userid": "u2", "worldwar": {"campId": 2}, "topDeckMap": {"11_3": {"soldiers": [{"uid": "s1"}]}}}]})");
    EXPECT_FALSE(*social.receiveGiftMap.Find("u2"));
    auto& other = *social.friendList.at(0);
    EXPECT_EQ(other.worldwar.campId, 2);
    EXPECT_EQ(other.topDeckMap["11_3"].soldiers.at(0)->uid, "s1");
}

TEST(ModeRecords, ServerGeneralDataRoundTrips) {
    ServerGeneralData data;
    data.announcement.bannerList = {MakeShared<BannerData>(BannerData{.id = 3, .modifyTime = 90})};
    data.announcement.ReadTimeMap = {{3, 80}};
    data.challengeLeaderboardData[EQuestType::Tower] = {RankData{.name = "Mina"}};
    data.worldwarLeaderboardData[2] = {CampRankData{.leader = 1}};
    data.CdnTime.leaderboard["s1"] = 70;
    data.TempCdnTime = MakeShared<CdnTimeData>();
    auto file = ToJson(data);
    EXPECT_NE(file.find(R"("challengeLeaderboardData":{"Tower":[)"), file.npos) << file;

    ServerGeneralData loaded;
    loaded.announcement.ReadTimeMap = {{3, 75}, {4, 60}};
    FromJson(file, loaded);
    EXPECT_EQ(loaded.announcement.bannerList.at(0)->modifyTime, 90);
    EXPECT_EQ(loaded.announcement.ReadTimeMap[3], 80);
    EXPECT_EQ(loaded.announcement.ReadTimeMap[4], 60) << "marks set since the save are kept";
    EXPECT_EQ(loaded.challengeLeaderboardData[EQuestType::Tower].at(0).name, "Mina");
    EXPECT_EQ(loaded.worldwarLeaderboardData[2].at(0).leader, 1);
    EXPECT_EQ(loaded.CdnTime.leaderboard["s1"], 70);
    EXPECT_EQ(loaded.CdnTime.banner, CdnTimeData::Never);
    EXPECT_EQ(loaded.TempCdnTime, nullptr);
}

TEST(ModeRecords, SharedDataFromAClockThatWasAheadExpire) {
    ServerGeneralData data;
    auto server = MakeShared<CdnTimeData>();
    data.CdnTime.mall = 900;
    data.CdnTime.banner = server->banner = server->mall = 500;
    data.UpdateCDNTime(server);
    EXPECT_TRUE(data.IsMallExpired());
    EXPECT_FALSE(data.IsBannerExpired());
}

TEST(ModeRecords, MonstersAreWrittenUnderOtherKeysThanRead) {
    auto monster = Read<MonsterData>(R"({"id": 7, "hp": 12.5})");
    EXPECT_EQ(ToJson(monster), R"({"battleUnit":7,"battleHp":12.5})");
}

}  // namespace
}  // namespace game
