// The large illustration of a unit: an animated portrait, or a still image.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/skeleton.h"

namespace game {

ENUM(EBattleUnitSpinePose, Stand01)

class UISpineModel : public Component {
    COMPONENT(UISpineModel, Component)
    FIELDS(graphic)

public:
    // Returns false if the unit has no skeleton. Otherwise the graphic is transparent until the callback calls SetDefault.
    // A later call cancels the callback of an earlier one.
    bool SetByBattleUnit(const std::string& key, Action<> onLoadCompleted);
    void ShowBattleUnitPose(EBattleUnitSpinePose pose, bool isLoop, float timeScale);
    void SetDefault();

private:
    Ref<SkeletonGraphic> graphic;
    int lastRequest = 0;

public:
    // Unused interface (docs/architecture.md)
    SkeletonGraphic& Graphic() const { return *graphic; }
};

class HeroCg : public Component {
    COMPONENT(HeroCg, Component)
    FIELDS(cg, cgSpine, grayMaterial)

public:
    // A hero that the player does not own is a grey still image.
    void Set(const BattleUnitData& unitData, bool isOwn) { Set(unitData.CgName, unitData.SpineName, isOwn); }
    void Set(const HeroSkinData& skinData, bool isOwn) { Set(skinData.CgName, skinData.SpineName, isOwn); }
    void Set(const std::string& cgName, const std::string& spineName, bool isOwn);
    void SetCg(const std::string& cgName);

private:
    Ref<Image> cg;
    Ref<UISpineModel> cgSpine;
    MaterialPtr grayMaterial;
    int lastRequest = 0;
};

}  // namespace game
