/*
 * Ties the toggles to the chosen sort method and filter. Init attaches the handlers once; a toggle
 * that turns on then stores its type, raises the event and redraws the label.
 */
#include "game/ui/heroes/list/card_manager.h"

#include "game/ui/common/display_names.h"

namespace game {

using namespace heroes;

REGISTER(SortToggle)
REGISTER(FilterToggle)
REGISTER(CardManager)

void CardManager::Init() {
    // Later calls leave here, so no toggle gets a second handler.
    if (std::exchange(isInit, true)) return;
    for (auto& entry : sortToggles) {
        entry.Toggle->SetIsOnSilently(entry.Type == Sort);
        auto onToggled = [this, type = entry.Type](NorvaneToggle& toggle) {
            if (toggle.IsOn()) OnClickSort(type);
        };
        entry.Toggle->OnValueChanged += {this, onToggled};
    }
    for (auto& entry : filterToggles) {
        entry.Toggle->SetIsOnSilently(entry.Type == Filter);
        auto onToggled = [this, type = entry.Type](NorvaneToggle& toggle) {
            if (toggle.IsOn()) OnClickFilter(type);
        };
        entry.Toggle->OnValueChanged += {this, onToggled};
    }
    RefreshLabel();
}

void CardManager::OnClickFilter(ECardFilter filter) {
    // Stored before the event, because UIHero::RefreshCards reads Filter rather than the argument.
    Filter = filter;
    OnFilter(filter);
    RefreshLabel();
}

void CardManager::OnClickSort(ESortMethod sort) {
    Sort = sort;
    OnSort(sort);
    RefreshLabel();
}

void CardManager::RefreshLabel() {
    if (filterName) filterName->SetText(SortMethodName(Sort));
}

}  // namespace game
