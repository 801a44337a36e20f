// A button for an unlockable feature. For now it only stores the feature's key and is always enabled.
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
