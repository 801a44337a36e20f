// Every battle unit: heroes, soldiers, castles, towers and bosses. Each row is a unit at one star level;
// the rows of one unit share a group.
#pragma once
#include <set>
#include "game/tables/enums/qualities.h"
#include "game/tables/enums/units.h"
#include "game/tables/table.h"
#include "runtime/draw/sprite.h"

namespace game {

struct BattleUnitData {
    static constexpr int MaxStarCount = 5;

    int Index = 0;
    std::string Name;
    std::string ModelIndex;  // its first four characters are the prefix of the summon and cut scene effects
    float ModelScale = 0;
    std::string CardIcon, CgName, SpineName;
    ECity City{};
    ERace Race{};
    int GroupIndex = 0;
    std::string HeroBg, HeroBgEffect;
    int Star = 0;
    EQualityColor Quality{};
    int special = 0;
    int UpgradeItem1Index = 0, UpgradeItem1Cost = 0, UpgradeItem2Index = 0, UpgradeItem2Cost = 0, UpgradeMoneyCost = 0;
    int LevelLimit = 0;
    int UpgradeTarget = 0;  // the row of the next star level; below 1 if there is no upgrade
    std::string UpgradeMessageIndex;
    int SummonAmount = 0;
    EWeapon Weapon{};
    EJob Job{};
    float CombatMultiplier = 0, HpMultiplier = 0;
    EBodySize BodySize{};
    float MoveSpeed = 0;
    EAttackSpeed SkillDuration{};
    float SkillSpeed = 0;
    ESearchMethod SearchMethod{};
    int AttackSkillIndex = 0, SkillIndex = 0, SpecialSkillIndex = 0, PassiveSkillIndex = 0;  // 0: no such skill
    int LinkSkill = 0;
    std::string Tip, HeroFea;
    EBattleUnitType UnitType{};
    std::string HeroSummonDialogue;
    EBuildingType Patrol{};
    int Patrol_start = 0, Patrol_a = 0, Patrol_b = 0, Patrol_c = 0, Achievement_Score = 0;
    std::string Vfx_quality01, Vfx_quality02, Vfx_quality03, Vfx_quality04;
    std::string HalfEffect, DeathEffect;
    std::string UnitResPrefix;  // prefix of its sounds, voices and portraits
    std::string StoryTitle, StoryInput;
    int UpgradeStoryRewardId = 0, UpgradeStoryRewardCount = 0;

    FIELDS((Index, "id"), (Name, "name"), (ModelIndex, "tex_id"), (UnitResPrefix, "res_prefix"), (ModelScale, "model_scale"),
           (CardIcon, "pic"), (CgName, "cg"), (SpineName, "spine"), (City, "city_id"), (Race, "unit_id"), (UnitType, "unit_type"),
           (GroupIndex, "group_id"), (HeroBg, "hero_bg"), (HeroBgEffect, "bg_effect"), (Star, "star"), (Quality, "color"),
           special, (UpgradeItem1Index, "item_id"), (UpgradeItem1Cost, "qty"), (UpgradeItem2Index, "item_id_2"),
           (UpgradeItem2Cost, "qty_2"), (UpgradeMoneyCost, "money"), (LevelLimit, "lv_limit"), (UpgradeTarget, "target_id"),
           (SummonAmount, "count"), (Weapon, "weapon"), (Job, "position"), (CombatMultiplier, "cp"), (HpMultiplier, "hp"),
           (BodySize, "size"), (MoveSpeed, "speed"), (SkillDuration, "attack_time"), (SkillSpeed, "attack_sp"),
           (SearchMethod, "search_type"), (AttackSkillIndex, "atack"), (SkillIndex, "skill"),
           (SpecialSkillIndex, "special_skill"), (LinkSkill, "link_skill"), (PassiveSkillIndex, "passive_skill"),
           (UpgradeMessageIndex, "lvup_message"), (HalfEffect, "half_effect"), (DeathEffect, "death_effect"),
           (StoryTitle, "hero_story_title"), (StoryInput, "hero_story"), (Tip, "tip"), (HeroFea, "hero_fea"),
           (HeroSummonDialogue, "dialog_bat"), (Achievement_Score, "achievement_integral"), (Patrol, "patrol"),
           (Patrol_start, "patrol_start"), (Patrol_a, "patrol_a"), (Patrol_b, "patrol_b"), (Patrol_c, "patrol_c"),
           (Vfx_quality01, "anchor_quality_01"), (Vfx_quality02, "anchor_quality_02"), (Vfx_quality03, "anchor_quality_03"),
           (Vfx_quality04, "anchor_quality_04"), (UpgradeStoryRewardId, "reward_id"), (UpgradeStoryRewardCount, "reward_count"))
    void AfterRead();

    ERarity Rarity() const { return ERarity(int(Quality) - 1); }
    bool Special() const { return special == 1; }
    bool IsHero() const { return Race == ERace::Hero; }
    bool IsNotBuilding() const { return Race != ERace::Castle && Race != ERace::Tower; }
    bool IsSoldier() const { return IsNotBuilding() && !IsHero(); }
    bool CanUseBond() const;
    bool CanUpgrade() const;  // always false for heroes, which have their own rules

    std::array<int, 4> SkillIndices() const { return {AttackSkillIndex, SkillIndex, SpecialSkillIndex, PassiveSkillIndex}; }
    std::vector<int> GetAvailableSkillIndices() const;  // excludes the passive skill

    std::string NameMsg() const { return MessageOf(Name); }
    std::string ToString() const { return NameMsg(); }
    std::string HeroFeaMsg() const { return MessageOf(HeroFea); }
    std::string RarityMsg() const;

    std::string GetSummonVisualEffectId() const { return ModelFamily() + "_summon"; }
    std::string GetCutSceneCameraId(std::string_view skinPostfix) const { return CutSceneId(skinPostfix, "_camera"); }
    std::string GetCutSceneVisualEffectId(std::string_view skinPostfix) const { return CutSceneId(skinPostfix, "_cutscene"); }
    std::string GetSummonSoundEffectId() const;  // empty for soldiers without a city
    std::string GetSummonVoiceId() const { return VoiceId("_summon"); }
    std::string GetWinVoiceId() const { return VoiceId("_win"); }

    SpritePtr WorldWarBossIcon() const;
    Ref<Object> InstantiateBattleUnitPrefab(Transform& parent) const;  // null if no battle resource library is loaded

    static EAttackSpeed GetSkillDuration(int value) { return EAttackSpeed(std::max(value, 1)); }

private:
    std::string ModelFamily() const { return ModelIndex.substr(0, 4); }
    std::string CutSceneId(std::string_view skinPostfix, std::string_view end) const;
    std::string VoiceId(std::string_view end) const;  // empty unless the unit is a hero

public:
    // Unused interface (docs/architecture.md)
    const std::string& Feature() const { return HeroFea; }
    std::string RaceMsg() const;
    std::string BodySizeMsg() const;
    static EBattleUnitType GetAttackTargetType(int typeId);
};

using Entity_BattleUnit = RowList<&BattleUnitData::Index, "BattleUnit">;

class BattleUnitTable : public Table<Entity_BattleUnit> {
public:
    explicit BattleUnitTable(Entity_BattleUnit rows);

    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(groups, group, "group="); }
    // For each of the four skill slots, the first skill found among the group's rows.
    const std::array<int, 4>& GetDefaultSkills(int group) const;

    std::set<int> HeroUpgradeItemIds;  // items that an upgrade may cost

private:
    Groups<int> groups;
    OrderedMap<int, std::array<int, 4>> defaultSkills;
};

}  // namespace game
