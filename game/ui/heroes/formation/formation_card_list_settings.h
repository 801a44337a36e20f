// The sort order, filter and card kind of the deck editor's card list, and the panel that changes them.
#pragma once
#include "game/ui/common/cards/ui_card.h"
#include "game/ui/screen.h"

namespace game {

class FormationCardListSettings {
public:
    // In the order of the filter toggles' handler ids.
    enum Filter { AllWeapon, Tank, Melee, Ranged, Magic, Heal, FilterCount };

    void Reset();  // these two raise no event
    void ResetFilter() { filters = {}; }
    void TriggerValueChangedEvent() const { OnSettingsChanged(*this); }

    ESortMethod SortingMethod() const { return sortingMethod; }
    void SetSortingMethod(ESortMethod method);
    bool IsHero() const { return isHero; }
    void SetIsHero(bool value);
    bool IsOn(Filter filter) const { return filters.at(filter); }
    void SetFilter(Filter filter, bool on);  // turns the others off; raises the event only when `on`
    bool Accepts(const BattleUnitData& unit) const;

    Event<const FormationCardListSettings&> OnSettingsChanged;

private:
    ESortMethod sortingMethod = ESortMethod::Index;
    std::array<bool, FilterCount> filters{true, true, true, true, true, true};
    bool isHero = true;
};

struct SortSetting {
    FormationCardListSettings Settings;
};

class UIFormationSettings : public Component {
    COMPONENT(UIFormationSettings, Component)
    FIELDS(sortToggleGroup, filterToggles, closeFormationBtn)

public:
    static constexpr bool CanEscape = true;

    void Init(FormationCardListSettings& settings);  // resets them
    void UpdateSortMethod(NorvaneToggle& source);
    void UpdateFilterMethod(NorvaneToggle& source);
    void CloseFormation() { GetObject().SetActive(false); }
    void Close() { LogInfo("UI Formation Settings Close"); }

private:
    Ref<NorvaneToggleGroup> sortToggleGroup;
    std::vector<Ref<NorvaneToggle>> filterToggles;
    Ref<NorvaneButton> closeFormationBtn;
    FormationCardListSettings* cardListSettings = nullptr;
};

}  // namespace game
