/*
 * Turns touches into the life of one egg. A trigger contact with a MouseTrigger makes a first step
 * at once and then repeats it at a fixed interval until that finger leaves. Each step raises state
 * by one, UpdateState shows the new state and calls back on hatching and on death, and AddForce
 * makes a living chick jump. The states after hatching depend on dieThreshold, which is read in
 * Awake.
 */
#include "game/minigames/burn/egg_controller.h"

#include "game/ui/common/controls/mouse_sensor.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(EggController::EggTypeSprite)
REGISTER(EggController)

namespace {

constexpr std::uint32_t eggLayers = 1 << 8;
constexpr double touchInterval = 0.2;
// Indices into the sprites of an egg type, so the order must match the lists in the layout.
enum EggSprite { WholeEgg, CrackedEgg, ScorchedChick, Feathers };

}  // namespace

void EggController::Awake() {
    dieThreshold = ToInt(Game::GetParameterTableValue("CHICKEN_BURN_DIE_THRESHOLD"));
    for (auto& effect : {chickenBornEffect, chickenBurnEffect, chickenDieEffect}) SetShown(effect, true);
    rigidbody->onTriggerEnter += {this, &EggController::OnTriggerEnter2D};
    rigidbody->onTriggerExit += {this, &EggController::OnTriggerExit2D};
}

void EggController::Init(EEggType eggType, Action<EggController&> onBorn, Action<EggController&> onDied) {
    state = whole;
    type = eggType;
    onChickenBorn = std::move(onBorn);
    onChickenDied = std::move(onDied);
    GetObject().SetActive(true);
    UpdateState();
}

OrderedMap<int, std::vector<SpritePtr>> EggController::spriteDic() const {
    OrderedMap<int, std::vector<SpritePtr>> byType;
    for (auto& entry : sprites) byType[int(entry.type)] = entry.sprites;
    return byType;
}

void EggController::OnMouseTrigger() {
    if (IsDead()) return;
    Game::PlayOneShotSFX("sou_071");
    // The state changes first, so the step that hatches the egg already makes the chick jump, and
    // the step that kills it doesn't.
    ++state;
    UpdateState();
    AddForce();
}

// With a dieThreshold of 3, state runs through 0 whole, 1 cracked, 2 hatched, 3 an unharmed chick,
// 4 scorched and 5 dead. State 3 matches no branch, so that step only makes the chick jump.
void EggController::UpdateState() {
    SetShown(egg, IsEgg());
    SetShown(chicken, !IsEgg() && !IsDead());
    SetShown(feather, IsDead());
    // Needs an entry in sprites for the type of this egg.
    auto stateSprites = spriteDic().At(int(type));
    if (state == hatched) {
        chickenBornEffect->Play();
        Game::PlayOneShotSFX("sou_066");
        onChickenBorn(*this);
    } else if (state == cracked) {
        eggImg->SetSprite(stateSprites.at(CrackedEgg));
        auto pop = [this](float scale) { return ScaleTo(&egg->GetTransform(), scale, 0.1).SetEase(Ease::OutQuint); };
        NewSequence().Append(pop(1.3f)).Append(pop(1)).SetOwner(this);
        Game::PlayOneShotSFX("sou_065");
    } else if (state == whole) {
        eggImg->SetSprite(stateSprites.at(WholeEgg));
        chickenImg->SetSprite(Game::GetChickenBurnSprite(type));
        featherImg->SetSprite(stateSprites.at(Feathers));
    } else if (state == ScorchedState()) {
        chickenImg->SetSprite(stateSprites.at(ScorchedChick));
        chickenBurnEffect->Play();
        Game::PlayOneShotSFX("sou_067");
    } else if (state == DeadState()) {
        Die();
    }
}

void EggController::Die() {
    chickenDieEffect->Play();
    GetObject().SetAsLast();
    featherImg->SetColor({});
    // A finger that stays on the feathers must not go on stepping.
    touchRepeat.Kill();
    auto* puff = &feather->GetTransform();
    // The feathers swell, shrink until 1.1 and fade until 1.2. Only then is the object
    // deactivated, while onChickenDied is called at once.
    NewSequence()
        .Insert(0.5, FadeTo(featherImg, 0, 0.7))
        .Insert(0, ScaleTo(puff, 1.3f, 0.2).From(Vector3(0.9f, 0.9f, 0.9f)).SetEase(Ease::InQuint))
        .Insert(0.2, ScaleTo(puff, 0.f, 0.9).SetEase(Ease::InQuint))
        .SetOwner(this)
        .OnComplete({this, [this] { GetObject().SetActive(false); }});
    Game::PlayOneShotSFX("sou_068");
    onChickenDied(*this);
}

void EggController::AddForce() {
    if (IsEgg() || IsDead()) return;
    // Each part of the push lies between 0.25 and 1.25 times power, so a chick always jumps up and
    // to the right.
    Vector2 push = power * (Vector2{0.75f, 0.75f} + 0.5f * Random::visuals.InCircle());
    rigidbody->AddForce(push);
    if (state != hatched || !explosion) return;
    Vector2 center = chicken->GetTransform().Position().XY();
    for (auto* collider : Physics2D::OverlapCircle(center, radius, eggLayers))
        if (auto& body = collider->AttachedBody(); body && body->Position() != center)
            AddExplosionForce(*body, push.Length() * explosionRate, center, radius, 0, ForceMode2D::Force);
}

void EggController::AddExplosionForce(Body2D& rb, float explosionForce, Vector2 explosionPosition, float explosionRadius,
                                      float upwardsModifier, ForceMode2D mode) {
    Vector2 away = rb.Position() - explosionPosition;
    // With a radius of 200, a body 150 away gets a quarter of the force. The clamp keeps bodies
    // beyond the radius from being pulled inward.
    float strength = explosionForce * std::clamp(1 - away.Length() / explosionRadius, 0.f, 1.f);
    rb.AddForce(Vector3(away.x, away.y + upwardsModifier).Normalized().XY() * strength, mode);
}

void EggController::OnTriggerEnter2D(Ref<Collider2D> other) {
    if (isTriggering || !other || !other->Get<MouseTrigger>()) return;
    finger = other;
    // Must exist before the first step below, because Die stops the repeat through touchRepeat.
    touchRepeat = NewSequence().AppendGap(touchInterval).SetLoops(-1).SetFixed().SetUnscaled().SetOwner(this);
    touchRepeat.OnLoop({this, &EggController::RepeatTouch});
    OnMouseTrigger();
    isTriggering = true;
}

void EggController::OnTriggerExit2D(Ref<Collider2D> other) {
    // Other colliders, or a second finger, may leave without ending the touch.
    if (other == finger) EndTouch();
}

void EggController::RepeatTouch() {
    // Also ends the touch when the finger's object was switched off or destroyed.
    if (finger && finger->GetObject().IsActive()) OnMouseTrigger();
    else EndTouch();
}

void EggController::EndTouch() {
    isTriggering = false;
    touchRepeat.Kill();
}

}  // namespace game
