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
    PlayerAnnouncement() = default;
    explicit PlayerAnnouncement(std::vector<Shared<BannerData>> banners);  // read as far as this device knows

    std::vector<Shared<BannerData>> bannerList;
    OrderedMap<int, std::int64_t> ReadTimeMap;  // which version of each banner the player has read
    FIELDS(bannerList, (ReadTimeMap, InPlace))

    bool CheckAllExpireTime() const;                                 // the time of any is over
    std::vector<Shared<BannerData>> GetSortedData() const;  // those to show, in order
    void SaveBannerReadTimeCache() const;
};

struct ServerGeneralData {
    static constexpr const char* CACHE_FILE = "ServerCdnCache.Cache";
    using Category = std::int64_t CdnTimeData::*;

    PlayerAnnouncement announcement;
    std::vector<Shared<PassInfoData>> eventPassInfoData;
    std::vector<Shared<CollabInfoData>> collabList;
    std::vector<Shared<MallData>> mallData;
    std::vector<Shared<GachaData>> gachaData;
    std::vector<Shared<MallData>> contractList;
    PVPLeaderboardData pvpLeaderboardData;
    std::vector<RankData> corpsLeaderboardData;
    OrderedMap<EQuestType, std::vector<RankData>> challengeLeaderboardData;
    OrderedMap<int, std::vector<RankData>> worldbossLeaderboardData;     // by group of bosses
    OrderedMap<int, std::vector<CampRankData>> worldwarLeaderboardData;  // by camp
    OrderedMap<int, std::vector<ClanRankData>> clanLeaderboardData;      // the two ladders, 1 and 2
    std::vector<Shared<WorldWarInfo>> warList;
    OrderedMap<int, std::vector<std::string>> ForbiddenWords;  // by level
    std::vector<Shared<LoadingData>> loadingInfoData;
    CdnTimeData CdnTime;                       // of what is held
    Shared<CdnTimeData> TempCdnTime;  // of what the server has, none until it has answered
    FIELDS(announcement, eventPassInfoData, collabList, mallData, gachaData, contractList, pvpLeaderboardData,
           corpsLeaderboardData, challengeLeaderboardData, worldbossLeaderboardData, worldwarLeaderboardData, clanLeaderboardData,
           warList, ForbiddenWords, loadingInfoData, CdnTime, (TempCdnTime, Local))

    static Shared<ServerGeneralData> Load();  // from its file, or empty
    void Save() const;                                 // not if the server wants the next start to fetch everything

    // Whether the server has newer. As long as nobody has asked it, it may have.
    bool IsWordBanExpired() const { return IsExpired(&CdnTimeData::word_ban); }
    bool IsBannerExpired() const { return IsExpired(&CdnTimeData::banner); }
    bool IsMallExpired() const { return IsExpired(&CdnTimeData::mall); }
    bool IsGeneralExpired() const { return IsExpired(&CdnTimeData::generalData); }
    bool IsLeaderBoardExpired() const;  // of the chosen server

    void UpdateCDNTime(Shared<CdnTimeData> time);
    void KeepAsNew(Category category);  // it has come: it is as new as the server's, and saved
    void KeepLeaderboardsAsNew();
    // The next server is asked for its own.
    void ClearLeaderboardCdnTime();
    // The next start asks for all that is in the player's language.
    void ResetLocalizationDataCdnTime();

    void UpdateBannerData(std::vector<Shared<BannerData>> source) {
        announcement = PlayerAnnouncement(std::move(source));
    }
    void UpdateCollabInfoData(std::vector<Shared<CollabInfoData>> source);
    void UpdateMallData(std::vector<Shared<MallData>> source);
    void UpdatePVPLeaderboard(std::vector<Shared<PVPTopData>> top1, std::vector<Shared<PVPTopData>> top2) {
        pvpLeaderboardData = {std::move(top1), std::move(top2)};
    }

    int GetCurrentWarId() const;  // -1 if there is none

private:
    static void Forget();
    bool IsExpired(Category category) const { return !TempCdnTime || CdnTime.*category < TempCdnTime.get()->*category; }
};

}  // namespace game
