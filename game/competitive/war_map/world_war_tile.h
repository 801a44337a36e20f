// The contents of one tile of the world war map: the building of its owner, the boss of its quest, and its effects.
#pragma once
#include "game/competitive/war_map/tile.h"
#include "game/competitive/war_map/tile_label.h"
#include "game/competitive/war_map/world_war_data.h"

namespace game {

// Marks an obstacle in the world war scene.
// Unused interface (docs/architecture.md)
class WorldWarObstacle : public Component {
    COMPONENT(WorldWarObstacle, Component)
    FIELDS()
};

class WorldWarTile : public Component {
    COMPONENT(WorldWarTile, Component)
    FIELDS(buildingObj, campEffect, treasureCounter)

public:
    enum class WinLose { Won = 1, Lost, Unchanged };  // for the player's camp

    void Set(int serialKey, Vector3 hexGridCoord, std::string goundPrefabName, std::string buildingPrefabName,
             EWorldWar_Camp camp, EWorldWar_BlockMainType mainType, EWorldWar_BlockAreaType areaType,
             EWorldWar_BlockResourceType resource, int questId, float yRotate, game::Tile& tile, int pvpQuestId);
    void Init();  // places the boss; its model must be preloaded

    int Key() const { return serialKey; }
    EWorldWar_Camp CampType() const { return eWorldWar_Camp; }
    EWorldWar_BlockMainType MainType() const { return eWorldWar_BlockMainType; }
    EWorldWar_BlockAreaType AreaType() const { return eWorldWar_BlockAreaType; }
    EWorldWar_BlockResourceType SourceType() const { return eWorldWar_BlockResource; }
    int QuestId() const { return questId; }
    int PVPQuestId() const { return pvpQuestId; }
    bool IsRemainCenter() const { return isRemainCenter; }
    const game::Tile& Tile() const { return *tile; }
    Object* Building() const { return buildingObj.get(); }

    Shared<const QuestData> GetQuestData() const;      // null without a quest
    Shared<const BattleUnitData> GetBossUnit() const;  // may be null
    // The boss's entry in the cached war detail; empty without one.
    WorldWarBossRankData GetWorldWarBossRankData() const;
    // Requests the tile's investors and guardian. A refusal is only logged.
    void RequestState(Action<const DGetTile&> onReceived);

    // Ownership. With showEffect, a change of owner prepares the win or lose effect.
    void Init(EWorldWar_Camp camp, bool showEffect);
    void RefreshServerData(EWorldWar_Camp camp, std::int64_t blockNum, bool showEffect);
    void UpdateData(const BossRankData& bossData);
    void SwitchCamp(std::int64_t blockNum, EWorldWar_Camp campType, bool showEffect);  // None keeps the stored camp
    void CheckResource();
    void SetByOriginalData();
    void SetBuildingObj(const std::string& buildingName);
    void CheckRemain(int remainCenter);

    // Markers and effects. Tiles beyond the area `curArea` show none.
    void ShowSelect();
    void EnableEffect(bool isShow);
    void ShowCampEffect(EWorldWar_BlockAreaType curArea);
    Routine PlayWinLoseEffect();
    int CheckPlayWinLoseEffect();  // starts the effect; returns 1 if there is one to show
    void ShowBlockEffectAfterBattle(std::int64_t blockNum);
    void CheckSelfLandEffect(int outPutTimes, int attackTimes, int lv);

    int serialKey = 0, questId = -1, pvpQuestId = -1;
    EWorldWar_Camp eWorldWar_Camp{};
    EWorldWar_BlockMainType eWorldWar_BlockMainType = EWorldWar_BlockMainType::None;
    EWorldWar_BlockAreaType eWorldWar_BlockAreaType{};
    EWorldWar_BlockResourceType eWorldWar_BlockResource{};
    WinLose winLose = WinLose::Unchanged;
    std::int64_t TreasureNowCounter = -1;  // seconds
    Ref<TileLabel> treasureCounter;

private:
    Object* Place(const std::string& templateName);  // null if the grid has no such template
    void Replace(Ref<Object>& effect, const std::string& templateName);
    void PlaceCampEffect(EWorldWar_Camp camp);

    Vector3 hexGridCoord;
    std::string goundPrefabName, buildingPrefabName;  // i.e. ground
    float yRotate = 0;
    std::int64_t starBlockNum = 0;
    bool isRemainCenter = false;
    BossRankData m_BossData;
    Ref<game::Tile> tile;
    Ref<Object> buildingObj, campEffect, winEffect, loseEffect, searchEffect;
    Ref<Object> outPutLvEffect, battleEffect, flagEffect, blockEffectAfterBattle;
    std::vector<Ref<MeshRenderer>> tileRender;

public:
    // Unused interface (docs/architecture.md)
    BossRankData GetBossRankData() const;
    void SwitchCampEffect(EWorldWar_Camp effectCamp, EWorldWar_BlockAreaType curArea);
    void ShowSearchEffect(bool isUse, EWorldWar_BlockAreaType curArea);
    void ShowCampEffectByRemindEffect(bool isUse) { EnableEffect(isUse); }
    void RefreshArea(EWorldWar_BlockAreaType curArea) { SetAvailable(curArea >= AreaType()); }
    void SetAvailable(bool available);  // an unavailable tile is greyed out
    void CheckRenderPropertys();
    void CloseAllLandEffect(Object* go);
    Routine UpdateCount();  // counts the treasure's time down
};

// The template of the glow on a camp's land; empty for no camp.
std::string LandEffectOf(EWorldWar_Camp camp);

}  // namespace game
