/*
 * Handles a tap on the invisible button: the click sound first, then OnClick, and neither while
 * Interactable is false.
 */
#include "framework/ui/controls/norvane_empty_button.h"

#include "framework/ui/controls/norvane_clickable_base.h"
#include "runtime/base/type.h"

namespace Norvane {

REGISTER(NorvaneEmptyButton)

void NorvaneEmptyButton::OnPointerClick(const PointerEvent&) {
    if (!Interactable) return;
    NorvaneClickableBase::PlayClickSound(soundEffectId);
    OnClick(*this);
}

}  // namespace Norvane
