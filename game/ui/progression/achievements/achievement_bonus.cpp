/*
 * Finds the bonus rows of an achievement category, adds up what a score earns from them and lists
 * them in a window. The window's Set builds an AchievementBonus, adds one unit per row and marks
 * those whose points the score has reached. The same rows then give the total.
 */
#include "game/ui/progression/achievements/achievement_bonus.h"

namespace game {

REGISTER(LordAchievementBuffLevelUnit)
REGISTER(LordAchievementBuffInfoWindow)

void AchievementBonus::OpenTip(int buffType) {
    UITip::OpenMessage(buffType % 2 == 0 ? ETipMessage::Stats_Atk : ETipMessage::Stats_Hp);
}

// Weapon keys are shifted to match the table: key 23 selects the rows with CategoryKey 3. Other
// types use their key unchanged.
AchievementBonus::AchievementBonus(EBadgeType type, int categoryKey) {
    int key = type == EBadgeType::weapon ? categoryKey - 20 : categoryKey;  // from the item type to the weapon kind
    rows = GameTable::AchievementBuff->Where([=](auto& row) { return row.AchievementType == type && row.CategoryKey == key; });
    if (rows.empty()) LogError("找不到符合條件的AchievementBuff資料。");  // no row fits
}

// Bonuses add up, and a score equal to a row's points counts. With rows of 2, 3 and 5 at 10, 20
// and 30 points, a score of 20 gives 5.
float AchievementBonus::TotalAt(int score) const {
    float total = 0;
    for (auto& row : rows)
        if (row->Point <= score) total += row->BuffValue;
    return total;
}

void LordAchievementBuffLevelUnit::Set(int score, int buffType, float buffAmount, bool isAlreadyGet) {
    Show(score, buffType, DataExtensions::BuffValueToString(buffAmount), isAlreadyGet);
}

void LordAchievementBuffLevelUnit::Set(int score, int buffType, int buffAmount, bool isAlreadyGet) {
    Show(score, buffType, Format("+{0}", buffAmount), isAlreadyGet);
}

void LordAchievementBuffLevelUnit::Show(int score, int buffType, std::string_view amount, bool isAlreadyGet) {
    scoreText->SetText(ToText(score));
    scoreText->SetColor(isAlreadyGet ? achievedScoreColor : unachievedSoreColor);
    buffAmountText->SetText(std::string(amount));
    buffAmountText->SetColor(isAlreadyGet ? achievedBuffAmountColor : unachievedBuffAmountColor);
    SetShown(alreadyGetIconImage, isAlreadyGet);
    // The type indexes the sprite list directly, so both lists need a sprite for each buff type in
    // use.
    buffTypeImage->SetSprite((isAlreadyGet ? achievedBuffTypeSprite : unachievedBuffTypeSprite).at(std::size_t(buffType)));
    // The type is captured by value, because the handler runs long after this call has returned.
    SetClickHandler(buffTypeTipButton, {this, [=] { AchievementBonus::OpenTip(buffType); }});
    GetObject().SetActive(true);
}

void LordAchievementBuffInfoWindow::Set(EBadgeType type, int categoryKey, int curScore) {
    AchievementBonus bonus(type, categoryKey);
    // BuffType reads the first row, so it must not be called without rows. The old type then
    // remains, but no unit is added that would use it.
    if (!bonus.rows.empty()) buffType = bonus.BuffType();
    ClearEntries(*levelUnitScrollRoot);
    for (auto& row : bonus.rows)
        AddEntry(buffLevelUnitTemplate, *levelUnitScrollRoot).Set(row->Point, buffType, row->BuffValue, curScore >= row->Point);
    buffValue = bonus.TotalAt(curScore);
    // For buildings the total is computed but the text is left as it was.
    if (type != EBadgeType::building) totalBuffAmountText->SetText(DataExtensions::BuffValueToString(buffValue));
    SetClickHandler(closeButton, {this, &LordAchievementBuffInfoWindow::CloseWindow});
    displayObj->SetActive(true);
}

void LordAchievementBuffInfoWindow::CloseWindow() {
    ClearEntries(*levelUnitScrollRoot);
    // Puts the list back at its origin, so the next opening does not start where the last one was
    // scrolled to.
    levelUnitScrollRoot->SetAnchoredPosition({});
    displayObj->SetActive(false);
}

}  // namespace game
