// Lets a routine run on the fixed clock:
//
//  while (racing) {
//      co_await NextFixedStep();
//      UpdateRanks();
//  }
#pragma once
#include "runtime/frame/routine.h"

namespace rt {

// Resumes in the next fixed step, after components and tweens. A frame may have several such steps, or none.
class [[nodiscard]] NextFixedStep final : public Wait {
    bool Begin(RoutineRun& run) override;
    bool Ready() override;
    RoutineRun* waiter = nullptr;
};

// Called once per fixed step.
void StepFixedRoutines();

}  // namespace rt
