// The popup for another member: the profile, and the actions that the player's position allows.
#pragma once
#include "game/competitive/widgets/pvp_icons.h"
#include "game/social/clan/panels/clan_panel.h"
#include "game/ui/common/cards/ui_legion_symbol.h"

namespace game {

class ClanPlayerInfo : public ClanPanel, public IClanPermission {
    COMPONENT(ClanPlayerInfo, ClanPanel)
    FIELDS(panel, nameText, levelText, loginText, introText, closeBtn, chatBtn, friendBtn, blockBtn, assignVicePresidentBtn,
           removeVicePresidentBtn, transferPresidentBtn, removeBtn, grid, symbol, pvpBadgeObj, pvpBadge, useLevelPrefix)

public:
    void OnMyClanMemberInfo(const MyClanMemberInfo& oldValue, const MyClanMemberInfo& newValue);
    void OnMemberPreview(const ClanMemberInfo& oldValue, const ClanMemberInfo& newValue);

    // OnAssignVicePresident is also raised to dismiss the current sub-leader.
    ClanIdEvent OnChat, OnFriend, OnBlock, OnAssignVicePresident, OnTransferPresident, OnRemove;

protected:
    void Awake() override;

private:
    void UpdateRelationshipButtons();
    void UpdatePositionButtons();
    void Ask(const char* questionId, ClanIdEvent ClanPlayerInfo::* event);

    Ref<RectTransform> panel, grid;
    Ref<NorvaneText> nameText, levelText, loginText, introText;
    Ref<NorvaneButton> closeBtn, chatBtn, friendBtn, blockBtn;
    Ref<NorvaneButton> assignVicePresidentBtn, removeVicePresidentBtn, transferPresidentBtn, removeBtn;
    Ref<UILegionSymbol> symbol;
    Ref<Object> pvpBadgeObj;
    Ref<PVPBadgeIcon> pvpBadge;
    bool useLevelPrefix = true;

    ClanMemberInfo memberInfo;
    MyClanMemberInfo myInfo;
    ERelationShip relationShip{};
    bool isInvitingFriend = false;
};

}  // namespace game
