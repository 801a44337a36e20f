#include "game/ui/progression/lord/lord_utils.h"

namespace game {

void ShowSelectedPage(NorvaneToggleGroup& tabs, const std::vector<Ref<Object>>& pages, const std::vector<Ref<Label>>& captions,
                      Color normal, Color selected) {
    for (std::size_t i = 0; i < pages.size(); ++i) {
        bool isOn = tabs[int(i)].IsOn();
        pages[i]->SetActive(isOn);
        captions.at(i)->SetColor(isOn ? selected : normal);
    }
}

bool TryClosePopup(const Ref<Object>& popup) {
    bool wasVisible = popup->IsActive();
    popup->SetActive(false);
    return wasVisible;
}

}  // namespace game
