#include "game/tables/battle/skill_table.h"

#include "game/tables/table_file.h"
#include "game/tables/tokens.h"
#include "runtime/base/random.h"

namespace game {
namespace {

std::vector<std::string> Filled(std::vector<std::string> texts) {
    std::erase(texts, "");
    return texts;
}

}  // namespace

REGISTER(SkillData)
TABLE_FILE(GameTable::Skill)

const Shared<SkillData>& GameTable::SkillData(int id) { return Skill->Get(id); }

void SkillData::AfterRead() {
    for (auto token : GetMatchValues(arguments)) SkillArguments.emplace_back(token);
    dialogues = Filled({DialogueId, DialogueId_2, DialogueId_3});
    voices = Filled({InvokeVoiceId, InvokeVoiceId_2, InvokeVoiceId_3});
}

void SkillData::SetRandomIndex() {
    randomIndex = std::size_t(Random::visuals.Range(0, int(std::min(dialogues.size(), voices.size()))));
}

const std::string& SkillData::GetDialogueId() const {
    return randomIndex < dialogues.size() ? dialogues[randomIndex] : DialogueId;
}

const std::string& SkillData::GetVoiceId() const { return randomIndex < voices.size() ? voices[randomIndex] : InvokeVoiceId; }

std::string SkillData::GetCutSceneSfxId() const {
    if (SkillFlag != ESkillFlag::Super || InvokeSfxId.size() < 2) return "";
    return InvokeSfxId.substr(0, InvokeSfxId.size() - 1) + "1";
}

SkillTable::SkillTable(Entity_Skill rows) : Table("SkillTable", std::move(rows)), groups(GroupBy(&SkillData::SkillGroup)) {
    for (auto& [group, levels] : groups) SortBy(levels, &SkillData::Level);
}

}  // namespace game
