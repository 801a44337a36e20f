// A button that stands for a feature, by the key under which the player unlocks it. For now it keeps the key, and always works.
#pragma once
#include "framework/ui/controls/norvane_button.h"
#include "game/common.h"

namespace game {

class GameProgressButton : public NorvaneButton {
    COMPONENT(GameProgressButton, NorvaneButton)
    FIELDS(key)

public:
    const std::string& Key() const { return key; }
    void SetKey(std::string to) {
        key = std::move(to);
        UpdateSprite();
    }

private:
    std::string key;
};

}  // namespace game
