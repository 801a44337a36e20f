// Collects the rows and content addresses that a battle needs. It follows every reference: a unit brings its skills, a skill its
// buffs, and a buff the units, skills and buffs that its commands name. No list has duplicates or empty names.
#pragma once
#include "game/ui/screen.h"

namespace game {

struct BattleAssetList {
    using Names = std::vector<std::string>;
    using Skins = OrderedMap<int, std::vector<int>>;

    explicit BattleAssetList(Skins skinsInPlay);
    void AddUnit(int id);
    void AddScene(const SceneData& scene);

    OrderedMap<int, Shared<const BattleUnitData>> units;
    OrderedMap<int, Shared<SkillData>> skills;
    Names models;   // also camera rigs, and the summon, cut scene and death effects
    Names effects;  // of skills and buffs
    Names portraits, sounds;

private:
    void AddAppearance(const BattleUnitData& unit, const HeroSkinData* skin);
    void AddSkill(int id);
    void AddBuff(int id);
    void AddCommand(const CommandDetailInfo& command);
    void AddVoice(const std::string& name);

    Skins skins;
    std::set<int> buffs;
};

}  // namespace game
