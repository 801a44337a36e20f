// Plays a small effect wherever the player lifts a finger, in every scene.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

class PlayerClickEffect : public Component {
    COMPONENT(PlayerClickEffect, Component)
    FIELDS(effect, duration)

public:
    void Init(Action<PlayerClickEffect&> returnCallback);
    void OnComplete() { callback(*this); }

private:
    Routine CompleteLater();

    Ref<ParticleSystem> effect;
    float duration = 0.6f;
    Action<PlayerClickEffect&> callback;
};

class UIPlayerTouchHandler : public Component, public IUpdateHandler {
    COMPONENT(UIPlayerTouchHandler, Component)
    FIELDS(playerClickEffectModel, clickEffectRoot)

public:
    void SetUpdateHandler();  // call again after a restart, which removes all handlers
    void SetClickEffectVisible(bool isVisible) { clickEffectRoot->GetObject().SetActive(isVisible); }
    void CreateNewClickEffect();
    void ReturnUnusedClickEffect(PlayerClickEffect& effect) { playerClickEffectPool.Return(&effect); }
    void OnUpdate() override;

protected:
    void Awake() override;
    void Start() override;

private:
    Ref<PlayerClickEffect> playerClickEffectModel;
    Ref<Transform> clickEffectRoot;
    PlaceablePool<PlayerClickEffect> playerClickEffectPool;
    Ref<Camera> uiCamera;
    Vector2 pointer;  // in pixels
};

}  // namespace game
