#include "game/social/clan/panels/clan_member.h"

#include "game/ui/common/row_lists.h"

namespace game {

REGISTER(ClanUserRow)
REGISTER(ClanMemberEntry)
REGISTER(ClanReviewEntry)
REGISTER(ClanMember)

namespace {

std::optional<std::int64_t> SortKey(const ClanMemberInfo& member, EClanMemberSorting sorting) {
    switch (sorting) {
        case EClanMemberSorting::Level: return member.Lv();
        case EClanMemberSorting::Login: return member.LoginTime();
        case EClanMemberSorting::ContributionWeekly: return member.WeeklyContribution;
        case EClanMemberSorting::Contribution: return member.TotalContribution;
        case EClanMemberSorting::Position:
            return member.ClanPosition == EClanPosition::Leader ? 2 : member.ClanPosition == EClanPosition::SubLeader ? 1 : 0;
    }
    return {};
}

}  // namespace

std::vector<ClanMemberInfo> SortClanMembers(std::vector<ClanMemberInfo> members, EClanMemberSorting sorting, bool isAscending) {
    std::ranges::stable_sort(members, [=](auto& a, auto& b) {
        auto first = SortKey(a, sorting), second = SortKey(b, sorting);
        if (first == second) return first && a.Userid() < b.Userid();
        return isAscending ? first < second : first > second;
    });
    return members;
}

void ClanUserRow::ShowProfile(const ClanMemberInfo& data) {
    symbol->UpdateSymbolData(data.Symbols());
    nameText->SetText(EscapeMarkup(data.UserName()));
    lvText->SetText(LevelLabel(data.Lv()));
    loginText->SetText(data.OnlineMsg());
}

void ClanMemberEntry::Awake() {
    button->OnClick += {this, [this] { OnClick(memberUserId); }};
}

void ClanMemberEntry::Set(const ClanMemberInfo& data) {
    memberUserId = data.Userid();
    ShowProfile(data);
    contributionWeeklyText->SetText(ToText(data.WeeklyContribution));
    contributionText->SetText(ToText(data.TotalContribution));
    presidentSign->SetActive(data.ClanPosition == EClanPosition::Leader);
    vicePresidentSign->SetActive(data.ClanPosition == EClanPosition::SubLeader);
}

// The id is copied, because a handler may refill this row.
void ClanReviewEntry::Awake() {
    acceptBtn->OnClick += {this, [this] { OnAccept(std::string(uid), *this); }};
    rejectBtn->OnClick += {this, [this] { OnReject(std::string(uid), *this); }};
}

void ClanReviewEntry::Set(const ClanMemberInfo& data) {
    uid = data.Userid();
    ShowProfile(data);
    introText->SetText(EscapeMarkup(data.Intro()));
}

void ClanMember::Awake() {
    memberEntryPool = {scroll->content->GetObject(), memberEntry->GetObject()};
    reviewEntryPool = {scroll->content->GetObject(), reviewEntry->GetObject()};
    memberEntryPool.OnInstantiated += {this, [this](ClanMemberEntry& row) { row.OnClick += {this, &ClanMember::Select}; }};
    auto onInstantiated = [this](ClanReviewEntry& row) {
        row.OnAccept += {this, &ClanMember::Accept};
        row.OnReject += {this, &ClanMember::Reject};
    };
    reviewEntryPool.OnInstantiated += {this, onInstantiated};
    rejectAllBtn->OnClick += {this, [this] { OnRejectAll(); }};
    memberTab->OnValueChanged += {this, &ClanMember::DrawMembers};
    reviewTab->OnValueChanged += {this, &ClanMember::DrawApplicants};
    for (auto& toggle : sortingToggleGroup->Toggles()) toggle->OnValueChanged += {this, &ClanMember::OnSortingChanged};
    for (auto& toggle : orderToggles) toggle->OnValueChanged += {this, &ClanMember::OnOrderChanged};
    (*sortingToggleGroup)[int(Sorting)].SetIsOn(true);
}

void ClanMember::Open() {
    ClanPanel::Open();
    tabGroup->ResetAllToggle();
    tabGroup->NotifyToggles(*memberTab);
}

void ClanMember::OnClanInfo(const ClanInfoData&, const ClanInfoData& newValue) {
    if (newValue.Uid.empty()) return;
    memberList = newValue.MemberList;
    DrawMembers();
    memberCountText->SetText(newValue.MemberNumber.Text());
}

void ClanMember::OnMyDataChanged(const MyClanMemberInfo&, const MyClanMemberInfo& newValue) {
    reviewTab->SetInteractable(Holds(newValue.ClanPosition, EClanPermission::ReviewClanMember));
}

void ClanMember::OnReviewList(const List<ClanMemberInfo>&, const List<ClanMemberInfo>& newValue) {
    reviewList = newValue;
    DrawApplicants();
}

void ClanMember::DrawMembers() {
    if (IsOpen() && memberTab->IsOn()) Draw(memberEntryPool, SortClanMembers(*memberList, Sorting, IsAscending));
}

void ClanMember::DrawApplicants() {
    if (IsOpen() && reviewTab->IsOn()) Draw(reviewEntryPool, *reviewList);
}

template <class Row> void ClanMember::Draw(PlaceablePool<Row>& pool, const std::vector<ClanMemberInfo>& users) {
    memberEntryPool.ReturnAll();
    reviewEntryPool.ReturnAll();
    ScrollToTop(*scroll);
    SetShown(emptyText, users.empty());
    for (int position = 0; auto& user : users) {
        auto& row = TakeRow(pool);
        row.GetObject().name = Format("{0}_{1}", position++, user.UserName());
        row.Set(user);
    }
}

void ClanMember::OnSortingChanged(NorvaneToggle& source) {
    source.labelText->SetTextColor(source.IsOn() ? ETextColor::Black : ETextColor::White);
    if (!source.IsOn()) return;
    Sorting = EClanMemberSorting(source.Index());
    DrawMembers();
}

void ClanMember::OnOrderChanged(NorvaneToggle& source) {
    IsAscending = source.IsOn();
    DrawMembers();
    for (auto& toggle : orderToggles) toggle->SetIsOnSilently(IsAscending);
}

}  // namespace game
