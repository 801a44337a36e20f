// Lasting effects on a unit, such as extra damage, a shield or a stun. A buff holds up to four commands, each with its own
// trigger, target and effect.
#pragma once
#include "game/tables/enums/buffs.h"
#include "game/tables/table.h"

namespace game {

struct CommandDetailInfo {
    bool isPermanent = false;
    CommandTriggerType affectConditionType{};
    std::string triggerEffect;
    std::vector<int> requireUnitGroupList;
    CommandTargetType affectTarget{};
    float affectProbability = 1;
    CommandContentType commandType{};
    std::array<float, 7> commandArgs{};  // their meaning depends on commandType
    FIELDS((affectConditionType, "trigger"), (triggerEffect, "effect"), (affectTarget, "target"),
           (affectProbability, "probability"), (commandArgs, "#"))
};

struct BuffData {
    int Index = 0;
    std::string Name, Tip;
    std::string Word;  // message id of the text shown with the buff
    std::string IconName, EffectName;
    int EffectPosition = 0;
    std::string EndEffectName;
    int type = 0, flag = 0;
    std::array<CommandDetailInfo, 4> commands;
    std::array<std::string, 4> units;
    std::array<float, 4> contents{};
    FIELDS((Index, "id"), (Name, "name"), (IconName, "tex_id"), (Word, "word"), (EffectName, "effect"),
           (EndEffectName, "end_effect"), (EffectPosition, "pos"), type, flag, (commands, "cmd_#_*"),
           (units, "cmd_#_trigger_unit"), (contents, "cmd_#_id"), (Tip, "tip_1"))
    BuffData();
    void AfterRead();

    bool IsPositive() const { return type == 0; }
    bool IsRemovable() const { return flag == 0; }

    // Null if the buff has no such command.
    const CommandDetailInfo* CommandData_1() const { return Command(0); }
    const CommandDetailInfo* CommandData_2() const { return Command(1); }
    const CommandDetailInfo* CommandData_3() const { return Command(2); }
    const CommandDetailInfo* CommandData_4() const { return Command(3); }
    std::vector<const CommandDetailInfo*> CommandList() const;

    std::string NameMsg() const { return MessageOf(Name); }
    std::string TipMsg() const { return MessageOf(Tip); }
    std::string ToString() const;

private:
    const CommandDetailInfo* Command(std::size_t i) const {
        return commands[i].affectConditionType == CommandTriggerType::NoneCondition ? nullptr : &commands[i];
    }
};

using Entity_Buff = RowList<&BuffData::Index, "Buff", BuffData>;

// Rows are mutable: a few of them hold the summed bonuses that the player has earned for all heroes.
class BuffTable : public Table<Entity_Buff> {
public:
    explicit BuffTable(Entity_Buff rows) : Table("BuffTable", std::move(rows)) {}
};

}  // namespace game
