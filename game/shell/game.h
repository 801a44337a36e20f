// The game's front: what every screen and table may ask for, whoever keeps it.
#pragma once
#include "game/common.h"
#include "runtime/base/format.h"
#include "runtime/draw/sprite.h"

namespace game {

class GameSettings;
class IBattleResourceLibrary;
struct PlayerData;

class Game {
public:
    static GameSettings& Settings();

    static const std::shared_ptr<game::PlayerData>& PlayerData();  // none before a login
    static void AssignPlayerData(std::shared_ptr<game::PlayerData> source);

    // A text in the player's language, its places filled. It never throws: what cannot be told reads "N/A", and is logged unless
    // the texts are still to come.
    static std::string GetMessage(std::string_view id, std::span<const Writable> values);
    template <class... T> static std::string GetMessage(std::string_view id, const T&... values) {
        const Writable all[] = {values..., ""};
        return GetMessage(id, std::span(all, sizeof...(T)));
    }

    // Pictures by name. One that is missing is logged.
    static SpritePtr GetWeaponIcon(const std::string& index);
    static SpritePtr GetWorldWarBoss(const std::string& index);

    static inline IBattleResourceLibrary* BattleResourceLibrary = nullptr;  // while a scene needs models of units

    static float GetParameterTableValue(std::string_view key);  // throws if there is none
};

}  // namespace game
