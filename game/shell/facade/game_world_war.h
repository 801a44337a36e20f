// When the world's war and its bosses can be fought, and the ways there. Days and hours are the game's own, not the device's.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"

namespace game {

enum class EWorldWar_TagType : int;

struct GameWorldWar {
    static bool CheckWorldWarCanPlay(bool showMessage);           // a refusal can say why
    static void CheckWorldWarTime();                              // goes there, if it can be played
    static bool CheckChangeGuildTimeZone();                       // whether a guild may choose another time zone now
    static std::string GetWorldWarNumberShort(std::int64_t num);  // 123456 is "123K456"

    // From a list to a tile of the map: type 1 from the lobby, type 2 from the window of a player.
    static void GoToTile(int key, int type, EWorldWar_TagType tagType);
    // How the map asks for its details anew; the scene tells.
    static const Action<>& RequestWorldWarDetail();
    static void SetRequestWorldWarDetail(Action<> action);

    // Groups of bosses: 1 if the player has won the quest that leads to them, else 0.
    static const OrderedMap<int, int>& LivingWorldBosses();
    static void CheckLivingWorldBoss();
    static bool CheckWorldBossRemainTime();  // they rest for some hours a day: says so, too
};

}  // namespace game
