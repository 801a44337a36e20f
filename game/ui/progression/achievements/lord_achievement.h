// The achievement page of the lord window: a tab for each badge type, with its badges in categories.
#pragma once
#include "game/ui/progression/achievements/badge_widgets.h"

namespace game {

class LordAchievementCategory : public Component {
    COMPONENT(LordAchievementCategory, Component)
    FIELDS(contentRt, badgeTemplate, titleText, buffInfoWindow, buffTypeTipButton, buffAmountText, categoryScoreText, infoButton)

public:
    void Init(std::string_view categoryName, EBadgeType badgeType, int categoryKey);
    void AddBadge(int group, BadgeLevels records, Action<UIBadgeAchievement&> callback);

private:
    void SetScoreText() { categoryScoreText->SetText(Format("{0}/{1}", score, maxScore)); }

    Ref<RectTransform> contentRt;
    Ref<UIBadgeAchievement> badgeTemplate;
    Ref<NorvaneText> titleText, buffAmountText, categoryScoreText;
    Ref<LordAchievementBuffInfoWindow> buffInfoWindow;
    Ref<NorvaneButton> buffTypeTipButton, infoButton;
    int score = 0, maxScore = 0;
};

class LordAchievement : public Component {
    COMPONENT(LordAchievement, Component)
    FIELDS(submenuToggleGroup, achievementScores, scroll, categoryTemplate, tipWindow, buffInfoWindow, getAllRewardBtn)

public:
    static bool CheckLordAchievementPromp(PromptNode& node);

    void Init();
    void Dispose();
    bool TryCloseOpenedPanel();

protected:
    void Awake() override;
    void OnEnable() override { Refresh(); }

private:
    void Refresh();
    void BuildCategories();
    void OnClickBadge(UIBadgeAchievement& badge);
    void Collect(std::optional<int> id, Vector3 position);  // without an id, every claimable level of the tab

    Ref<NorvaneToggleGroup> submenuToggleGroup;  // the handler ids are the badge types
    std::vector<Ref<NorvaneText>> achievementScores;
    Ref<ScrollView> scroll;
    Ref<LordAchievementCategory> categoryTemplate;
    Ref<LordAchievementTipWindow> tipWindow;
    Ref<LordAchievementBuffInfoWindow> buffInfoWindow;
    Ref<NorvaneButton> getAllRewardBtn;
    EBadgeType shownType = EBadgeType::hero;
};

}  // namespace game
