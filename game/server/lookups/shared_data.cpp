// What is the same for all players: asked for when the server has newer, and kept in a file.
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
#include "runtime/net/url.h"

namespace game {
namespace {

ServerGeneralData& General() { return *Game::ServerGeneralData(); }

// How new the server's is, so that nobody on the way answers with an older one.
std::string Time(std::int64_t time) { return "?time=" + std::to_string(time); }
std::string Time(ServerGeneralData::Category category) {
    auto& newest = General().TempCdnTime;
    return Time(newest ? newest.get()->*category : 0);
}

template <class D>
void Fetch(const char* name, NetStatus server, const std::string& path, const Action<D*>& callback, void (*keep)(D&)) {
    Ask<D>({server, path}, [=](D& answer) {
        if (IsLoginOver(answer.ReturnCode())) return;
        if (!IsGranted(name, answer)) return callback(nullptr);
        keep(answer);
        callback(&answer);
    });
}

}  // namespace

void ServerAPI::RequestCheckCdnTime(Action<DCheckTime*> callback) {
    Fetch<DCheckTime>("RequestCheckCdnTime", NetStatus::GAME, "checkTime", callback,
                      [](auto& answer) { General().UpdateCDNTime(answer.time); });
}

void ServerAPI::RequestForbiddenWords(Action<DWordBanList*> callback) {
    Fetch<DWordBanList>("RequestForbiddenWords", NetStatus::GAME, "wordban" + Time(&CdnTimeData::word_ban), callback,
                        [](auto& answer) {
                            General().ForbiddenWords = answer.ForbiddenWords;
                            General().KeepAsNew(&CdnTimeData::word_ban);
                        });
}

void ServerAPI::RequestGetMall(Action<DMallList*> callback) {
    auto path = "mall/1/" + EscapeUrl(language()) + Time(&CdnTimeData::mall);
    Fetch<DMallList>("RequestGetMall", NetStatus::GAME, path, callback, [](auto& answer) {
        General().gachaData = answer.gachaList;
        General().UpdateMallData(answer.mallList);
        General().contractList = answer.contractList;
        General().KeepAsNew(&CdnTimeData::mall);
    });
}

void ServerAPI::RequestGetBanner(Action<DBannerList*> callback) {
    auto path = "banner/" + EscapeUrl(language()) + Time(&CdnTimeData::banner);
    Fetch<DBannerList>("RequestGetBanner", NetStatus::GAME, path, callback, [](auto& answer) {
        General().UpdateBannerData(answer.Banners);
        General().KeepAsNew(&CdnTimeData::banner);
    });
}

void ServerAPI::RequestGetGeneralData(Action<DGeneralData*> callback) {
    auto path = "generalData/" + EscapeUrl(server_id) + "/" + EscapeUrl(language()) + Time(&CdnTimeData::generalData);
    Fetch<DGeneralData>("RequestGetGeneralData", NetStatus::GAME, path, callback, [](auto& answer) {
        if (answer.passInfoList) General().eventPassInfoData = *answer.passInfoList;
        if (answer.collabInfoList) General().UpdateCollabInfoData(*answer.collabInfoList);
        if (answer.warList) General().warList = *answer.warList;
        if (answer.loading) General().loadingInfoData = *answer.loading;
        General().KeepAsNew(&CdnTimeData::generalData);
    });
}

void ServerAPI::RequestGetLeaderboard(Action<DLeaderboardMap*> callback) {
    auto& newest = General().TempCdnTime;
    auto* time = newest ? newest->leaderboard.Find(server_id) : nullptr;
    auto path = "leaderboard/" + EscapeUrl(server_id) + Time(time ? *time : 0);
    Fetch<DLeaderboardMap>("RequestGetLeaderboard", NetStatus::GAME_BASE, path, callback, [](auto& answer) {
        General().corpsLeaderboardData = answer.corpsLeaderboard;
        General().challengeLeaderboardData = answer.challengeLeaderboard;
        General().worldbossLeaderboardData = answer.worldbossLeaderboard;
        General().worldwarLeaderboardData = answer.worldwarLeaderboard;
        General().clanLeaderboardData = answer.clanLeaderboard;
        General().KeepLeaderboardsAsNew();
    });
}

void ServerAPI::RequestGetNewbie(Action<DNewbieList&> callback) {
    Ask<DNewbieList>({NetStatus::GAME, "newbie"}, [=](DNewbieList& answer) {
        if (!IsLoginOver(answer.ReturnCode()) && IsGranted("RequestGetNewbie", answer)) callback(answer);
    });
}

void ServerAPI::RequestBattleDemo(Action<DBattleDemo*> callback) {
    Game::Connecting(true);
    Ask<DBattleDemo>({NetStatus::GAME, "battleDemo"}, [=](DBattleDemo& answer) {
        Game::Connecting(false);
        if (IsLoginOver(answer.ReturnCode())) return;
        if (!IsGranted("RequestBattleDemo", answer) || !answer.user) return callback(nullptr);
        answer.user->Derive();
        Game::AssignPlayerData(answer.user);
        callback(&answer);
    });
}

}  // namespace game
