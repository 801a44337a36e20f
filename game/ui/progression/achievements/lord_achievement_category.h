// One section of an achievement list: a title, its points and bonus, and a grid of badges.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/achievements/achievement_bonus.h"
#include "game/ui/progression/achievements/badge_widgets.h"

namespace game {

// Being a layout part lets the section report its own height, which grows with its grid of badges.
class LordAchievementCategory : public Component, public LayoutPart {
    COMPONENT(LordAchievementCategory, Component)
    FIELDS(badgeLayoutGroup, contentRt, badgeTemplate, titleText, buffTypeSprite, buffInfoWindow, buffTypeImage,
           buffTypeTipButton, buffAmountText, categoryScoreText, infoButton)

public:
    void Init(std::string_view categoryName, EBadgeType badgeType, int categoryKey);
    void AddBadge(int group, BadgeLevels records, BadgeAction callback);
    void Dispose();
    LayoutSize GetLayoutSize(Axis axis) override;

    EBadgeType BadgeType{};

private:
    void OnUpdateScore();
    // The two numbers change separately: score with a player data event, maxScore with each added
    // badge. Both paths call this.
    void SetScoreText() { categoryScoreText->SetText(Format("{0}/{1}", score, maxScore)); }
    void CalculateCurrentBuffAmount();
    // Passes the score held at the moment of the click, so the window needs no lookup of its own.
    void ShowBuffInfoWindow() { buffInfoWindow->Set(BadgeType, key, score); }

    Ref<LayoutGroup> badgeLayoutGroup;
    Ref<RectTransform> contentRt;
    Ref<UIBadgeAchievement> badgeTemplate;
    Ref<NorvaneText> titleText, buffAmountText, categoryScoreText;
    std::vector<SpritePtr> buffTypeSprite;  // by reward type, from 1
    Ref<LordAchievementBuffInfoWindow> buffInfoWindow;
    Ref<Image> buffTypeImage;
    Ref<NorvaneButton> buffTypeTipButton, infoButton;

    // The widgets made by AddBadge, kept so that Dispose can destroy them.
    std::vector<Ref<UIBadgeAchievement>> allBadges;
    // The key tells this category from the others of the same badge type, and selects both its
    // score and its bonus rows.
    int key = 0, score = 0, maxScore = 0;
    float curBuffAmount = 0;
    Subscriptions subscriptions;
};

}  // namespace game
