#include "game/ui/common/hero_model_data.h"

namespace game {

HeroModelData::HeroModelData(const BattleUnitData& unit, const HeroSkinData* skin)
    : modelIndex(skin ? unit.ModelIndex + "_" + skin->ModulePostfix : unit.ModelIndex),
      vfxQuality04(unit.Vfx_quality04),
      summonAmount(unit.SummonAmount),
      modelScale(unit.ModelScale),
      isHero(unit.IsHero()) {
    auto effects = std::tie(vfxQuality01, vfxQuality02, vfxQuality03);
    if (!skin) effects = std::tie(unit.Vfx_quality01, unit.Vfx_quality02, unit.Vfx_quality03);
    else if (unit.Quality == EQualityColor::Purple)
        effects = std::tie(skin->Vfx_quality01_Purple, skin->Vfx_quality02_Purple, skin->Vfx_quality03_Purple);
    else if (unit.Quality > EQualityColor::Purple)
        effects = std::tie(skin->Vfx_quality01_Gold, skin->Vfx_quality02_Gold, skin->Vfx_quality03_Gold);
}

}  // namespace game
