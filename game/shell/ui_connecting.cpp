/*
 * Keeps the indicator's object active while either of two independent flags is set, and leaves the
 * icon and the hint to the enable and disable callbacks.
 */
#include "game/shell/ui_connecting.h"

#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/type.h"
#include "runtime/frame/routine.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace game {

REGISTER(UIConnecting)

void UIConnecting::SetActive(bool active) {
    isRequested = active;
    GetObject().SetActive(isRequested || isAwaitingScreen);
}

void UIConnecting::SetAwaitingScreen(bool isAwaiting) {
    isAwaitingScreen = isAwaiting;
    GetObject().SetActive(isRequested || isAwaitingScreen);
}

// Replace restarts the wait on each activation. The routine ends when the object goes inactive, so
// a wait shorter than delay never shows the icon.
void UIConnecting::OnEnable() { StartRoutine(this, "icon", IfRunning::Replace, StopWhen::Inactive, DelayShowIcon()); }

void UIConnecting::OnDisable() {
    if (!icon) return;  // it is being destroyed
    icon->SetActive(false);
    SetHint("");
}

Routine UIConnecting::DelayShowIcon() {
    co_await RealSeconds(delay);
    icon->SetActive(true);
}

void UIConnecting::SetHint(std::string_view message) { hintText->SetText(message); }

void UIConnecting::SetPosition(EConnectingAnchor anchor) {
    // currentAnchor starts as Center, so a first call with Center moves nothing and relies on the
    // layout already being there.
    if (anchor == currentAnchor) return;
    currentAnchor = anchor;
    auto& place = (anchor == EConnectingAnchor::Left ? leftAnchor : centerAnchor)->GetObject();
    icon->SetParent(&place, false);
    hintText->GetObject().SetParent(&place);  // stays where it is on the screen
}

}  // namespace game
