// The skill tip: one skill slot of a unit, with a page for each version of the skill.
#pragma once
#include "game/ui/common/tips/tip_content.h"

namespace game {

// One line with a bullet.
class TipSkillEntry : public Component {
    COMPONENT(TipSkillEntry, Component)
    FIELDS(icon, content)

public:
    void SetText(std::string_view text) { content->SetText(text); }
    void SetText(std::string_view text, ETextColor color);
    void SetInactive();

private:
    Ref<Image> icon;
    Ref<NorvaneText> content;

public:
    // Unused interface (docs/architecture.md)
    void SetIcon(SpritePtr sprite);
};

class TipSkill : public TipContent {
    COMPONENT(TipSkill, TipContent)
    FIELDS(head, skillName, descriptionText, scopeText, rangeText, frequencyText, multiplierName, multiplierText, valueName,
           valueText, infoBg, scopeIcon, rangeIcon, frequencyIcon, line, bg, contentRt, buffListRt, entryModel, switchRightBtn,
           switchLeftBtn, stars, starFill, starPreview, previewBgSprite, previewTextBg)

public:
    // A version of the skill, and the stars that unlock it.
    struct Page {
        Shared<SkillData> skill;
        EQualityColor quality;
        int star;
    };
    static std::vector<Page> PagesOf(const BattleUnitData& unit, int skillIdx, bool withBondSkill);

    TipSkill() : TipContent(240, 1065) {}
    void Set(const FinalStats& stats, int skillIdx, bool unlockBond);
    void SetWingman(const FinalStats& stats, int skillIdx);
    void SetAcquire(int page);
    void SetNotAcquire();
    void OnSwitch(int value);
    void SetGrey(bool value);
    TipSkillEntry& GetEntry();  // adds one to the list

protected:
    void Awake() override;

private:
    // Selects the page of the player's version. Returns false if the player does not have the skill.
    bool SelectOwned(const BattleUnitData& unit, int skillId);
    enum class Version { Locked, Owned, Preview };  // a preview is another version of an owned skill
    void ShowSkill(const SkillData& skill, Version version);
    void ShowMultiplier(const SkillData& skill, bool acquired);
    void AddRequirement(const Page& page);
    void FinishPage(bool acquired);

    Ref<Object> head, previewTextBg;
    Ref<NorvaneText> skillName, descriptionText, scopeText, rangeText, frequencyText, multiplierName, multiplierText, valueName,
        valueText;
    Ref<Image> infoBg, scopeIcon, rangeIcon, frequencyIcon, line, bg;
    Ref<RectTransform> contentRt, buffListRt;
    Ref<TipSkillEntry> entryModel;
    Ref<NorvaneButton> switchRightBtn, switchLeftBtn;
    std::vector<Ref<Image>> stars;
    SpritePtr starFill, starPreview, previewBgSprite;

    bool isHero = false;
    float combat = 0;
    int currentPage = 0, viewPage = 0;
    std::vector<Page> skills;
};

}  // namespace game
