/*
 * Fills a card with a unit's icons, final stats and skills. Set stores the level, equipment, bonds
 * and plus, then calls SetContent, which reads those fields and therefore has to run after they
 * are set. SetContent fills the upper part itself and leaves the rest to ShowStats and ShowSkills.
 * Each skill becomes a TipCardSkill row, whose text joins the description with the tips of its
 * buffs.
 */
#include "game/ui/common/tips/tip_card.h"
#include "game/ui/common/tips/tip_content.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TipCardSkill)
REGISTER(TipCard)

std::string BuffTipOf(const SkillData& skill, bool isExtraBuff) {
    int id = isExtraBuff ? skill.ExtraBuffId : skill.BuffId;
    // An id of 0 or less means there is no buff, and has to be caught before the table lookup.
    if (id <= 0) return "";
    auto& buff = *GameTable::BuffData(id);
    return buff.Tip.empty() ? "" : Game::GetParsedBuffTip(buff, isExtraBuff);
}

std::string AreaTextOf(const SkillData& skill) {
    // A SpreadRange of 0 or less shows message 1655 in place of a number.
    return Game::GetMessage("225") + " " + (skill.SpreadRange > 0 ? ToText(skill.SpreadRange) : Game::GetMessage("1655"));
}

std::string RangeTextOf(const SkillData& skill) { return Format("{0} {1}", Game::GetMessage("226"), skill.InvokeRange); }

void TipCardSkill::Set(const SkillData& data) {
    skillName->SetMessageIndex(data.Name);
    skillIcon->SetSprite(Game::GetGeneralIcon(data.IconIndex + "_a"));
    skillRangeIcon->SetSprite(Game::GetGeneralIcon("ic_skill_05_a"));
    skillLengthIcon->SetSprite(Game::GetGeneralIcon("ic_skill_06_a"));
    skillRange->SetText(AreaTextOf(data));
    skillLength->SetText(RangeTextOf(data));
    skillStar->SetText(ToText(data.Level));
    auto description = Game::GetParsedSkillTip(data.Description, data);
    // The ordinary buff comes first, then the extra one, each on its own orange line. An empty tip
    // adds no blank line.
    for (bool isExtraBuff : {false, true})
        if (auto tip = BuffTipOf(data, isExtraBuff); !tip.empty()) description += "\n" + Colored(tip, ETextColor::Orange);
    skillContent->SetText(description);
}

void TipCard::Set(UnitRow data, int level, Shared<PlayerItemData> equipment, const LinkData& bonds, int plus, bool canSwitchMax) {
    equipmentData = std::move(equipment);
    linkData = bonds;
    cardPlus = plus;
    // Levels below 1 count as 1.
    cardLevel = std::max(level, 1);
    tableData = std::move(data);
    maxTableData =
        std::ranges::max(GameTable::BattleUnit->GetGroup(tableData->GroupIndex), {}, [](auto& row) { return row->Index; });
    SetContent(tableData);
    // Resets a toggle left on by an earlier unit, silently, so that its handler does not replace
    // the content just set.
    maxToggle->SetIsOnSilently(false);
    SetShown(maxToggle, canSwitchMax && tableData->Index != maxTableData->Index);
}

void TipCard::SetContent(const UnitRow& row) {
    auto& unit = *row;
    heroName->SetText(unit.NameMsg());
    card->Set(row, linkData, 0, true);
    quality->SetSprite(Game::GetBgItemDSprite(ShownQuality(unit, linkData)));
    SpObj->SetActive(unit.Special());
    raceIcon->SetSprite(Game::GetRaceIcon(unit.Race));
    sizeIcon->SetSprite(Game::GetBodySizeIcon(unit.BodySize));
    raceTipBtn->Type = EnumConvert::ToTip(unit.Race);
    sizeTipBtn->Type = EnumConvert::ToTip(unit.BodySize);
    bool hasWeapon = unit.Weapon != EWeapon{};
    battleTypeItem->SetActive(hasWeapon);
    // Without a weapon the tip type and icon keep their old values, unseen in the hidden item.
    if (hasWeapon) {
        battleTypeTipBtn->Type = EnumConvert::ToTip(unit.Weapon);
        battleTypeIcon->SetSprite(Game::GetBattleJob(unit.Job, unit.Weapon));
    }
    levelObj->SetActive(unit.IsHero());
    levelText->SetText(ToText(cardLevel));

    ShowStats(FinalStats(cardLevel, row, equipmentData, cardPlus));
    ShowSkills(unit);
}

void TipCard::ShowStats(const FinalStats& stats) {
    attackText->SetText(ToText(ToInt(stats.Combat)));
    hpText->SetText(GeneralUtilities::ToBigNumberString(ToInteger<std::int64_t>(stats.Hp)));
    attackSpeedText->SetText(ToText(stats.SkillMotionMultiplier, "P0"));
    movementSpeedText->SetText(ToText(stats.MoveMotionMultiplier, "P0"));
}

void TipCard::ShowSkills(const BattleUnitData& unit) {
    ClearEntries(*scroll->content);
    auto skills = unit.SkillIndices();
    // With an active bond the link skill takes the fourth place. linkData is tested before its
    // last element is read.
    if (unit.CanUseBond() && linkData && linkData->back()) skills[3] = unit.LinkSkill;
    for (std::size_t i = 0; i < skills.size(); ++i) {
        if (skills[i] == 0) continue;
        auto& entry = AddEntry(skillModel, *scroll->content);
        // The name keeps the skill's place even when empty ones are skipped: indices 7, 0, 9 give
        // skill01 and skill03.
        entry.GetObject().name = Format("skill{0:00}", int(i) + 1);
        entry.Set(*GameTable::SkillData(skills[i]));
    }
    ScrollToTop(*scroll);
}

}  // namespace game
