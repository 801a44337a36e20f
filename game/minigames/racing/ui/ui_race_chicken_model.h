// Shows a racing chicken's 3D model on a screen: in color, or grey and frozen. Models stay cached until Clear.
#pragma once
#include "game/minigames/racing/race_chicken_animator_controller.h"
#include "game/ui/common/models/model_materials.h"

namespace game {

class UIRaceChickenModel : public Component {
    COMPONENT(UIRaceChickenModel, Component)
    FIELDS(modelPosition, grayScaleMat, betWinEffectModule)

public:
    struct ChickenModel {
        ChickenModel(std::string address, Object& object, const Material& grey);

        std::string assetName;
        Ref<Object> gameObject;
        Ref<Animator> animator;
        Ref<RaceChickenAnimatorController> animatorCtrler;
        std::vector<ModelMaterials> renderMaterials;
    };

    // isBetWin adds a sparkle. onFinish also runs if the model cannot be loaded. Of overlapping calls, the last one is shown.
    virtual void Set(const RacingChickenData& data, bool isEnabled, bool isBetWin, Action<> onFinish = {});
    void Set(int raceChickenId, bool isEnabled, bool isBetWin, Action<> onFinish = {});
    virtual void Clear();

protected:
    void OnDestroy() override { Clear(); }

private:
    void AddModel(AssetRequest<Template>& request);
    void ShowCurrentModel();
    void SetModelMaterial(bool isEnabled);
    void SetBetWinVfx(bool betWin);

    Ref<Transform> modelPosition;
    MaterialPtr grayScaleMat;
    Ref<Object> betWinEffectModule;

    std::string currentModelIndex;
    bool showEnabled = true, showBetWin = false;
    Shared<ChickenModel> model;  // null while the current one is loading
    OrderedMap<std::string, Shared<ChickenModel>> modelCacheDic;
    std::vector<Shared<AssetRequest<Template>>> loaderList;
    Ref<Object> betWinEffect;

public:
    // Unused interface (docs/architecture.md)
    void PlayAnimatorMotion(EAnimatorChickenMotion key);
    void PlayStandMotion() { PlayAnimatorMotion(EAnimatorChickenMotion::Stand); }
    void PlayWinMotion(int rank);
};

}  // namespace game
