/*
 * Moves the candidate's panel, builds the command that changes a hero's equipment and, after its
 * success, refreshes the prompts and hands back fresh hero data.
 */
#include "game/ui/heroes/equipment/equip_slot.h"

#include "game/ui/common/popups/ui_combat_power_up.h"

namespace game::heroes {

void PlaceCandidatePanel(const Component& panel, bool slotFilled) {
    RectTransform::Of(panel).SetAnchoredPosition(slotFilled ? Vector2{-426.5f, -200} : Vector2{-185, 220});
}

// The command carries the weapon list and the wingman together, so a caller that changes one
// passes the other along; an empty list takes the weapon off.
UChgEquipment EquipCommand(const HeroData& hero, const std::vector<std::string>& equipments, const std::string& wingman) {
    UChgEquipment command;
    command.CardUid(hero.Uid);
    command.Equipments(equipments);
    command.Arm(wingman);
    return command;
}

HeroPtr FinishEquip(const HeroData& hero, bool slotFilled) {
    Game::Prompt::UpdateAllHeroNode(PromptType::heroCardEquip);
    if (slotFilled) WithScreen<UICombatPowerUp>([](UICombatPowerUp& popup) { popup.SpecialOpen(); });
    else OpenScreen<UICombatPowerUp>();
    // Copies the stored hero, so the caller holds a snapshot; the hero must still be owned.
    return MakeShared<HeroData>(*OwnedCards().Find(hero.Uid));
}

void LogEmptySlot() { LogError("流程錯誤，當前裝備資料currentItem為null"); }  // the slot is empty

}  // namespace game::heroes
