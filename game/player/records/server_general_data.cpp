#include "game/player/records/server_general_data.h"

#include <algorithm>
#include <filesystem>

#include "framework/core/time/date_time_utils.h"
#include "framework/net/io_utils.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/records/banner_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"

namespace game {

REGISTER(PlayerAnnouncement)
REGISTER(ServerGeneralData)

namespace {

constexpr const char* readTimes = PlayerPrefsKey::BANNER_READ_TIME;

// Data newer than the server's come from a clock that was ahead, and would be kept until that date.
void ForgetLaterThan(const CdnTimeData& server, CdnTimeData& cached) {
    for (auto category : {&CdnTimeData::word_ban, &CdnTimeData::banner, &CdnTimeData::mall, &CdnTimeData::generalData})
        if (cached.*category > server.*category) cached.*category = CdnTimeData::Never;
    for (auto& [id, time] : cached.leaderboard)
        if (auto* theirs = server.leaderboard.Find(id); theirs && time > *theirs) time = CdnTimeData::Never;
}

}  // namespace

PlayerAnnouncement::PlayerAnnouncement(std::vector<Shared<BannerData>> banners) : bannerList(std::move(banners)) {
    if (!Preferences::Has(readTimes)) return;
    try {
        FromJson(Preferences::GetText(readTimes), ReadTimeMap, readTimes);
    } catch (const DataError& e) { LogError(e.what()); }
}

bool PlayerAnnouncement::CheckAllExpireTime() const { return std::ranges::any_of(bannerList, &BannerData::CheckExpireTime); }

std::vector<Shared<BannerData>> PlayerAnnouncement::GetSortedData() const {
    auto shown = bannerList;
    std::erase_if(shown, [](auto& banner) { return banner->type == 4 || banner->CheckExpireTime(); });
    std::ranges::stable_sort(shown, {}, [](auto& banner) { return banner->order; });
    return shown;
}

void PlayerAnnouncement::SaveBannerReadTimeCache() const { Preferences::SetText(readTimes, ToJson(ReadTimeMap, true)); }

Shared<ServerGeneralData> ServerGeneralData::Load() {
    auto empty = [] {
        auto data = MakeShared<ServerGeneralData>();
        data->UpdateBannerData({});
        return data;
    };
    auto data = empty();
    auto text = IOUtils::LoadFile(CACHE_FILE);
    if (!text) return data;
    try {
        ReadJson(*text, CACHE_FILE, rtType, data.get(), nullptr, Nulls::Dropped);
        return data;
    } catch (const DataError& e) {
        LogError(e.what());
        Forget();
        return empty();
    }
}

void ServerGeneralData::Save() const {
    if (TempCdnTime && TempCdnTime->forceUpdate) return;
    try {
        IOUtils::SaveJsonToPersistance(*this, CACHE_FILE);
    } catch (const std::exception& e) { LogError(e.what()); }  // then the next start fetches it again
}

void ServerGeneralData::Forget() {
    std::error_code notThere;
    std::filesystem::remove(IOUtils::GetFullPath(CACHE_FILE), notThere);
}

bool ServerGeneralData::IsLeaderBoardExpired() const {
    auto* theirs = TempCdnTime ? TempCdnTime->leaderboard.Find(ServerAPI::server_id) : nullptr;
    auto* ours = CdnTime.leaderboard.Find(ServerAPI::server_id);
    return !theirs || !ours || *ours < *theirs;
}

void ServerGeneralData::UpdateCDNTime(Shared<CdnTimeData> time) {
    if (time) ForgetLaterThan(*time, CdnTime);
    if (time && time->forceUpdate) Forget();
    TempCdnTime = std::move(time);
}

void ServerGeneralData::ClearLeaderboardCdnTime() {
    CdnTime.leaderboard.clear();
    CdnTime.generalData = CdnTimeData::Never;  // also server-specific
    Save();
}

void ServerGeneralData::ResetLocalizationDataCdnTime() {
    CdnTime.banner = CdnTime.mall = CdnTime.generalData = CdnTimeData::Never;
    Save();
}

void ServerGeneralData::UpdateCollabInfoData(std::vector<Shared<CollabInfoData>> source) {
    collabList = std::move(source);
    Game::UpdateAllCollabNode();
}

void ServerGeneralData::UpdateMallData(std::vector<Shared<MallData>> source) {
    mallData = std::move(source);
    if (Game::PlayerData()) Game::PromptMallFreeProductGroup.UpdateAllNodes(true);
}

void ServerGeneralData::UpdateOwnRanks() {
    auto& player = Game::PlayerData();
    if (!player || !player->records) return;
    for (auto& [type, board] : challengeLeaderboardData) {
        auto own = std::ranges::find(board, player->userId, &RankData::userId);
        auto* record = player->records->questScoreMap.Find(type);
        if (record && own != board.end()) (*record)["rank"] = own->rank;
    }
    if (!player->worldboss) return;
    for (auto& boss : player->worldboss->WorldBossList) {
        auto* board = worldbossLeaderboardData.Find(boss->groupId);
        if (board && boss->totalDamage <= 0) UpdateOwnRow(*board, 0);
    }
}

int ServerGeneralData::GetCurrentWarId() const {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    auto war = std::ranges::find_if(warList, [&](auto& w) { return w->start_time < now && now < w->end_time; });
    return war == warList.end() ? -1 : (*war)->id;
}

}  // namespace game
