// The card collection: every hero, owned ones first, and one card for each kind of soldier. It keeps its cards and the
// information screens above it in step with the player's data.
#pragma once

#include "game/ui/heroes/forward.h"
#include "game/ui/heroes/list/card_manager.h"
#include "game/ui/heroes/list/list_cards.h"

namespace game {

class UIHero : public UICanvasBase {
    COMPONENT(UIHero, UICanvasBase)
    FIELDS(filterToggles, cardScroll, heroContent, troopContent, heroCardModel, troopCardModel, manager, bagBtn, recycleBtn,
           academyBtn)
    METHODS(ShowSortPanel)

public:
    static constexpr const char* AssetName = "ui_hero";
    using Heroes = std::vector<heroes::HeroPtr>;
    using Troops = std::vector<Shared<TroopData>>;

    void Open(Action<> closed = {}) override;
    void Unlock() override;
    void Init();
    void RefreshCards();
    void ShowSortPanel() { manager->ShowPanel(true); }
    Heroes GetShowList(bool useSort);
    Troops GetShowTroopList(bool useSort) const;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { dataEvents.Clear(); }
    void LateUpdate() override { ShowVisibleHeroes(); }

private:
    void GenerateCards();
    void ShowVisibleHeroes();
    void ShowHero(std::size_t index);
    void OpenHero(int index);
    void OpenTroop(int index);
    static void OpenBag(heroes::HeroPtr hero);
    static void OpenAcademy();
    void OnUpdateCard(const EventArguments& arguments);
    void UpdateHero(const PlayerCardData& card);
    void UpdateTroop(const PlayerCardData& card);
    void OnUpdateItem(const EventArguments& arguments);
    void OnUpdateBuff();

    std::vector<Ref<NorvaneToggle>> filterToggles;
    Ref<ScrollView> cardScroll;
    Ref<Object> heroContent, troopContent;
    Ref<HeroCard> heroCardModel;
    Ref<TroopCard> troopCardModel;
    Ref<CardManager> manager;
    Ref<NorvaneButton> bagBtn, recycleBtn, academyBtn;

    PlaceablePool<HeroCard> heroCardPool;
    PlaceablePool<TroopCard> troopCardPool;
    // Each shown hero has a cell, which gets its card when it comes near the view: a collection can have thousands.
    std::vector<Ref<rt::RectTransform>> heroCells;
    std::vector<std::size_t> emptyCells;
    OrderedMap<int, Ref<HeroCard>> heroCards;  // by group
    OrderedMap<int, Ref<TroopCard>> troopCards;
    Heroes ownHeroes, notOwnHeroes;
    // Shared with the information screens, which see updated entries.
    Shared<Heroes> showHeroList = MakeShared<Heroes>();
    Shared<Troops> showTroopList = MakeShared<Troops>();
    Ref<UIHeroInfo> heroInfo;  // null until a hero has been opened
    Subscriptions buffEvents, dataEvents;
};

}  // namespace game
