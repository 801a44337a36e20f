/*
 * Spawns up to four particle effects under a model's anchors, loading each one asynchronously.
 * SetVfx destroys the old effects and starts the new loads through Attach; what arrives is
 * instantiated under its anchor and joins the list that SetActive later plays or clears.
 */
#include "game/battle/units/model/battle_unit_vfx.h"

#include "game/game_layer.h"
#include "game/ui/screen.h"

namespace game {

REGISTER(BattleUnitVfx)

void BattleUnitVfx::SetVfx(const HeroModelData& data, bool isSummoned) {
    // Advanced even when nothing gets attached below, so a load still under way from an earlier
    // call finds a different number and is dropped instead of adding an outdated effect.
    ++generation;
    for (auto& system : std::exchange(particles, {}))
        if (system) system->GetObject().Destroy();
    if (!isSummoned) return;
    active = true;
    Attach(data.vfxQuality01, anchorMap->quality01);
    Attach(data.vfxQuality02, anchorMap->quality02);
    Attach(data.vfxQuality03, anchorMap->quality03);
    Attach(data.vfxQuality04, anchorMap->deadpoint);
}

void BattleUnitVfx::Attach(const std::string& address, Ref<Transform> anchor) {
    if (address.empty()) return;
    auto onLoaded = [this, anchor, requested = generation](AssetRequest<Template>& request) {
        if (requested != generation || !anchor || !request.Result()) return;
        auto& effect = Instantiate(*request.Result()->object, &anchor->GetObject());
        PlaceableUtils::SetLayerRecursively(effect, LayerIndex(EGameLayer::PlayerBattleCamp));
        if (auto* system = effect.GetInChildren<ParticleSystem>()) particles.emplace_back(system);
    };
    AssetLoader::AssetRequest<Template>(address, CacheMethod::CacheUntilSceneExit)->OnCompleted({this, onLoaded})->Load();
}

void BattleUnitVfx::SetActive(bool on) {
    active = on;
    for (auto& system : particles) {
        if (!system) continue;
        if (on) {
            system->Play();
        } else {
            system->Clear();
            system->Stop();
        }
    }
}

}  // namespace game
