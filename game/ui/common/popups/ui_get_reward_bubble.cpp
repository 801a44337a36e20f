/*
 * Queues diamond amounts by key and shows one key's total on request. Open animates the bubble in,
 * ShowAmount takes the amount out of the queue, and PlayDiamonds fades the text, launches the
 * pooled icons and closes the bubble. AddReward has to come before Open, or there is no amount to
 * show.
 */
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIGetRewardBubble, UIGetRewardBubble::AssetName)

namespace {

constexpr std::size_t animationItemNumber = 8;
PerSession<OrderedMap<std::string, int>> queuedDiamonds;

}  // namespace

void UIGetRewardBubble::AddReward(const OrderedMap<std::string, int>& rewards) {
    // A new key starts at zero, so 20 and then 30 under one key give 50.
    for (auto& [key, amount] : rewards) (*queuedDiamonds)[key] += amount;
}

bool UIGetRewardBubble::HasReward(std::string_view key) {
    auto* amount = queuedDiamonds->Find(key);
    return amount && *amount > 0;
}

void UIGetRewardBubble::Open(std::string key, float targetX, float targetY, Action<> closed) {
    BeginOpen();
    EnterStack(std::move(closed));
    Show();
    // Hides the text until PlayDiamonds fades it in, as the amount is set only after the opening
    // animation.
    UIUtils::SetAlpha(rewardValueText->Label(), 0);
    Game::PlayOneShotSFX("sou_005");
    // Copies the key and the target, because the animation ends after this call has returned.
    Action<> opened(this, [=, this] { ShowAmount(key, {targetX, targetY}); });
    if (tweenPlayer) tweenPlayer->PlayForward(opened);
    else opened();
}

void UIGetRewardBubble::ShowAmount(const std::string& key, Vector2 target) {
    rewardValueText->SetText(Format("+{0}", (*queuedDiamonds)[key]));
    // Removed once displayed, so HasReward turns false and the amount is not shown twice.
    queuedDiamonds->Erase(key);
    rewardPrototype->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(Currency::FreeDiamond)->Icon));
    // Fills the pool on the first show; later shows reuse the same eight icons.
    while (rewardIconPool.size() < animationItemNumber)
        rewardIconPool.push_back(&Instantiate(*rewardPrototype, &rewardIconRoot->GetObject()));
    StartShow(PlayDiamonds(target));
    Unlock();
}

Routine UIGetRewardBubble::PlayDiamonds(Vector2 target) {
    SetShown(e80691, true);
    e80691->Play();
    FadeTo(&rewardValueText->Label(), 1, 0.2);
    co_await Seconds(0.3);
    for (auto& icon : rewardIconPool) Launch(icon->GetRectTransform(), target);
    // The fades run alongside these waits. An icon flies for 0.3 + 0.7 = 1 second, and 0.9 + 0.5 =
    // 1.4 seconds pass before Close, so the icons land first.
    co_await Seconds(0.9);
    FadeTo(&rewardValueText->Label(), 0, 0.2);
    co_await Seconds(0.5);
    Close();
}

void UIGetRewardBubble::Launch(RectTransform& icon, Vector2 target) {
    icon.SetAnchoredPosition({});
    icon.GetObject().SetActive(true);
    // A random point around the start, so the icons burst apart before they fly to the target.
    float x = float(Random::visuals.Range(-140, 140)), y = float(Random::visuals.Range(-100, 100));
    auto onCompleted = [&icon] {
        icon.GetObject().SetActive(false);
        icon.SetAnchoredPosition({});
    };
    // The icon owns its sequence, which lets FinishClose find and complete it through the
    // transform.
    NewSequence()
        .Append(MoveAnchored(&icon, {x, y}, 0.3).SetEase(Ease::OutQuart))
        .Append(
            MoveWorld(&icon, target == Vector2() ? rewardGoalAnchor->Position() : Vector3(target), 0.7).SetEase(Ease::InQuart))
        .SetOwner(&icon)
        .OnComplete({&icon, onCompleted});
}

void UIGetRewardBubble::Close() {
    // A back click and the end of the show can both ask to close; the second request stops here.
    if (!BeginClose()) return;
    LeaveStack();
    if (tweenPlayer) tweenPlayer->PlayBackward({this, &UIGetRewardBubble::FinishClose});
    else FinishClose();
}

void UIGetRewardBubble::FinishClose() {
    // If the bubble closes early, icons are still in flight. Completing their tweens hides them
    // and puts them back for the next show.
    for (auto& icon : rewardIconPool) CompleteTweens(&icon->GetRectTransform());
    GetObject().SetActive(false);
    e80691->Stop();
    SetShown(e80691, false);
    rewardValueText->SetText("+0");
    // Emptied before the call, so the callback runs once and may open the bubble again.
    std::exchange(onClosed, {})();
}

}  // namespace game
