// The sort and filter toggles of the hero list.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

struct SortToggle {
    // The method this toggle selects when it turns on; Init compares it with Sort to set the
    // starting state.
    ESortMethod Type{};
    Ref<NorvaneToggle> Toggle;
    FIELDS(Type, Toggle)
};

struct FilterToggle {
    ECardFilter Type{};
    Ref<NorvaneToggle> Toggle;
    FIELDS(Type, Toggle)
};

class CardManager : public Component {
    COMPONENT(CardManager, Component)
    FIELDS(filterName, sortToggles, filterToggles)
    METHODS(ShowPanel)

public:
    // Can be called on each opening; only the first call does anything.
    void Init();
    void ShowPanel(bool show) { GetObject().SetActive(show); }
    void OnClickFilter(ECardFilter filter);
    void OnClickSort(ESortMethod sort);

    ECardFilter Filter = ECardFilter::All;
    ESortMethod Sort = ESortMethod::Star;
    // Raised after Filter has its new value, so listeners may read either.
    Event<ECardFilter> OnFilter;
    Event<ESortMethod> OnSort;

private:
    void RefreshLabel();

    Ref<NorvaneText> filterName;  // optional
    std::vector<SortToggle> sortToggles;
    std::vector<FilterToggle> filterToggles;
    bool isInit = false;
};

}  // namespace game
