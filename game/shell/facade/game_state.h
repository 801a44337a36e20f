// Global state: the logged-in account and its player, the server's general data, and the settings.
#pragma once
#include <array>
#include "game/common.h"
#include "game/shell/per_session.h"

namespace game {

struct GameState {
    static GameSettings& Settings();

    // Null before login and after a restart. A token refresh replaces the whole player while screens are open: keep
    // ids, and look up again.
    static const Shared<Norvane::AuthUserInfo>& AuthUserInfo();
    static const Shared<game::PlayerData>& PlayerData();
    static const Shared<game::PlayerRecordCache>& PlayerRecordCache();
    static const Shared<game::PlayerUnlock>& PlayerUnlock();
    static const Shared<game::PromptCache>& PromptCache();
    // Null until start-up has loaded the cache file.
    static const Shared<game::ServerGeneralData>& ServerGeneralData();
    static const Shared<game::WorldWarOverviewData>& WorldWarOverview();
    static GameWorldWarData& WorldWarData();

    static void UpdateAuthData(const Norvane::AuthUserInfo& source);
    static void UpdateBindData(const Norvane::AuthUserBindInfo& source);
    static void AssignPlayerData(Shared<game::PlayerData> source);  // only stores it
    static void UpdatePlayerData(Shared<game::PlayerData> source);  // also updates everything derived from it
    static void InitServerData();
    static void SaveCacheData();
    static void ClearData();

    // Stores the number of five-star golden heroes for the next login screen.
    static void CheckCardDataForLoginEffect();

    static game::SortSetting& SortSetting();                 // of the deck editor's card list
    static inline Ref<game::AreaMapManager> AreaMapManager;  // null outside the area scene

    // What a lobby needs in order to continue where it was before a battle.
    static inline PerSession<int> LastWorldWarFocusTileKey{-1}, LastWorldWarBattleReward{-1};
    static inline PerSession<int> LastWorldBossGroupId;
    static inline PerSession<Shared<DGetTile>> LastFocusGetTile;
    static inline PerSession<Shared<DGetCamp>> LastFocusGetCamp;
    static inline PerSession<std::array<bool, 2>> IsShowedTransferGuild;
    static inline PerSession<EMiniGame> LastMiniGameMode;
    static inline PerSession<int> LastStadiumBetNum;

    // Unused interface (docs/architecture.md)
    static void PrintJson();  // logs the player's data, for debugging
};

}  // namespace game
