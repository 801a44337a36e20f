/*
 * Plays pooled and cut scene effects and decides when they end. A one-shot effect starts a timer
 * that recycles it, a chain effect shows one of its lines for a given time, and the LOD component
 * switches objects by quality level.
 */
#include "game/battle/effects/visual_effects.h"

#include "game/battle/flow/battle_info.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(VisualEffect)
REGISTER(OneShotVisualEffect)
REGISTER(LoopedVisualEffect)
REGISTER(ChainVisualEffect)
REGISTER(VisualEffectLOD)

void VisualEffect::UpdateTransform(Vector3 position, Quaternion rotation) {
    GetTransform().SetPosition(position);
    GetTransform().SetRotation(rotation);
}

void VisualEffect::IgnoreTimeScale(bool enable) {
    if (std::exchange(ignoreTimescale, enable) == enable) return;
    for (auto& system : particles) {
        system->unscaled = enable;
        // The particle speed is taken from the battle speed both when the setting is turned on and
        // when it is turned off, or is 1 outside a battle.
        system->speed = Game::BattleInfo ? Game::BattleInfo->BattleSpeed() : 1;
    }
    for (auto& animator : animators) animator->unscaled = enable;
}

void VisualEffect::UpdateLayer(EGameLayer targetLayer) {
    if (std::exchange(layer, targetLayer) != targetLayer) PlaceableUtils::SetLayerRecursively(GetObject(), LayerIndex(layer));
}

void VisualEffect::RebindAnimators() {
    for (auto& animator : animators) animator->Rebind();
}

void OneShotVisualEffect::LaunchEffect(float speedScale) {
    // This replaces the speed that IgnoreTimeScale has set.
    for (auto& system : particles) system->speed = speedScale;
    GetObject().SetActive(true);
    if (!particles.empty()) particles.front()->Restart();
    RebindAnimators();
    // A speedup shortens the wait: duration 3 at scale 1.5 recycles after 2 seconds, so the scale
    // must not be zero. A relaunch replaces the running timer, or the old one would cut the new
    // play short.
    StartRoutine(this, "Recycle", IfRunning::Replace, StopWhen::Destroyed, RecycleAfter(duration / speedScale));
}

Routine OneShotVisualEffect::RecycleAfter(float seconds) {
    co_await Seconds(seconds);
    Recycle();
}

Routine ChainVisualEffect::LaunchEffect(Vector3 startPos, Vector3 endPos, float duration) {
    auto line = lineRenderers.at(index);
    // The index moves on before the wait, so overlapping launches use different lines. With three
    // lines, the fourth launch takes the first again.
    index = (index + 1) % lineRenderers.size();
    auto show = [line](bool on) {
        if (!line) return;
        line->SetEnabled(on);
        line->GetObject().SetActive(on);
    };
    line->points = {startPos, endPos};
    show(true);
    co_await Seconds(duration);
    show(false);
}

void VisualEffectLOD::ProcessLOD(EGameQuality quality) {
    for (auto& object : effectObjs) object->SetActive(QualityLarger(LODLevel, quality));
}

// True if quality B is at least level A: a Low object shows at every quality, a High one only at
// High.
bool VisualEffectLOD::QualityLarger(EGameQuality A, EGameQuality B) {
    if (A == EGameQuality::Low) return true;
    if (A == EGameQuality::Medium) return B == EGameQuality::Medium || B == EGameQuality::High;
    return A == EGameQuality::High && B == EGameQuality::High;
}

}  // namespace game
