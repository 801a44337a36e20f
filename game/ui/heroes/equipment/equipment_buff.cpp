/*
 * Fills one stat row, where the version with a bonus builds on the plain one and adds a coloured
 * suffix and the bond icon.
 */
#include "game/ui/heroes/equipment/equipment_buff.h"
#include "game/ui/common/tips/tip_content.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(EquipmentBuff)

void EquipmentBuff::Set(std::string_view title, std::string_view value) {
    buffName->SetText(title);
    buffValue->SetText(value);
    SetShown(bindIcon, false);
}

void EquipmentBuff::Set(std::string_view title, std::string_view value, float extraValue) {
    // An extraValue of 0.1 is appended as 10 percent.
    Set(title, std::string(value) + Colored("+" + ToText(extraValue, "P0"), ETextColor::Yellow));
    // Must follow the plain Set, which hides the icon.
    SetShown(bindIcon, true);
}

void EquipmentBuff::SetColor(ETextColor titleColor, ETextColor valueColor) {
    buffName->SetTextColor(titleColor);
    buffValue->SetTextColor(valueColor);
}

}  // namespace game
