// The camera of the world map. It slides on a horizontal plane and knows which stage is at the center of the view.
#pragma once
#include "framework/core/scene/scene_main_camera.h"
#include "game/ui/screen.h"

namespace game {

struct WorldMapCameraPosition {
    int Id = 0;        // a chapter
    Vector2 Position;  // x and z
    FIELDS(Id, Position)
};

class WorldMapCamera : public SceneMainCamera {
    COMPONENT(WorldMapCamera, SceneMainCamera)
    FIELDS(camRigidbody, sceneStagePositions)

public:
    struct Stage {
        std::string id;    // prefixed with "1" or "2" on the higher difficulties, even if there is no stage
        Vector3 position;  // on the canvas
    };

    static inline Ref<WorldMapCamera> Instance;

    void AddForce(Vector3 force);
    Tween FocusOn(int mainstoryId);
    void FocusOnImmediately(int mainstoryId);
    Stage GetStage() const;

protected:
    void Awake() override;
    void Update() override;

private:
    Vector3 StopAndLocate(int mainstoryId);

    Ref<Body> camRigidbody;
    std::vector<WorldMapCameraPosition> sceneStagePositions;
    std::map<int, Vector2> stagePositions;
    Ref<Transform> current;
    std::string stageId;
    Vector3 stagePosition;
};

}  // namespace game
