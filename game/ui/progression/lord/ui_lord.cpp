#include "game/ui/progression/lord/ui_lord.h"

#include "game/ui/progression/achievements/lord_achievement.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/lord/lord_info.h"
#include "game/ui/progression/lord/lord_setting.h"
#include "game/ui/progression/lord/lord_symbol_design.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(TabbedPages)
REGISTER_SCREEN(UILord, UILord::AssetName)

void TabbedPages::Select(int index) {
    tabs->NotifyToggles(index);
    ShowSelected();
}

void TabbedPages::ShowSelected() {
    for (int i = 0; auto& page : pages) page->SetActive((*tabs)[i++].IsOn());
}

bool TryClosePopup(const Ref<Object>& popup) {
    bool wasVisible = popup->IsActive();
    popup->SetActive(false);
    return wasVisible;
}

void ModifyUser(const std::string& command, const std::string& data, Action<DModifyUser&> callback) {
    UModifyUser request;
    request.Command(command);
    request.Data(data);
    ServerAPI::RequestModifyUser(request, std::move(callback));
}

void UILord::Open(Action<> closed) {
    lordMenus->Select(0);
    UICanvasBase::Open(std::move(closed));
    info->Init();
    achievement->Init();
    setting->Init();
    legionSymbol->Init();
}

void UILord::Close() {
    StopRoutines(this, "reward");
    effectMask->SetActive(false);
    achievement->Dispose();
    Game::Settings().Save();
    UICanvasBase::Close();
}

void UILord::GetBackButtonClick() {
    if (!info->TryCloseOpenedPanel() && !legionSymbol->TryCloseOpenedPanel() && !achievement->TryCloseOpenedPanel() &&
        !setting->TryCloseOpenedPanel())
        UICanvasBase::GetBackButtonClick();
}

void UILord::PlayGetRewardEffect(const Amounts& itemDic, Vector3 offSetPos, bool isAllReward) {
    constexpr std::size_t mostItems = 30;
    std::vector<SpritePtr> icons;
    std::int64_t total = 0;
    for (auto [id, amount] : itemDic) {
        if (icons.size() == mostItems || !ItemReward::IsKnown(id)) continue;
        icons.push_back(Game::GetWeaponIcon(GameTable::ItemData(id)->Icon));
        total += amount;
    }
    effectMask->SetActive(true);
    auto& burst = isAllReward ? collectAllRewardRainbowEffect : collectRewardRainbowEffect;
    burst->GetTransform().SetPosition(offSetPos);
    PlayBurst(burst);
    Game::PlayOneShotSFX(claimSound);
    ShowAmount(total, offSetPos);
    StartRoutine(this, "reward", Again::Replace, Tie::Life, RunReceiveItemEffect(std::move(icons), offSetPos));
}

void UILord::ShowAmount(std::int64_t total, Vector3 from) {
    itemRefAmount->SetText(ToText(total));
    itemRefAmount->GetTransform().SetPosition(from);
    FadeTo(itemRefAmount, 0, 1).From(1).SetEase(Ease::InQuint);
    MoveWorldY(&itemRefAmount->GetTransform(), from.y + 80, 1).SetEase(Ease::InCirc);
}

Routine UILord::RunReceiveItemEffect(std::vector<SpritePtr> icons, Vector3 from) {
    for (std::size_t i = 0; i < icons.size(); ++i) {
        for (int j = 0; j < 5; ++j) {
            auto& copy = AddEntry(flyIcon, *diamondGoalAnchor);
            copy.GetObject().name = Format("FlyReward_{0}_{1}", i, j);
            copy.SetSprite(icons[i]);
            copy.GetTransform().SetPosition(from);
            UIUtils::PlayRewardFlyTween(copy.GetObject(), j);
        }
        co_await Seconds(0.3);
    }
    co_await Seconds(0.7);
    effectMask->SetActive(false);
}

}  // namespace game
