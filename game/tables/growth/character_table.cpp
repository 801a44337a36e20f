/*
 * Indexes the same rows by level and by hero quality and star, and sums up experience on the way.
 * The constructor makes both in one pass and then runs Analyze, which needs the finished hero
 * index. The searches by hero and by war level throw MissingRow when nothing fits.
 */
#include "game/tables/growth/character_table.h"

#include "game/tables/table_file.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"

namespace game {

REGISTER(CharacterData)
TABLE_FILE(GameTable::Character)

const Shared<const CharacterData>& GameTable::CharacterData(int id) { return Character->Get(id); }

// Rounds to two decimals, with ties going to the even digit: 0.125 becomes 12.5, then 12, then
// 0.12.
void CharacterData::AfterRead() { WeaponCombatRate = float(RoundHalfEven(double(WeaponCombatRate) * 100) / 100); }

CharacterTable::CharacterTable(Entity_Character rows) : Table("CharacterTable", std::move(rows)) {
    std::int64_t exp = 0, heroExp = 0;
    for (auto& [level, row] : DataMap) {
        // Stored before the row's own experience is added, so the first row gets 0. The rows must
        // come in rising level order for the sums to be right.
        UsedExp[level] = exp;
        // The sum is kept in 64 bits and capped here: 4,000,000,000 is stored as 2,147,483,647.
        UsedHeroExp[level] = ToInt(double(heroExp));
        exp += row->Exp;
        heroExp += row->HeroExp;
        // A white row with star 0 holds level data only. If a quality and star occur twice, the
        // later row wins.
        if (row->QualityControl != EQualityColor::White || row->StarControl) heroes[row->QualityControl][row->StarControl] = row;
    }
    Analyze();
}

const CharacterTable::RowPtr& CharacterTable::OfHero(EQualityColor quality, int star, const FormatArg& color) const {
    if (auto* stars = heroes.Find(quality))
        if (auto* row = stars->Find(star)) return *row;
    Missing("color=", Format("{0}, star={1}", color, star));
}

// With plots 5, 10 and 20, 19 tiles stop at level 3 and yield level 2. Too few tiles for level 1
// yield 0, which throws unless a level 0 row exists.
const CharacterTable::RowPtr& CharacterTable::GetFromWorldWarTile(int tileSum) const {
    int reached = 0;
    for (auto& [level, row] : DataMap) {
        int plot = row->WorldWarLvPlot;
        if (tileSum < 0) break;
        if (plot == tileSum) {
            reached = level;
            break;
        }
        if (plot > tileSum || (level && !plot)) {  // this level needs more tiles, or the levels have ended
            reached = level - 1;
            break;
        }
        // More tiles than the last level needs still give that level, provided that the ids count
        // up from 1 without gaps.
        if (level == int(DataMap.size())) reached = level;
    }
    if (auto* row = DataMap.Find(reached)) return *row;
    // "No war level for this number of tiles"
    throw MissingRow(Format("::CharacterTable:: 找不到對應的國戰等級索引資料 : 佔領地塊數 {0}", tileSum));
}

const CharacterTable::RowPtr& CharacterTable::GetWorldWarNextLv(int level) const {
    if (auto* row = DataMap.Find(level + 1)) return *row;
    // "No row for the next war level"
    throw MissingRow(Format("::CharacterTable:: 找不到下一筆對應的國戰等級索引資料 : 下次等級 {0}", level + 1));
}

void CharacterTable::Analyze() const {
    for (auto quality : {EQualityColor::White, EQualityColor::Green, EQualityColor::Blue, EQualityColor::Orange})
        if (auto* stars = heroes.Find(quality))
            for (auto& [star, row] : *stars)
                if (row->HeroUpgradeChance < 1)  // only heroes of purple quality or higher may fail to gain a star
                    LogError(
                        Format("::CharacterTable:: 角色表Id<color=#FFFF00>[{0}]</color>的英雄機率低於100%，這不符合當前遊戲設定"
                               "(紫色(含)以上的英雄才有失敗率)，可能造成英雄升星功能損壞，如需執行此更動請和程式組進行討論。",
                               row->Id));
}

}  // namespace game
