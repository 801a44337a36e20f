/*
 * Shows a hero as an animated skeleton if the player owns it and the skeleton asset exists, and
 * otherwise as a still image, grey if not owned. HeroCg::Set asks the spine model first, and its
 * answer decides which of the two graphics is shown. Skeletons and images load asynchronously.
 * Both classes number their requests, so a late result of an earlier request is dropped.
 */
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/common/controls/scale_to_fit.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(UISpineModel)
REGISTER(HeroCg)

bool UISpineModel::SetByBattleUnit(const std::string& key, Action<> onLoadCompleted) {
    // Counted before the asset check, so that a unit without a skeleton also cancels a load that
    // is still pending.
    int request = ++lastRequest;
    auto address = key + "_SkeletonData";
    bool exists = Game::CheckAssetExist(address);
    graphic->SetRaycastTarget(false);
    graphic->SetColor({1, 1, 1, exists ? 0.f : 1.f});
    if (!exists) return false;
    auto onLoaded = [=, this](SkeletonPtr data) {
        if (request != lastRequest) return;
        // After a failed load the callback does not run, so the graphic stays transparent.
        if (!data) {
            LogWarning("No skeleton data named " + address);
            return;
        }
        graphic->SetData(std::move(data));
        onLoadCompleted();
    };
    Game::GetBattleUnitSpineData(address, {this, onLoaded});
    return true;
}

void UISpineModel::ShowBattleUnitPose(EBattleUnitSpinePose pose, bool isLoop, float timeScale) {
    std::string animation = pose == EBattleUnitSpinePose::Stand01 ? "stand01" : "";
    if (!graphic->Data()) LogError(Name() + ": the skeleton data is not set");
    else if (animation.empty() || !graphic->Has(animation))
        LogError(graphic->Data()->name + "內沒有名為" + animation + "的動作或輸入了錯誤的類型");  // has no such animation
    else graphic->Play(animation, isLoop, timeScale);
}

void UISpineModel::SetDefault() {
    ShowBattleUnitPose(EBattleUnitSpinePose::Stand01, true, 1);
    graphic->SetColor({});
}

void HeroCg::Set(const std::string& cgName, const std::string& spineName, bool isOwn) {
    // The spine request stands left of && so that it runs for a hero that is not owned too, and
    // cancels the load of the hero before.
    bool animated = cgSpine->SetByBattleUnit(spineName, {cgSpine.get(), &UISpineModel::SetDefault}) && isOwn;
    SetShown(cg, !animated);
    SetShown(cgSpine, animated);
    cg->SetMaterial(isOwn ? nullptr : grayMaterial);
    // The empty name disables the still image and cancels its pending load.
    SetCg(animated ? "" : cgName);
}

void HeroCg::SetCg(const std::string& cgName) {
    int request = ++lastRequest;
    // Hides the previous picture until the new one arrives. It stays hidden if the load fails.
    cg->SetEnabled(false);
    if (cgName.empty()) return;
    auto onLoaded = [this, request](SpritePtr sprite) {
        if (request != lastRequest || !sprite) return;
        cg->SetEnabled(true);
        UIUtils::SetNativeSizeWith(*cg, std::move(sprite));
        ScaleToFit::FitAround(*cg);
    };
    Game::LoadUIImage(cgName, {this, onLoaded});
}

}  // namespace game
