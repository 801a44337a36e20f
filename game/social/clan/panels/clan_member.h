// The members panel: a sortable list of the members, and a tab on which officers review applications.
#pragma once
#include "game/social/clan/panels/clan_panel.h"
#include "game/ui/common/cards/ui_legion_symbol.h"

namespace game {

ENUM(EClanMemberSorting, Level, Login, ContributionWeekly, Contribution, Position)
ATTRIBUTES(EClanMemberSorting, StringAttribute, {Level, "1295"}, {Login, "2639"}, {ContributionWeekly, "2893"},
           {Contribution, "2894"}, {Position, "2895"})

// Ties go by ascending user id in both directions.
std::vector<ClanMemberInfo> SortClanMembers(std::vector<ClanMemberInfo> members, EClanMemberSorting sorting, bool isAscending);

// Base of the rows of members and applicants.
class ClanUserRow : public Component {
    COMPONENT(ClanUserRow, Component)
    FIELDS(nameText, lvText, loginText, symbol)

protected:
    void ShowProfile(const ClanMemberInfo& data);

private:
    Ref<NorvaneText> nameText, lvText, loginText;
    Ref<UILegionSymbol> symbol;
};

class ClanMemberEntry : public ClanUserRow {
    COMPONENT(ClanMemberEntry, ClanUserRow)
    FIELDS(contributionWeeklyText, contributionText, button, presidentSign, vicePresidentSign)

public:
    void Set(const ClanMemberInfo& data);

    ClanIdEvent OnClick;

protected:
    void Awake() override;

private:
    Ref<NorvaneText> contributionWeeklyText, contributionText;
    Ref<NorvaneButton> button;
    Ref<Object> presidentSign, vicePresidentSign;
    std::string memberUserId;
};

class ClanReviewEntry : public ClanUserRow {
    COMPONENT(ClanReviewEntry, ClanUserRow)
    FIELDS(introText, acceptBtn, rejectBtn)

public:
    void Set(const ClanMemberInfo& data);

    Event<const std::string&, ClanReviewEntry&> OnAccept, OnReject;

protected:
    void Awake() override;

private:
    Ref<NorvaneText> introText;
    Ref<NorvaneButton> acceptBtn, rejectBtn;
    std::string uid;
};

class ClanMember : public ClanPanel, public IClanPermission {
    COMPONENT(ClanMember, ClanPanel)
    FIELDS(scroll, memberEntry, reviewEntry, memberCountText, emptyText, rejectAllBtn, memberTab, reviewTab, tabGroup,
           sortingToggleGroup, orderToggles)

public:
    void Open() override;
    void OnClanInfo(const ClanInfoData& oldValue, const ClanInfoData& newValue);
    void OnMyDataChanged(const MyClanMemberInfo& oldValue, const MyClanMemberInfo& newValue);
    void OnReviewList(const List<ClanMemberInfo>& oldValue, const List<ClanMemberInfo>& newValue);
    void Select(const std::string& userId) { OnSelect(userId); }
    void Accept(const std::string& uid, ClanReviewEntry&) { OnAccept(uid); }
    void Reject(const std::string& uid, ClanReviewEntry&) { OnReject(uid); }

    ClanIdEvent OnSelect, OnAccept, OnReject;
    Event<> OnRejectAll;
    EClanMemberSorting Sorting = EClanMemberSorting::Level;
    bool IsAscending = false;

protected:
    void Awake() override;

private:
    void DrawMembers();
    void DrawApplicants();
    template <class Row> void Draw(PlaceablePool<Row>& pool, const std::vector<ClanMemberInfo>& users);
    void OnSortingChanged(NorvaneToggle& source);
    void OnOrderChanged(NorvaneToggle& source);

    Ref<ScrollView> scroll;
    Ref<ClanMemberEntry> memberEntry;
    Ref<ClanReviewEntry> reviewEntry;
    Ref<NorvaneText> memberCountText, emptyText;  // only the applications can be empty
    Ref<NorvaneButton> rejectAllBtn;
    Ref<NorvaneToggle> memberTab, reviewTab;
    Ref<NorvaneToggleGroup> tabGroup, sortingToggleGroup;  // the latter in the order of EClanMemberSorting
    std::vector<Ref<NorvaneToggle>> orderToggles;          // all are on while ascending

    PlaceablePool<ClanMemberEntry> memberEntryPool;
    PlaceablePool<ClanReviewEntry> reviewEntryPool;
    List<ClanMemberInfo> memberList, reviewList;
};

}  // namespace game
