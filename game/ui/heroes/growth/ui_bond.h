// A hero's bond with up to two others: five steps that unlock with the gold stars of all its members.
#pragma once

#include "game/ui/heroes/growth/ui_badge_card.h"

namespace game {

class BondEntry : public Component {
    COMPONENT(BondEntry, Component)
    FIELDS(toggle, bg, lockBgSprite, unlockBgSprite, star, grayStarSprite, lockCover, starCountText, contentText, unlockEfx)

public:
    static std::string EffectOf(const HeroLinkItem& step);

    void Set(const HeroLinkItem& data, bool isUnlock, int starCount);
    void SetUnlock(bool value);
    void SetLockCover(bool value) { lockCover->SetActive(value); }
    void SetToggle(Action<NorvaneToggle&> callback);
    void SetUnlockEfx(bool value) { unlockEfx->SetActive(value); }

private:
    Ref<NorvaneToggle> toggle;
    Ref<Image> bg, star;
    SpritePtr lockBgSprite, unlockBgSprite, grayStarSprite;
    Ref<Object> lockCover, unlockEfx;
    Ref<NorvaneText> starCountText, contentText;
};

// Shows the conditions and the cost of a step, and sends the command.
class BondUnlock : public Component {
    COMPONENT(BondUnlock, Component)
    FIELDS(content, materialLayout, confirmBtn, closeBtn)

public:
    void Set(const HeroData& cardData, const HeroLinkItem& data, int starCount);
    void OnConfirm();
    void Close() { GetObject().SetActive(false); }

    Event<int> OnUnlock;  // the step's index

protected:
    void Awake() override;

private:
    Ref<NorvaneText> content;
    Ref<ItemRequireLayout> materialLayout;
    Ref<NorvaneButton> confirmBtn, closeBtn;
    std::string cardUid;
    HeroLinkItem linkItem;
};

class BondPanel : public Component {
    COMPONENT(BondPanel, Component)
    FIELDS(badge, titleText, contentTextSample, starCountText, contentScroll, stars, starEfxs, heroIcons, heroIconEfxs,
           heroIconLinkEfxs, bondUnlock, upgradeBtn, entryGroup, entries, upgradeSuccessEfx)

public:
    void Set(heroes::HeroPtr hero);
    void Set(const heroes::UnitRow& unitData);  // a preview for a hero that the player does not own
    void ClearSelect() { Select(-1); }
    Routine PlayUnlock(int index);

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Fill(const BattleUnitData& unit);
    void SetHero();
    void SetContent(const std::string& messageId);
    bool IsUnlocked(int index) const { return heroData && heroData->Bond && heroData->Bond->at(std::size_t(index)); }
    bool IsOffered(int index) const;
    void Select(int index);
    void OpenConfirmation();
    void ShowUnlockEffects(std::size_t index, bool show);

    Ref<UIBadgeCard> badge;
    Ref<NorvaneText> titleText, contentTextSample, starCountText;
    Ref<ScrollView> contentScroll;
    std::vector<Ref<Image>> stars;
    std::vector<Ref<Object>> starEfxs, heroIconEfxs, heroIconLinkEfxs;  // links: members 1-2, 1-3, 2-3
    std::vector<Ref<UIBadgeCardBond>> heroIcons;
    Ref<BondUnlock> bondUnlock;
    Ref<NorvaneButton> upgradeBtn;
    Ref<NorvaneToggleGroup> entryGroup;
    std::vector<Ref<BondEntry>> entries;
    Ref<Object> upgradeSuccessEfx;

    heroes::HeroPtr heroData;    // null in a preview
    heroes::HeroPtr heroBefore;  // as it was when the confirmation opened
    Shared<const HeroLinkData> linkData;
    int starCount = 0, selectIndex = -1;
    Subscriptions events;
};

class UIBond : public UICanvasBase {
    COMPONENT(UIBond, UICanvasBase)
    FIELDS(closeBtn, bondTipBtn, bondPanel, noBondHint)

public:
    static constexpr const char* AssetName = "ui_bond";

    void Set(const heroes::HeroPtr& heroData);
    void Set(const heroes::UnitRow& unitData);

protected:
    void Awake() override;

private:
    bool ShowPanelFor(const BattleUnitData& unit);

    Ref<NorvaneButton> closeBtn, bondTipBtn;
    Ref<BondPanel> bondPanel;
    Ref<Object> noBondHint;

public:
    // Unused interface (docs/architecture.md)
    static int GetTalentMaxCount(const PlayerCardData& card);
};

}  // namespace game
