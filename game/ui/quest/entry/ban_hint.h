// Names the weapon that a temple stage bans, and shakes to draw the eye. The owner hides it when nothing is banned.
#pragma once
#include "game/ui/screen.h"

namespace game {

class BanHint : public Component {
    COMPONENT(BanHint, Component)
    FIELDS(bannedTypeText, bannedTypeIcon)

public:
    void Set(EWeapon bannedType);

private:
    Ref<NorvaneText> bannedTypeText;
    Ref<Image> bannedTypeIcon;
    std::optional<float> restX;
};

}  // namespace game
