// A mana bar that regenerates one point per cycle. A host calls Init, OnBattleStart and StopTimer; battles run without mana.
#pragma once
#include "game/ui/screen.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/particles.h"

namespace game {

class UIBattleManaController : public Component, public IUpdateHandler {
    COMPONENT(UIBattleManaController, Component)
    FIELDS(manaBgNormal, manaBgTemple, curManaText, manaProgressBar, manaLoopOnceParticleEffect, manaProgressParticle,
           progressParticleMovePath, flyingManaSample, flyingManaPositionRandomMultiplier, manaFlyingPerformTime)

public:
    struct Balance {
        int used, remaining;
    };

    void Init(Camera& camera);
    void OnBattleStart();
    void OnUpdate() override { RefreshManaUI(); }
    void RefreshManaUI();

    void GainExtraManaByDestroyTower(const Transform& target);

    float GenerateCooldown = 0;     // seconds; 0 without regeneration
    float ExtraManaGeneration = 0;  // the fraction by which buffs shorten the current cycle
    Shared<AppTimer> ManaTimer;
    Event<float> OnCurrentManaChanged;

private:
    void ChangeManaAmount(int amount);
    void StartCycle();
    void CompleteCycle();
    void RunProgressParticle();
    Routine CollectFlyingMana(std::vector<Ref<ParticleSystem>> particles);

    Ref<Object> manaBgNormal, manaBgTemple;  // optional
    Ref<Label> curManaText;
    Ref<Image> manaProgressBar;
    Ref<ParticleSystem> manaLoopOnceParticleEffect, manaProgressParticle, flyingManaSample;
    std::vector<Ref<Transform>> progressParticleMovePath;
    float flyingManaPositionRandomMultiplier = 1, manaFlyingPerformTime = 2;

    Ref<Camera> sceneCamera;
    Sequence progressRun;
    int curMana = 0, usedMana = 0;

public:
    // Unused interface (docs/architecture.md)
    void StopTimer();
    int CurMana() const { return curMana; }
    int UsedMana() const { return usedMana; }
    bool HasEnoughMana(float required) const { return required <= float(curMana); }
    void GainMana(int amount) { ChangeManaAmount(amount); }
    void ConsumeMana(int amount);
    Balance GetRemainMana();  // in the temple, each call refunds the surviving cards
};

}  // namespace game
