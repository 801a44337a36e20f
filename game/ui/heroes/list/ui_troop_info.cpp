/*
 * Shows one soldier at a time from a list and lets the player step through it with two arrows. Set
 * supplies the list and must come before Open(index), because Show reads the list unchecked. Open,
 * the arrows and a repeated Set all lead through Show to SetTroop, which fills every part of the
 * screen. The model is created on first use and then reused for each soldier.
 */
#include "game/ui/heroes/list/ui_troop_info.h"

#include "game/ui/common/models/ui_battle_unit_model.h"

namespace game {

using namespace heroes;

REGISTER_SCREEN(UITroopInfo, UITroopInfo::AssetName)

void UITroopInfo::Awake() {
    UICanvasBase::Awake();
    exitBtn->OnClick += {this, &UITroopInfo::CloseUI};
    previousTroopBtn->OnClick += {this, &UITroopInfo::OnLeft};
    nextTroopBtn->OnClick += {this, &UITroopInfo::OnRight};
}

// Ownership is gathered here and not on each step, so a soldier gained later stays locked until
// the next Set. If a soldier is on screen, it is redrawn at the same index, which must exist in
// the new list.
void UITroopInfo::Set(Shared<Troops> list) {
    showList = std::move(list);
    ownedIdxs.clear();
    for (auto& card : OwnedCards().cardList)
        if (card->UnitData()->IsSoldier()) ownedIdxs.insert(card->cardId);
    if (showIndex != -1) Show(showIndex);
}

void UITroopInfo::Open(int index) {
    Open();  // first, because only an active model can start its animation
    Show(index);
}

void UITroopInfo::Show(int index) {
    showIndex = index;
    SetTroop(showList->at(std::size_t(index)));
}

void UITroopInfo::SetTroop(Shared<TroopData> troopData) {
    curTroopData = std::move(troopData);
    auto& unit = *curTroopData->unitData;
    bool owned = ownedIdxs.contains(unit.Index);

    starLayout->Set(unit);
    qualityBannerImage->SetSprite(Game::GetTitleCardSprite(unit.Quality));
    nameText->SetText(unit.NameMsg());
    traits.Set(unit);
    stats.Set(curTroopData->Stats);
    // The names include an entry for ECity::All but the sprites do not, hence the shift by one:
    // city value 1 takes name "1203" and sprite 0.
    constexpr std::array cityNames{"1202", "1203", "1204", "1205", "1206", "1207"};  // by ECity
    SetShown(cityIcon, unit.City != ECity::All);
    if (unit.City != ECity::All) cityIcon->SetSprite(cityIconSprites.at(std::size_t(unit.City) - 1));
    cityText->SetMessageIndex(cityNames.at(std::size_t(unit.City)));
    descriptionText->SetText(MessageOf(unit.Tip));
    lockPanel->SetActive(!owned);

    ClearEntries(*skillScroll->content);
    auto& defaults = GameTable::BattleUnit->GetDefaultSkills(unit.GroupIndex);
    for (std::size_t slot = 0; slot < defaults.size(); ++slot) {
        // Skipped slots do not renumber the rest: with defaults in slots 0 and 2, the entries
        // still receive 0 and 2.
        if (!defaults[slot]) continue;
        auto& entry = AddEntry(skillItem, *skillScroll->content);
        entry.Set(curTroopData->Stats, int(slot));
        // A skill that the group has but this unit lacks is still listed, in grey.
        entry.SetGrayMaterial(!owned || !unit.SkillIndices()[slot]);
    }

    if (!unitModelCloneObj) unitModelCloneObj = &Instantiate(*unitModelRef, &modelCtrler->Stage());
    // The reused model may have been hidden by CloseUI, and it has to be active before its motion
    // starts.
    SetShown(unitModelCloneObj, true);
    unitModelCloneObj->Set(unit);
    unitModelCloneObj->PlayAnimatorMotion(owned, EAnimatorMotion::Move01);
    SetShown(characterBg, owned);
}

void UITroopInfo::CloseUI() {
    HideUnitModel();
    Close();
}

void UITroopInfo::HideUnitModel() {
    if (unitModelCloneObj) SetShown(unitModelCloneObj, false);
}

}  // namespace game
