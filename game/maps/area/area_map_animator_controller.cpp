/*
 * Switches the zones of a map between their states and runs the fireworks. A state change first
 * asks the effects locator for the state's effects; their arrival triggers the animation, replaces
 * the zone's lasting effects and, for Transfer, starts a routine that requests Unlocked after the
 * clip. Loads can finish out of order, so each zone counts its requests and drops outdated
 * results. Start has to run before any request, since it fetches the locator and names the zones.
 */
#include "game/maps/area/area_map_animator_controller.h"

#include "game/battle/effects/visual_effects_locator.h"
#include "game/maps/map_utils.h"
#include "runtime/motion/animator.h"

namespace game {

REGISTER(Zone)
REGISTER(AreaMapAnimatorController)

void Zone::PlayAnimation(ELocationState state) const {
    // Indexed by the state's value, so the order has to match ELocationState: Transfer is 1 and
    // gives "change".
    constexpr const char* triggers[] = {"stand01", "change", "stand02"};
    if (NameOf(state).empty()) throw std::logic_error(Format("未定義的狀態: {0}", int(state)));  // unknown state
    animator->SetTrigger(triggers[int(state)]);
}

void Zone::ClearZoneEffects() {
    // The list is emptied before the effects are destroyed. Entries can be null if an effect has
    // already gone.
    for (auto& effect : std::exchange(zoneEffects, {}))
        if (effect) effect->Destroy();
}

void Zone::PlayZoneEffect(ELocationState state, const std::vector<Ref<Object>>& effects) {
    // Transfer effects play once and are not stored, so ClearZoneEffects does not reach them.
    // Storing overwrites the list without destroying anything, which is why the caller clears it
    // first.
    if (state != ELocationState::Transfer) zoneEffects = effects;
    else
        for (auto& effect : effects) PlayOnce(*effect);
}

void AreaMapAnimatorController::Start() {
    vfxLocator = Get<VisualEffectsLocator>();
    vfxLocator->GenerateDefaultEffects();
    for (int i = 0; auto& zone : zones) {
        // The name has to be set before the first transfer, which uses it for the effects and for
        // the zone's routine.
        if (zone.zoneName.empty()) zone.zoneName = zone.animator->Name();
        TransferStationState(i++, ELocationState::Locked);
    }
}

void AreaMapAnimatorController::OnDestroy() {
    // The looping sound would outlast the map, but the audio service may already be gone at this
    // point.
    if (isFireworkPlaying && Engine::GetService<IAudioManager>()) Game::StopLoopSFX(0);
}

void AreaMapAnimatorController::TransferStationState(int stationIndex, ELocationState state) {
    if (NameOf(state).empty()) throw std::logic_error(Format("未定義的轉換狀態: {0}", int(state)));  // unknown state
    auto& zone = zones.at(std::size_t(stationIndex));
    // The number is taken at the time of the request. If Locked gets 1 and Transfer gets 2 before
    // Locked has loaded, Locked's late effects find 1 != 2 and are destroyed. The zone is held by
    // reference, so zones must not be resized while a load is pending.
    auto enter = [=, this, &zone, transfer = ++zone.transfers](const std::vector<Ref<Object>>& effects) {
        if (transfer != zone.transfers) {
            for (auto& effect : effects) effect->Destroy();
            return;
        }
        zone.PlayAnimation(state);
        zone.ClearZoneEffects();
        zone.PlayZoneEffect(state, effects);
        if (state == ELocationState::Transfer)
            StartRoutine(this, zone.zoneName, IfRunning::Replace, StopWhen::Destroyed, UnlockAfterChange(stationIndex));
    };
    // Cancels a pending unlock, which would otherwise override this newer state. When
    // UnlockAfterChange itself makes the call, nothing is left for it to do.
    StopRoutines(this, zone.zoneName);
    // Suffixes count from 1: Locked loads "_01", Transfer "_02" and Unlocked "_03".
    vfxLocator->InstantiateVisualEffects(zone.zoneName, Format("_{0:00}", int(state) + 1), {this, enter});
}

Routine AreaMapAnimatorController::UnlockAfterChange(int stationIndex) {
    co_await Seconds(zones.at(std::size_t(stationIndex)).animator->ClipLength("change"));
    TransferStationState(stationIndex, ELocationState::Unlocked);
}

void AreaMapAnimatorController::PlayFirework() {
    isFireworkPlaying = true;
    Game::PlayLoopSFX("sou_038", 1);
    auto keep = [this](const std::vector<Ref<Object>>& effects) {
        if (effects.empty()) return;
        fireworkVfx = effects.front();
        fireworkVfx->SetActive(isFireworkPlaying);  // it may have been stopped while it was loading
    };
    vfxLocator->InstantiateVisualEffects("Fireworks", "00", {this, keep});
}

void AreaMapAnimatorController::StopPlayFirework() {
    isFireworkPlaying = false;
    Game::StopLoopSFX(0);
    // Null while the effect is still loading; the flag cleared above then keeps it hidden on
    // arrival.
    if (fireworkVfx) fireworkVfx->SetActive(false);
}

}  // namespace game
