#include "game/social/clan/panels/clan_forms.h"

namespace game {

REGISTER(ClanPanel)
REGISTER(ClanCreate)
REGISTER(ClanAnnouncement)
REGISTER(ClanSetting)

namespace {

const ChargeData& FoundingPrice() { return *GameTable::ChargeData("CLAN_CREATE"); }

}  // namespace

bool ClanCreate::IsLengthAllowed(std::string_view name) {
    int length = Utf16Length(name);
    if (std::ssize(name) == length) return length <= GameTable::ParameterDataInt("USER_NAME_EN_LEN_MAX");
    return length <= GameTable::ParameterDataInt("USER_NAME_LEN_MAX") / 3;
}

std::string_view ClanCreate::CutToLength(std::string_view name) {
    while (!name.empty() && !IsLengthAllowed(name)) name = name.substr(0, Utf16Offset(name, Utf16Length(name) - 1));
    return name;
}

void ClanCreate::Awake() {
    costItemIcon->Set(FoundingPrice().Type);
    costItemAmountText->SetText(Format("x{0}", FoundingPrice().value));
    reviewToggle->SetIsOnSilently(false);
    nameField->onValueChanged += {this, [this](const std::string& name) { nameField->SetText(std::string(CutToLength(name))); }};
    confirmBtn->OnClick += {this, &ClanCreate::Confirm};
    cancelBtn->OnClick += {this, &ClanCreate::Close};
}

void ClanCreate::Close() {
    ClanPanel::Close();
    nameField->SetText("");
}

void ClanCreate::Confirm() {
    auto name = nameField->Text();
    if (name.empty() || Game::IsForbiddenWord(name, 1)) {
        Game::ShowMessageBox("2806", {});  // this name cannot be used
        return;
    }
    auto onEnough = [=, this] {
        OnConfirm(name, reviewToggle->IsOn());
        Close();
    };
    Game::CheckCurrency(FoundingPrice().Type, FoundingPrice().value, {this, onEnough});
}

void ClanAnnouncement::Awake() {
    confirmBtn->OnClick += {this, &ClanAnnouncement::Save};
    cancelBtn->OnClick += {this, &ClanAnnouncement::Close};
}

void ClanAnnouncement::Open() {
    ClanPanel::Open();
    inputField->SetText(currentAnnouncement);
}

void ClanAnnouncement::Close() {
    inputField->Deselect();
    if (auto* label = inputField->GetLabel()) label->GetRectTransform().SetOffsets({}, {});  // undoes any scrolling
    ClanPanel::Close();
}

void ClanAnnouncement::OnClanInfo(const ClanInfoData&, const ClanInfoData& newValue) {
    if (!newValue.Uid.empty()) currentAnnouncement = newValue.Announcement;
}

void ClanAnnouncement::Save() {
    Close();
    OnSave(std::string(inputField->Text()));
}

void ClanSetting::Awake() {
    for (auto& button : {closeBtn, leaveClanBtn, disbandClanBtn}) button->OnClick += {this, &ClanSetting::Close};
    closeBtn->OnClick += {this, [this] { OnSave(joinType); }};
    leaveClanBtn->OnClick += {this, [this] { OnLeave(); }};
    disbandClanBtn->OnClick += {this, [this] { OnDisband(); }};
    copyIdBtn->OnClick += {this, [this] { Input::clipboard = clanIdText->Text(); }};
    switchJoinMode->OnValueChanged +=
        {this, [this] { SetJoinType(switchJoinMode->IsOn() ? EReviewType::Approval : EReviewType::Free); }};
}

void ClanSetting::OnMyClanMemberInfo(const MyClanMemberInfo&, const MyClanMemberInfo& newValue) {
    switchJoinMode->SetInteractable(Holds(newValue.ClanPosition, EClanPermission::EditClanReviewType));
    disbandOption->SetActive(Holds(newValue.ClanPosition, EClanPermission::DisbandClan));
}

void ClanSetting::OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue) {
    if (newValue.Uid.empty()) return;
    clanIdText->SetText(EscapeMarkup(newValue.Uid));
    // A choice that is not saved yet stays, unless another officer has changed the mode: closing would undo that.
    if (IsOpen() && newValue.ReviewType == oldValue.ReviewType) return;
    SetJoinType(newValue.ReviewType);
    switchJoinMode->SetIsOnSilently(joinType == EReviewType::Approval);
}

void ClanSetting::SetJoinType(EReviewType type) {
    joinType = type;
    joinModeText->SetText(ReviewTypeLabel(type));
}

}  // namespace game
