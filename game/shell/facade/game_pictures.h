// Pictures by name. One that is missing is logged.
#pragma once
#include "game/common.h"
#include "runtime/draw/sprite.h"

namespace game {

struct GamePictures {
    static SpritePtr GetWeaponIcon(const std::string& index);
    static SpritePtr GetWorldWarSprite(const std::string& index);
    static SpritePtr GetWorldWarBoss(const std::string& index);
};

}  // namespace game
