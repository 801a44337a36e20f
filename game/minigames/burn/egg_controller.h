// One egg of the chicken burn game. Each touch step advances it: it cracks, hatches, is scorched, and burns to feathers.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"
#include "runtime/physics/physics_2d.h"

namespace game {

class EggController : public Component {
    COMPONENT(EggController, Component)

public:
    struct EggTypeSprite {
        EEggType type{};
        std::vector<SpritePtr> sprites;  // whole egg, cracked egg, scorched chick, feathers
        FIELDS(type, sprites)
    };
    FIELDS(rigidbody, sprites, egg, chicken, feather, eggImg, chickenImg, featherImg, chickenBornEffect, chickenBurnEffect,
           chickenDieEffect, power, explosion, radius, explosionRate)

    void Init(EEggType eggType, Action<EggController&> onBorn, Action<EggController&> onDied);
    void OnMouseTrigger();  // one touch step
    void AddForce();        // makes a living chick jump
    // Pushes a body away from a position. The force falls off linearly to 0 at the radius.
    static void AddExplosionForce(Body2D& rb, float explosionForce, Vector2 explosionPosition, float explosionRadius,
                                  float upwardsModifier, ForceMode2D mode);

    Body2D& Rigidbody() const { return *rigidbody; }
    EEggType Type() const { return type; }
    bool IsTriggering() const { return isTriggering; }
    bool IsEgg() const { return state < hatched; }
    bool IsDead() const { return state >= DeadState(); }

protected:
    void Awake() override;

private:
    static constexpr int whole = 0, cracked = 1, hatched = 2;
    int ScorchedState() const { return dieThreshold + 1; }
    int DeadState() const { return dieThreshold + 2; }

    OrderedMap<int, std::vector<SpritePtr>> spriteDic() const;  // by EEggType
    void UpdateState();
    void Die();
    void OnTriggerEnter2D(Ref<Collider2D> other);
    void OnTriggerExit2D(Ref<Collider2D> other);
    void RepeatTouch();
    void EndTouch();

    Ref<Body2D> rigidbody;
    std::vector<EggTypeSprite> sprites;
    Ref<Collider2D> egg, chicken, feather;
    Ref<Image> eggImg, chickenImg, featherImg;
    Ref<ParticleSystem> chickenBornEffect, chickenBurnEffect, chickenDieEffect;
    float power = 70;
    bool explosion = false;  // whether hatching pushes the neighbors
    float radius = 200, explosionRate = 0.8f;

    int dieThreshold = 3;  // the last state of an unharmed chick
    int state = whole;
    EEggType type{};
    bool isTriggering = false;
    Ref<Collider2D> finger;
    Tween touchRepeat;
    Action<EggController&> onChickenBorn, onChickenDied;
};

}  // namespace game
