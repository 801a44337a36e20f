// Small helpers for filling widgets and lists.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Activates or deactivates the component's object.
template <std::derived_from<Component> T> void SetShown(const Ref<T>& part, bool shown) { part->GetObject().SetActive(shown); }

// Appends an active copy of the sample to a list.
template <std::derived_from<Component> T> T& AddEntry(const Ref<T>& sample, const Component& list) {
    T& entry = Instantiate(*sample, &list.GetObject());
    entry.GetObject().SetActive(true);
    return entry;
}

// Destroys all children of the component's object.
void ClearEntries(const Component& list);
void ScrollToTop(ScrollView& scroll);

// Replaces the handlers that code has added to the button.
template <class Button> void SetClickHandler(const Ref<Button>& button, std::type_identity_t<Action<Button&>> handler) {
    button->OnClick.Clear();
    if (handler) button->OnClick += std::move(handler);
}

// Replaces the handlers that code has added to the toggle.
inline void SetToggleHandler(NorvaneToggle& toggle, Action<NorvaneToggle&> handler) {
    toggle.OnValueChanged.Clear();
    toggle.OnValueChanged += std::move(handler);
}

inline void SetFrozen(NorvaneButton& button, bool frozen) {
    if (frozen) button.Freeze();
    else button.Resume();
}

// Shows the sprite, or disables the image if it is null; an image without a sprite would be a solid rectangle.
void SetSpriteOrDisable(Image& image, SpritePtr sprite);

}  // namespace game
