// Another player's name, server, emblem and arena medal, as shown in chat rows and profile popups.
#pragma once
#include "game/competitive/widgets/pvp_icons.h"
#include "game/social/social_utils.h"
#include "game/ui/common/cards/ui_legion_symbol.h"

namespace game {

// Shows the first of the user's titles that is an arena medal, or hides the holder.
void ShowArenaMedal(const UserInfo& user, Object& holder, PVPBadgeIcon& icon);

class ChatPlayerInfo : public Component {
    COMPONENT(ChatPlayerInfo, Component)
    FIELDS(nameText, levelText, symbol, rankTypeObj, pvpBadgeObj, pvpBadge)

public:
    void Set(const UserInfo& info);

private:
    Ref<NorvaneText> nameText, levelText;  // levelText shows the server's name
    Ref<UILegionSymbol> symbol;
    Ref<Object> rankTypeObj, pvpBadgeObj;
    Ref<PVPBadgeIcon> pvpBadge;
};

}  // namespace game
