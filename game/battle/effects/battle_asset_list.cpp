/*
 * Walks the game tables from the units and the scene of a battle and gathers the asset names that
 * they lead to. AddUnit and AddScene are the entry points; from there units, skills, buffs and
 * commands call each other recursively. The units and skills maps and the buffs set double as
 * visited marks. An entry is marked before its references are followed, which is what ends the
 * recursion when a buff leads back to its own unit or skill.
 */
#include "game/battle/effects/battle_asset_list.h"

#include "game/battle/records/enemy_generation_data.h"
#include "game/shell/text/voice_audio_utils.h"

namespace game {
namespace {

// Keeps the order of first appearance. The views may point into temporary strings of the caller's
// expression, so the list stores copies.
void AddNames(BattleAssetList::Names& list, std::initializer_list<std::string_view> names) {
    for (auto name : names)
        if (!name.empty() && !std::ranges::count(list, name)) list.emplace_back(name);
}

}  // namespace

// These names are loaded for every battle, whatever units take part.
BattleAssetList::BattleAssetList(Skins skinsInPlay)
    : models{"e_death_11", "e_death_12", "e_death_13", "e_death_14", "e_death_21",
             "e_death_22", "e_death_23", "e_death_24", "e_death_31", "e_summon_01"},
      effects{"e70030"},
      skins(std::move(skinsInPlay)) {}

void BattleAssetList::AddUnit(int id) {
    // Ids below one mean no unit. An id without a row is not recorded, so it is looked up again if
    // it comes back.
    if (id < 1 || units.Contains(id)) return;
    Shared<const BattleUnitData> unit = GameTable::BattleUnitData(id);
    if (!unit) return;
    units[id] = unit;

    // The plain model is always loaded: an enemy without a card can be of the same group as a hero in a skin.
    AddAppearance(*unit, nullptr);
    // Skins are keyed by hero group, so each unit of the group brings all the group's skins in
    // play.
    if (auto* skinIds = skins.Find(unit->GroupIndex))
        for (int skinId : *skinIds)
            if (skinId > 0) AddAppearance(*unit, GameTable::HeroSkinData(skinId).get());
    AddNames(models, {unit->DeathEffect, unit->HalfEffect});
    if (!unit->UnitResPrefix.empty()) {
        AddNames(sounds, {unit->GetSummonSoundEffectId()});
        AddVoice(unit->GetSummonVoiceId());
        AddVoice(unit->GetWinVoiceId());
    }
    for (int skillId : unit->SkillIndices()) AddSkill(skillId);
    AddSkill(unit->LinkSkill);
}

// Only buffs are followed here. The units of both line-ups have to be passed to AddUnit
// separately.
void BattleAssetList::AddScene(const SceneData& scene) {
    AddBuff(scene.SceneEffectBuffId);
    for (auto* lineUp : {&scene.EnemyGenerationData, &scene.EnemyGenerationData2})
        for (auto& enemy : *lineUp)
            for (auto& buff : enemy->BuffList)
                if (buff) AddBuff(buff->Index);
}

// A model "m10" with the postfix "s2" becomes "m10_s2". InstantiateBattleUnitPrefab builds the
// same name, so the two must change together.
void BattleAssetList::AddAppearance(const BattleUnitData& unit, const HeroSkinData* skin) {
    std::string postfix = skin ? skin->ModulePostfix : "";
    AddNames(models, {skin ? unit.ModelIndex + "_" + postfix : unit.ModelIndex, unit.GetSummonVisualEffectId()});

    AddNames(models, {unit.GetCutSceneCameraId(postfix), unit.GetCutSceneVisualEffectId(postfix)});
    if (unit.IsHero()) AddNames(portraits, {skin ? skin->CgName : unit.CgName});
}

void BattleAssetList::AddSkill(int id) {
    if (id < 1 || skills.Contains(id)) return;
    Shared<SkillData> skill = GameTable::SkillData(id);
    if (!skill) return;
    skills[id] = skill;

    AddNames(effects, {skill->InvokeVfxId, skill->AreaVfxId, skill->ExtraVfxId, skill->ApplyVfxId});
    // For this style the third argument is the name of an effect, not a number.
    if (skill->SkillStyle == ESkillStyle::Teleportation && skill->SkillArguments.size() > 2)
        AddNames(effects, {skill->SkillArguments[2]});
    AddNames(sounds, {skill->ApplySfxId, skill->AreaSfxId, skill->ExtraSfxId, skill->InvokeSfxId, skill->GetCutSceneSfxId()});
    for (auto* voice : {&skill->InvokeVoiceId, &skill->InvokeVoiceId_2, &skill->InvokeVoiceId_3}) AddVoice(*voice);
    AddBuff(skill->BuffId);
    AddBuff(skill->ExtraBuffId);
}

void BattleAssetList::AddBuff(int id) {
    // The id is marked even if the table has no such buff, so each id is looked up at most once.
    if (id < 1 || !buffs.insert(id).second) return;
    Shared<BuffData> buff = GameTable::BuffData(id);
    if (!buff) return;
    AddNames(effects, {buff->EffectName, buff->EndEffectName});
    for (auto* command : buff->CommandList())
        if (command) AddCommand(*command);
}

void BattleAssetList::AddCommand(const CommandDetailInfo& command) {
    AddNames(effects, {command.triggerEffect});
    // Which argument holds an id, and of what kind, depends on the command type, so arguments are
    // read only inside the matching case.
    auto argument = [&](int i) { return int(command.commandArgs[i]); };
    switch (command.commandType) {
        case CommandContentType::Polymorph:
        case CommandContentType::Summon: AddUnit(argument(0)); break;
        case CommandContentType::CounterStrike: AddSkill(argument(1)); break;
        case CommandContentType::TriggerSkill: AddSkill(argument(0)); break;
        case CommandContentType::Explosion: AddBuff(argument(2)); break;
        case CommandContentType::MarkTrigger:
            // Slots with an id below one are ignored by AddBuff.
            for (int i = 1; i <= 4; ++i) AddBuff(argument(i));
            return;
        default: return;
    }
}

void BattleAssetList::AddVoice(const std::string& name) {
    // The test must come before the suffix is added, since AddNames sees only the suffixed name
    // and could not tell that the voice was empty.
    if (!name.empty()) AddNames(sounds, {VoiceAudioUtils::AppendVoiceLangSuffix(name)});
}

}  // namespace game
