// The components of a tile model.
#pragma once
#include "game/battle/records/battle_field_data.h"
#include "game/ui/screen.h"

namespace game {

class BattleFieldTile : public Component {
    COMPONENT(BattleFieldTile, Component)
    FIELDS(meshRenderer)

public:
    void UpdatePosition(Vector2 gridPos) { GetTransform().SetLocalPosition({gridPos.x, 0, gridPos.y}); }

    Ref<MeshRenderer> meshRenderer;
};

// Added to the tiles of the player's slots.
class BattleSummonPoint : public Component {
    COMPONENT(BattleSummonPoint, Component)
    FIELDS()

public:
    void Init();
    void TurnOn(bool showParticle);

private:
    Ref<BattleFieldTile> tile;
    Color originColor;
    Ref<MeshCollider> meshCollider;

public:
    // Unused interface (docs/architecture.md)
    void TurnOff();
    void SetColor(bool onRaycastHit);
};

}  // namespace game
