/*
 * Draws an achievement badge and the tip window that explains it. Setup stores the badge's levels,
 * picks the current one and draws it; a click plays an effect and passes the badge to
 * onBadgeClicked. CheckRecord later moves the badge on when the next level is achieved. The tip
 * reads its state from the badge it is given, and both take icon and texts from FaceOf, so they
 * describe a level in the same way.
 */
#include "game/ui/progression/achievements/badge_widgets.h"

#include "game/ui/common/display_names.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(UIBadgeAchievement)
REGISTER(LordAchievementTipWindow)

namespace {

// What the badge and its tip show of one level.
struct BadgeFace {
    SpritePtr portrait;
    float scale = 1;
    std::string name, description;
    int points = 0;
};

EMainStoryType StoryTypeOf(const QuestData& quest) { return GameTable::MainStoryData(quest.QuestGroup)->Type; }

// Returns no value for a badge type that cannot be shown.
std::optional<BadgeFace> FaceOf(EBadgeType type, int id) {
    // Building badges have no case here and end in the default, without a face.
    switch (type) {
        case EBadgeType::hero: {
            auto& unit = *GameTable::BattleUnitData(id);
            // "Raise {0} to {1} quality and star {2}"
            auto description = Game::GetMessage("1696", unit.NameMsg(), QualityName(unit.Quality), unit.Star);
            return BadgeFace{Game::GetCardIcon(unit.CardIcon), 0.8f, unit.NameMsg(), description, unit.Achievement_Score};
        }
        case EBadgeType::weapon: {
            auto& item = *GameTable::ItemData(id);
            auto description = Game::GetMessage("1697", item.RarityMsg(), item.NameMsg());  // "Obtain {1} ({0})"
            return BadgeFace{Game::GetWeaponIcon(item.Icon), 0.8f, item.NameMsg(), description, item.Achievement_Score};
        }
        case EBadgeType::quest: {
            auto& quest = *GameTable::CareerQuestData(id);
            return BadgeFace{Game::GetBadgeIcon(quest.Icon), 1, quest.NameMsg(), MessageOf(quest.ContentMsgId),
                             quest.RewardPoint};
        }
        case EBadgeType::mainstory: {
            auto& quest = *GameTable::QuestData(id);
            // "Clear {0} on {1}"
            auto description = Game::GetMessage("1698", quest.NameMsg(), Game::GetEnumMessage(StoryTypeOf(quest)));
            return BadgeFace{Game::GetStationIcon(quest.Icon), 1, quest.NameMsg(), description, quest.AchievementScore};
        }
        default: return {};
    }
}

// The row that follows the current level in its table, or the badge's next level if there is no such row.
int NextLevelId(const UIBadgeAchievement& badge) {
    // The candidate id may not exist, for instance after the last row of a table, so it is looked
    // up before use. Hero 1101 tries 1102, and boss quest 100104 tries 200104.
    auto pick = [&](auto& table, int id) { return table->Find(id) ? id : badge.GetNextRecord().Id; };
    switch (badge.Type()) {
        case EBadgeType::hero: return pick(GameTable::BattleUnit, badge.Id() + 1);
        // Weapon ids are not counted up; the item's own row names the candidate in Info01.
        case EBadgeType::weapon: return pick(GameTable::Item, GameTable::ItemData(badge.Id())->Info01);
        case EBadgeType::quest: return pick(GameTable::CareerQuest, badge.Id() + 1);
        case EBadgeType::mainstory: return pick(GameTable::Quest, badge.Id() + 100000);
        default: return badge.Id();
    }
}

}  // namespace

void UIBadgeAchievement::Setup(int group, BadgeLevels levels) {
    Group = group;
    SetRecord(std::move(levels));
    SetUI(recordIdx);
}

// Settles on the first claimable level, or else the last achieved one, or else the first. If
// levels 0 to 2 are achieved and just level 0 is received, the loop stops at 1; once all three are
// received, it ends at 2.
void UIBadgeAchievement::SetRecord(BadgeLevels levels) {
    records = std::move(levels);
    recordIdx = 0;
    for (int i = 0; auto& level : records) {
        if (level.IsAchieved) recordIdx = i;
        if (level.IsClaimable()) break;
        ++i;
    }
    ScoreMax = 0;
    // Needs its own loop, because the one above may stop before the last level.
    for (auto& level : records) ScoreMax += level.Score;
}

// Moves by at most one level per call, so several achieved levels are stepped through one after
// another. The badge is redrawn even if it stays.
void UIBadgeAchievement::CheckRecord() {
    if (!IsMaxLevel() && GetNextRecord().IsAchieved) ++recordIdx;
    SetUI(recordIdx);
}

void UIBadgeAchievement::PlayClickEfx() { PlayBurst(collectRewardClickEffect); }

void UIBadgeAchievement::SetUI(int idx) {
    auto onClicked = [this] {
        PlayClickEfx();
        onBadgeClicked(*this);
    };
    SetClickHandler(iconButton, {this, onClicked});
    // Throws if there are no levels, so Setup needs at least one.
    auto& level = records.at(std::size_t(idx));
    // An index above 0 is reached by way of an achieved level, so just the first level has to be
    // checked. An unstarted badge is grey and shows no marks.
    bool isStarted = recordIdx != 0 || records.front().IsAchieved;
    auto layout = ShowMarks(level);
    SetLayout(isStarted ? layout : NoLayout);
    // For a type without a face, the previous icon and name stay in place.
    if (auto face = FaceOf(level.Type, level.Id)) {
        badge->Set(face->portrait, face->scale);
        iconNameText->SetText(face->name);
    }
    badge->SetGrayScale(!isStarted);
    SetAchieveEfx(level.IsClaimable());
}

// Fills the marks of the level's type and returns the layout that holds them.
UIBadgeAchievement::Layout UIBadgeAchievement::ShowMarks(const BadgeRecord& level) {
    switch (level.Type) {
        case EBadgeType::hero: {
            auto& unit = *GameTable::BattleUnitData(level.Id);
            starIconImage->SetSprite(Game::GetIcStarSprite(unit.Quality));
            starAmountText->SetText(ToText(unit.Star));
            return HeroLayout;
        }
        case EBadgeType::weapon: {
            auto& item = *GameTable::ItemData(level.Id);
            qualityImage->SetSprite(Game::GetIcLevelBSprite(item.Rarity()));
            qualityText->SetText(item.RarityMsg());
            return WeaponLayout;
        }
        case EBadgeType::mainstory:
            // The number is the story type's numeric value, so a type with value 2 reads "Lv.2".
            levelText->SetText(Format("Lv.{0}", int(StoryTypeOf(*GameTable::QuestData(level.Id)))));
            return MainstoryLayout;
        case EBadgeType::quest: return QuestLayout;
        default: return NoLayout;
    }
}

// The index is a position in layoutTypes, so that list must follow the order of the Layout values.
// An index that matches no position hides every layout.
void UIBadgeAchievement::SetLayout(int index) {
    for (int i = 0; auto& layout : layoutTypes) layout->SetActive(i++ == index);
}

void LordAchievementTipWindow::Set(const UIBadgeAchievement& source) {
    // The tip shows the goal ahead: the next level once the current one is achieved, otherwise the
    // current level itself. A badge at its maximum shows its own last level.
    auto face = FaceOf(source.Type(), source.IsAchieved() && !source.IsMaxLevel() ? NextLevelId(source) : source.Id());
    if (!face) {
        LogError(Format("Achievement Type 錯誤 - {0}", source.Type()));  // wrong type
        // An empty face lets the window open all the same, with a working close button.
        face.emplace();
    }
    displayObj->SetActive(true);
    SetClickHandler(closeButton, {this, &LordAchievementTipWindow::CloseWindow});
    badge->Set(face->portrait, face->scale);
    badgeNameText->SetText(face->name);

    // Being at the last level is not enough: until it is achieved, its description and reward are
    // still shown.
    bool isComplete = source.IsMaxLevel() && source.IsAchieved();
    layoutNormal->SetActive(!isComplete);
    layoutMaxLevel->SetActive(isComplete);
    if (isComplete) return;
    badgeDescriptionText->SetText(face->description);
    scoreText->SetText(ToText(face->points));
    // Set may run again without CloseWindow in between, which would otherwise leave two rewards in
    // the list.
    ClearEntries(*rewardRoot);
    auto& reward = AddEntry(itemRewardTemplate, *rewardRoot);
    reward.Init(Currency::FreeDiamond, ToInt(Game::GetParameterTableValue("BADGE_REWARD")));
    if (source.GetNextRecord().IsReceived()) reward.MarkReceived();
}

void LordAchievementTipWindow::CloseWindow() {
    ClearEntries(*rewardRoot);
    SetClickHandler(closeButton, {});
    displayObj->SetActive(false);
}

}  // namespace game
