// What is the same for all players of a server. Kept in a file, and asked for again only when the server has newer.
#pragma once
#include "game/player/records/contests/pvp_leaderboard_data.h"
#include "game/server/records/cdn_time_data.h"
#include "game/server/records/rank_data.h"

namespace game {

struct BannerData;
struct CollabInfoData;
struct GachaData;
struct LoadingData;
struct MallData;
struct PassInfoData;
struct WorldWarInfo;

struct PlayerAnnouncement {
    std::vector<std::shared_ptr<BannerData>> bannerList;
    OrderedMap<int, std::int64_t> ReadTimeMap;  // which version of each banner the player has read
    FIELDS(bannerList, (ReadTimeMap, InPlace))
};

struct ServerGeneralData {
    PlayerAnnouncement announcement;
    std::vector<std::shared_ptr<PassInfoData>> eventPassInfoData;
    std::vector<std::shared_ptr<CollabInfoData>> collabList;
    std::vector<std::shared_ptr<MallData>> mallData;
    std::vector<std::shared_ptr<GachaData>> gachaData;
    std::vector<std::shared_ptr<MallData>> contractList;
    PVPLeaderboardData pvpLeaderboardData;
    std::vector<RankData> corpsLeaderboardData;
    OrderedMap<EQuestType, std::vector<RankData>> challengeLeaderboardData;
    OrderedMap<int, std::vector<RankData>> worldbossLeaderboardData;     // by group of bosses
    OrderedMap<int, std::vector<CampRankData>> worldwarLeaderboardData;  // by camp
    OrderedMap<int, std::vector<ClanRankData>> clanLeaderboardData;      // the two ladders, 1 and 2
    std::vector<std::shared_ptr<WorldWarInfo>> warList;
    OrderedMap<int, std::vector<std::string>> ForbiddenWords;  // by level
    std::vector<std::shared_ptr<LoadingData>> loadingInfoData;
    CdnTimeData CdnTime;                       // of what is held
    std::shared_ptr<CdnTimeData> TempCdnTime;  // of what the server has, none until it has answered
    FIELDS(announcement, eventPassInfoData, collabList, mallData, gachaData, contractList, pvpLeaderboardData,
           corpsLeaderboardData, challengeLeaderboardData, worldbossLeaderboardData, worldwarLeaderboardData, clanLeaderboardData,
           warList, ForbiddenWords, loadingInfoData, CdnTime, (TempCdnTime, Local))
};

}  // namespace game
