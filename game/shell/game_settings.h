// What the player has chosen on this device.
#pragma once
#include "game/common.h"
#include "runtime/device/device.h"

namespace game {

class GameSettings {
public:
    SystemLanguage GameLanguage() const { return gameLanguage; }
    void SetGameLanguage(SystemLanguage language) { gameLanguage = language; }

private:
    SystemLanguage gameLanguage = SystemLanguage::Korean;
};

}  // namespace game
