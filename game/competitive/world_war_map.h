// The world war map: hexagonal tiles and a camera. Not built yet; these stubs declare the interface that other
// code uses.
#pragma once
#include "framework/core/scene/scene_argument.h"
#include "framework/core/scene/scene_main_camera.h"
#include "game/common.h"
#include "game/competitive/world_war_boss_rank_data.h"
#include "game/tables/enum_convert.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EWorldWar_TagType, None = -1, Marshel, GuildLeader_1, GuildLeader_2, GuildLeader_3, GuildLeader_4, GuildLeader_5)

ENUM(EWorldWar_BlockResourceType, None, Gas, Oil, Mine)

class WorldWarTile : public Component {
    COMPONENT(WorldWarTile, Component)
    FIELDS()

public:
    int Key() const { return 0; }
    int QuestId() const { return -1; }
    int PVPQuestId() const { return -1; }
    EWorldWar_Camp CampType() const { return camp; }
    EWorldWar_BlockMainType MainType() const { return EWorldWar_BlockMainType::Normal; }
    EWorldWar_BlockResourceType SourceType() const { return {}; }
    Shared<const QuestData> GetQuestData() const { return nullptr; }
    WorldWarBossRankData GetWorldWarBossRankData() const { return {}; }

    EWorldWar_Camp camp{};  // the owning camp
};

class Grid : public Component {
    COMPONENT(Grid, Component)
    FIELDS()

public:
    static Grid* Instance() { return instance.get(); }  // null outside the world war scene
    OrderedMap<int, Ref<WorldWarTile>> worldwarTileList;
    void ShowModelPreview(WorldWarTile&) {}
    bool IsInvadeAble(const WorldWarTile& tile, EWorldWar_Camp camp) const { return tile.camp == camp; }

protected:
    void Awake() override { instance = this; }

private:
    static inline Ref<Grid> instance;
};

class WorldWarCamera : public SceneMainCamera {
    COMPONENT(WorldWarCamera, SceneMainCamera)
    FIELDS()

public:
    bool IsFar = false;
    void FixSelfPos() {}  // clamps the camera to its bounds
};

class WorldWarSceneArgument : public SceneArgumentBase {
public:
    static constexpr const char* SceneName = "world_war";
    explicit WorldWarSceneArgument(std::string previous) {
        prevSceneName = std::move(previous);
        nextSceneName = SceneName;
        BgIndex = 10;
    }
    // The way back from a battle, which restores the view of the map.
    WorldWarSceneArgument(const SceneArgumentBase& previous, Vector3 position, Vector3 rotation, Vector3 scale, bool zoomIn)
        : CameraPos(position), CameraRotate(rotation), CameraScale(scale), ZoomIn(zoomIn) {
        prevSceneName = previous.PrevSceneName();
        nextSceneName = previous.NextSceneName();
    }

    Vector3 CameraPos, CameraRotate, CameraScale;
    bool ZoomIn = false;
};

}  // namespace game
