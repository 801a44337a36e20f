// Shows a unit's battle model on a screen: it walks in, then holds its stance and attacks now and then. A unit that the player
// does not own is dark and frozen. Models stay cached until Clear.
#pragma once
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/battle/units/model/battle_unit_vfx.h"
#include "game/ui/common/hero_model_data.h"
#include "game/ui/common/models/model_materials.h"
#include "game/ui/screen.h"
#include "runtime/content/template.h"

namespace game {

class UIBattleUnitModel : public Component {
    COMPONENT(UIBattleUnitModel, Component)
    FIELDS(e80234, modelPosition, matUnsummon)

public:
    // One placed body.
    struct HeroModel {
        HeroModel(std::string address, Object& object, const Material& unsummoned);

        std::string assetName;
        Ref<Object> model;
        Ref<Animator> animator;
        Ref<BattleUnitAnimatorController> animatorCtrler;
        Ref<BattleUnitAnchorMap> anchorMap;
        Ref<BattleUnitVfx> vfx;
        std::vector<Ref<ParticleSystem>> particles;
        std::vector<ModelMaterials> renderMaterials;
    };
    using Bodies = std::vector<Shared<HeroModel>>;

    // isSummoned says whether the player owns the unit; the forms without it look that up. onFinish also runs if the model
    // cannot be loaded, and at once if it is still loading from an earlier call.
    virtual void Set(const HeroModelData& data, bool isSummoned, Action<> onFinish);
    void Set(const BattleUnitData& data, Action<> onFinish = {}) { Set(data, 0, std::move(onFinish)); }
    void Set(const BattleUnitData& data, bool isSummoned, Action<> onFinish) { Set(data, 0, isSummoned, std::move(onFinish)); }
    void Set(const BattleUnitData& data, int costumeId, Action<> onFinish);
    void Set(const BattleUnitData& data, int costumeId, bool isSummoned, Action<> onFinish);
    void Set(int battleUnitId, Action<> onFinish = {}) { Set(battleUnitId, 0, std::move(onFinish)); }
    void Set(int battleUnitId, bool isSummoned, Action<> onFinish);
    void Set(int battleUnitId, int costumeId, Action<> onFinish);
    virtual void Clear();

    void PlayAnimatorMotion(bool isDefaultState, EAnimatorMotion key);
    void Rotate(Vector3 degrees);
    static std::vector<Vector3> GetSummonPositions(Vector3 summonPos, int summonAmount);
    const Bodies& CurrentModels() const { return curModelList; }

protected:
    void OnDestroy() override { Clear(); }
    static void SetModelMaterial(const HeroModel& body, bool isSummoned);
    Routine WalkAndLoopBattle(Shared<HeroModel> body);
    static Routine LoopAnimator(Ref<BattleUnitAnimatorController> controller);
    void StartAnimation(const HeroModel& body, Routine animation);
    void ClearHandlerCache();

    Ref<ParticleSystem> e80234;
    Ref<Transform> modelPosition;
    MaterialPtr matUnsummon;

    std::string currentModelIndex;
    Bodies curModelList;
    OrderedMap<std::string, Bodies> modelCacheDic;
    std::vector<Shared<AssetRequest<Template>>> loaderList;

private:
    void PlaceBodies(const HeroModelData& data, bool isSummoned, const Shared<Template>& loaded);
    void Present(const Shared<HeroModel>& body, bool isSummoned);
    void StopHeroEffect();

    std::vector<RoutineHandle> animatorLoopHandleList;
};

}  // namespace game
