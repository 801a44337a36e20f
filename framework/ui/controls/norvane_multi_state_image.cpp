/*
 * Shows one sprite from a list, picked by index or by tapping through them.
 */
#include "framework/ui/controls/norvane_multi_state_image.h"

#include "framework/ui/controls/missing_part.h"
#include "runtime/ui/image.h"

namespace Norvane {

REGISTER(NorvaneMultiStateImage)

void NorvaneMultiStateImage::SetUp() { FindMissingPart(*this, baseImage, "baseImage"); }

void NorvaneMultiStateImage::SetSpriteState(int stateNum) {
    if (stateNum >= 0 && stateNum < GetSpriteCount()) baseImage->SetSprite(targetSprites[std::size_t(stateNum)]);
}

// Taps advance currentState, which SetSpriteState leaves alone, so with sprites a, b, c the first
// tap shows b. The empty check also prevents a modulo by zero.
void NorvaneMultiStateImage::OnPointerClick(const PointerEvent&) {
    if (!isInteractable || targetSprites.empty()) return;
    currentState = (currentState + 1) % GetSpriteCount();
    baseImage->SetOverrideSprite(targetSprites.at(std::size_t(currentState)));
}

}  // namespace Norvane
