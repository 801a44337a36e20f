/*
 * Changes a skill's charge, which runs from 0 to the requirement unless UpdateCounter sets it
 * directly.
 */
#include "game/battle/skills/skill_invoke_counter.h"

#include "game/battle/flow/battle_info.h"
#include "game/battle/skills/skill_command.h"

namespace game {

SkillInvokeCounter::SkillInvokeCounter(Shared<game::SkillCommand> command)
    : skillCommand(std::move(command)), invokableCondition(skillCommand->SkillData().SkillCounter) {}

void SkillInvokeCounter::IncreaseCounter(int amount) {
    // Summed in 64 bits, so a large amount cannot overflow before the clamp; a negative one stops
    // at 0.
    counter = int(std::max<std::int64_t>(0, std::min<std::int64_t>(std::int64_t(counter) + amount, invokableCondition)));
}

void SkillInvokeCounter::UpdateCounter(bool isSetUltBase, int count) {
    if (!isSetUltBase) {
        counter = count;
        return;
    }
    bool isPvp = Game::BattleInfo && Game::IsPVPBattle(Game::BattleInfo->QuestType());
    float fraction = Game::GetParameterTableValue(isPvp ? "INIT_ULT_CHARGE_PVP" : "INIT_ULT_CHARGE");
    // Rounded down: half of a requirement of 5 starts at 2.
    counter = ToInt(RoundDown(fraction * float(invokableCondition)));
}

}  // namespace game
