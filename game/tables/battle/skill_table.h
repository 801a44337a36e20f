// Every skill at every level. The levels of one skill form a group.
#pragma once
#include "game/tables/enums/skills.h"
#include "game/tables/table.h"

namespace game {

struct SkillData {
    int Index = 0;
    std::string IconIndex, Name;
    int Level = 0, SkillGroup = 0;
    ESkillFlag SkillFlag{};
    float InvokeRange = 0;
    ESkillCameraType CameraType{};
    ESkillTargetMethod SkillTargetMethod{};
    ESkillStyle SkillStyle{};
    std::vector<std::string> SkillArguments;  // their meaning depends on SkillStyle
    ESkillSpreadMethod SkillSpreadMethod{};
    float SpreadRange = 0, HitCount = 0;
    int SkillCounter = 0;
    ESkillAttribute Attribute{};
    float DamageMultiplier = 0, HealMultiplier = 0;
    float BuffProbability = 0;
    int BuffId = 0;
    float BuffDuration = 0, ExtraBuffProbability = 0;
    int ExtraBuffId = 0;
    float ExtraBuffDuration = 0;
    std::string Description;  // message id; the text uses skill-specific placeholders
    std::string DialogueId, DialogueId_2, DialogueId_3;
    std::string InvokeVfxId, InvokeSfxId, AreaVfxId, AreaSfxId;
    int ApplyVfxPos = 0;
    std::string ApplyVfxId, ApplySfxId, ExtraVfxId, ExtraSfxId;
    std::string InvokeVoiceId, InvokeVoiceId_2, InvokeVoiceId_3;

    FIELDS((Index, "id"), (IconIndex, "icon"), (Name, "name"), (Level, "skill_lv"), (SkillGroup, "group_id"), (SkillFlag, "kind"),
           (InvokeRange, "invoke_range"), (CameraType, "skill_camera_type"), (SkillTargetMethod, "invoke_target"),
           (SkillStyle, "invoke_style"), (arguments, "invoke_args"), (SkillSpreadMethod, "spread_target"),
           (SpreadRange, "spread_range"), (HitCount, "invoke_times"), (SkillCounter, "atack_s_skill"), (Attribute, "attribute"),
           (DamageMultiplier, "damage_multiplier"), (HealMultiplier, "heal_multiplier"), (BuffProbability, "buff_probability"),
           (BuffId, "buff_id"), (BuffDuration, "buff_duration"), (ExtraBuffProbability, "extra_buff_probability"),
           (ExtraBuffId, "extra_buff_id"), (ExtraBuffDuration, "extra_buff_duration"), (Description, "description"),
           (DialogueId, "dialog_id"), (DialogueId_2, "dialog_id_2"), (DialogueId_3, "dialog_id_3"),
           (InvokeVoiceId, "invoke_vo_id"), (InvokeVoiceId_2, "invoke_vo_id_2"), (InvokeVoiceId_3, "invoke_vo_id_3"),
           (InvokeVfxId, "invoke_vfx_id"), (InvokeSfxId, "invoke_sfx_id"), (AreaVfxId, "area_vfx_id"), (AreaSfxId, "area_sfx_id"),
           (ApplyVfxPos, "apply_vfx_pos"), (ApplyVfxId, "apply_vfx_id"), (ApplySfxId, "apply_sfx_id"),
           (ExtraVfxId, "extra_vfx_id"), (ExtraSfxId, "extra_sfx_id"))
    void AfterRead();

    // Picks the dialogue line and matching voice for the next cast.
    void SetRandomIndex();
    const std::string& GetDialogueId() const;
    const std::string& GetVoiceId() const;
    std::string GetCutSceneSfxId() const;  // empty unless this is a super skill

private:
    std::string arguments;
    std::vector<std::string> dialogues, voices;
    std::size_t randomIndex = 0;
};

using Entity_Skill = RowList<&SkillData::Index, "Skill", SkillData>;

class SkillTable : public Table<Entity_Skill> {
public:
    explicit SkillTable(Entity_Skill rows);
    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(groups, group, "group="); }  // lowest level first

private:
    Groups<int> groups;
};

}  // namespace game
