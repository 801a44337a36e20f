/*
 * Shows one server's name and badges, and passes toggle changes on with the stored id and name.
 * Set picks the unselected text color, which OnValueChanged restores when the toggle goes off.
 */
#include "game/shell/entry/server_tag_option.h"

#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "game/shell/entry/server_choice.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace game {

REGISTER(ServerTagOption)

void ServerTagOption::Set(const std::string& id, const std::string& name, float traffic, Callback onChanged, bool hasCharacter,
                          bool isLastLogin, bool isRecommend) {
    serverId = id;
    serverName = name;
    callback = std::move(onChanged);

    // A character on the server lifts the traffic limit: at 0.95 the entry is red without one and
    // blue with one.
    bool full = traffic >= ServerChoice::Full && !hasCharacter;
    notSelectColor = full ? ETextColor::Red : ETextColor::Blue;
    nameText->SetText(name);
    nameText->SetTextColor(notSelectColor);
    hasCharacterImage->SetActive(hasCharacter);
    lastLoginImage->SetActive(isLastLogin);
    recommendImage->SetActive(isRecommend);
    serverFullImage->SetActive(full);
    // The last login badge moves from -50 to -120 when the full or recommended badge is shown.
    lastLoginRect->SetAnchoredPosition({full || isRecommend ? AnchorX2 : AnchorX1, lastLoginRect->AnchoredPosition().y});
}

void ServerTagOption::OnValueChanged() {
    nameText->SetTextColor(toggle->IsOn() ? ETextColor::White : notSelectColor);
    callback(toggle->IsOn(), serverId, serverName);
}

}  // namespace game
