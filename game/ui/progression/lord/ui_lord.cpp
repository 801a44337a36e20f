#include "game/ui/progression/lord/ui_lord.h"

#include "game/ui/progression/achievements/lord_achievement.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/lord/lord_info.h"
#include "game/ui/progression/lord/lord_setting.h"
#include "game/ui/progression/lord/lord_symbol_design.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER_SCREEN(UILord, UILord::AssetName)

void UILord::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    Init();
}

void UILord::Init() {
    info->Init();
    achievement->Init();
    setting->Init();
    legionSymbol->Init();
    menuToggleGroup->NotifyToggles(0);
    OnMenuToggleChanged();
    SetShown(collectRewardRainbowEffect, false);
    SetShown(collectAllRewardRainbowEffect, false);
}

void UILord::OnMenuToggleChanged() {
    ShowSelectedPage(*menuToggleGroup, lordMenus, menuTabText, tabTextNormalColor, tabTextSelectedColor);
    for (auto& tab : menuToggleGroup->Toggles())
        tab->GetObject().SetParent((tab->IsOn() ? selectedMenuParent : normalMenuParent).get(), false);
}

void UILord::Close() {
    StopRoutines(this, "reward");
    AfterRewardEfx();
    legionSymbol->Dispose();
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
    constexpr std::size_t maxItems = 30;
    effectMask->SetActive(true);
    std::int64_t total = 0;
    for (auto [id, amount] : itemDic) {
        if (ejectObjPool.size() >= maxItems) break;
        if (!ItemReward::IsKnown(id)) continue;
        itemRef->Init(id, amount);
        total += itemRef->ItemAmount();
        ejectObjPool.push_back(&CopyRewardIcon(*GameTable::ItemData(id)));
    }
    itemRefAmount->SetText(ToText(total));
    StartRoutine(this, "reward", IfRunning::Replace, StopWhen::Destroyed,
                 RunReceiveItemEffect({this, &UILord::AfterRewardEfx}, offSetPos, isAllReward));
}

Object& UILord::CopyRewardIcon(const ItemData& item) {
    const Component* part = &itemRef->ItemIcon();
    if (item.IsWeapon()) part = &itemRef->ItemRawIcon();
    else if (item.Type == EItemType::SoldierType) part = itemRef.get();

    auto& copy = Instantiate(part->GetObject(), &achievement->GetObject());
    auto& rect = *copy.GetTransform().AsRect();
    rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});  // it would otherwise stretch with its new parent
    rect.SetSize(RectTransform::Of(*part).Size());
    copy.GetOrAdd<SortingGroup>().SetSortingOrder(InitialOrderInLayer() + 30);
    copy.SetActive(false);
    return copy;
}

Routine UILord::RunReceiveItemEffect(Action<> onComplete, Vector3 offSetPos, bool isAll) {
    constexpr int clonesPerItem = 5;
    auto burst = isAll ? collectAllRewardRainbowEffect : collectRewardRainbowEffect;
    burst->GetTransform().SetPosition(offSetPos);
    PlayBurst(burst);
    Game::PlayOneShotSFX(claimSound);
    RaiseAmount(offSetPos);

    for (std::size_t i = 0; i < ejectObjPool.size(); ++i) {
        for (int j = 0; j < clonesPerItem; ++j) {
            auto& clone = Instantiate(*ejectObjPool[i], diamondGoalAnchor.get());
            clone.name = Format("FlyReward_{0}_{1}", i, j);
            clone.GetTransform().SetPosition(offSetPos);
            UIUtils::PlayRewardFlyTween(clone, j);
            clone.SetActive(true);
        }
        co_await Seconds(0.3);
    }
    co_await Seconds(0.7);
    SetShown(burst, false);
    onComplete();
}

void UILord::RaiseAmount(Vector3 from) {
    constexpr float rise = 80;
    auto& label = itemRefAmount->GetObject();
    auto& sorting = *label.Get<SortingGroup>();
    KillTweens(&label.GetTransform());
    label.GetTransform().SetPosition(from);
    sorting.SetSortingOrder(sorting.SortingOrder() + InitialOrderInLayer() + 40);
    label.SetActive(true);
    FadeTo(label.Get<CanvasGroup>(), 0, 1).From(1).SetEase(Ease::InQuint);
    auto onKilled = [&label] { label.SetActive(false); };
    MoveWorldY(&label.GetTransform(), from.y + rise, 1).SetEase(Ease::InCirc).OnKill({&label, onKilled});
}

void UILord::AfterRewardEfx() {
    effectMask->SetActive(false);
    for (auto& icon : std::exchange(ejectObjPool, {})) icon->Destroy();
}

}  // namespace game
