// The clan screen's small forms: founding a clan, editing its announcement, and its settings.
#pragma once
#include "game/social/clan/panels/clan_panel.h"
#include "game/ui/common/items/item_icon.h"

namespace game {

class ClanCreate : public ClanPanel {
    COMPONENT(ClanCreate, ClanPanel)
    FIELDS(nameField, costItemIcon, costItemAmountText, reviewToggle, confirmBtn, cancelBtn)

public:
    // ASCII names have their own limit; any other character makes the whole name count as three bytes per code unit.
    static bool IsLengthAllowed(std::string_view name);
    static std::string_view CutToLength(std::string_view name);

    void Close() override;

    Event<const std::string&, bool> OnConfirm;  // the name, and whether applicants need approval

protected:
    void Awake() override;

private:
    void Confirm();

    Ref<InputField> nameField;
    Ref<ItemIcon> costItemIcon;
    Ref<NorvaneText> costItemAmountText;
    Ref<NorvaneToggle> reviewToggle;
    Ref<NorvaneButton> confirmBtn, cancelBtn;
};

class ClanAnnouncement : public ClanPanel {
    COMPONENT(ClanAnnouncement, ClanPanel)
    FIELDS(inputField, confirmBtn, cancelBtn)

public:
    void Open() override;
    void Close() override;
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);

    Event<const std::string&> OnSave;

protected:
    void Awake() override;

private:
    void Save();

    Ref<InputField> inputField;
    Ref<NorvaneButton> confirmBtn, cancelBtn;
    std::string currentAnnouncement;
};

// Its close button saves the join mode.
class ClanSetting : public ClanPanel, public IClanPermission {
    COMPONENT(ClanSetting, ClanPanel)
    FIELDS(disbandOption, closeBtn, copyIdBtn, leaveClanBtn, disbandClanBtn, switchJoinMode, clanIdText, joinModeText)

public:
    void OnMyClanMemberInfo(const MyClanMemberInfo& oldValue, const MyClanMemberInfo& newValue);
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);

    Event<EReviewType> OnSave;
    Event<> OnLeave, OnDisband;

protected:
    void Awake() override;

private:
    void SetJoinType(EReviewType type);

    Ref<Object> disbandOption;
    Ref<NorvaneButton> closeBtn, copyIdBtn, leaveClanBtn, disbandClanBtn;
    Ref<NorvaneToggle> switchJoinMode;  // on for Approval
    Ref<NorvaneText> clanIdText, joinModeText;
    EReviewType joinType{};
};

}  // namespace game
