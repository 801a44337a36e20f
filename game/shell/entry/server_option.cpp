/*
 * Shows one entry with its traffic level and passes toggle changes on together with the stored
 * group and name. Set has to run before SetAsDefault, which decides by the traffic stored there.
 */
#include "game/shell/entry/server_option.h"

#include "framework/core/utils/ui_utils.h"
#include "framework/ui/controls/norvane_multi_state_image.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "game/shell/entry/server_choice.h"
#include "runtime/base/type.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"
#include "runtime/ui/label.h"

namespace game {

REGISTER(ServerOption)

void ServerOption::Set(const std::string& group, const std::string& name, float to, bool isRecommend, Callback onChanged) {
    serverGroup = group;
    serverName = name;
    traffic = to;
    callback = std::move(onChanged);

    bool full = traffic >= ServerChoice::Full, busy = traffic >= ServerChoice::Busy;
    toggle->SetInteractable(!full);
    toggle->labelText->SetText(name);
    UIUtils::SetAlpha(toggle->labelText->Label(), full ? 0.3f : 1);
    // Full implies busy, so the sum is the state: 0.2 gives 0, 0.6 gives 1 and 0.95 gives 2.
    for (auto& image : {trafficBackground, trafficBarBackground, trafficLightBar}) image->SetSpriteState(full + busy);
    recommendObj->SetActive(isRecommend);

    // The old loop has to end first, or two sequences would move the same light.
    light.Kill();
    trfficLightRect->SetAnchoredPosition({TrafficStartPosition, trfficLightRect->AnchoredPosition().y});
    // One run takes 1, 2 or 3 seconds by the same two flags, followed by a pause of one second.
    light = NewSequence().Append(MoveAnchoredX(trfficLightRect, TrafficEndPosition, 1 + busy + full)).AppendGap(1);
    light.SetLoops(-1);
}

bool ServerOption::SetAsDefault() {
    if (traffic >= ServerChoice::Full) return false;
    toggle->SetIsOn(true);
    return true;
}

void ServerOption::OnValueChanged() { callback(toggle->IsOn(), serverGroup, serverName); }

}  // namespace game
