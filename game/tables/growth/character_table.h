// Values that depend on the player's level, or on a hero's quality and stars: two indexes over the same rows.
#pragma once
#include "game/tables/enums/qualities.h"
#include "game/tables/table.h"

namespace game {

// A row can serve two purposes: its level values are found by id, and its hero values by
// QualityControl and StarControl. Columns absent from the data leave their members at the defaults
// given here.
struct CharacterData {
    // Exp and HeroExp belong to this level alone; CharacterTable keeps the running totals.
    int Id = 0, Exp = 0, HeroExp = 0, Cp = 0, Hp = 0, EnergyMax = 0, GuildExp = 0, PatrolPoint = 0, PatrolCd = 0,
        PatrolOutput1 = 0, PatrolOutput2 = 0, PatrolOutput3 = 0, PatrolOutput4 = 0, PatrolOutput5 = 0;
    float PatrolHeroBuff = 0;
    int LvMagnification = 0;
    // Together with StarControl this is the key of the hero index. White with star 0 keeps a row
    // out of it.
    EQualityColor QualityControl{};
    int StarControl = 0;
    // AfterRead rounds WeaponCombatRate to two decimals, while CardCombatRate stays as read.
    float CardCombatRate = 0, WeaponCombatRate = 0;
    int PvpResource = 0, ResetHeroDiamond = 0;
    // HeroUpgradeChance is a fraction in which 1 means certain success, so 0.9 can fail.
    float HeroUpgradeChance = 0, HeroStarPromote = 0;
    // WorldWarLvPlot is the number of tiles that the level needs. A 0 above level 0 means that the
    // war levels have ended.
    int PvpLoss = 0, WorldWarLvPlot = 0;
    float WorldWarResourceRatio = 0;
    int Power = 0, HeroTalentLimit = 0, SoldierTalentLimit = 0, WeaponExpNeed = 0, WeaponExp = 0;
    FIELDS((Id, "id"), (Exp, "exp"), (HeroExp, "hero_exp"), (Cp, "cp"), (Hp, "hp"), (EnergyMax, "ap_max"),
           (GuildExp, "guild_exp"), (PatrolPoint, "patrol_pt"), (PatrolCd, "patrol_cd"), (PatrolOutput1, "patrol_1"),
           (PatrolOutput2, "patrol_2"), (PatrolOutput3, "patrol_3"), (PatrolOutput4, "patrol_4"), (PatrolOutput5, "patrol_5"),
           (PatrolHeroBuff, "patrol_hero"), (LvMagnification, "lv_multiple"), (QualityControl, "color_control"),
           (StarControl, "star_control"), (CardCombatRate, "character_color"), (WeaponCombatRate, "weapon_color"),
           (PvpResource, "pvp"), (ResetHeroDiamond, "reset_hero_diamond"), (HeroUpgradeChance, "herostar_prize"),
           (HeroStarPromote, "herostar_promote"), (PvpLoss, "pvp_loss"), (WorldWarLvPlot, "plot"),
           (WorldWarResourceRatio, "count"), (Power, "power"), (HeroTalentLimit, "talents_limit"),
           (SoldierTalentLimit, "talents_limit_2"), (WeaponExpNeed, "weapon_talent_exp"), (WeaponExp, "weapon_exp"))
    void AfterRead();
};

using Entity_Character = RowList<&CharacterData::Id, "Character">;

class CharacterTable : public Table<Entity_Character> {
public:
    // Fills the totals and the hero index, then calls Analyze, so errors in the data are logged
    // while the table loads.
    explicit CharacterTable(Entity_Character rows);

    const RowPtr& GetByColor(EQualityColor quality, int star) const { return OfHero(quality, star, quality); }
    // Item colors are numbered one below hero qualities: golden is 4 as an item color and 5 as a
    // quality. The original color is passed on so that an error names what the caller asked for.
    const RowPtr& GetByColor(EItemColor color, int star) const { return OfHero(EQualityColor(int(color) + 1), star, color); }
    const RowPtr& GetFromWorldWarTile(int tileSum) const;  // the level reached with that many occupied tiles
    // Throws MissingRow at the last level, since no row follows it.
    const RowPtr& GetWorldWarNextLv(int level) const;
    void Analyze() const;  // logs an error for each row that the game cannot handle

    // Total experience of all lower levels.
    OrderedMap<int, std::int64_t> UsedExp;
    // Unlike UsedExp this is an int, so large totals stop at the int maximum.
    OrderedMap<int, int> UsedHeroExp;

private:
    // Throws MissingRow if the quality or the star is unknown; color serves only the error text.
    const RowPtr& OfHero(EQualityColor quality, int star, const FormatArg& color) const;
    OrderedMap<EQualityColor, OrderedMap<int, RowPtr>> heroes;  // by quality and star
};

}  // namespace game
