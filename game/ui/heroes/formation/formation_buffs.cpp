/*
 * Counts the weapons in a deck and matches the counts against the Formation table to find the
 * buffs that apply. The summary area draws one icon per card, grouped by weapon, lights the cards
 * that earn a buff and shows the number of buffs. Its detail button opens a window that lists the
 * table's rows with the triggered ones first. Both views start from the same count, and the area
 * keeps a copy of its deck to hand to the window.
 */
#include "game/ui/heroes/formation/formation_buffs.h"

#include "game/ui/common/widgets.h"

namespace game {

REGISTER(FormationBuffArea)
REGISTER(FormationBuffListItem)
REGISTER_SCREEN(UIFormationBuffList, UIFormationBuffList::AssetName)

namespace {

const std::vector<EWeapon>& AllWeapons() { return EnumUtils::AllValues<EWeapon>(); }

DeckWeaponCounts CountWeapons(const PlayerDeckData& deck) {
    DeckWeaponCounts counts;
    for (auto& [kind, uids] : deck.cardMap)
        for (auto& uid : uids)
            if (auto card = Game::PlayerData()->cards->Find(uid)) ++counts[card->UnitData()->Weapon];
    return counts;
}

bool IsTriggered(const FormationData& row, const DeckWeaponCounts& counts) {
    // The special row needs each weapon at least once, however the cards are spread.
    if (row.IsSpecialType()) return counts.size() >= AllWeapons().size();
    auto* count = counts.Find(row.JobWeaponType);
    // Only the last row is open-ended. With rows for 2 and 3 and a last one for 4, three cards
    // trigger just the row for 3, while five cards trigger the one for 4.
    return count && (row.IsLast() ? *count >= row.RequireCount : *count == row.RequireCount);
}

// The row that so many cards of one weapon trigger, or null.
Shared<const FormationData> SearchTable(EWeapon weapon, int count) {
    return GameTable::Formation->First([=](const FormationData& row) {
        return row.JobWeaponType == weapon &&
               ((row.IsLast() && row.RequireCount <= count) || (!row.IsSpecialType() && row.RequireCount == count));
    });
}

}  // namespace

void FormationBuffArea::OnEnable() { SetClickHandler(detailBtn, {this, &FormationBuffArea::OpenList}); }

void FormationBuffArea::OpenList() const {
    // The deck is captured by value, so a later Set on this area does not change what the window
    // is given.
    WithScreen<UIFormationBuffList>([deck = deckDataCache](UIFormationBuffList& list) {
        list.Open();
        list.Set(deck);
    });
}

void FormationBuffArea::Set(const PlayerDeckData& deckData) {
    deckDataCache = deckData;
    for (auto& icon : jobIconArr) SetShown(icon, false);
    for (auto& hint : hintImageArr) hint->SetEnabled(false);

    auto counts = CountWeapons(deckData);
    bool hasAllWeapons =
        GameTable::Formation->First([&](auto& row) { return row.IsSpecialType() && IsTriggered(row, counts); }) != nullptr;
    // The buff for having all weapons counts as one; each weapon that finds a row below adds one
    // more.
    int triggered = hasAllWeapons;
    std::vector<std::pair<EWeapon, int>> ordered(counts.begin(), counts.end());
    // Most frequent weapon first, ties in enum order: counts of 1, 3 and 1 for weapons A, B and C
    // give the icons B B B A C.
    std::ranges::stable_sort(ordered, {}, [](auto& entry) { return std::pair(-entry.second, entry.first); });
    std::size_t position = 0;
    for (auto [weapon, count] : ordered) {
        auto row = SearchTable(weapon, count);
        triggered += row != nullptr;
        // position runs on across the weapons. Cards beyond the last icon are not drawn, but their
        // weapon has already been counted in triggered.
        for (int i = 0; i < count && position < jobIconArr.size(); ++i, ++position) {
            // An exact row lights all cards of its weapon; a last row lights only as many as it
            // requires, so 4 of 5 cards for a requirement of 4. Without a row, a single card
            // lights up if it helps to complete the set of all weapons.
            hintImageArr.at(position)->SetEnabled(row ? !row->IsLast() || i < row->RequireCount : hasAllWeapons && count == 1);
            jobIconArr[position]->SetSprite(Game::GetBattleIconTypeB(weapon));
            SetShown(jobIconArr[position], true);
        }
    }
    triggeredBuffCountText->SetText(ToText(triggered));
}

void FormationBuffListItem::Set(bool isTriggered, const FormationData& data) {
    bgImage->SetSprite(Game::GetBgItemASprite(isTriggered ? EItemColor::Green : EItemColor::Grey));
    buffNameText->SetText(data.NameMsg());
    buffNameText->SetTextColor(isTriggered ? ETextColor::GradientGold : ETextColor::White);
    buffContentText->SetText(Game::GetParsedBuffTip(*GameTable::BuffData(data.BuffId), false));
    buffContentText->SetTextColor(isTriggered ? ETextColor::Green : ETextColor::White);
    // Shows what the row asks for: each weapon once, or one weapon repeated RequireCount times.
    // The lower bound of 0 keeps a negative count from turning into a huge vector size.
    auto weapons =
        data.IsSpecialType() ? AllWeapons() : std::vector(std::size_t(std::max(data.RequireCount, 0)), data.JobWeaponType);
    for (std::size_t i = 0; i < jobIconArr.size(); ++i) {
        SetShown(jobIconArr[i], i < weapons.size());
        if (i < weapons.size()) jobIconArr[i]->SetSprite(Game::GetBattleIconTypeB(weapons[i]));
    }
}

void UIFormationBuffList::Awake() {
    UICanvasBaseBlur::Awake();
    closeBtn->OnClick += {this, &UIFormationBuffList::Close};
}

void UIFormationBuffList::Set(const PlayerDeckData& deckData) {
    auto counts = CountWeapons(deckData);
    auto rows = GameTable::Formation->Where([](auto&) { return true; });
    // The negation puts triggered rows first, since false sorts before true; Index orders the rows
    // within both groups.
    std::ranges::stable_sort(rows, {}, [&](auto& row) { return std::pair(!IsTriggered(*row, counts), row->Index); });
    // Entries of an earlier deck have to go first, or the new rows would be added below them.
    ClearEntries(*scroll->content);
    for (auto& row : rows) AddEntry(buffListItemRef, *scroll->content).Set(IsTriggered(*row, counts), *row);
    ScrollToTop(*scroll);
}

}  // namespace game
