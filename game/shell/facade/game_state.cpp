/*
 * Holds the state of one login session and rebuilds what depends on the player whenever a new one
 * arrives. UpdatePlayerData stores the player first, then refreshes the caches, unlocks, buffs,
 * card power, prompt nodes and timers, and finally sends the events that let listeners read the
 * result. The record, unlock and prompt caches are created once and outlive later player updates.
 * SaveCacheData writes the local caches to disk and needs the player's id, so it has to run before
 * ClearData ends the session.
 */
#include "game/shell/facade/game_state.h"

#include "framework/net/auth_user.h"
#include "framework/net/io_utils.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_record_cache.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/player/records/server_general_data.h"
#include "game/player/stats/player_buff_caculator.h"
#include "game/server/chat/chat_manager.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/shell/per_session.h"
#include "game/shell/player_prefs_key.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/battle/battle_unit_table.h"
#include "runtime/base/log.h"
#include "runtime/files/preferences.h"
#include "runtime/files/saved_file.h"

namespace game {
namespace {

// These are empty until the matching update or init call fills them, and ClearData ends them
// together with the other values of session lifetime.
PerSession<Shared<AuthUserInfo>> authUserInfo;
PerSession<Shared<PlayerData>> playerData;
PerSession<Shared<PlayerRecordCache>> playerRecordCache;
PerSession<Shared<PlayerUnlock>> playerUnlock;
PerSession<Shared<PromptCache>> promptCache;
PerSession<Shared<ServerGeneralData>> serverGeneralData;
PerSession<Shared<WorldWarOverviewData>> worldWarOverview;
PerSession<GameWorldWarData> worldWarData;

}  // namespace

GameSettings& GameState::Settings() { return GameSettings::Instance(); }

const Shared<Norvane::AuthUserInfo>& GameState::AuthUserInfo() { return *authUserInfo; }
// Copying the returned pointer keeps that player alive after an update has replaced it, so a
// stored copy goes stale without becoming null.
const Shared<game::PlayerData>& GameState::PlayerData() { return *playerData; }
const Shared<game::PlayerRecordCache>& GameState::PlayerRecordCache() { return *playerRecordCache; }
const Shared<game::PlayerUnlock>& GameState::PlayerUnlock() { return *playerUnlock; }
const Shared<game::PromptCache>& GameState::PromptCache() { return *promptCache; }
const Shared<game::ServerGeneralData>& GameState::ServerGeneralData() { return *serverGeneralData; }
const Shared<game::WorldWarOverviewData>& GameState::WorldWarOverview() { return *worldWarOverview; }
GameWorldWarData& GameState::WorldWarData() { return *worldWarData; }

// Replaces the object with a copy of the source, so pointers taken earlier still show the old
// account data.
void GameState::UpdateAuthData(const Norvane::AuthUserInfo& source) { authUserInfo = MakeShared<Norvane::AuthUserInfo>(source); }
// Changes the current object in place, so everyone who shares it sees the new binding.
// UpdateAuthData must have run first, because the pointer is dereferenced without a check.
void GameState::UpdateBindData(const AuthUserBindInfo& source) { (*authUserInfo)->bind = source; }
void GameState::AssignPlayerData(Shared<game::PlayerData> source) { playerData = std::move(source); }

namespace {

std::string PromptCachePath(const std::string& userId) { return IOUtils::GetFullPath(PromptCache::FileOf(userId)); }

// The result is never null: the cache is created before the file is read, and a damaged file is
// ignored, so callers can dereference it directly.
Shared<PromptCache> LoadPromptCache(const std::string& userId) {
    auto cache = MakeShared<PromptCache>();
    LoadSavedJson(PromptCachePath(userId), *cache, Damage::Ignored);
    return cache;
}

// Hands the new player's times to the timers. This runs on every player update, not only at login.
// Sections missing from the player are skipped, but the social timer is started regardless.
void StartTimers(const PlayerData& player) {
    if (player.patrols) Game::InitPatrolTimers();
    if (player.items) {
        if (auto energy = player.items->Find(PlayerItemInventory::ENERGY_KEY)) {
            LogInfo(Format("RefreshEnergyTimer current energy: {0}", energy->amount));
            Game::RefreshEnergyTimer(energy->fullTime);
        }
        constexpr int defence = PlayerItemInventory::WORLD_WAR_DEFENCE;
        auto& items = player.items->itemList;
        // The defence item is searched by item id in the list, and a player who owns none gets no
        // timer for it here.
        auto item = std::ranges::find(items, defence, [](auto& item) { return item->itemId; });
        if (item != items.end()) {
            LogInfo(Format("RefreshWorldWarItemTimer current defence: {0}", (*item)->amount));
            Game::RefreshWorldWarItemTimer((*item)->fullTime, defence);
        }
    }
    if (player.temple) {
        if (player.temple->mana) Game::RefreshTempleManaTimer(player.temple->mana->fullTime);
        Game::SetupTempleResetTimer();
    }
    Game::SetupRefreshSocialTimer();
}

}  // namespace

void GameState::UpdatePlayerData(Shared<game::PlayerData> source) {
    // Stored before anything else, so that code called below which looks up the current player
    // finds the new one.
    playerData = source;
    if (*serverGeneralData) (*serverGeneralData)->UpdateOwnRanks();
    auto& events = Game::EventManager();
    // Built from the first player that has records and then kept, so a later update does not
    // replace what the cache has gathered during the session.
    if (!*playerRecordCache && source->records) playerRecordCache = MakeShared<game::PlayerRecordCache>(*source->records);
    // Sent ahead of the unlock check, card power and timers, so its handlers cannot rely on those
    // being up to date yet.
    events.SendEvent(EUIEvent::UpdateCareerQuest);
    if (!*playerUnlock) playerUnlock = MakeShared<game::PlayerUnlock>();
    (*playerUnlock)->CheckUnlock();
    PlayerChickenRacing::LoadPlayerChickenRacingCache();
    PlayerBuffCaculator::Instance().StartCalculate();
    // The file is read only for the first player of a session. Reading it again on a token refresh
    // would throw away changes not saved yet. A different account needs ClearData first, otherwise
    // it would go on using the previous user's cache.
    if (!*promptCache) promptCache = LoadPromptCache(source->userId);
    (*promptCache)->UpdateFriendPromptCache();
    // Must come before the UpdateCard event below, whose handlers receive these same cards and may
    // show their power.
    if (source->cards)
        for (auto& card : source->cards->cardList) card->CalculateCombatPower();
    Game::AddPlayerNodes();
    StartTimers(*source);

    // The general event goes first, then one for each section. Events for cards, items and records
    // are left out when the section is missing, while UpdateSocial is sent either way.
    events.SendEvent(EUIEvent::UpdatePlayerData);
    if (source->cards) events.SendEvent(EPlayerDataEvent::UpdateCard, source->cards->cardList);
    if (source->items) events.SendEvent(EPlayerDataEvent::UpdateItem, source->items->itemList);
    events.SendEvent(EPlayerDataEvent::UpdateSocial);
    if (source->records) events.SendEvent(EPlayerDataEvent::UpdateDailyQuest);
}

void GameState::InitServerData() {
    serverGeneralData = game::ServerGeneralData::Load();
    worldWarOverview = MakeShared<game::WorldWarOverviewData>();
}

void GameState::SaveCacheData() {
    // Without a player there is no user id to name the prompt file, and nothing is written at all,
    // including the settings.
    if (!*playerData) return;
    Game::Settings().Save();  // the player may quit while the settings are open
    // The path contains the user id, so accounts that share a device keep separate prompts.
    if (*promptCache) StoreSaved(PromptCachePath((*playerData)->userId), ToJson(**promptCache));
    if (*serverGeneralData) (*serverGeneralData)->announcement.SaveBannerReadTimeCache();
    if ((*playerData)->chickenRacing) PlayerChickenRacing::SavePlayerChickenRacingCache();
    if (ChatManager::CheckExist()) ChatManager::instance().SaveChatCache();
}

// Saves nothing itself. Call SaveCacheData before it, since the player and the caches are gone
// afterwards.
void GameState::ClearData() { StaticReset::End(Lifetime::Session); }

void GameState::PrintJson() { LogInfo(JsonUtils::Serialize(*playerData, true)); }

// Needs a player with a card list whose cards all have unit data, as none of these pointers is
// checked.
void GameState::CheckCardDataForLoginEffect() {
    // All three conditions must hold, so a golden hero with four stars is not counted.
    auto golden = std::ranges::count_if(PlayerData()->cards->cardList, [](auto& card) {
        auto& unit = *card->UnitData();
        return unit.IsHero() && unit.Quality == EQualityColor::Golden && unit.Star == BattleUnitData::MaxStarCount;
    });
    Preferences::SetInt(PlayerPrefsKey::LOGIN_RECORD_HERO_SUM, int(golden));
}

}  // namespace game
