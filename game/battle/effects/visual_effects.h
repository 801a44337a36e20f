// Pooled visual effects: one-shot, looped, and the line segments of a chain skill. Screens outside the battle play the same
// components without a pool.
//
// An effect keeps its layer and time mode while it is in its pool, so each user sets both.
#pragma once
#include "game/game_layer.h"
#include "game/ui/screen.h"

namespace game {

class VisualEffect : public Component {
    COMPONENT(VisualEffect, Component)
    FIELDS(particles, animators, layer, ignoreTimescale)

public:
    void UpdateTransform(Vector3 position, Quaternion rotation);
    void IgnoreTimeScale(bool enable);
    void UpdateLayer(EGameLayer targetLayer);

    std::vector<Ref<ParticleSystem>> particles;

protected:
    void RebindAnimators();

    std::vector<Ref<Animator>> animators;

private:
    EGameLayer layer = EGameLayer::Default;
    bool ignoreTimescale = false;
};

template <class T> class VisualEffectBase : public VisualEffect {
public:
    void Init(Action<T&> onCompleted) { onEffectCompleted = std::move(onCompleted); }
    void Recycle() { onEffectCompleted(static_cast<T&>(*this)); }  // does nothing without a pool

private:
    Action<T&> onEffectCompleted;
};

class OneShotVisualEffect : public VisualEffectBase<OneShotVisualEffect> {
    COMPONENT(OneShotVisualEffect, VisualEffect)
    FIELDS(duration)

public:
    void LaunchEffect(float speedScale);  // recycles itself afterwards

    float duration = 1;  // seconds at speed 1

private:
    Routine RecycleAfter(float seconds);
};

// Its user places, activates and recycles it.
class LoopedVisualEffect : public VisualEffectBase<LoopedVisualEffect> {
    COMPONENT(LoopedVisualEffect, VisualEffect)
    FIELDS()

public:
    bool IsConditionBuff() const { return isConditionBuff; }
    void SetAsConditionBuff(bool setConditionBuff) { isConditionBuff = setConditionBuff; }

protected:
    void OnEnable() override { RebindAnimators(); }

private:
    bool isConditionBuff = false;
};

class ChainVisualEffect : public VisualEffectBase<ChainVisualEffect> {
    COMPONENT(ChainVisualEffect, VisualEffect)
    FIELDS(lineRenderers)

public:
    // Shows one segment. The renderers take turns, so a new segment does not erase the one before it.
    Routine LaunchEffect(Vector3 startPos, Vector3 endPos, float duration);

    std::vector<Ref<LineRenderer>> lineRenderers;

private:
    std::size_t index = 0;
};

// Hides parts of an effect below a graphics quality.
// Unused interface (docs/architecture.md)
class VisualEffectLOD : public Component {
    COMPONENT(VisualEffectLOD, Component)
    FIELDS(effectObjs, LODLevel)

public:
    void ProcessLOD(EGameQuality quality);
    static bool QualityLarger(EGameQuality A, EGameQuality B);  // whether objects of level A show at quality B

protected:
    void OnEnable() override { GameSettings::OnQualityChanged += {this, &VisualEffectLOD::ProcessLOD}; }
    void Start() override { ProcessLOD(Game::Settings().Quality()); }
    void OnDisable() override { GameSettings::OnQualityChanged -= {this, &VisualEffectLOD::ProcessLOD}; }

private:
    std::vector<Ref<Object>> effectObjs;
    EGameQuality LODLevel = EGameQuality::Medium;
};

}  // namespace game
