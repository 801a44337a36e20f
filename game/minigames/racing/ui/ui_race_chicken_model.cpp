#include "game/minigames/racing/ui/ui_race_chicken_model.h"

#include "game/game_layer.h"

namespace game {

REGISTER(UIRaceChickenModel)

UIRaceChickenModel::ChickenModel::ChickenModel(std::string address, Object& object, const Material& grey)
    : assetName(std::move(address)),
      gameObject(&object),
      animator(object.Get<Animator>()),
      animatorCtrler(object.Get<RaceChickenAnimatorController>()),
      renderMaterials(GetModelMaterials(object, grey)) {}

void UIRaceChickenModel::Set(int raceChickenId, bool isEnabled, bool isBetWin, Action<> onFinish) {
    Set(*GameTable::RacingChickenData(raceChickenId), isEnabled, isBetWin, std::move(onFinish));
}

void UIRaceChickenModel::Set(const RacingChickenData& data, bool isEnabled, bool isBetWin, Action<> onFinish) {
    currentModelIndex = data.ModelIndex;
    showEnabled = isEnabled;
    showBetWin = isBetWin;
    ShowCurrentModel();
    if (model) {
        onFinish();
        return;
    }

    Action<AssetRequest<Template>&> finish(this, [onFinish] { onFinish(); });
    for (auto& request : loaderList) {
        if (!request->IsLoading() || request->AddressKey() != currentModelIndex) continue;
        request->OnCompleted(finish);
        return;
    }
    loaderList.emplace_back(AssetLoader::AssetRequest<Template>(currentModelIndex, CacheMethod::CacheUntilSceneExit))
        ->OnCompleted({this, &UIRaceChickenModel::AddModel})
        ->OnCompleted(finish)
        ->Load();
}

void UIRaceChickenModel::AddModel(AssetRequest<Template>& request) {
    auto loaded = request.Result();
    if (!loaded) return;
    auto& object = Instantiate(*loaded->object, &modelPosition->GetObject());
    PlaceableUtils::SetLayerRecursively(object, EGameLayer::PlayerBattleCamp);
    TransformUtils::ResetLocalTransform(object.GetTransform());
    object.GetTransform().SetLocalRotation(Quaternion::Euler({0, 180, 0}));
    modelCacheDic[request.AddressKey()] = MakeShared<ChickenModel>(request.AddressKey(), object, *grayScaleMat);
    ShowCurrentModel();
}

void UIRaceChickenModel::ShowCurrentModel() {
    model = nullptr;
    for (auto& [address, cached] : modelCacheDic) {
        if (!cached->gameObject) continue;
        bool isCurrent = cached->assetName == currentModelIndex;
        cached->gameObject->SetActive(isCurrent);
        if (isCurrent) model = cached;
    }
    if (!model) return;
    SetModelMaterial(showEnabled);
    SetBetWinVfx(showBetWin);
}

void UIRaceChickenModel::SetModelMaterial(bool isEnabled) {
    for (auto& materials : model->renderMaterials) materials.SetEnabled(isEnabled);
    if (!model->animator) return;
    if (!isEnabled) model->animator->PlayAt(RaceChickenAnimatorController::GetMotionHash(EAnimatorChickenMotion::Stand), 0.1);
    model->animator->Hold(!isEnabled);
}

void UIRaceChickenModel::SetBetWinVfx(bool betWin) {
    if (betWin && !betWinEffect) {
        betWinEffect = &Instantiate(*betWinEffectModule, model->gameObject.get());
        PlaceableUtils::SetLayerRecursively(*betWinEffect, EGameLayer::PlayerBattleCamp);
    }
    if (!betWinEffect) return;
    betWinEffect->SetParent(model->gameObject.get(), false);
    betWinEffect->SetActive(betWin);
}

void UIRaceChickenModel::PlayAnimatorMotion(EAnimatorChickenMotion key) {
    if (model) model->animatorCtrler->PlayAnimatorMotion(key);
}

void UIRaceChickenModel::PlayWinMotion(int rank) {
    if (model) model->animatorCtrler->PlayWinMotion(rank);
}

void UIRaceChickenModel::Clear() {
    for (auto& request : std::exchange(loaderList, {})) {
        if (request->IsLoading()) request->Cancel();
        else if (request->IsValid() && Engine::GetService<IAssetManager>()) request->Release();
    }
    for (auto& [address, cached] : std::exchange(modelCacheDic, {}))
        if (cached->gameObject) cached->gameObject->Destroy();
    model = nullptr;
}

}  // namespace game
