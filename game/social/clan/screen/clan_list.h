// The list of clans that a player without one can join: its rows, and the panel that filters and sorts it.
#pragma once
#include "game/social/clan/panels/clan_panel.h"
#include "game/social/clan_symbol_module.h"

namespace game {

ENUM(EClanFilter, All, Review, Free)
ATTRIBUTES(EClanFilter, StringAttribute, {All, "1202"}, {Review, "2829"}, {Free, "2830"})
ENUM(EClanSorting, Id, Level, MemberCount)
ATTRIBUTES(EClanSorting, StringAttribute, {Id, "2827"}, {Level, "1295"}, {MemberCount, "2828"})

// The clans applied to come first. Ties go by id, compared as text.
std::vector<SuggestClanData> ArrangeClans(std::vector<SuggestClanData> clans, EClanFilter filter, EClanSorting sort);

class ClanFilter : public ClanPanel {
    COMPONENT(ClanFilter, ClanPanel)
    FIELDS(closeButton, filterName, sortToggles, filterToggles)

public:
    struct SortToggle {
        EClanSorting Type{};
        Ref<NorvaneToggle> Toggle;
        FIELDS(Type, Toggle)
    };
    struct FilterToggle {
        EClanFilter Type{};
        Ref<NorvaneToggle> Toggle;
        FIELDS(Type, Toggle)
    };

    void OnClickFilter(EClanFilter filter);
    void OnClickSort(EClanSorting sort);
    void RefreshText();

    EClanFilter Filter = EClanFilter::All;
    EClanSorting Sort = EClanSorting::Id;
    Event<EClanFilter> OnFilter;
    Event<EClanSorting> OnSort;

protected:
    void Start() override;

private:
    Ref<NorvaneButton> closeButton;
    Ref<NorvaneText> filterName;  // optional
    std::vector<SortToggle> sortToggles;
    std::vector<FilterToggle> filterToggles;
};

class ClanListEntry : public Component {
    COMPONENT(ClanListEntry, Component)
    FIELDS(symbolModule, nameText, lvText, idText, memberText, statusText, toggle, statusBg)

public:
    void Set(const SuggestClanData& data);

    NorvaneToggle& Toggle() const { return *toggle; }

    std::string Id;
    int Lv = 0, Member = 0;
    EReviewType ReviewType{};
    bool IsReview = false;

private:
    Ref<ClanSymbolModule> symbolModule;
    Ref<NorvaneText> nameText, lvText, idText, memberText, statusText;
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneMultiStateImage> statusBg;  // state 1 after applying

public:
    // Unused interface (docs/architecture.md)
    NorvaneText& NameText() const { return *nameText; }
    NorvaneText& LvText() const { return *lvText; }
    NorvaneText& IdText() const { return *idText; }
    NorvaneText& MemberText() const { return *memberText; }
    NorvaneText& StatusText() const { return *statusText; }
    NorvaneMultiStateImage& StatusBg() const { return *statusBg; }
};

}  // namespace game
