/*
 * Polls the first touch in each update, casts it into the scene and passes the result to the
 * registered handlers. A touch goes through several gates first: cut scenes, tutorials outside
 * focus mode and canvases all swallow it. Card events switch Mask, so that while a card is
 * selected or dragged the cast meets the default layer alone and units do not get in the way.
 */
#include "game/battle/field/player_battle_raycaster.h"

#include "game/battle/flow/battle_info.h"
#include "game/game_layer.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/draw/camera.h"

namespace game {

REGISTER(PlayerBattleRaycaster)

void PlayerBattleRaycaster::Awake() {
    // The first instance stays in charge, and a later one destroys itself without replacing it.
    if (!instance) {
        instance = this;
        return;
    }
    LogWarning("Duplicate PlayerBattleRaycaster it may be wrong, destroyed");
    Destroy();
}

// The registrations are bound to this component, so they end with it.
void PlayerBattleRaycaster::Start() {
    ResetMask();
    Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit);
    auto listen = [this](EBattlePlayerOperateEvent event, void (PlayerBattleRaycaster::*handler)()) {
        Game::EventManager().AddEventHandler(event, {this, handler}, CacheMethod::CacheUntilSceneExit);
    };
    listen(EBattlePlayerOperateEvent::OnPlayerSelectCard, &PlayerBattleRaycaster::HitGroundOnly);
    listen(EBattlePlayerOperateEvent::OnPlayerDargCard, &PlayerBattleRaycaster::HitGroundOnly);
    listen(EBattlePlayerOperateEvent::OnPlayerSelectCardEnd, &PlayerBattleRaycaster::ResetMask);
    listen(EBattlePlayerOperateEvent::OnPlayerDargCardEnd, &PlayerBattleRaycaster::ResetMask);
}

void PlayerBattleRaycaster::ResetMask() {
    Mask = LayerMaskOf(EGameLayer::Default, EGameLayer::EnemyBattleCamp, EGameLayer::PlayerBattleCamp);
}

void PlayerBattleRaycaster::HitGroundOnly() { Mask = LayerMaskOf(EGameLayer::Default); }

void PlayerBattleRaycaster::AddListener(Ref<IBattlePointerHandler> handler) {
    // A handler listed twice would receive each event twice.
    if (std::ranges::count(handlers, handler)) LogWarning("Duplicate listener, It may be some mistake.");
    else handlers.push_back(std::move(handler));
}

void PlayerBattleRaycaster::RemoveListener(const Ref<IBattlePointerHandler>& handler) {
    if (!std::erase(handlers, handler)) LogWarning("Remove not existed listener, It may be some mistake.");
}

void PlayerBattleRaycaster::OnUpdate() {
    if (IsCutScene || !SceneMainCamera::Instance() || Input::TouchCount() == 0) return;
    bool isTutorial = Game::BattleInfo && Game::BattleInfo->IsTutorialStage() && TutorialManager::CheckExist();
    if (isTutorial && !TutorialManager::instance().IsInFocusMode()) return;
    Touch touch = Input::Touches().front();
    if (touch.phase == TouchPhase::Cancelled) return;
    if (auto front = EventSystem::HitAt(touch.position); front.object && !front.camera) return;  // over a canvas

    constexpr float touchRadius = 1, reach = 100;
    // The cast is a sphere, so a touch also hits a collider that its ray misses by less than 1
    // unit, up to a distance of 100.
    RayHit hit = CastSphere(SceneMainCamera::Instance()->Cam().RayThrough(touch.position), touchRadius, Mask, reach);
    if (touch.phase == TouchPhase::Began) {
        Notify(&IBattlePointerHandler::OnBattlePointerDown, hit);
        if (hit.collider) pointerDownCollider = hit.collider;
    } else if (touch.phase == TouchPhase::Ended) {
        Notify(&IBattlePointerHandler::OnBattlePointerUp, hit);
        // A click needs the same collider at both ends: pressing on one unit and releasing on
        // another gives down and up but no click.
        if (hit.collider && hit.collider == pointerDownCollider.get()) Notify(&IBattlePointerHandler::OnBattlePointerClick, hit);
        pointerDownCollider = nullptr;
    } else {
        Notify(&IBattlePointerHandler::OnBattlePointer, hit);
    }
}

void PlayerBattleRaycaster::Notify(void (IBattlePointerHandler::*event)(const RayHit&), const RayHit& hit) const {
    // Iterates over a copy, so a handler may add or remove listeners during the event. Handlers
    // that no longer exist are skipped.
    for (auto& handler : std::vector(handlers))
        if (handler) (handler.get()->*event)(hit);
}

}  // namespace game
