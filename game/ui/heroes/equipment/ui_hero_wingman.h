// Chooses the soldiers that follow a hero into battle.
#pragma once

#include "game/ui/heroes/common/unit_display.h"

namespace game {

// Describes a soldier card, and follows its changes.
class WingmanInfo : public Component {
    COMPONENT(WingmanInfo, Component)
    FIELDS(canvasGroup, bg, rarityBg, cardName, rarity, traits, skills)

public:
    // Resolves the uid among the owned cards and hands the result to the other overload, which
    // accepts null.
    void Set(const std::string& cardUid) { Set(heroes::OwnedCards().Find(cardUid)); }
    void Set(heroes::CardPtr card);

protected:
    void Awake() override;

private:
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> bg, rarityBg;  // rarityBg and rarity are optional
    Ref<NorvaneText> cardName, rarity;
    UnitTraits traits;
    // The number of rows limits how many skills are shown; further skills are dropped.
    std::vector<Ref<WingmanSkillItem>> skills;
    // Empty while there is no card to describe. The update listener matches changed cards against
    // it.
    std::string uid;
    Subscriptions events;

public:
    // Unused interface (docs/architecture.md)
    void SetVisual(bool visible);
};

// The tile of a soldier card.
class WingmanSelect : public Component {
    COMPONENT(WingmanSelect, Component)
    FIELDS(iconRaw, toggle, starText, starImage, typeImage, jobImage, userImage)

public:
    // Accepts soldier cards only; others leave the tile unchanged.
    void Set(const PlayerCardData& card);
    void SetOwn(const HeroData* data);  // marks the tile if it is that hero's wingman
    NorvaneToggle& Toggle() const { return *toggle; }

protected:
    void Awake() override;

private:
    void ShowOwn();

    Ref<UIDefaultMask> iconRaw;
    Ref<NorvaneToggle> toggle;
    Ref<NorvaneText> starText;
    Ref<Image> starImage, typeImage, jobImage, userImage;
    // The tile's own card and the hero that the list was opened for. An update of either one
    // refreshes part of the tile.
    std::string uid, heroUid;
    Subscriptions events;
};

// Give it a hero with Set, then call Open. Without a hero the soldiers are still listed, but
// attaching does nothing.
class UIHeroWingman : public UICanvasBase {
    COMPONENT(UIHeroWingman, UICanvasBase)
    FIELDS(closeBtn, scroll, toggleGroup, toggleSample, itemCount, infoCurrent, infoNew, noEquipmentText, compareEquipmentText,
           equipBtn, removeBtn, selectEquipmentEfx)

public:
    static constexpr const char* AssetName = "ui_hero_wingman";

    // Only stores the hero; the list, the marks and the panels follow at the next Open.
    void Set(heroes::HeroPtr card) { heroData = std::move(card); }
    void Open(Action<> closed = {}) override;

    // Replaced by the result of FinishEquip after each accepted request, so a pointer taken
    // earlier may no longer be the screen's hero.
    heroes::HeroPtr heroData;

protected:
    void Awake() override;

private:
    void AddSoldier(const heroes::CardPtr& card);
    void SetCurrent(std::string uid);
    void Select(const std::string& uid);
    void ClearSelection();
    void Attach();
    void Detach();
    void Send(const std::string& wingman);

    Ref<NorvaneButton> closeBtn, equipBtn, removeBtn;
    Ref<ScrollView> scroll;
    Ref<NorvaneToggleGroup> toggleGroup;
    // The template that the pool in Awake is built with.
    Ref<WingmanSelect> toggleSample;
    Ref<NorvaneText> itemCount;
    Ref<WingmanInfo> infoCurrent, infoNew;
    Ref<Object> noEquipmentText, compareEquipmentText, selectEquipmentEfx;

    // Tiles by card uid. They belong to itemObjPool, so this map must be cleared whenever the pool
    // takes them back.
    OrderedMap<std::string, Ref<WingmanSelect>> toggleDic;
    // An empty string means none. The two do not coincide after an attach, because the candidate
    // is cleared before it becomes current.
    std::string current, newItem;  // uids of the wingman and the candidate
    PlaceablePool<WingmanSelect> itemObjPool;
};

}  // namespace game
