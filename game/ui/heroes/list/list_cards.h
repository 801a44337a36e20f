// The hero and troop cards of the hero list. They follow the player-wide buffs.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game {

class HeroCard : public Component {
    COMPONENT(HeroCard, Component)
    FIELDS(cardBase, upgradePrompt, equipPrompt, bagBtn, Button)

public:
    void Set(heroes::HeroPtr data, ESortMethod sortMethod);
    void Set(heroes::HeroPtr data);
    virtual void SetInfoByUnitType(const game::HeroData& data);
    void SetBagBtnCallback(Action<> onClickBagBtn);
    void CalculateStats();

    Ref<NorvaneButton> Button;
    heroes::HeroPtr HeroData;

protected:
    void Awake() override { events.AddBuffChanges({this, &HeroCard::CalculateStats}); }

private:
    void ShowStats();

    Ref<UICard> cardBase;
    Ref<NorvanePrompt> upgradePrompt, equipPrompt;
    Ref<NorvaneButton> bagBtn;
    ESortMethod sort = ESortMethod::Star;
    Subscriptions events;
};

// The bobbing arrow of a hero card's red dot. It moves only while it is visible.
class HeroCardUpdatePrompt : public Component {
    COMPONENT(HeroCardUpdatePrompt, Component)
    FIELDS(upgradePromptArrowTween)

protected:
    void Awake() override;
    void OnEnable() override { promptArrowTweenSeq.Play(); }
    void OnDisable() override { promptArrowTweenSeq.Pause(); }

private:
    Ref<TweenPlayer> upgradePromptArrowTween;
    Sequence promptArrowTweenSeq;
};

class TroopCard : public Component {
    COMPONENT(TroopCard, Component)
    FIELDS(cardBase, exclusiveObj, button)

public:
    void Set(Shared<game::TroopData> troopData) { Set(std::move(troopData), sort); }
    void Set(Shared<game::TroopData> troopData, ESortMethod sortMethod);
    void CalculateStats();
    const Ref<NorvaneButton>& Button() const { return button; }

    Shared<game::TroopData> TroopData;

protected:
    void Awake() override { events.AddBuffChanges({this, &TroopCard::CalculateStats}); }

private:
    Ref<UICard> cardBase;
    Ref<Object> exclusiveObj;  // marks soldiers that no building produces
    Ref<NorvaneButton> button;
    ESortMethod sort = ESortMethod::Star;
    Subscriptions events;

public:
    // Unused interface (docs/architecture.md)
    UICard& CardBase() const { return *cardBase; }
};

}  // namespace game
