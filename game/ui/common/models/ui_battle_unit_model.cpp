/*
 * Loads, caches and animates the battle models of units for a screen. The short forms of Set look
 * up table data and ownership, then end in the one that takes HeroModelData. That one hides the
 * other cached models and either shows the cached bodies again or starts a load, whose callback
 * places them through PlaceBodies. Both ways lead to Present, which sets the look before it starts
 * the animation. currentModelIndex ties the steps together: a load that completes late compares
 * itself with it to decide whether its bodies may be visible.
 */
#include "game/ui/common/models/ui_battle_unit_model.h"
#include "game/game_layer.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UIBattleUnitModel)

namespace {

// Without player data every unit counts as owned. A costume id below 1 means no costume, so the
// card is enough; with costume 5, the player needs both the card and 5 in the skin list.
bool IsOwned(const BattleUnitData& unit, int costumeId) {
    auto& player = Game::PlayerData();
    if (!player) return true;
    return player->cards->GetCardData(unit.Index) && (costumeId < 1 || std::ranges::count(player->records->skinList, costumeId));
}

}  // namespace

UIBattleUnitModel::HeroModel::HeroModel(std::string address, Object& object, const Material& unsummoned)
    : assetName(std::move(address)),
      model(&object),
      animator(object.GetInChildren<Animator>()),
      animatorCtrler(object.Get<BattleUnitAnimatorController>()),
      anchorMap(object.Get<BattleUnitAnchorMap>()),
      vfx(object.Get<BattleUnitVfx>()),
      renderMaterials(GetModelMaterials(object, unsummoned)) {
    for (auto* system : object.GetAllInChildren<ParticleSystem>()) particles.push_back(system);
}

void UIBattleUnitModel::Set(int battleUnitId, bool isSummoned, Action<> onFinish) {
    Set(*GameTable::BattleUnitData(battleUnitId), isSummoned, std::move(onFinish));
}

void UIBattleUnitModel::Set(int battleUnitId, int costumeId, Action<> onFinish) {
    Set(*GameTable::BattleUnitData(battleUnitId), costumeId, std::move(onFinish));
}

void UIBattleUnitModel::Set(const BattleUnitData& data, int costumeId, Action<> onFinish) {
    Set(data, costumeId, IsOwned(data, costumeId), std::move(onFinish));
}

void UIBattleUnitModel::Set(const BattleUnitData& data, int costumeId, bool isSummoned, Action<> onFinish) {
    Set(HeroModelData(data, costumeId >= 1 ? GameTable::HeroSkinData(costumeId).get() : nullptr), isSummoned,
        std::move(onFinish));
}

void UIBattleUnitModel::Set(const HeroModelData& data, bool isSummoned, Action<> onFinish) {
    // Set before the load starts, because PlaceBodies compares against it when the load completes.
    currentModelIndex = data.modelIndex;
    StopHeroEffect();
    for (auto& [address, bodies] : modelCacheDic)
        for (auto& body : bodies)
            if (body->model && address != currentModelIndex) body->model->SetActive(false);
    // The routines only pause while their model is inactive. If they were not stopped, they would
    // resume beside the new ones when the model is shown again.
    ClearHandlerCache();

    // The empty entry goes in before the load, so a second call for the same model starts no
    // second load. It finds no bodies and calls onFinish at once. The entry also stays empty after
    // a failed load, and the model is not requested again until Clear.
    auto [cached, isNew] = modelCacheDic.Add(data.modelIndex);
    curModelList = *cached;
    if (isNew) {
        // Kept in loaderList so that Clear can cancel or release it.
        auto request =
            loaderList.emplace_back(AssetLoader::AssetRequest<Template>(data.modelIndex, CacheMethod::CacheUntilSceneExit));
        auto onCompleted = [=, this](AssetRequest<Template>& done) {
            PlaceBodies(data, isSummoned, done.Result());
            if (data.isHero) e80234->Play();
            onFinish();
        };
        request->OnCompleted({this, onCompleted});
        request->Load();
        return;
    }
    for (auto& body : curModelList) {
        if (!body->model) continue;
        // Undoes the turns made through Rotate when the model was last shown.
        body->model->GetTransform().SetLocalRotation(Quaternion::Euler({0, 30, 0}));
        body->model->SetActive(true);
        if (body->vfx) body->vfx->SetVfx(data, isSummoned);
        Present(body, isSummoned);
    }
    if (data.isHero) e80234->Play();
    onFinish();
}

void UIBattleUnitModel::PlaceBodies(const HeroModelData& data, bool isSummoned, const Shared<Template>& loaded) {
    Bodies bodies;
    // If another model has been requested meanwhile, the bodies are still placed and cached, but
    // inactive, and curModelList is left alone.
    bool isCurrent = data.modelIndex == currentModelIndex;
    for (Vector3 position : GetSummonPositions({0, 0, -2.5f}, data.summonAmount)) {
        // GetSummonPositions returns at least one position, so this check is what keeps an amount
        // of 0 from placing a body. An amount of 4 has one position and gives one body.
        if (!loaded || std::ssize(bodies) >= data.summonAmount) break;
        auto& object = Instantiate(*loaded->object, &modelPosition->GetObject());
        auto body = bodies.emplace_back(MakeShared<HeroModel>(data.modelIndex, object, *matUnsummon));
        PlaceableUtils::SetLayerRecursively(object, EGameLayer::PlayerBattleCamp);
        auto& transform = object.GetTransform();
        transform.SetLocalPosition(position);
        transform.SetLocalRotation(Quaternion::Euler({0, 20, 0}));
        transform.SetLocalScale(Vector3(1, 1, 1) * data.modelScale);
        object.SetActive(isCurrent);
        Present(body, isSummoned);
    }
    modelCacheDic[data.modelIndex] = bodies;
    if (isCurrent) curModelList = std::move(bodies);
}

// Two bodies stand side by side, and three on a circle of radius 1 around p. With p = (0, 0,
// -2.5), three bodies get (0, 0, -1.5), (-0.87, 0, -3) and (0.87, 0, -3). Other amounts give p
// alone.
std::vector<Vector3> UIBattleUnitModel::GetSummonPositions(Vector3 p, int summonAmount) {
    if (summonAmount == 2) return {p + Vector3(-1, 0, 0), p + Vector3(1, 0, 0)};
    if (summonAmount == 3) return {p + Vector3(0, 0, 1), p + Vector3(-0.8660254f, 0, -0.5f), p + Vector3(0.8660254f, 0, -0.5f)};
    return {p};
}

void UIBattleUnitModel::Present(const Shared<HeroModel>& body, bool isSummoned) {
    SetModelMaterial(*body, isSummoned);
    StartAnimation(*body, isSummoned ? WalkAndLoopBattle(body) : LoopAnimator(body->animatorCtrler));
}

void UIBattleUnitModel::SetModelMaterial(const HeroModel& body, bool isSummoned) {
    for (auto& materials : body.renderMaterials) materials.SetEnabled(isSummoned);
    for (auto& system : body.particles)
        if (system) SetShown(system, isSummoned);
    if (!body.animator) return;
    // The pose is set before the hold, so that the model freezes in it and not in whatever was
    // playing.
    if (!isSummoned) body.animator->PlayAt("HeroStand", 0.1);
    body.animator->Hold(!isSummoned);
}

// Keeps the handle so that ClearHandlerCache can stop the routine. Running in parallel matters
// because WalkAndLoopBattle starts its successor before it has ended itself.
void UIBattleUnitModel::StartAnimation(const HeroModel& body, Routine animation) {
    if (!body.animatorCtrler) return;
    animatorLoopHandleList.push_back(StartRoutine(body.animatorCtrler.get(), "showcase", IfRunning::Parallel,
                                                  StopWhen::DestroyedPauseInactive, std::move(animation)));
}

// Holds the body by shared pointer, so that the entry outlives the wait even if the cache is
// emptied.
Routine UIBattleUnitModel::WalkAndLoopBattle(Shared<HeroModel> body) {
    body->animatorCtrler->PlayAnimatorMotion(EAnimatorMotion::Move01);
    co_await Seconds(body->animator->ClipLength("move01"));
    body->animatorCtrler->PlayAnimatorMotion(EAnimatorMotion::Attack);
    StartAnimation(*body, LoopAnimator(body->animatorCtrler));
}

Routine UIBattleUnitModel::LoopAnimator(Ref<BattleUnitAnimatorController> controller) {
    Action<> stance(controller.get(), [controller] { controller->PlayAnimatorMotion(EAnimatorMotion::Battle); });
    stance();
    controller->IntegrateSkillEvent({}, stance);
    // Attacks every 5 seconds and has no end of its own: it runs until its handle is stopped or
    // the controller is destroyed.
    while (true) {
        co_await Seconds(5);
        controller->PlayAnimatorMotion(EAnimatorMotion::Attack);
    }
}

void UIBattleUnitModel::PlayAnimatorMotion(bool isDefaultState, EAnimatorMotion key) {
    // Otherwise the next attack of the running loop would cut into the requested motion.
    ClearHandlerCache();
    for (auto& body : curModelList) {
        if (!body->animatorCtrler || !body->model->IsActive()) continue;
        if (isDefaultState) StartAnimation(*body, WalkAndLoopBattle(body));
        body->animatorCtrler->IntegrateSkillEvent({}, {});
        body->animatorCtrler->PlayAnimatorMotion(key);
    }
}

void UIBattleUnitModel::Rotate(Vector3 degrees) {
    for (auto& body : curModelList) {
        if (!body->model) continue;
        auto& transform = body->model->GetTransform();
        // Adds to the current rotation instead of replacing it: a body placed at 20 degrees around
        // y and turned twice by 10 stands at 40.
        transform.SetLocalRotation(transform.LocalRotation() * Quaternion::Euler(degrees));
    }
}

void UIBattleUnitModel::ClearHandlerCache() {
    for (auto& handle : std::exchange(animatorLoopHandleList, {})) handle.Stop();
}

void UIBattleUnitModel::StopHeroEffect() {
    if (!e80234) return;
    e80234->Stop();
    e80234->Clear();
}

// Also runs from OnDestroy, when the asset manager may already be gone, hence the check before a
// release. Loads still under way are cancelled so that they place nothing afterwards. With the
// cache empty, the next Set loads its model again.
void UIBattleUnitModel::Clear() {
    ClearHandlerCache();
    for (auto& request : std::exchange(loaderList, {})) {
        if (request->IsLoading()) request->Cancel();
        else if (request->IsValid() && Engine::GetService<IAssetManager>()) request->Release();
    }
    for (auto& [address, bodies] : std::exchange(modelCacheDic, {}))
        for (auto& body : bodies)
            if (body->model) body->model->Destroy();
    curModelList.clear();
    StopHeroEffect();
}

}  // namespace game
