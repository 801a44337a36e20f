// One stat row of a weapon: a name and a value, with an optional bonus from its bond.
#pragma once
#include "game/ui/screen.h"

namespace game {

class EquipmentBuff : public Component {
    COMPONENT(EquipmentBuff, Component)
    FIELDS(buffName, buffValue, bindIcon)

public:
    void Set(std::string_view title, std::string_view value);
    void Set(std::string_view title, std::string_view value, float extraValue);
    void SetColor(ETextColor titleColor, ETextColor valueColor);

private:
    Ref<NorvaneText> buffName, buffValue;
    Ref<Image> bindIcon;
};

}  // namespace game
