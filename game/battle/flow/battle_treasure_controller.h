// Hides a quest's chest on a random enemy captain, counts it when that unit dies, and shows it where the unit fell.
#pragma once
#include "game/ui/screen.h"

namespace game {

class BattleTreasureController : public Entity {
public:
    BattleTreasureController();
    void Init(const QuestData& questData, const SceneData& sceneData);  // before any unit spawns
    int DropChestCount() const { return dropChestCount; }

private:
    static constexpr const char* TAG = "BattleTreasure";
    void OnCaptainUnitSpawn(const EventArguments& arguments);
    void OnEnemyCaptainUnitDead(const EventArguments& arguments);
    void OnUnitDeadEffectEnd(const EventArguments& arguments);
    bool Accepts(const EventArguments& arguments, std::size_t count, const char* handler) const;

    int dropChestCount = 0;
    std::set<int> availableUnitIds;
    int spawnNumber = 0;
    int dropNumber = -1;  // which captain carries the chest, in spawn order; negative without a chest
    int dropUnitUid = 0;  // the carrier's object id, or 0 before it has spawned
    Ref<Object> chestObj;
};

}  // namespace game
