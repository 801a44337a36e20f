#include "game/shell/facade/game_timers.h"

#include "framework/core/scene/scene_manager.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/core/time/timers.h"
#include "framework/net/auth_user.h"
#include "framework/net/background_requests.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/maps/map_utils.h"
#include "game/maps/world/ui_world.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/minigames/burn/ui_chicken_burn.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/player_data.h"
#include "game/player/records/server_general_data.h"
#include "game/server/command.h"
#include "game/server/records/cdn_time_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/social_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/requests/world_war_requests.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/responses/social_responses.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/responses/world_war_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/shell/game_scene.h"
#include "game/shell/per_session.h"
#include "game/shell/player_prefs_key.h"
#include "game/shell/scoped_switches.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/social/friends/ui_friend.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/growth/new_patrol_table.h"
#include "game/ui/quest/entry/ui_quest_info.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

using TimerPtr = Shared<RealTimer>;

std::int64_t Now() { return DateTimeUtils::UtcNowTimestampSync(); }
void LogStart(const char* what, int minutes) {
    LogInfo(Format("Start timer. {0} will be refreshed after <color=red>{1} minutes</color>.", what, minutes));
}

// The player's timers, keyed by role.
class PlayerTimers : public Entity {
public:
    TimerPtr Find(std::string_view role) const {
        auto found = all.find(role);
        return found == all.end() ? nullptr : found->second;
    }
    TimerPtr FindOrAdd(const std::string& role) {
        auto& timer = all[role];
        if (!timer) timer = MakeShared<RealTimer>(role, EUpdateFrequency::PerSecond);
        return timer;
    }
    // Replaces the role's previous timer.
    void Start(const std::string& role, const std::string& key, std::int64_t end, RealTimer::Callback complete = {}) {
        End(role);
        auto timer = MakeShared<RealTimer>(key, EUpdateFrequency::PerSecond);
        all[role] = timer;
        timer->Run(Now(), end);
        timer->AddCompleteEvent(std::move(complete));
    }
    bool End(std::string_view role) {
        auto found = all.find(role);
        if (found == all.end()) return false;
        auto timer = all.extract(found).mapped();
        timer->Remove();
        return true;
    }
    void EndPatrols() {
        for (auto& [role, timer] : std::map(all))
            if (role.starts_with("PATROL")) End(role);
    }
    // Runs on game time. A new timer with the same key would not replace it, so it is removed explicitly.
    void StartArena(AppTimer::Callback complete) {
        EndArena();
        arena = MakeShared<AppTimer>("PVP_REFRESH", EUpdateFrequency::PerSecond, true);
        arena->SetLoop(-1);
        arena->AddCompleteEvent(std::move(complete));
        arena->Run(600);
    }

private:
    void EndArena() {
        if (arena) std::exchange(arena, nullptr)->Remove();
    }
    void Reset() {
        EndArena();
        for (auto& [role, timer] : std::exchange(all, {})) timer->Remove();
        StopRoutines(this);
    }
    std::map<std::string, TimerPtr, std::less<>> all;
    Shared<AppTimer> arena;
    const StaticReset reset{Lifetime::Session, [this] { Reset(); }};
} timers;

constexpr const char *energy = "Energy", *defence = "WorldWarDefence", *mana = "TempleMana", *templeReset = "TEMPLE_RESET",
                     *mail = "REFRESH_MAIL", *social = "REFRESH_SOCIAL", *loginTimerKey = "REFRESH_AUTH_USER_INFO";

constexpr int defenceItem = PlayerItemInventory::WORLD_WAR_DEFENCE;

}  // namespace

TimerPtr GameTimers::EnergyTimer() { return timers.Find(energy); }
TimerPtr GameTimers::WorldWarDefenceTimer() { return timers.Find(defence); }
TimerPtr GameTimers::WorldWarActiveTimer() { return timers.Find("WorldWarActive"); }
TimerPtr GameTimers::TempleManaTimer() { return timers.Find(mana); }
TimerPtr GameTimers::TempleResetTimer() { return timers.Find(templeReset); }
TimerPtr GameTimers::RefreshMailTimer() { return timers.Find(mail); }

namespace {

constexpr auto awaitNewDay = "await new day";
PerSession<bool> isNewDay;  // until its data is requested
PerSession<std::int64_t> loginEnd{std::numeric_limits<std::int64_t>::max()};

Routine RefreshData();
void StartDataRefresh() { StartRoutine(&timers, "refresh data", IfRunning::Replace, StopWhen::Destroyed, RefreshData()); }

}  // namespace

void GameTimers::InitStaticTimers() {
    auto daily = [](const char* key, int hour, ScheduleTimer::Callback complete, int minute = 0) {
        auto timer = MakeShared<ScheduleTimer>(key, EUpdateFrequency::PerSecond);
        timer->RunLocal(hour, minute);
        timer->AddCompleteEvent(std::move(complete));
    };
    // The missions, entries and opponents of the new day. The server begins it at 06:00, by its own clock.
    auto startNewDay = [] {
        isNewDay = true;
        StartDataRefresh();
    };
    daily("NEW_DAY", 6, startNewDay, 1);
    daily("STORY_EVENT_6AM", 6, [] { UIWorld::UpdateEvent = true; });
    daily("STORY_EVENT_6PM", 18, [] { UIWorld::UpdateEvent = true; });
    daily("MART_CHANGE_DATE", 0, [] { UIMart::SetChangeDate(true); });
    timers.StartArena([] {
        auto onRefreshed = [](DGetPvp& arena) {
            if (arena.Succeeded()) LogInfo("Refresh PVP");
        };
        InBackground([&] { ServerAPI::RequestGetPvp({}, onRefreshed); });
    });
}

namespace {

std::string FullKey(int index) { return Format("PATROL_FULL_{0}", index); }
std::string MiddleKey(int index) { return Format("PATROL_MIDDLE_{0}", index); }

TimerPtr RunPatrol(const std::string& key, const PlayerPatrolData& patrol, int minutes) {
    auto timer = timers.FindOrAdd(key);
    if (patrol.patrolTime != 0) timer->Run(patrol.patrolTime, patrol.patrolTime + minutes * 60);
    return timer;
}

}  // namespace

void GameTimers::InitPatrolTimers() {
    timers.EndPatrols();
    for (auto& patrol : Game::PlayerData()->patrols->patrolList) {
        RunTimerFull(*patrol);
        RunTimerMiddle(*patrol);
    }
}

TimerPtr GameTimers::RunTimerFull(const PlayerPatrolData& patrol) {
    auto timer = RunPatrol(FullKey(patrol.index), patrol, GameTable::NewPatrolData(patrol.index)->CollectTimeMax);
    if (patrol.patrolTime != 0)
        timer->AddCompleteEvent({timer.get(), [index = patrol.index] { Game::AddOrUpdatePatrolNode(index); }});
    return timer;
}

TimerPtr GameTimers::RunTimerMiddle(const PlayerPatrolData& patrol) {
    return RunPatrol(MiddleKey(patrol.index), patrol, GameTable::NewPatrolData(patrol.index)->CollectTimeMin);
}

void GameTimers::UpdatePatrolTimer(const PlayerPatrolData& patrol) {
    for (auto& key : {FullKey(patrol.index), MiddleKey(patrol.index)})
        if (auto timer = timers.Find(key)) timer->Remove();
    if (patrol.patrolTime == 0) return;
    RunTimerMiddle(patrol);
    RunTimerFull(patrol);
}

TimerPtr GameTimers::PatrolFullTimer(int index) { return timers.Find(FullKey(index)); }
TimerPtr GameTimers::PatrolMiddleTimer(int index) { return timers.Find(MiddleKey(index)); }

void GameTimers::SetupRefreshMailTimer() {
    timers.Start(mail, mail, Now() + 600, [] {
        if (Game::SceneManager().MainSceneName() != WorldMapSceneArgument::SceneName) return;
        UUpdateMail command;
        command.Type(0);
        auto onRefreshed = [](DUpdateMail& response) {
            if (!response.Succeeded()) {
                SetupRefreshMailTimer();  // a success restarts it when it is merged
                return;
            }
            LogInfo("Refresh Mail By Timer");
            Preferences::SetText(PlayerPrefsKey::MAIL_LAST_UPDATE, std::to_string(Now()));
        };
        InBackground([&] { ServerAPI::RequestUpdateMail(command, onRefreshed); });
    });
    LogStart("MailBox", 10);
}

void GameTimers::SetupRefreshSocialTimer() {
    if (!timers.Find(social)) {
        SetupRefreshSocialTimer(false);
        return;
    }
    Game::UIManager().GetUICanvas<UIFriend>(UIFriend::AssetName,
                                            [](UIFriend& friends) { SetupRefreshSocialTimer(friends.IsWorking()); });
}

namespace {

Routine RefreshSocial(bool isActive) {
    UGetSocial command;
    command.Type("get");
    auto response = co_await InBackground([&] { return ServerAPI::RequestGetSocial.SendAsync(command); });
    if (response && response->Succeeded()) LogInfo("Refresh Social By Timer");
    Game::SetupRefreshSocialTimer(isActive);
}

}  // namespace

void GameTimers::SetupRefreshSocialTimer(bool isActive) {
    int minutes = ToInt(Game::GetParameterTableValue(isActive ? "REFRESH_SOCIAL_ACTIVE" : "REFRESH_SOCIAL_INACTIVE"));
    auto refresh = [isActive] {
        StartRoutine(&timers, "refresh social", IfRunning::Replace, StopWhen::Destroyed, RefreshSocial(isActive));
    };
    timers.Start(social, social, Now() + minutes * 60, {&timers, refresh});
    LogStart("PlayerSocial", minutes);
}

namespace {

// From the pre-battle screen, or a mini-game's start command, until the screens that led to the fight or game are open again.
bool IsInQuest() {
    auto& scenes = Game::SceneManager();
    auto& screens = Game::UIManager();
    auto& scene = scenes.MainSceneName();
    bool isOnMap = scene == WorldMapSceneArgument::SceneName || scene == WorldWarSceneArgument::SceneName ||
                   scene == EnumUtils::Description(EGameScene::AreaMapScene);
    if (!isOnMap || Game::IsLoadingScene() || !scenes.SceneArgument()->UiCommands.empty() || IsReplayingUiCommands()) return true;
    bool isConnecting = UIRoot::Instance()->Connecting().GetObject().IsActive() && !FindRoutine(&timers, awaitNewDay).Alive();
    if (screens.IsUiLoading() || isConnecting) return true;
    auto& root = screens.RootTransform().GetObject();
    auto* burn = root.GetInChildren<UIChickenBurn>(false);  // it is played on its own screen
    return (burn && burn->IsInGame()) || root.GetInChildren<UIQuestInfo>(false);
}

// Blocks input, because the screens still offer what the server would refuse.
Routine AwaitNewDay() {
    constexpr double longestWait = 20;
    ScopedConnecting indicator;
    co_await RealSeconds(longestWait);
}

template <class D> PendingResponse<D> LookUpInBackground(void (*request)(Action<D*>)) {
    return InBackground([=] { return PendingResponse<D>(request); });
}

Routine LookUpOffers() {
    co_await LookUpInBackground(&ServerAPI::RequestCheckCdnTime);
    if (Game::ServerGeneralData()->IsMallExpired()) co_await LookUpInBackground(&ServerAPI::RequestGetMall);
    if (Game::ServerGeneralData()->IsGeneralExpired()) co_await LookUpInBackground(&ServerAPI::RequestGetGeneralData);
}

// Events, the world war and the shop's offers begin and end with a day. They are fetched before the player's data, because
// that is what updates screens and red dots. A server that does not respond delays the data for some seconds only.
Routine RefreshOffers() {
    constexpr int longestWait = 10;
    // After a long sleep the login has expired too, and the new one starts the refresh again.
    co_await Until([end = Now() + longestWait] { return Now() < *loginEnd || Now() >= end; });
    auto lookups = StartRoutine(&timers, "look up offers", IfRunning::Replace, StopWhen::Destroyed, LookUpOffers());
    co_await Until([=, end = Now() + longestWait] { return !lookups.Alive() || Now() >= end; });
}

// A quest ends with the data with which it was started: a new day brings other opponents, matches and counts.
Routine RefreshData() {
    constexpr double retryInterval = 5;
    while (!ServerAPI::userId.empty()) {
        co_await Until([] { return !IsInQuest(); });
        if (std::exchange(*isNewDay, false))
            StartRoutine(&timers, awaitNewDay, IfRunning::Replace, StopWhen::Destroyed, AwaitNewDay());
        co_await RefreshOffers();
        co_await Until([] { return !IsInQuest(); });  // input is blocked only when a day begins
        UGetUserData command;
        command.UserId(ServerAPI::userId);
        command.logParams(Game::EventLogProcessor().GetLogParamForServer(""));
        auto response = co_await InBackground([&] { return ServerAPI::RequestGetUserData.SendAsync(command); });
        if (response && response->Succeeded()) break;
        co_await RealSeconds(retryInterval);
    }
    StopRoutines(&timers, awaitNewDay);
    if (Game::SceneManager().MainSceneName() == WorldWarSceneArgument::SceneName)
        co_await InBackground([] { return ServerAPI::RequestGetWarDetail.SendAsync({}); });
}

void RefreshLogin() {
    auto onRefreshed = [](const AuthUserInfo& info) {
        if (info.status != 200) return;
        LogInfo("Refresh AuthUserInfo Successed.");
        StartDataRefresh();
    };
    InBackground([&] { ServerAPI::RequestRefresh(onRefreshed); });
}

}  // namespace

void GameTimers::SetupRefreshAuthTimer(const AuthUserInfo& info) {
    // Some servers send the token's lifetime, others its expiry time.
    constexpr std::int64_t longestSpan = 999'999'999;
    bool isSpan = info.expires_in > 0 && info.expires_in <= longestSpan;
    auto end = isSpan ? Now() + info.expires_in : info.expires_in;
    *loginEnd = end;
    timers.Start(loginTimerKey, loginTimerKey, end, &RefreshLogin);
    LogInfo(
        Format("Start timer. AuthUserInfo will be refreshed at <color=red>{0}</color>.", DateTimeUtils::ToLocalTimeString(end)));
}

// Regenerating resources: each timer adds one step until the amount is full. The next response corrects it.

namespace {

// Removes the previous step's timer, if it is still running.
void EndStep(const char* role, EUIEvent ended) {
    if (!timers.End(role)) return;
    Game::EventManager().SendEvent(ended);
    LogInfo(Format("Remove {0}Timer", role));
}

// Calls back with the number of steps that are over: several if the device has slept. The last one ends at "full".
void StartStep(const char* role, std::int64_t end, std::int64_t full, double period, void (*complete)(std::int64_t steps),
               EUIEvent started) {
    auto onComplete = [=] {
        double late = double(std::min(Now(), full) - end);
        complete(late > 0 && period > 0 ? 1 + std::int64_t(late / period) : 1);
    };
    timers.Start(role, role + std::to_string(end), end, {&timers, onComplete});
    Game::EventManager().SendEvent(started);
}

// Seconds until the next step, given that the last one ends at "full".
double NextStep(std::int64_t full, double period) {
    double left = double(full - Now()), rest = period > 0 ? std::fmod(left, period) : left;
    return rest == 0 ? period : rest;
}

// The player's first item with that field value, or null.
template <class T> Shared<PlayerItemData> FindItem(T PlayerItemData::* field, const T& value) {
    auto& items = Game::PlayerData()->items->itemList;
    auto found = std::ranges::find(items, value, [&](auto& item) { return (*item).*field; });
    return found == items.end() ? nullptr : *found;
}

void Grow(PlayerItemData& item, std::int64_t by) {
    item.amount += by;
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateItem, Game::PlayerData()->items->itemList);
}

void EnergyTimerComplete(std::int64_t steps) {
    auto item = FindItem(&PlayerItemData::uid, std::string(PlayerItemInventory::ENERGY_KEY));
    if (!item) return;
    Grow(*item, steps * std::int64_t(RoundHalfEven(Game::GetParameterTableValue("AP_RECOVER_VALUE"))));
    if (Now() < item->fullTime) Game::RefreshEnergyTimer(item->fullTime);
    else timers.End(energy);
}

void WorldWarItemTimerComplete(std::int64_t steps) {
    auto item = FindItem(&PlayerItemData::itemId, defenceItem);
    if (!item) return;
    Grow(*item, steps);
    if (Now() < item->fullTime) Game::RefreshWorldWarItemTimer(item->fullTime, defenceItem);
    else timers.End(defence);
}

void TempleManaTimerComplete(std::int64_t steps) {
    auto temple = Game::PlayerData()->temple;
    auto item = temple ? temple->mana : nullptr;
    auto row = item ? GameTable::Item->Find(item->itemId) : nullptr;
    if (!row) return;
    auto gain = std::int64_t(RoundHalfEven(Game::GetParameterTableValue("TEAMPLE_RECOVERY_HOURLY")));
    item->amount = std::min<std::int64_t>(item->amount + steps * gain, row->Limit);
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateTemple);
    if (Now() < item->fullTime) Game::RefreshTempleManaTimer(item->fullTime);
    else timers.End(mana);
}

}  // namespace

void GameTimers::RefreshEnergyTimer(std::int64_t full) {
    LogInfo(Format("RefreshEnergyTimer fullTimestamp: {0}", DateTimeUtils::ToLocalTimeString(full)));
    EndStep(energy, EUIEvent::EnergyTimerEnd);
    if (Now() >= full) return;
    double period = double(Game::GetParameterTableValue("AP_RECOVER_OFTEN")) * 60;
    StartStep(energy, Now() + std::int64_t(RoundHalfEven(NextStep(full, period))), full, period, &EnergyTimerComplete,
              EUIEvent::EnergyTimerStart);
}

void GameTimers::RefreshWorldWarItemTimer(std::int64_t full, int itemId) {
    LogInfo(Format("RefreshWorldWarItemTimer fullTimestamp: {0}", DateTimeUtils::ToLocalTimeString(full)));
    if (itemId != defenceItem) return;
    EndStep(defence, EUIEvent::WorldWarBattleTimerEnd);
    if (Now() >= full) return;
    double period = ToInt(Game::GetParameterTableValue("WAR_ITEM_RECOVERY")) * 3600;
    StartStep(defence, Now() + std::int64_t(NextStep(full, period)), full, period, &WorldWarItemTimerComplete,
              EUIEvent::WorldWarBattleTimerStart);
}

void GameTimers::RefreshTempleManaTimer(std::int64_t full) {
    LogInfo(Format("RefreshTempleManaTimer fullTimestamp: {0}", DateTimeUtils::ToLocalTimeString(full)));
    EndStep(mana, EUIEvent::TempleManaTimerEnd);
    if (Now() >= full) return;
    int hourly = ToInt(Game::GetParameterTableValue("TEAMPLE_RECOVERY_HOURLY"));
    int step = hourly > 0 ? 3600 / hourly : 0;
    auto& item = Game::PlayerData()->temple->mana;
    auto shifted = item && step == (full - item->diffTime) % 3600 ? full + 3600 - step : full;
    StartStep(mana, Now() + std::int64_t(RoundHalfEven(NextStep(shifted, 3600))), full, 3600, &TempleManaTimerComplete,
              EUIEvent::TempleManaTimerStart);
}

void GameTimers::SetupTempleResetTimer() { timers.Start(templeReset, templeReset, Game::PlayerData()->temple->deadlineTime); }

}  // namespace game
