// A hero's story, with a chapter and a reward for each star. The chapters of one quality are shown at a time.
#pragma once

#include "game/ui/common/controls/story_star_button_module.h"
#include "game/ui/heroes/common/hero_utils.h"
#include "game/ui/heroes/forward.h"

namespace game {

// One chapter heading in the list. Its fields are public because HeroStory::AddChapter fills each
// copy of the sample directly.
class HeroStoryTitle : public Component {
    COMPONENT(HeroStoryTitle, Component)
    FIELDS(Bg, Star, TitleText)

public:
    Ref<NorvaneMultiStateImage> Bg;  // locked, unlocked
    Ref<Image> Star;
    Ref<NorvaneText> TitleText;
};

// Holds the hero and the open quality between calls; a tab change reuses the rows that Open has
// grouped.
class HeroStory : public Component {
    COMPONENT(HeroStory, Component)
    FIELDS(heroName, heroStoryRemind, storyScrollView, titleSample, contentTextSample, starPanels, starPanelButtons, rewardIcon,
           rewardQuality, rewardCount, getRewardBgBtn, getRewardBgLockBtn, getRewardEffect, getRewardContain, emptyHint)
    METHODS(OpenData, ReturnToInfo)

public:
    // Keeps infoPage, which ReturnToInfo reopens and AfterCollect refreshes, so it has to be a
    // live panel.
    void Open(heroes::HeroPtr hero, Ref<HeroInfo> infoPage);
    void OpenData(int index);
    void ReturnToInfo();
    void Close() { GetObject().SetActive(false); }

protected:
    void Awake() override;

private:
    // Gives an index into starPanels, and 0 when no tab fits.
    int FirstTab() const;
    bool IsReached(const BattleUnitData& row) const;
    void AddChapter(const BattleUnitData& row);
    void RefreshReward();
    void OpenRewardTip() { UITip::OpenHeroStoryReward(curHeroTipIndex); }
    void Collect();
    void AfterCollect();

    Ref<NorvaneText> heroName, heroStoryRemind, contentTextSample, rewardCount;
    Ref<ScrollView> storyScrollView;
    Ref<HeroStoryTitle> titleSample;
    // Parallel to starPanelButtons: one index names a tab and its button, so both lists need the
    // same order and length.
    std::vector<Ref<StoryStarButtonModule>> starPanels;
    std::vector<Ref<NorvaneButton>> starPanelButtons;
    Ref<Image> rewardIcon, rewardQuality;
    Ref<NorvaneButton> getRewardBgBtn, getRewardBgLockBtn;
    Ref<Object> getRewardEffect, getRewardContain, emptyHint;

    heroes::HeroPtr curHero;
    Ref<HeroInfo> curInfo;
    // Set by OpenData from the chosen tab; RefreshReward and Collect work on this quality alone.
    EQualityColor curQuality = EQualityColor::Blue;
    int curHeroTipIndex = -1;  // the row of the next reward
    // The hero's rows by quality, in table order within each. RefreshReward depends on that order
    // to find the next reward.
    OrderedMap<EQualityColor, std::vector<heroes::UnitRow>> heroDataDic;
};

}  // namespace game
