/*
 * Holds the sort order, weapon filter and card kind of the card list, and decides which units pass
 * them. The settings panel maps a toggle's handler id to a sort method or a filter and calls the
 * setter, which raises the change event. Listeners then read the settings back and ask Accepts
 * about a unit. One settings object is shared through SortSetting, so a panel has to be given it
 * through Init before its toggles can act.
 */
#include "game/ui/heroes/formation/formation_card_list_settings.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UIFormationSettings)

SortSetting& GameState::SortSetting() {
    static game::SortSetting setting;
    // Assigning in place keeps the object's address, so references handed out earlier stay usable
    // after the reset.
    static const StaticReset reset(Lifetime::Run, [] { setting = {}; });
    return setting;
}

void FormationCardListSettings::Reset() {
    sortingMethod = ESortMethod::Star;
    isHero = true;
    // Clear first, then switch on AllWeapon, so that exactly one filter is left on.
    ResetFilter();
    filters[AllWeapon] = true;
}

void FormationCardListSettings::SetSortingMethod(ESortMethod method) {
    sortingMethod = method;
    TriggerValueChangedEvent();
}

void FormationCardListSettings::SetIsHero(bool value) {
    isHero = value;
    TriggerValueChangedEvent();
}

void FormationCardListSettings::SetFilter(Filter filter, bool on) {
    ResetFilter();
    // The range check of at() makes a value such as FilterCount throw instead of writing past the
    // array.
    filters.at(filter) = on;
    if (on) TriggerValueChangedEvent();
}

bool FormationCardListSettings::Accepts(const BattleUnitData& unit) const {
    // With isHero false, whatever is not a Hero passes this test, not just one other unit type.
    if ((unit.UnitType == EBattleUnitType::Hero) != isHero) return false;
    if (IsOn(AllWeapon)) return true;
    // With only Melee on, a Ranged unit is looked up under Ranged, found off and rejected. A
    // weapon outside these three passes whichever filter is chosen.
    switch (unit.Weapon) {
        case EWeapon::Melee: return IsOn(Melee);
        case EWeapon::Ranged: return IsOn(Ranged);
        case EWeapon::Magic: return IsOn(Magic);
        default: return true;
    }
}

void UIFormationSettings::Init(FormationCardListSettings& settings) {
    settings.Reset();
    // The toggle handlers dereference this pointer, so it is set before they are attached.
    cardListSettings = &settings;
    sortToggleGroup->OnValueChanged += {this, &UIFormationSettings::UpdateSortMethod};
    for (auto& toggle : filterToggles) { SetToggleHandler(*toggle, {this, &UIFormationSettings::UpdateFilterMethod}); }
    closeFormationBtn->OnClick += {this, &UIFormationSettings::CloseFormation};
}

void UIFormationSettings::UpdateSortMethod(NorvaneToggle& source) {
    using enum ESortMethod;
    constexpr std::array methods{Star, CombatPower, Hp, Attack, MoveSpeed, AttackSpeed};
    // The cast turns a negative id into a huge number, so one comparison rejects both ends. Id 2
    // gives Hp, while -1 and 6 are ignored.
    if (auto id = std::size_t(source.handlerId); id < methods.size()) cardListSettings->SetSortingMethod(methods[id]);
}

void UIFormationSettings::UpdateFilterMethod(NorvaneToggle& source) {
    // Choosing another filter also switches the old toggle off. That change is ignored, because
    // SetFilter has already cleared the other filters.
    if (source.IsOn() && source.handlerId >= 0 && source.handlerId < FormationCardListSettings::FilterCount)
        cardListSettings->SetFilter(FormationCardListSettings::Filter(source.handlerId), true);
}

}  // namespace game
