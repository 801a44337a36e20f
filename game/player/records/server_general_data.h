// Data shared by all players of a server. Cached in a file and requested again only when the server has a newer version.
#pragma once
#include "game/common.h"
#include "game/player/records/contests/pvp_leaderboard_data.h"
#include "game/server/records/cdn_time_data.h"
#include "game/server/records/rank_data.h"

namespace game {

struct PlayerAnnouncement {
    PlayerAnnouncement() = default;
    explicit PlayerAnnouncement(std::vector<Shared<BannerData>> banners);  // loads the read times from the preferences

    std::vector<Shared<BannerData>> bannerList;
    OrderedMap<int, std::int64_t> ReadTimeMap;  // which version of each banner the player has read
    FIELDS(bannerList, (ReadTimeMap, InPlace))

    bool CheckAllExpireTime() const;                        // true if any banner has expired
    std::vector<Shared<BannerData>> GetSortedData() const;  // visible banners in display order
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
    CdnTimeData CdnTime;              // timestamps of the cached data
    Shared<CdnTimeData> TempCdnTime;  // the server's timestamps; null until received
    FIELDS(announcement, eventPassInfoData, collabList, mallData, gachaData, contractList, pvpLeaderboardData,
           corpsLeaderboardData, challengeLeaderboardData, worldbossLeaderboardData, worldwarLeaderboardData, clanLeaderboardData,
           warList, ForbiddenWords, loadingInfoData, CdnTime, (TempCdnTime, Local))

    static Shared<ServerGeneralData> Load();  // from the cache file, or empty
    void Save() const;                        // skipped if the server demands a full refresh

    // Whether the server has newer data. True until its timestamps are known.
    bool IsWordBanExpired() const { return IsExpired(&CdnTimeData::word_ban); }
    bool IsBannerExpired() const { return IsExpired(&CdnTimeData::banner); }
    bool IsMallExpired() const { return IsExpired(&CdnTimeData::mall); }
    bool IsGeneralExpired() const { return IsExpired(&CdnTimeData::generalData); }
    bool IsLeaderBoardExpired() const;  // for the selected server

    void UpdateCDNTime(Shared<CdnTimeData> time);
    // Each adopts the server's timestamp after its data were stored, and saves everything.
    void UpdateWordBanCdnTime() { UpdateStamp(&CdnTimeData::word_ban); }
    void UpdateBannerCdnTime() { UpdateStamp(&CdnTimeData::banner); }
    void UpdateMallCdnTime() { UpdateStamp(&CdnTimeData::mall); }
    void UpdateGeneralCdnTime() { UpdateStamp(&CdnTimeData::generalData); }
    void UpdateLeaderboardCdnTime() { UpdateStamp(&CdnTimeData::leaderboard); }
    // Forces a refetch after a server change.
    void ClearLeaderboardCdnTime();
    // Forces a refetch of all localized data on the next start.
    void ResetLocalizationDataCdnTime();

    void UpdateBannerData(std::vector<Shared<BannerData>> source) { announcement = PlayerAnnouncement(std::move(source)); }
    void UpdateCollabInfoData(std::vector<Shared<CollabInfoData>> source);
    void UpdateMallData(std::vector<Shared<MallData>> source);
    void UpdatePVPLeaderboard(std::vector<Shared<PVPTopData>> top1, std::vector<Shared<PVPTopData>> top2) {
        pvpLeaderboardData = {std::move(top1), std::move(top2)};
    }
    // The challenge lobby shows the player's ranks without their boards. With a boss's next period, the player leaves its board.
    void UpdateOwnRanks();

    int GetCurrentWarId() const;  // -1 outside a war

private:
    static void Forget();
    template <class Stamp> void UpdateStamp(Stamp CdnTimeData::* category) {
        if (TempCdnTime) CdnTime.*category = TempCdnTime.get()->*category;
        Save();
    }
    bool IsExpired(Category category) const { return !TempCdnTime || CdnTime.*category < TempCdnTime.get()->*category; }
};

}  // namespace game
