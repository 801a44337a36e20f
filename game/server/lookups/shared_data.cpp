// Data shared by all players: fetched when the server has a newer version, and cached in a file.
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/player/records/server_general_data.h"
#include "game/server/lookups/lookup.h"
#include "game/server/records/banner_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/records/word_ban_list.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/scoped_switches.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/net/url.h"

namespace game {
namespace {

ServerGeneralData& General() { return *Game::ServerGeneralData(); }

// The server's timestamp in the query bypasses stale HTTP caches.
std::string Time(std::int64_t time) { return "?time=" + std::to_string(time); }
std::string Time(ServerGeneralData::Category category) {
    auto& newest = General().TempCdnTime;
    return Time(newest ? newest.get()->*category : 0);
}

template <class D> void Fetch(const char* name, NetStatus server, const std::string& path, const Action<D*>& callback,
                              void (*keep)(D&), std::string_view successLog = "[Server CDN] [{0}] SUCCESS") {
    Ask<D>({server, path}, [=](D& response) {
        if (EndExpiredLogin(response.ReturnCode())) return;
        if (LogRefusal(name, response)) {
            callback(nullptr);
            return;
        }
        keep(response);
        callback(&response);
        LogInfo(Format(successLog, name));
    });
}

}  // namespace

void ServerAPI::RequestCheckCdnTime(Action<DCheckTime*> callback) {
    Fetch<DCheckTime>(
        "RequestCheckCdnTime", NetStatus::GAME, "checkTime", callback,
        [](auto& response) { General().UpdateCDNTime(response.time); }, "SUCCESS");
}

void ServerAPI::RequestForbiddenWords(Action<DWordBanList*> callback) {
    Fetch<DWordBanList>("RequestForbiddenWords", NetStatus::GAME, "wordban" + Time(&CdnTimeData::word_ban), callback,
                        [](auto& response) {
                            General().ForbiddenWords = response.ForbiddenWords;
                            General().UpdateWordBanCdnTime();
                        });
}

void ServerAPI::RequestGetMall(Action<DMallList*> callback) {
    auto path = "mall/1/" + EscapeUrl(language()) + Time(&CdnTimeData::mall);
    Fetch<DMallList>("RequestGetMall", NetStatus::GAME, path, callback, [](auto& response) {
        General().gachaData = response.gachaList;
        General().UpdateMallData(response.mallList);
        General().contractList = response.contractList;
        General().UpdateMallCdnTime();
    });
}

void ServerAPI::RequestGetBanner(Action<DBannerList*> callback) {
    auto path = "banner/" + EscapeUrl(language()) + Time(&CdnTimeData::banner);
    Fetch<DBannerList>("RequestGetBanner", NetStatus::GAME, path, callback, [](auto& response) {
        General().UpdateBannerData(response.Banners);
        General().UpdateBannerCdnTime();
    });
}

void ServerAPI::RequestGetGeneralData(Action<DGeneralData*> callback) {
    auto path = "generalData/" + EscapeUrl(server_id) + "/" + EscapeUrl(language()) + Time(&CdnTimeData::generalData);
    Fetch<DGeneralData>("RequestGetGeneralData", NetStatus::GAME, path, callback, [](auto& response) {
        if (response.passInfoList) General().eventPassInfoData = *response.passInfoList;
        if (response.collabInfoList) General().UpdateCollabInfoData(*response.collabInfoList);
        if (response.warList) General().warList = *response.warList;
        if (response.loading) General().loadingInfoData = *response.loading;
        General().UpdateGeneralCdnTime();
    });
}

void ServerAPI::RequestGetLeaderboard(Action<DLeaderboardMap*> callback) {
    auto& newest = General().TempCdnTime;
    auto* time = newest ? newest->leaderboard.Find(server_id) : nullptr;
    auto path = "leaderboard/" + EscapeUrl(server_id) + Time(time ? *time : 0);
    Fetch<DLeaderboardMap>("RequestGetLeaderboard", NetStatus::GAME_BASE, path, callback, [](auto& response) {
        General().corpsLeaderboardData = response.corpsLeaderboard;
        General().challengeLeaderboardData = response.challengeLeaderboard;
        General().worldbossLeaderboardData = response.worldbossLeaderboard;
        General().worldwarLeaderboardData = response.worldwarLeaderboard;
        General().clanLeaderboardData = response.clanLeaderboard;
        General().UpdateOwnRanks();
        General().UpdateLeaderboardCdnTime();
    });
}

void ServerAPI::RequestGetNewbie(Action<DNewbieList&> callback) {
    Ask<DNewbieList>({NetStatus::GAME, "newbie"}, [=](DNewbieList& response) {
        if (!EndExpiredLogin(response.ReturnCode()) && !LogRefusal("RequestGetNewbie", response)) callback(response);
    });
}

void ServerAPI::RequestBattleDemo(Action<DBattleDemo*> callback) {
    auto connecting = MakeShared<ScopedConnecting>();
    Ask<DBattleDemo>({NetStatus::GAME, "battleDemo"}, [=](DBattleDemo& response) {
        connecting->Release();
        if (EndExpiredLogin(response.ReturnCode())) return;
        if (LogRefusal("RequestBattleDemo", response) || !response.user) {
            callback(nullptr);
            return;
        }
        response.user->OnParsed();
        response.user->StartTimers();
        Game::AssignPlayerData(response.user);
        callback(&response);
    });
}

}  // namespace game
