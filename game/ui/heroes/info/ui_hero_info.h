// Shows one hero of the hero list and steps through that list. It also checks the heroes' red dots.
#pragma once

#include "game/ui/common/popups/ui_popup_base.h"
#include "game/ui/heroes/common/hero_utils.h"
#include "game/ui/heroes/forward.h"

namespace game {

class UIHeroInfo : public UIPopupBase {
    COMPONENT(UIHeroInfo, UIPopupBase)
    FIELDS(info, story, closeBtn, leftBtn, rightBtn)

public:
    static constexpr const char* AssetName = "ui_hero_info";
    using Heroes = std::vector<heroes::HeroPtr>;

    void Set(Shared<Heroes> heroList);  // also refreshes the shown hero
    void OpenInfo(int index);

    static bool CheckHeroUpgrade(PromptNode& node);
    static bool CheckHeroUpgradeReward(PromptNode& node);
    static bool CheckHeroBond(PromptNode& node);
    static bool CheckHeroCanSummon(PromptNode& node);
    static bool CheckHeroEquip(PromptNode&) { return false; }
    // Lit only by cards that were not upgradable when the player last opened the list.
    static bool CheckAnyHeroCanUpgrade(PromptNode& node);

protected:
    void Awake() override;
    void OnDisable() override;

private:
    void ShowHero(int index);
    void Step(int by);

    Ref<HeroInfo> info;
    Ref<HeroStory> story;
    Ref<NorvaneButton> closeBtn, leftBtn, rightBtn;
    Shared<Heroes> showHeroList;
    int showHeroIndex = -1;

public:
    // Unused interface (docs/architecture.md)
    void OpenBag(int index);
};

}  // namespace game
