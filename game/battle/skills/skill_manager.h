// Battle service that starts the player's automatic ultimates one at a time.
#pragma once
#include "framework/core/update_manager.h"
#include "game/battle/battle_service.h"
#include "game/battle/forward.h"
#include "game/battle/skills/skill_action_queue.h"

namespace game {

class SkillManager : public BattleService<SkillManager>, public IUpdateHandler {
    COMPONENT(SkillManager, BattleService<SkillManager>)
    FIELDS()

public:
    static constexpr std::string_view Name = "ISkillManager";

    // Take a uid here first and hand it to PushAction with the launch, as
    // SkillController::QueueAutoUltimate does.
    int GetRegisterUid() { return queue.Register(); }
    void PushAction(int registerUid, Action<> action) { queue.Push(registerUid, std::move(action)); }
    void OnUpdate() override { queue.OnUpdate(); }

    void FixedUpdate() override { queue.OnFixedStep(); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    // Shared by the units' controllers, unlike the personal queue in each SkillController, so
    // ultimates of different units wait for one another.
    SkillActionQueue queue;
};

}  // namespace game
