// Turns the first touch into pointer events on the battle field, unless it is over the user interface.
#pragma once
#include "game/battle/field/battle_pointer_handler.h"
#include "game/ui/screen.h"

namespace game {

class PlayerBattleRaycaster : public Component, public IUpdateHandler {
    COMPONENT(PlayerBattleRaycaster, Component)
    FIELDS()

public:
    static PlayerBattleRaycaster* Instance() { return instance.get(); }  // null outside a battle

    void AddListener(Ref<IBattlePointerHandler> handler);
    void ResetMask();
    void OnUpdate() override;

    bool IsCutScene = false;  // suspends all events
    std::uint32_t Mask = 0;   // the layers that a touch can hit

protected:
    void Awake() override;
    void Start() override;

private:
    void HitGroundOnly();
    void Notify(void (IBattlePointerHandler::*event)(const RayHit&), const RayHit& hit) const;

    static inline Ref<PlayerBattleRaycaster> instance;
    std::vector<Ref<IBattlePointerHandler>> handlers;
    Ref<Collider> pointerDownCollider;

public:
    // Unused interface (docs/architecture.md)
    void RemoveListener(const Ref<IBattlePointerHandler>& handler);
};

}  // namespace game
