// Receives touches on the battle field. The hit has no collider if nothing was hit.
#pragma once
#include "game/common.h"
#include "runtime/physics/collider.h"

namespace game {

class IBattlePointerHandler {
public:
    virtual void OnBattlePointerDown(const RayHit& hit) = 0;
    virtual void OnBattlePointer(const RayHit& hit) = 0;  // in every frame while it is held
    virtual void OnBattlePointerUp(const RayHit& hit) = 0;
    virtual void OnBattlePointerClick(const RayHit& hit) = 0;

protected:
    ~IBattlePointerHandler() = default;
};

}  // namespace game
