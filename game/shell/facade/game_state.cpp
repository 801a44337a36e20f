#include "game/shell/facade/game_state.h"

#include "framework/net/auth_user.h"
#include "framework/net/io_utils.h"
#include "game/competitive/game_world_war_data.h"
#include "game/platform/event_log.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_record_cache.h"
#include "game/player/records/player_unlock.h"
#include "game/player/records/server_general_data.h"
#include "game/server/chat/chat_manager.h"
#include "game/shell/game_settings.h"
#include "game/shell/per_session.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/battle/battle_unit_table.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

PerSession<std::shared_ptr<AuthUserInfo>> login;
PerSession<std::shared_ptr<PlayerData>> player;
PerSession<std::shared_ptr<PlayerRecordCache>> recordCache;
PerSession<std::shared_ptr<PlayerUnlock>> unlock;
PerSession<std::shared_ptr<PromptCache>> promptCache;
PerSession<std::shared_ptr<ServerGeneralData>> generalData;
PerSession<std::shared_ptr<WorldWarOverviewData>> warOverview;
PerSession<GameWorldWarData> warData;

}  // namespace

GameSettings& GameState::Settings() {
    static GameSettings settings;
    return settings;
}

const std::shared_ptr<Norvane::AuthUserInfo>& GameState::AuthUserInfo() { return *login; }
const std::shared_ptr<game::PlayerData>& GameState::PlayerData() { return *player; }
const std::shared_ptr<game::PlayerRecordCache>& GameState::PlayerRecordCache() { return *recordCache; }
const std::shared_ptr<game::PlayerUnlock>& GameState::PlayerUnlock() { return *unlock; }
const std::shared_ptr<game::PromptCache>& GameState::PromptCache() { return *promptCache; }
const std::shared_ptr<game::ServerGeneralData>& GameState::ServerGeneralData() { return *generalData; }
const std::shared_ptr<game::WorldWarOverviewData>& GameState::WorldWarOverview() { return *warOverview; }
GameWorldWarData& GameState::WorldWarData() { return *warData; }

void GameState::UpdateAuthData(const Norvane::AuthUserInfo& source) { login = std::make_shared<Norvane::AuthUserInfo>(source); }
void GameState::UpdateBindData(const AuthUserBindInfo& source) { (*login)->bind = source; }
void GameState::AssignPlayerData(std::shared_ptr<game::PlayerData> source) { player = std::move(source); }

void GameState::InitServerData() {
    generalData = game::ServerGeneralData::Load();
    warOverview = std::make_shared<game::WorldWarOverviewData>();
}

void GameState::SaveCacheData() {
    if (!*player) return;
    if (*promptCache) IOUtils::SaveJsonToPersistance(**promptCache, PromptCache::FileOf((*player)->userId));
    if (*generalData) (*generalData)->announcement.SaveBannerReadTimeCache();
    if ((*player)->chickenRacing) PlayerChickenRacing::SavePlayerChickenRacingCache();
    if (ChatManager::CheckExist()) ChatManager::instance().SaveChatCache();
}

void GameState::ClearData() { SessionValue::ResetAll(); }

void GameState::CheckCardDataForLoginEffect() {
    auto golden = std::ranges::count_if(PlayerData()->cards->cardList, [](auto& card) {
        auto& unit = *card->UnitData();
        return unit.IsHero() && unit.Quality == EQualityColor::Golden && unit.Star == BattleUnitData::MaxStarCount;
    });
    Preferences::SetInt("LoginRecordHeroSum", int(golden));
}

IEventLogProcessor& GameState::EventLogProcessor() {
    static IEventLogProcessor nobody;
    return IEventLogProcessor::current ? *IEventLogProcessor::current : nobody;
}

}  // namespace game
