// Helpers shared by the pages of the lord window.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Shows the page of each tab that is on, and colors the tabs' captions.
void ShowSelectedPage(NorvaneToggleGroup& tabs, const std::vector<Ref<Object>>& pages, const std::vector<Ref<Label>>& captions,
                      Color normal, Color selected);
// Hides an inner popup. Returns whether it was visible.
bool TryClosePopup(const Ref<Object>& popup);

}  // namespace game
