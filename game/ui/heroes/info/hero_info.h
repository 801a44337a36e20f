// The panel of the hero screen: portrait or model, stats, skills and equipment, the ways to the other hero screens, and the
// star-up and summon flows.
#pragma once

#include "game/ui/common/forward.h"
#include "game/ui/heroes/common/unit_display.h"
#include "game/ui/heroes/forward.h"

namespace game {

// The skill that the next star brings.
class HeroSkillUpgradeInfo : public Component {
    COMPONENT(HeroSkillUpgradeInfo, Component)
    FIELDS(skillName, icon, skillContent, starFillSp, starNewSp, stars)

public:
    // Takes the skill as a plain pointer, while the star count it belongs to comes from the panel
    // that owns this component.
    void Set(const SkillData* skill);

private:
    Ref<NorvaneText> skillName, skillContent;
    Ref<Image> icon;
    SpritePtr starFillSp, starNewSp;
    std::vector<Ref<Image>> stars;
};

// A stat row that unfolds to show the gain of the next star.
class HeroStatsAttribute : public Component {
    COMPONENT(HeroStatsAttribute, Component)
    FIELDS(tweener)

public:
    // ShowUpgrade calls this for every row as its last step, with a value that is already false
    // when the hero has no next star.
    void Stretch(bool show);
    void Rewind() { tweener->PlayBackward().Rewind(); }

private:
    Ref<TweenPlayer> tweener;
};

// Shows one hero at a time and runs two server flows on it. A star-up goes from OnUpgrade, which
// asks the player, through the cost check to Upgrade and RunUpgrade, then to a cutscene and
// PlaySuccess or PlayFailure. A summon goes from OnSummon to Summon. SetUpgrade and SetSummon
// prepare the data that these flows read, so they have to run before the buttons are used.
class HeroInfo : public Component {
    COMPONENT(HeroInfo, Component)
    FIELDS(tipButton, nameText, nameBg, SpObj, traits, star, characterBg, modelCtrler, unitModelRef, purpleUpgradeCutsceneRef,
           goldUpgradeCutsceneRef, cgControl, cgMask, getHintText, plus, plusText, statsPanel, stats, attackUpgradeText,
           hpUpgradeText, attackSpeedUpgradeText, movementSpeedUpgradeText, statsUpgradeTweener, summonBtn, summonIcon,
           summonTipBtn, summonPrompt, equipmentInfo, equip, equipBtn, equipEmptyIcon, equipItem, equipPrompt, wingmanBtnRoot,
           wingmanBtn, wingmanIcon, wingmanEmptyIcon, quickEquipBtn, skillPanel, skillContent, skillItem, upgradeFail,
           upgradePanel, upgradeMaterial1, upgradeMaterial2, upgradeMoney, gotoUpgradeBtn, upgradeBtn, upgradeSkillInfo,
           upgradeNoSkillText, statsAttributes, upgradeBg, upgradeBgEnableSp, upgradeBgDisableSprite, upgradeMax, showOwnPanel,
           showNotOwnPanel, upgradePrompt, upgradeStarEfx, upgradeEfx_btn, upgradeSuccessEfx, upgradeFailEfx, bondBtn, bondPrompt,
           heroStory, story_Star, closetBtn, closetBtnPrompt, heroReset, heroResetBtn, heroStoryBtn, upgradeChance,
           upgradeChanceText, heroStoryBtnPrompt)
    METHODS(OpenStory, OnSwitchModel, OnClose, ShowUpgrade)

public:
    static Shared<const ItemData> FragmentOf(int heroGroup);     // the item that summons the hero, or null
    // Gives the first owned stack of the item, so the amount compared with the summon price is
    // that of a single stack.
    static heroes::ItemPtr HeldStack(const ItemData& fragment);  // may be null

    void Set(heroes::HeroPtr hero);
    // HeroStory::ReturnToInfo calls this with no new Set, so it has to work with the hero already
    // held.
    void Open();
    void OnClose() { GetObject().SetActive(false); }
    void Release();  // hides the panel and its popups, and destroys the model
    void OpenStory();
    // HeroStory::AfterCollect calls this once a reward request has been answered, so that the
    // button follows the new state.
    void CheckHeroStoryButton();
    void OnSwitchModel(NorvaneToggle& toggle);
    void ShowUpgrade(bool show);
    bool CanUpgrade() const;

protected:
    void Awake() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void SetFigure();
    void SetEquipment();
    void SetHeader();
    void SetGains();
    void SetSkills();
    void QuickEquip();
    void OpenCloset();
    void OpenBond();
    void OpenWingman();

    // In hero_info_upgrade.cpp.
    void SetUpgrade();
    float UpgradeChance() const;
    Routine OnUpgrade();
    void Upgrade() { StartRoutine(this, "upgrade", IfRunning::Refuse, StopWhen::Destroyed, RunUpgrade()); }
    Routine RunUpgrade();
    Routine PlayCutscene(bool isSuccess);
    // Needs the hero as it was ahead of the star-up; the new state is read from heroData.
    Routine PlaySuccess(heroes::HeroPtr before);
    Routine PlayFailure(Amounts compensation);
    void SetSummon();
    void OnSummon();
    // Takes the uid by value: the copy lives in the coroutine's frame, so it stays valid across
    // the wait for the server.
    Routine Summon(std::string itemUid);

    Ref<NorvaneButton> tipButton, summonBtn, summonTipBtn, equipBtn, wingmanBtn, quickEquipBtn, gotoUpgradeBtn, upgradeBtn,
        bondBtn, closetBtn, heroResetBtn, heroStoryBtn;
    Ref<NorvaneText> nameText, getHintText, plusText, attackUpgradeText, hpUpgradeText, attackSpeedUpgradeText,
        movementSpeedUpgradeText, upgradeChanceText;
    Ref<Image> nameBg, summonIcon, upgradeBg;
    Ref<Object> SpObj, cgMask, plus, equip, equipEmptyIcon, wingmanBtnRoot, wingmanEmptyIcon, upgradeNoSkillText, upgradeMax,
        showOwnPanel, showNotOwnPanel, upgradeStarEfx, upgradeEfx_btn, upgradeSuccessEfx, upgradeFailEfx, upgradeChance;
    Ref<RectTransform> statsPanel, skillPanel, skillContent, upgradePanel;
    Ref<NorvanePrompt> summonPrompt, equipPrompt, upgradePrompt, bondPrompt, closetBtnPrompt, heroStoryBtnPrompt;
    UnitTraits traits;
    UnitStatTexts stats;
    Ref<StarLayout> star, story_Star;
    Ref<HeroCharacterBg> characterBg;
    Ref<ModelDragArea> modelCtrler;
    Ref<UIBattleUnitModel> unitModelRef;
    Shared<Template> purpleUpgradeCutsceneRef, goldUpgradeCutsceneRef;
    Ref<HeroCg> cgControl;
    Ref<TweenPlayer> statsUpgradeTweener;
    Ref<HeroEquipmentInfo> equipmentInfo;
    Ref<Item> equipItem;
    Ref<WingmanSelect> wingmanIcon;
    Ref<HeroSkillItem> skillItem;
    Ref<HeroUpgradeFail> upgradeFail;
    Ref<ItemRequireLayout> upgradeMaterial1, upgradeMaterial2, upgradeMoney;
    Ref<HeroSkillUpgradeInfo> upgradeSkillInfo;
    std::vector<Ref<HeroStatsAttribute>> statsAttributes;
    SpritePtr upgradeBgEnableSp, upgradeBgDisableSprite;
    Ref<HeroStory> heroStory;
    Ref<HeroReset> heroReset;

    // From here down nothing is listed in FIELDS: this is the state of the hero on show, set at
    // run time.
    heroes::HeroPtr heroData;
    // tableData is the row of the current star and carries the price of leaving it. A null
    // nextTableData turns the star-up view, its offer and CanUpgrade off.
    heroes::UnitRow tableData, nextTableData;  // the next star's row may be null
    Shared<const CharacterData> characterData;
    Shared<const ItemData> summonItemData;
    // Set by SetSummon and left empty when no stack is held. OnSummon looks the stack up again by
    // this uid instead of keeping a pointer to it.
    std::string summonPlayerItemUid;
    // The price of one star-up by item id. SetUpgrade fills it only when a star-up is offered;
    // CanUpgrade and OnUpgrade read it.
    Amounts upgradeItemCostDic;
    Ref<UIBattleUnitModel> unitModel;
    // PlayCutscene hides a scene when it ends and keeps the instance, so a later star-up plays it
    // again without a new Instantiate.
    Ref<UpgradeHeroCutscene> purpleUpgradeCutscene, goldUpgradeCutscene;  // created when first played
};

}  // namespace game
