// Opening hours and entry points of the world war and world bosses. Days and hours use the game's time zone.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct GameWorldWar {
    static bool CheckWorldWarCanPlay(bool showMessage);           // can show the reason for a refusal
    static void CheckWorldWarTime();                              // loads the scene if the war is open
    static bool CheckChangeGuildTimeZone();                       // whether a guild may choose another time zone now
    static std::string GetWorldWarNumberShort(std::int64_t num);  // 123456 is "123K456"

    // Jumps from a list to a map tile: type 1 from the lobby, type 2 from the player info window.
    static void GoToTile(int key, int type, EWorldWar_TagType tagType);
    // Refreshes the map's details; set by the scene.
    static const Action<>& RequestWorldWarDetail();
    static void SetRequestWorldWarDetail(Action<> action);

    // By boss group: 1 if the player has cleared the required quest, otherwise 0.
    static const OrderedMap<int, int>& LivingWorldBosses();
    static void CheckLivingWorldBoss();
    static bool CheckWorldBossRemainTime();  // true, with a message, during the daily maintenance
};

}  // namespace game
