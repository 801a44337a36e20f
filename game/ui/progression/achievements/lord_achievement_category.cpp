/*
 * Fills one section of an achievement list and keeps its points and bonus current. Init must come
 * first, as it sets the type and key by which scores and bonus are looked up and resets the
 * maximum that AddBadge then raises. Later score events go through OnUpdateScore, which refreshes
 * both the points and the bonus. Dispose ends the subscription and destroys the badges.
 */
#include "game/ui/progression/achievements/lord_achievement_category.h"

namespace game {

REGISTER(LordAchievementCategory)

void LordAchievementCategory::Init(std::string_view categoryName, EBadgeType badgeType, int categoryKey) {
    subscriptions.Add(EPlayerDataEvent::UpdateAchievementScore, {this, &LordAchievementCategory::OnUpdateScore});
    BadgeType = badgeType;
    key = categoryKey;
    maxScore = 0;
    titleText->SetText(categoryName);
    SetShown(badgeLayoutGroup, false);  // an empty grid would still take a gap
    OnUpdateScore();
    SetClickHandler(infoButton, {this, &LordAchievementCategory::ShowBuffInfoWindow});
}

void LordAchievementCategory::AddBadge(int group, BadgeLevels records, BadgeAction callback) {
    SetShown(badgeLayoutGroup, true);
    auto& badge = AddEntry(badgeTemplate, *contentRt);
    allBadges.push_back(&badge);
    // Setup has to run before ScoreMax is read below. Two badges worth 30 and 50 points bring the
    // section's maximum to 80.
    badge.Setup(group, std::move(records));
    badge.SetupCallback(std::move(callback));
    maxScore += badge.ScoreMax;
    SetScoreText();
}

void LordAchievementCategory::Dispose() {
    subscriptions.Clear();
    SetClickHandler(infoButton, {});
    // The exchange empties the member before the loop, so the section holds no references to
    // destroyed badges.
    for (auto& badge : std::exchange(allBadges, {})) badge->GetObject().Destroy();
}

LayoutSize LordAchievementCategory::GetLayoutSize(Axis axis) {
    constexpr float width = 1583, titleHeight = 110;
    if (axis == Axis::Horizontal) return {.min = 0, .preferred = width};
    if (!contentRt) return {.min = titleHeight, .preferred = 0};
    // The grid is laid out first so that its wanted height counts the badges just added. A grid of
    // 400 gives 510 with the title, and a negative value counts as 0.
    RebuildLayoutNow(*contentRt);
    return {.min = titleHeight, .preferred = titleHeight + std::max(0.f, badgeLayoutGroup->Wanted(axis).preferred)};
}

void LordAchievementCategory::OnUpdateScore() {
    score = AchievementScores(BadgeType)[key];
    SetScoreText();
    CalculateCurrentBuffAmount();
}

void LordAchievementCategory::CalculateCurrentBuffAmount() {
    AchievementBonus bonus(BadgeType, key);
    // A category without bonus rows keeps its icon, tip handler and amount as they are.
    if (bonus.rows.empty()) return;
    buffTypeImage->SetSprite(buffTypeSprite.at(std::size_t(bonus.BuffType())));
    SetClickHandler(buffTypeTipButton, {this, [type = bonus.BuffType()] { AchievementBonus::OpenTip(type); }});
    curBuffAmount = bonus.TotalAt(score);
    buffAmountText->SetText(DataExtensions::BuffValueToString(curBuffAmount));
}

}  // namespace game
