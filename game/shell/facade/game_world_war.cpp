#include "game/shell/facade/game_world_war.h"

#include "framework/core/scene/scene_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "game/competitive/war/ui_world_war_lobby.h"
#include "game/competitive/war_boards/ui_worldwar_playerinfo.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_map/grid.h"
#include "game/competitive/war_map/world_war_camera.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/competitive/war_windows/ui_world_war_tile_details.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/general_data.h"
#include "game/server/responses/world_war_responses.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/tables/tokens.h"
#include "game/ui/open_screen.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"
#include "runtime/object/transform.h"

namespace game {
namespace {

PerSession<OrderedMap<int, int>> livingBosses;
PerSession<Action<>> requestDetail;

TimeSpan HoursOf(const char* parameter) { return TimeSpan::Hours(ToInt(Game::GetParameterTableValue(parameter))); }

TimeSpan TimeOfDay(std::string_view text) {  // "20:00" or "20:00:00"
    TimeSpan time;
    double unit = 3600;
    for (int number : ParseIntegers(text)) {
        time = time + TimeSpan::Seconds(number * unit);
        unit /= 60;
    }
    return time;
}

bool IsOpenNow(const WorldWarInfo& war) {
    auto now = DateTimeUtils::NowSync();
    for (auto& [day, hours] : war.weekdayDic) {
        if (day != now.Weekday() && !(day == 7 && now.Weekday() == 0)) continue;  // both are Sunday
        try {
            if (now.TimeOfDay() >= TimeOfDay(hours.startAt) && now.TimeOfDay() < TimeOfDay(hours.endAt)) return true;
        } catch (const DataError& e) { LogError(Format("world war {0}, day {1}: {2}", war.id, day, e.what())); }
    }
    return false;
}

// The message id of the reason why the war is closed; null if it is open.
const char* Refusal() {
    auto& general = Game::ServerGeneralData();
    auto& war = Game::WorldWarData().curWorldWarInfo;
    war = general && !general->warList.empty() ? general->warList.front() : nullptr;
    if (!war) return "2490";             // "Nothing is happening here at the moment"
    if (!IsOpenNow(*war)) return "340";  // "The world war is closed at this hour"
    auto time = DateTimeUtils::NowSync().TimeOfDay();
    bool rests = time >= HoursOf("WORLDWAR_MAINTAINSTART") && time < HoursOf("WORLDWAR_MAINTAINEND");
    return rests ? "2489" : nullptr;  // "The world war is paused for its daily maintenance"
}

void LookAt(const WorldWarTile& tile) {
    auto* camera = WorldWarCamera::Instance.get();
    if (!camera) return;
    Vector3 away = camera->IsFar ? Vector3(0, 16.4f, -14.008f) : Vector3(0, 9.4f, -8.008f);
    camera->GetTransform().SetLocalPosition(tile.GetTransform().Position() + away);
    camera->FixSelfPos();
}

void ShowTile(int key, const Ref<WorldWarTile>& tile, int type, EWorldWar_TagType tag, const DGetTile& state) {
    auto& grid = *Grid::Instance();
    grid.ShowModelPreview(*tile);
    auto& player = Game::PlayerData()->worldwar;
    bool invadeable = player && grid.IsInvadeAble(*tile, EWorldWar_Camp(player->campId));
    auto openDetails = [=](EWorldWar_TagType tag, Action<> onClosed) {
        WithScreen<UIWorldWarTileDetails>([=](UIWorldWarTileDetails& details) {
            details.Init(Game::WorldWarData().tileMapCache.Find(key), *tile, state, invadeable, tag);
            details.Open(onClosed);
        });
    };
    Action<> backToLobby(
        tile.get(), [=] { WithScreen<UIWorldWarLobby>([=](UIWorldWarLobby& lobby) { lobby.ForceOpenTileView(*tile, true); }); });
    if (type == 1) openDetails(tag, backToLobby);
    if (type == 2) {
        WithScreen<UIWorldwarPlayerinfo>([=](UIWorldwarPlayerinfo& caller) { caller.CloseAction = backToLobby; });
        openDetails(EWorldWar_TagType::None, {});
    }
    LookAt(*tile);
}

}  // namespace

bool GameWorldWar::CheckWorldWarCanPlay(bool showMessage) {
    auto* refusal = Refusal();
    if (refusal && showMessage) Game::ShowMessageBox(refusal, {});
    return !refusal;
}

void GameWorldWar::CheckWorldWarTime() {
    auto& scene = Game::SceneManager().MainSceneName();
    if (scene != WorldWarSceneArgument::SceneName && CheckWorldWarCanPlay(true))
        Game::LoadScene(MakeShared<WorldWarSceneArgument>(scene));
}

// From the end of the maintenance on one weekday to the beginning of that on the next.
bool GameWorldWar::CheckChangeGuildTimeZone() {
    auto now = DateTimeUtils::NowSync();
    int weekday = ToInt(Game::GetParameterTableValue("WAR_CHANGE_GUILD_WEEKDAY"));
    auto day = now.Date() + TimeSpan::Days(weekday - now.Weekday());
    auto isOpen = [&](DateTime day) {
        return now > day + HoursOf("WORLDWAR_MAINTAINEND") && now < day + TimeSpan::Days(1) + HoursOf("WORLDWAR_MAINTAINSTART");
    };
    return isOpen(day) || isOpen(day - TimeSpan::Days(7));  // on Sunday, the previous Saturday's window may still be open
}

std::string GameWorldWar::GetWorldWarNumberShort(std::int64_t num) {
    if (num < 100000) return std::to_string(num);
    if (num < 100000000) return Format("{0}K{1}", num / 1000, num % 1000);
    return Format("{0}M{1}", num / 1000000, num % 1000000);
}

void GameWorldWar::GoToTile(int key, int type, EWorldWar_TagType tagType) {
    auto* grid = Grid::Instance();
    auto* found = grid ? grid->worldwarTileList.Find(key) : nullptr;
    if (!found || !*found) {
        LogError(Format("the map has no tile {0}", key));
        return;
    }
    auto tile = *found;
    tile->RequestState({tile.get(), [=](const DGetTile& state) { ShowTile(key, tile, type, tagType, state); }});
}

const Action<>& GameWorldWar::RequestWorldWarDetail() { return *requestDetail; }
void GameWorldWar::SetRequestWorldWarDetail(Action<> action) { requestDetail = std::move(action); }

const OrderedMap<int, int>& GameWorldWar::LivingWorldBosses() { return *livingBosses; }

void GameWorldWar::CheckLivingWorldBoss() {
    livingBosses->clear();
    auto& bosses = Game::PlayerData()->worldboss;
    if (!bosses) return;
    for (auto& boss : bosses->WorldBossList) {
        auto quest = GameTable::Quest->Find(boss->groupId * 100 + 1);
        (*livingBosses)[boss->groupId] = quest && Game::HasQuestClear(quest->RequiredQuest);
    }
}

bool GameWorldWar::CheckWorldBossRemainTime() {
    auto time = DateTimeUtils::NowSync().TimeOfDay();
    auto start = HoursOf("WORLDBOSS_MAINTAINSTART"), end = HoursOf("WORLDBOSS_MAINTAINEND");
    if (time < start || time > end) return false;
    // "World bosses rest from {0}:00 to {1}:00"
    Game::ShowMessageBox("2782", {}, int(start.TotalHours()), int(end.TotalHours()));
    return true;
}

}  // namespace game
