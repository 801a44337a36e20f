/*
 * Lists the player's soldier cards so that one can be attached to a hero, and shows the current
 * wingman beside the picked candidate. Opening fills pooled tiles and then marks the hero's
 * wingman; switching a tile on makes it the candidate. The attach and detach buttons both end in
 * one equipment request, and only a successful response changes the hero and the current wingman.
 * Tiles and info panels also listen for card updates and redraw themselves when their card
 * changes. The hero should be set before opening, because opening reads the wingman from it.
 */
#include "game/ui/heroes/equipment/ui_hero_wingman.h"

#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/heroes/equipment/equip_slot.h"

namespace game {

using namespace heroes;

REGISTER(WingmanInfo)
REGISTER(WingmanSelect)
REGISTER_SCREEN(UIHeroWingman, UIHeroWingman::AssetName)

void WingmanInfo::Awake() {
    // The uid is read when the event arrives, not captured, so this one subscription serves
    // whichever card the panel holds at that time.
    auto onCardUpdated = [this](const EventArguments& arguments) {
        if (auto card = FindChanged<PlayerCardData>(arguments, uid)) Set(card);
    };
    events.Add(EPlayerDataEvent::UpdateCard, {this, onCardUpdated});
}

void WingmanInfo::Set(CardPtr card) {
    // A null card, or one with an amount of 0, clears the uid and returns before any drawing, so
    // the widgets keep their previous content.
    uid = card && card->amount > 0 ? card->uid : "";
    if (uid.empty()) return;
    auto& unit = *card->UnitData();
    if (rarityBg) rarityBg->SetSprite(Game::GetIcLevelBSprite(unit.Rarity()));
    if (rarity) rarity->SetText(unit.RarityMsg());
    bg->SetSprite(Game::GetTitleWeaponSprite(unit.Quality));
    cardName->SetText(unit.NameMsg());
    traits.Set(unit);

    auto stats = TroopData(*card).Stats;
    // Rows are filled without gaps, but each keeps its real slot number. If the group has skills
    // in slots 0 and 2 and none in slot 1, the first row shows slot 0 and the second slot 2. A
    // default skill that this unit's own indices leave empty is still listed, in gray. Rows left
    // over are hidden, because the panel is reused for other cards.
    auto& defaults = GameTable::BattleUnit->GetDefaultSkills(unit.GroupIndex);
    auto row = skills.begin();
    for (std::size_t slot = 0; slot < defaults.size() && row != skills.end(); ++slot) {
        if (!defaults[slot]) continue;
        (*row)->Set(stats, int(slot));
        (*row)->SetGrayMaterial(!unit.SkillIndices()[slot]);
        SetShown(*row++, true);
    }
    while (row != skills.end()) SetShown(*row++, false);
}

void WingmanInfo::SetVisual(bool visible) {
    canvasGroup->SetAlpha(visible ? 1 : 0);
    canvasGroup->SetBlocksRaycasts(visible);
}

void WingmanSelect::Awake() {
    auto onCardUpdated = [this](const EventArguments& arguments) {
        // A tile depends on two cards: its own, which redraws the pictures, and the hero's, whose
        // slaves field decides the mark.
        if (auto card = FindChanged<PlayerCardData>(arguments, uid)) Set(*card);
        if (FindChanged<PlayerCardData>(arguments, heroUid)) ShowOwn();
    };
    events.Add(EPlayerDataEvent::UpdateCard, {this, onCardUpdated});
}

void WingmanSelect::Set(const PlayerCardData& card) {
    auto& unit = *card.UnitData();
    // A card that is not a soldier is logged and refused before the uid changes, so the tile stays
    // as it was.
    if (!unit.IsSoldier()) {
        LogError(Format("[WingmanSelect] {0}不是兵種卡無法設定", unit.NameMsg()));  // is not a soldier card
        return;
    }
    uid = card.uid;
    typeImage->SetSprite(Game::GetBattleIconTypeA(unit.Weapon));
    jobImage->SetSprite(Game::GetBattleJob(unit.Job));
    iconRaw->SetMaskSprite(Game::GetCardIcon(unit.CardIcon), 0.75f);
    starImage->SetSprite(Game::GetIcStarSprite(unit.Quality));
    starText->SetText(ToText(unit.Star));
}

// Call this after Set, since the mark compares the hero's wingman with the tile's own uid. A null
// hero leaves the uid empty.
void WingmanSelect::SetOwn(const HeroData* data) {
    heroUid = data ? data->Uid : "";
    ShowOwn();
}

void WingmanSelect::ShowOwn() {
    // The hero is looked up again on each call, so the mark follows the player's current data and
    // not the object given to SetOwn. No hero means no mark.
    auto hero = OwnedCards().Find(heroUid);
    SetShown(userImage, hero && hero->slaves == uid);
}

void UIHeroWingman::Awake() {
    UICanvasBase::Awake();
    itemObjPool = {scroll->content->GetObject(), toggleSample->GetObject()};
    closeBtn->OnClick += {this, &UIHeroWingman::Close};
    equipBtn->OnClick += {this, &UIHeroWingman::Attach};
    removeBtn->OnClick += {this, &UIHeroWingman::Detach};
}

void UIHeroWingman::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    // The map points at pooled tiles, so it is emptied together with their return and rebuilt by
    // AddSoldier.
    itemObjPool.ReturnAll();
    toggleDic.clear();
    // This is a copy of the list, so filtering and sorting leave the player's own card order
    // alone.
    auto soldiers = OwnedCards().cardList;
    std::erase_if(soldiers, [](auto& card) { return !card->UnitData()->IsSoldier(); });
    // Groups by weapon, then puts high rarity and high stars first by negating them: 5 stars
    // become -5 and sort before -3. Identical units keep their order in the player's list.
    std::ranges::stable_sort(soldiers, {}, [](auto& card) {
        auto& unit = *card->UnitData();
        return std::tuple(unit.Weapon, -int(unit.Rarity()), -unit.Star, unit.Index);
    });
    for (auto& card : soldiers) AddSoldier(card);
    ScrollToTop(*scroll);
    itemCount->SetText(ToText(soldiers.size()));
    // This order matters: SetCurrent looks for the wingman among the tiles just added, and shows
    // the empty-slot text only if no candidate is left from an earlier opening.
    ClearSelection();
    SetCurrent(heroData ? heroData->Wingman : "");
}

void UIHeroWingman::AddSoldier(const CardPtr& card) {
    auto& entry = itemObjPool.Get();
    auto& object = entry.GetObject();
    // A reused tile may sit anywhere among its siblings; moving it to the end keeps the display in
    // sorted order.
    object.SetAsLast();
    object.SetActive(true);
    object.name = card->UnitData()->NameMsg() + "_" + card->uid;
    entry.Set(*card);
    entry.SetOwn(heroData.get());
    auto& toggle = entry.Toggle();
    toggle.Init();
    toggle.BindToggleGroup(*toggleGroup);
    // The uid is copied because the handler outlives this call. Switching off is ignored, so only
    // the tile that goes on becomes the candidate.
    auto onToggled = [this, uid = card->uid](NorvaneToggle& changed) {
        if (changed.IsOn()) Select(uid);
    };
    toggle.OnValueChanged += {this, onToggled};
    toggle.OnPress += {this, [card] { UITip::OpenOwnedCard(*card); }};
    if (TutorialManager::IsRunning())
        object.GetOrAdd<TutorialUiTag>().SetTag(Format("wingman_select_{0}", card->UnitData()->GroupIndex), &toggle, true);
    toggleDic[card->uid] = &entry;
}

// The entry of the current wingman cannot be chosen.
void UIHeroWingman::SetCurrent(std::string uid) {
    // The old tile is found through current, so it has to be released before current is
    // overwritten.
    if (auto* previous = toggleDic.Find(current)) (*previous)->Toggle().SetInteractable(true);
    current = std::move(uid);
    if (auto* entry = toggleDic.Find(current)) {
        (*entry)->Toggle().SetIsOnSilently(false);
        (*entry)->Toggle().SetInteractable(false);
    }
    SetShown(infoCurrent, !current.empty());
    infoCurrent->Set(current);
    PlaceCandidatePanel(*infoNew, !current.empty());
    compareEquipmentText->SetActive(false);
    // The empty-slot text needs a hero without a wingman and without a candidate. After a detach
    // with a candidate still picked it stays hidden, because infoNew is still in use.
    noEquipmentText->SetActive(heroData && current.empty() && newItem.empty());
}

void UIHeroWingman::Select(const std::string& uid) {
    Game::PlayOneShotSFX("sou_001");
    newItem = uid;
    SetShown(infoNew, true);
    infoNew->Set(uid);
    noEquipmentText->SetActive(false);
    compareEquipmentText->SetActive(!current.empty());
    // The uid must have a tile. That holds because the only callers are the toggles that
    // AddSoldier binds.
    PlaceMarker(*selectEquipmentEfx, *toggleDic.At(uid));
}

// The toggles are left alone here; after an attach, SetCurrent switches off the tile that was
// chosen.
void UIHeroWingman::ClearSelection() {
    newItem.clear();
    SetShown(infoNew, false);
    selectEquipmentEfx->SetActive(false);
}

void UIHeroWingman::Attach() {
    if (heroData && !newItem.empty()) Send(newItem);
}

void UIHeroWingman::Detach() {
    if (current.empty()) LogEmptySlot();
    else Send("");
}

// An empty uid takes the wingman off. A failed response leaves the hero, the selection and the
// current wingman unchanged.
void UIHeroWingman::Send(const std::string& wingman) {
    // The uid is captured by value: Attach passes newItem by reference, and ClearSelection empties
    // that string before SetCurrent needs the uid.
    auto onResponse = [=, this](DChgEquipment& response) {
        if (!response.Succeeded()) return;
        heroData = FinishEquip(*heroData, !wingman.empty());
        if (!wingman.empty()) ClearSelection();
        SetCurrent(wingman);
    };
    // The hero's present equipment goes along with the request, so that only the wingman differs.
    ServerAPI::RequestChgEquipment(EquipCommand(*heroData, heroData->Equipments, wingman), {this, onResponse});
}

}  // namespace game
