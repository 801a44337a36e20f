// The models of the world map: one stage for each chapter and event. Their appearance follows the player's progress.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

ENUM(EStageStatus, Locked, Unlocked, Cleared)

class WorldMapStage : public Component {
    COMPONENT(WorldMapStage, Component)
    FIELDS(index, animator, landRenderer, buildingRenderer)

public:
    void Init(const Ref<VisualEffectsLocator>& locator) { vfxLocator = locator; }
    const std::string& Index() const { return index; }  // a chapter of the first difficulty, "collab" or "island"
    void SetStatus(EStageStatus to);

protected:
    virtual void OnStatusChanged();

    std::string index;
    EStageStatus status = EStageStatus::Locked;
    Ref<Animator> animator;
    Ref<MeshRenderer> landRenderer, buildingRenderer;
    Ref<VisualEffectsLocator> vfxLocator;

public:
    // Unused interface (docs/architecture.md)
    EStageStatus Status() const { return status; }
};

class GrassController : public Component {
    COMPONENT(GrassController, Component)
    FIELDS(meshes, unlockMat, lockMat)

public:
    void SetStatus(EStageStatus status);

private:
    std::vector<Ref<MeshRenderer>> meshes;
    MaterialPtr unlockMat, lockMat;
};

class WorldMapStageMainStory : public WorldMapStage {
    COMPONENT(WorldMapStageMainStory, WorldMapStage)
    FIELDS(landMaterial, buildingMaterial, starCrumbEfx, fog, grassControllers)

public:
    void SetStarCrumb(bool value);
    Vector3 GetBeamPosition() const;  // throws if there is no ground below the land

protected:
    void OnStatusChanged() override;

private:
    MaterialPtr MaterialFor(const MaterialPtr& base) const;

    MaterialPtr landMaterial, buildingMaterial;
    Ref<ParticleSystem> starCrumbEfx;
    Ref<Object> fog;
    std::vector<Ref<GrassController>> grassControllers;
    std::vector<Ref<Object>> statusEffects;
};

class WorldMapStageCollab : public WorldMapStage {
    COMPONENT(WorldMapStageCollab, WorldMapStage)
    FIELDS()
};

class WorldMapStageIsland : public WorldMapStage {
    COMPONENT(WorldMapStageIsland, WorldMapStage)
    FIELDS()
};

// Sets the status of every stage, marks the chapters ahead with beams, and plays the unlock of a new chapter.
class WorldMapStageController : public Component {
    COMPONENT(WorldMapStageController, Component)
    FIELDS(stages, areaTipEffects)

public:
    void Init(bool playUnlock);
    void UnlockNewStage(Action<> onComplete);  // calls back at once if there is no chapter to unlock

private:
    enum TipEffect : std::size_t { LockedBeam, OpenBeam, UnlockBurst };

    void SetStatuses(bool playUnlock);
    void CheckWorldBosses();
    WorldMapStageMainStory& StageOf(int chapter) const;
    Object& PlaceEffect(TipEffect effect, int chapter);
    void SetBeam(TipEffect beam, int chapter);
    Routine PlayUnlock(Action<> onComplete);

    std::vector<Ref<WorldMapStage>> stages;
    std::vector<Ref<Object>> areaTipEffects;
    OrderedMap<std::string, Ref<WorldMapStage>> stageDic;
    std::map<int, Ref<Object>> stageBeamDic;
    Ref<VisualEffectsLocator> vfxLocator;
    int unlockStageId = 0;
};

}  // namespace game
