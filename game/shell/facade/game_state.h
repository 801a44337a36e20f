// What the shell holds for everybody: the logged-in account and its player, the server's general data, the player's settings.
#pragma once
#include "game/common.h"

namespace Norvane {
struct AuthUserBindInfo;
struct AuthUserInfo;
}  // namespace Norvane

namespace game {

class GameSettings;
class IBattleResourceLibrary;
struct GameWorldWarData;
struct PlayerData;
struct PlayerRecordCache;
struct PlayerUnlock;
struct PromptCache;
struct ServerGeneralData;
struct WorldWarOverviewData;

struct GameState {
    static GameSettings& Settings();

    // None before a login, and again after a restart. A token refresh replaces the whole player while screens are open: keep
    // ids, and look up again.
    static const Shared<Norvane::AuthUserInfo>& AuthUserInfo();
    static const Shared<game::PlayerData>& PlayerData();
    static const Shared<game::PlayerRecordCache>& PlayerRecordCache();
    static const Shared<game::PlayerUnlock>& PlayerUnlock();
    static const Shared<game::PromptCache>& PromptCache();
    // None before the start-up has read its file.
    static const Shared<game::ServerGeneralData>& ServerGeneralData();
    static const Shared<game::WorldWarOverviewData>& WorldWarOverview();
    static GameWorldWarData& WorldWarData();

    static void UpdateAuthData(const Norvane::AuthUserInfo& source);
    static void UpdateBindData(const Norvane::AuthUserBindInfo& source);
    static void AssignPlayerData(Shared<game::PlayerData> source);  // nothing but that
    static void UpdatePlayerData(Shared<game::PlayerData> source);  // and all that depends on it
    static void InitServerData();
    static void SaveCacheData();
    static void ClearData();

    // For the login screen of the next start: how many golden heroes have five stars.
    static void CheckCardDataForLoginEffect();

    static inline IBattleResourceLibrary* BattleResourceLibrary = nullptr;  // while a scene needs models of units
};

}  // namespace game
