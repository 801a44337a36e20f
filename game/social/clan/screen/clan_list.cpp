#include "game/social/clan/screen/clan_list.h"

namespace game {

REGISTER(ClanFilter::SortToggle)
REGISTER(ClanFilter::FilterToggle)
REGISTER(ClanFilter)
REGISTER(ClanListEntry)

std::vector<SuggestClanData> ArrangeClans(std::vector<SuggestClanData> clans, EClanFilter filter, EClanSorting sort) {
    if (filter != EClanFilter::All) {
        auto wanted = filter == EClanFilter::Review ? EReviewType::Approval : EReviewType::Free;
        std::erase_if(clans, [=](auto& clan) { return clan.ReviewType != wanted; });
    }
    std::ranges::stable_sort(clans, {}, [=](const SuggestClanData& clan) {
        std::int64_t key = sort == EClanSorting::Level         ? clan.Level
                           : sort == EClanSorting::MemberCount ? clan.MemberNumber.count
                                                               : 0;
        return std::tuple(!clan.IsReviewing, -key, std::string_view(clan.Uid));
    });
    return clans;
}

void ClanFilter::Start() {
    closeButton->OnClick += {this, &ClanFilter::Close};
    for (auto& choice : sortToggles) {
        auto onToggled = [=, this] {
            if (choice.Toggle->IsOn()) OnClickSort(choice.Type);
        };
        choice.Toggle->OnValueChanged += {this, onToggled};
    }
    for (auto& choice : filterToggles) {
        auto onToggled = [=, this] {
            if (choice.Toggle->IsOn()) OnClickFilter(choice.Type);
        };
        choice.Toggle->OnValueChanged += {this, onToggled};
    }
    RefreshText();
}

void ClanFilter::OnClickFilter(EClanFilter filter) {
    Filter = filter;
    OnFilter(filter);
    RefreshText();
}

void ClanFilter::OnClickSort(EClanSorting sort) {
    Sort = sort;
    OnSort(sort);
    RefreshText();
}

void ClanFilter::RefreshText() {
    if (filterName) filterName->SetText(Game::GetEnumMessage(Filter) + "/" + Game::GetEnumMessage(Sort));
}

void ClanListEntry::Set(const SuggestClanData& data) {
    Id = data.Uid;
    Lv = data.Level;
    Member = data.MemberNumber.count;
    ReviewType = data.ReviewType;
    IsReview = data.IsReviewing;

    symbolModule->UpdateSymbolData(*data.ClanSymbol);
    nameText->SetText(EscapeMarkup(data.Name));
    lvText->SetText(LevelLabel(Lv));
    idText->SetText("ID." + EscapeMarkup(Id));
    memberText->SetText(data.MemberNumber.Text());
    statusBg->SetSpriteState(IsReview ? 1 : 0);
    statusText->SetText(IsReview ? Game::GetMessage("2723") : ReviewTypeLabel(ReviewType));  // requested
    if (IsReview) statusText->SetTextColor(ETextColor::White);
    else if (ReviewType == EReviewType::Free) statusText->SetTextColor(ETextColor::Green);
    else if (ReviewType == EReviewType::Approval) statusText->SetTextColor(ETextColor::Blue);
}

}  // namespace game
