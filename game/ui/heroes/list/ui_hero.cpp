/*
 * Builds the hero and troop lists from the player's cards and the game tables, then shows them as
 * pooled cards. Init collects the owned heroes and the default units of groups the player lacks;
 * RefreshCards sorts and filters them into the lists shown; GenerateCards lays out cells and
 * cards. Cells past the first batch wait for ShowVisibleHeroes, which runs from LateUpdate. Card
 * and item events replace single entries in place, so information screens sharing a list see the
 * change, while a new sort or filter makes new lists.
 */
#include "game/ui/heroes/list/ui_hero.h"

#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/heroes/academy/ui_talent.h"
#include "game/ui/heroes/equipment/hero_bag.h"
#include "game/ui/heroes/info/ui_hero_info.h"
#include "game/ui/heroes/list/ui_hero_recycle.h"
#include "game/ui/heroes/list/ui_troop_info.h"

namespace game {

using namespace heroes;

REGISTER_SCREEN(UIHero, UIHero::AssetName)

namespace {

constexpr std::size_t cardsAtOnce = 60;  // more than a screen shows
constexpr std::string_view heroTagPrefix = "hero_card_";

const BattleUnitData& UnitOf(const HeroData& hero) { return *hero.Data; }
const BattleUnitData& UnitOf(const TroopData& troop) { return *troop.unitData; }

// Bond availability depends only on quality and star, so this is a strict weak ordering.
int UsableBonds(const HeroData& hero) { return hero.Data->CanUseBond() ? BondCount(hero.Bond) : 0; }
int UsableBonds(const TroopData&) { return 0; }

// Higher values come first.
template <class Card> double SortValue(const Card& card, ESortMethod key) {
    auto& unit = UnitOf(card);
    switch (key) {
        case ESortMethod::Index: return -unit.Index;
        // Quality outweighs star and star outweighs bonds while the lower parts stay below 100:
        // quality 4, star 5 and 2 bonds give 40502, above quality 3, star 9 with 30900.
        case ESortMethod::Star: return int(unit.Quality) * 10000 + unit.Star * 100 + UsableBonds(card);
        case ESortMethod::CombatPower: return card.CombatPower;
        case ESortMethod::Attack: return card.Stats.Combat;
        case ESortMethod::Hp: return card.Stats.Hp;
        case ESortMethod::AttackSpeed: return card.Stats.SkillMotionMultiplier;
        case ESortMethod::MoveSpeed: return card.Stats.MoveMotionMultiplier;
    }
    return 0;
}

template <class Card> void SortCards(std::vector<Shared<Card>>& cards, ESortMethod first) {
    using enum ESortMethod;
    std::ranges::stable_sort(cards, [first](auto& a, auto& b) {
        // The remaining keys settle ties in this fixed order; meeting the chosen key a second time
        // changes nothing, as it was equal.
        for (auto key : {first, Star, CombatPower, Attack, Hp, AttackSpeed, MoveSpeed, Index})
            if (double x = SortValue(*a, key), y = SortValue(*b, key); x != y) return x > y;
        return false;
    });
}

template <class Card> void FilterCards(std::vector<Shared<Card>>& cards, ECardFilter filter) {
    if (filter == ECardFilter::All) return;
    std::erase_if(cards, [weapon = EnumConvert::ToWeapon(filter)](auto& card) { return UnitOf(*card).Weapon != weapon; });
}

template <class Card> auto FindGroup(std::vector<Shared<Card>>& cards, int group) {
    return std::ranges::find(cards, group, [](auto& card) { return UnitOf(*card).GroupIndex; });
}

// The tag of the card that the running tutorial points at, or empty.
std::string WantedHeroTag() {
    if (!TutorialManager::IsRunning()) return {};
    if (auto row = GameTable::Tutorial->GetAfterBattleData(TutorialManager::instance().CurTutorialIndex()))
        for (auto& target : row->TargetDataList)
            if (target.TargetTagName.starts_with(heroTagPrefix)) return target.TargetTagName;
    return {};
}

void ShowLast(Object& card, std::string name) {
    card.name = std::move(name);
    // Reused objects come in any sibling order, so moving each one to the end as the list is
    // walked restores list order.
    card.SetAsLast();
    card.SetActive(true);
}

}  // namespace

void UIHero::Awake() {
    UICanvasBase::Awake();
    buffEvents.AddBuffChanges({this, &UIHero::OnUpdateBuff});
    heroCardPool = {*heroContent, heroCardModel->GetObject()};
    troopCardPool = {*troopContent, troopCardModel->GetObject()};
    manager->OnFilter += {this, &UIHero::RefreshCards};
    manager->OnSort += {this, &UIHero::RefreshCards};
    bagBtn->OnClick += [] { OpenBag(nullptr); };
    recycleBtn->OnClick += [] { OpenScreen<UIHeroRecycle>(); };
    academyBtn->OnClick += &UIHero::OpenAcademy;
    for (auto& toggle : filterToggles)
        toggle->OnValueChanged += [](NorvaneToggle& changed) {
            // The selected toggle grows to 386 by 166; the others shrink to 60 percent of that, as
            // 386 * 0.6 = 231.6 and 166 * 0.6 = 99.6.
            if (changed.IsOn()) Resize(&changed.RectTransform(), {386, 166}, 0.2).SetEase(Ease::OutBack);
            else Resize(&changed.RectTransform(), {231.6f, 99.6f}, 0.2);
        };
}

void UIHero::OnEnable() {
    dataEvents.Add(EPlayerDataEvent::UpdateCard, {this, &UIHero::OnUpdateCard});
    dataEvents.Add(EPlayerDataEvent::UpdateItem, {this, &UIHero::OnUpdateItem});
}

void UIHero::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    Init();
}

void UIHero::Unlock() {
    UICanvasBase::Unlock();
    // Undoes the block that GenerateCards puts on scrolling while a tutorial runs.
    cardScroll->SetEnabled(true);
}

void UIHero::Init() {
    ownHeroes.clear();
    notOwnHeroes.clear();
    for (auto& card : OwnedCards().cardList)
        if (card->UnitData()->IsHero()) ownHeroes.push_back(MakeShared<HeroData>(*card));
    for (auto& unit : GameTable::GetDefaultHeroBattleUnitData())
        if (!OwnedCards().GetCardDataByGroup(unit->GroupIndex)) notOwnHeroes.push_back(MakeShared<HeroData>(unit, 1));
    // Works before the first manager->Init, because Sort and Filter already have default values.
    RefreshCards();
    manager->ShowPanel(false);
    manager->Init();
}

void UIHero::RefreshCards() {
    // A new list instead of an edited one keeps the indices valid for a screen that still holds
    // the old list.
    showHeroList = MakeShared<Heroes>(GetShowList(true));
    showTroopList = MakeShared<Troops>(GetShowTroopList(true));
    GenerateCards();
}

UIHero::Heroes UIHero::GetShowList(bool useSort) {
    // Only the owned heroes are sorted; the rest follow in the order they were collected. The
    // filter works on a copy, so the heroes it hides stay in ownHeroes for the next refresh.
    if (useSort) SortCards(ownHeroes, manager->Sort);
    Heroes list = ownHeroes;
    list.insert(list.end(), notOwnHeroes.begin(), notOwnHeroes.end());
    FilterCards(list, manager->Filter);
    return list;
}

UIHero::Troops UIHero::GetShowTroopList(bool useSort) const {
    Troops list;
    for (auto& [group, rows] : GameTable::Arm->DataGroupMap) {
        CardPtr card;
        // The first row of the group that the player owns wins; with none, the group's first row
        // stands in as a card not owned.
        for (auto& row : rows)
            if (!card) card = OwnedCards().GetCardData(row->Index);
        list.push_back(card ? MakeShared<TroopData>(*card) : MakeShared<TroopData>(rows.at(0)->Index));
    }
    if (useSort) SortCards(list, manager->Sort);
    FilterCards(list, manager->Filter);
    return list;
}

void UIHero::GenerateCards() {
    heroCardPool.ReturnAll();
    troopCardPool.ReturnAll();
    ScrollToTop(*cardScroll);

    heroCards.clear();
    emptyCells.clear();
    // Cells are kept and only grow in number: after 200 heroes, a filter that leaves 30 hides the
    // other 170 cells.
    while (heroCells.size() < showHeroList->size())
        heroCells.push_back(&Object::Create("cell", heroContent.get()).AddComponent<rt::RectTransform>());
    for (auto& cell : heroCells) cell->GetObject().SetActive(false);
    auto wantedTag = WantedHeroTag();
    for (std::size_t i = 0; i < showHeroList->size(); ++i) {
        auto& cell = heroCells[i]->GetObject();
        ShowLast(cell, "cell");
        int group = showHeroList->at(i)->Data->GroupIndex;
        bool isWanted = !wantedTag.empty() && wantedTag == Format("{0}{1}", heroTagPrefix, group);
        // A hero the tutorial points at gets its card at any position, because the tag below needs
        // a real card.
        if (i >= cardsAtOnce && !isWanted) {
            emptyCells.push_back(i);
            continue;
        }
        ShowHero(i);
        if (!isWanted) continue;
        auto& card = *heroCards.At(group);
        TutorialUiTag::Attach(card.GetObject(), wantedTag, card.Button.get());
        // Only the sibling order changes; i still names the same cell and hero, so the card's
        // handlers open the right one.
        cell.SetAsFirst();
    }

    troopCards.clear();
    for (int i = 0; auto& troop : *showTroopList) {
        auto& card = troopCardPool.Get();
        card.Set(troop, manager->Sort);
        SetClickHandler(card.Button(), {this, [this, i] { OpenTroop(i); }});
        ShowLast(card.GetObject(), troop->unitData->NameMsg() + "[]");
        troopCards[troop->unitData->GroupIndex] = &card;
        ++i;
    }
    if (TutorialManager::IsRunning()) cardScroll->SetEnabled(false);
}

void UIHero::ShowHero(std::size_t index) {
    auto& hero = showHeroList->at(index);
    int group = hero->Data->GroupIndex;
    auto& card = heroCardPool.Get();
    card.GetObject().name = Format("{0}[{1}]", hero->Data->NameMsg(), hero->Uid);
    card.GetObject().SetParent(&heroCells[index]->GetObject(), false);
    rt::RectTransform::Of(card).Fill();
    card.Set(hero, manager->Sort);
    // The handlers keep the index and look the hero up on the tap, so an entry replaced by
    // UpdateHero opens with its new data.
    card.SetBagBtnCallback({this, [this, index] { OpenBag(showHeroList->at(index)); }});
    SetClickHandler(card.Button, {this, [this, index] { OpenHero(int(index)); }});
    card.GetObject().SetActive(true);
    heroCards[group] = &card;
}

void UIHero::ShowVisibleHeroes() {
    if (emptyCells.empty()) return;
    Rect view = rt::RectTransform::Of(*cardScroll).WorldBox();
    float ahead = view.height;  // further than a fast swipe moves the list in a frame
    // The predicate fills cells as it goes and drops them from the waiting list. With a view at y
    // 0 and height 1000, ahead is 1000, so cells starting above 2000 or ending below -1000 keep
    // waiting. A filled cell keeps its card until the next GenerateCards.
    std::erase_if(emptyCells, [&](std::size_t index) {
        Rect cell = heroCells[index]->WorldBox();
        if (cell.y > view.y + view.height + ahead || cell.y + cell.height < view.y - ahead) return false;
        ShowHero(index);
        return true;
    });
}

void UIHero::OpenHero(int index) {
    // The list travels with its index, so they still match if showHeroList is replaced before the
    // callback runs. The Ref guards against this screen being gone by then.
    WithScreen<UIHeroInfo>([self = Ref<UIHero>(this), list = showHeroList, index](UIHeroInfo& screen) {
        if (self) self->heroInfo = &screen;
        screen.Set(list);
        screen.OpenInfo(index);
    });
}

void UIHero::OpenTroop(int index) {
    WithScreen<UITroopInfo>([list = showTroopList, index](UITroopInfo& screen) {
        screen.Set(list);
        screen.Open(index);
    });
}

void UIHero::OpenBag(HeroPtr hero) { HeroBag::OpenFor(std::move(hero)); }

void UIHero::OpenAcademy() {
    auto* gate = Game::PlayerUnlock()->Item("TALENT");
    if (!gate || gate->UnlockCheck()) OpenScreen<UITalent>();
}

void UIHero::OnUpdateCard(const EventArguments& arguments) {
    auto* cards = arguments.Get<ChangedCards>(0);
    if (!cards) return;
    for (auto& card : *cards) {
        if (card->UnitData()->IsSoldier()) UpdateTroop(*card);
        else if (card->UnitData()->IsHero()) UpdateHero(*card);
    }
    WithScreen<UIHeroInfo>([list = showHeroList](UIHeroInfo& screen) { screen.Set(list); });
    WithScreen<UITroopInfo>([list = showTroopList](UITroopInfo& screen) { screen.Set(list); });
}

void UIHero::UpdateHero(const PlayerCardData& card) {
    auto hero = MakeShared<HeroData>(card);
    int group = hero->Data->GroupIndex;
    auto position = std::ranges::find(ownHeroes, card.uid, [](auto& own) { return own->Uid; });
    // erase returns the next position, so the rebuilt hero goes back into the same slot; a newly
    // gained one is not found and lands at the end. No sorting happens until the next refresh.
    if (position != ownHeroes.end()) position = ownHeroes.erase(position);
    std::erase_if(notOwnHeroes, [=](auto& other) { return other->Data->GroupIndex == group; });
    if (hero->IsOwn) {
        ownHeroes.insert(position, hero);
    } else {
        // A lost hero returns as the default unit of its group.
        for (auto& unit : GameTable::GetDefaultHeroBattleUnitData())
            if (unit->GroupIndex == group) notOwnHeroes.push_back(MakeShared<HeroData>(unit, 1));
    }
    auto shown = FindGroup(*showHeroList, group);
    // The filter hides this hero, so only the full lists needed the change.
    if (shown == showHeroList->end()) return;
    *shown = hero;
    // A waiting cell has no card yet; ShowHero will later read the new entry from the list.
    if (auto* card = heroCards.Find(group)) (*card)->Set(hero);
}

void UIHero::UpdateTroop(const PlayerCardData& card) {
    int group = card.UnitData()->GroupIndex;
    auto shown = FindGroup(*showTroopList, group);
    if (shown == showTroopList->end()) return;
    *shown = MakeShared<TroopData>(card);
    // Troops get their cards all at once, so one exists for each shown group.
    troopCards.At(group)->Set(*shown);
}

// A changed weapon also changes its wearer's stats, so the view data is rebuilt from the card.
void UIHero::OnUpdateItem(const EventArguments& arguments) {
    auto* items = arguments.Get<ChangedItems>(0);
    if (!items) return;
    bool changed = false;
    for (auto& item : *items) {
        auto wearer = item->use.empty() ? nullptr : OwnedCards().Find(item->use);
        // Both directions must agree: the item names its wearer and the wearer's equipment names
        // the item.
        if (!wearer || wearer->GetEquipment() != item->uid) continue;
        UpdateHero(*wearer);
        changed = true;
    }
    if (changed && heroInfo) heroInfo->Set(showHeroList);
}

// Includes the heroes that the filter hides, which are sorted by their stats when it changes.
void UIHero::OnUpdateBuff() {
    for (auto* list : {&ownHeroes, &notOwnHeroes})
        for (auto& hero : *list) hero->CalculateStatsWithBuff();
    // Troops hidden by the filter need nothing here, since each refresh builds TroopData anew from
    // cards and tables.
    for (auto& troop : *showTroopList) troop->CalculateStatsWithBuff();
}

}  // namespace game
