#include "game/ui/progression/achievements/badge_widgets.h"

#include "game/ui/progression/claims/claim_utils.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(UIBadgeAchievement)
REGISTER(LordAchievementTipWindow)
REGISTER(LordAchievementBuffLevelUnit)
REGISTER(LordAchievementBuffInfoWindow)

namespace {

struct BadgeFace {
    SpritePtr portrait;
    float scale = 1;
    std::string name, description, mark;
    SpritePtr markIcon;
};

std::string QualityName(EQualityColor quality) {
    constexpr std::array ids{"231", "217", "218", "219", "220", "221", "490", "465"};
    return Game::GetMessage(ids.at(std::size_t(quality)));
}

BadgeFace FaceOf(const BadgeRecord& level) {
    switch (level.Type) {
        case EBadgeType::hero: {
            auto& unit = *GameTable::BattleUnitData(level.Id);
            return {Game::GetCardIcon(unit.CardIcon),
                    0.8f,
                    unit.NameMsg(),
                    Game::GetMessage("1696", unit.NameMsg(), QualityName(unit.Quality), unit.Star),
                    ToText(unit.Star),
                    Game::GetIcStarSprite(unit.Quality)};
        }
        case EBadgeType::weapon: {
            auto& item = *GameTable::ItemData(level.Id);
            return {Game::GetWeaponIcon(item.Icon),
                    0.8f,
                    item.NameMsg(),
                    Game::GetMessage("1697", item.RarityMsg(), item.NameMsg()),
                    item.RarityMsg(),
                    nullptr};
        }
        case EBadgeType::quest: {
            auto& quest = *GameTable::CareerQuestData(level.Id);
            return {Game::GetBadgeIcon(quest.Icon), 1, quest.NameMsg(), MessageOf(quest.ContentMsgId), "", nullptr};
        }
        case EBadgeType::mainstory: {
            auto& quest = *GameTable::QuestData(level.Id);
            auto difficulty = GameTable::MainStoryData(quest.QuestGroup)->Type;
            return {Game::GetStationIcon(quest.Icon),
                    1,
                    quest.NameMsg(),
                    Game::GetMessage("1698", quest.NameMsg(), Game::GetEnumMessage(difficulty)),
                    Format("Lv.{0}", int(difficulty)),
                    nullptr};
        }
        default: LogError(Format("Achievement Type 錯誤 - {0}", level.Type)); return {};
    }
}

}  // namespace

void UIBadgeAchievement::Setup(int group, BadgeLevels levels, Action<UIBadgeAchievement&> onBadgeClicked) {
    Group = group;
    records = std::move(levels);
    recordIdx = 0;
    for (std::size_t i = 0; i < records.size(); ++i) {
        if (records[i].IsAchieved) recordIdx = i;
        if (records[i].IsClaimable()) break;
    }
    SetClickHandler(iconButton, {this, [=, this] {
                                     PlayBurst(collectRewardClickEffect);
                                     onBadgeClicked(*this);
                                 }});
    SetUI();
}

int UIBadgeAchievement::ScoreMax() const {
    int score = 0;
    for (auto& level : records) score += level.Score;
    return score;
}

void UIBadgeAchievement::SetUI() {
    auto face = FaceOf(Current());
    badge->Set(face.portrait, face.scale);
    badge->SetGrayScale(!Current().IsAchieved);
    iconNameText->SetText(face.name);
    isAchievedEffect->SetActive(Current().IsClaimable());
    markObj->SetActive(Current().IsAchieved && !face.mark.empty());
    markText->SetText(face.mark);
    markImage->SetSprite(face.markIcon);
    SetShown(markImage, bool(face.markIcon));
}

void LordAchievementTipWindow::Set(const UIBadgeAchievement& source) {
    auto& level = source.Current().IsAchieved ? source.GetNextRecord() : source.Current();
    auto face = FaceOf(level);
    bool isComplete = source.IsMaxLevel() && level.IsAchieved;
    GetObject().SetActive(true);
    badge->Set(face.portrait, face.scale);
    badgeNameText->SetText(face.name);
    layoutNormal->SetActive(!isComplete);
    layoutMaxLevel->SetActive(isComplete);
    badgeDescriptionText->SetText(face.description);
    scoreText->SetText(ToText(level.Score));
    reward->Init(freeDiamondItem, ToInt(Game::GetParameterTableValue("BADGE_REWARD")));
    reward->SetCheckerActive(source.GetNextRecord().IsReceived());
}

AchievementBonus::AchievementBonus(EBadgeType type, int categoryKey) {
    int key = type == EBadgeType::weapon ? categoryKey - 20 : categoryKey;  // from the item type to the weapon kind
    rows = GameTable::AchievementBuff->Where([=](auto& row) { return row.AchievementType == type && row.CategoryKey == key; });
    if (rows.empty()) LogError("找不到符合條件的AchievementBuff資料。");
}

float AchievementBonus::TotalAt(int score) const {
    float total = 0;
    for (auto& row : rows)
        if (row->Point <= score) total += row->BuffValue;
    return total;
}

// Reward types 1 and 3 raise attack, 2 and 4 hit points.
void AchievementBonus::ShowKind(NorvaneButton& icon) const {
    if (rows.empty()) return;
    bool isAttack = rows.front()->RewardType % 2 == 1;
    icon.Get<NorvaneMultiStateImage>()->SetSpriteState(!isAttack);
    icon.OnClick.Clear();
    icon.OnClick += {&icon, [=] { UITip::OpenMessage(isAttack ? ETipMessage::Stats_Atk : ETipMessage::Stats_Hp); }};
}

void LordAchievementBuffLevelUnit::Set(const AchievementBonus& bonus, const AchievementBuffData& row, bool isAlreadyGet) {
    bonus.ShowKind(*buffTypeTipButton);
    SetShown(alreadyGetIconImage, isAlreadyGet);
    scoreText->SetText(ToText(row.Point));
    buffAmountText->SetText(DataExtensions::BuffValueToString(row.BuffValue));
    for (auto& label : {scoreText, buffAmountText}) label->SetColor(isAlreadyGet ? achievedScoreColor : unachievedSoreColor);
}

void LordAchievementBuffInfoWindow::Set(EBadgeType type, int categoryKey, int curScore) {
    AchievementBonus bonus(type, categoryKey);
    ClearEntries(*levelUnitScrollRoot);
    for (auto& row : bonus.rows) AddEntry(buffLevelUnitTemplate, *levelUnitScrollRoot).Set(bonus, *row, curScore >= row->Point);
    totalBuffAmountText->SetText(DataExtensions::BuffValueToString(bonus.TotalAt(curScore)));
    GetObject().SetActive(true);
}

}  // namespace game
