/*
 * Builds the reward track out of masked bars and reward items. A milestone passes its progress to
 * its bar segment and marks its reward as received once the progress reaches 1. SetProgress sets a
 * state at once, while PlayProgress animates the bar; the end milestone chains its second bar and
 * the reward's fill onto the first.
 */
#include "game/battle/ui/clear/story_reward_widgets.h"

namespace game {

REGISTER(StoryRewardItem)
REGISTER(StoryRewardProgress)
REGISTER(StoryRewardProgressMark)
REGISTER(StoryRewardObject)
REGISTER(StoryRewardObjectEnd)

void StoryRewardItem::Set(const ItemData& data, int count) {
    itemColor->SetSprite(Game::GetSignItemSprite(data.Color));
    itemIcon->Set(data.Index);
    itemName->SetMessageIndex(data.Name);
    itemCount->SetText(ToText(count));
}

void StoryRewardItem::SetFill(bool isReceived) {
    // Until the reward is received, its mark is invisible and three times its size.
    float amount = isReceived ? 1 : 0, scale = isReceived ? 1 : 3;
    itemFill->SetFillAmount(amount);
    markFill->SetFillAmount(amount);
    mark->GetTransform().SetLocalScale({scale, scale, scale});
    UIUtils::SetAlpha(*mark, amount);
}

Sequence StoryRewardItem::PlayFill() {
    Game::PlayOneShotSFX("sou_035");
    return fillTween->PlayForward();
}

void StoryRewardItem::OnDisable() {
    if (fillEfx) fillEfx->SetActive(false);
}

void StoryRewardProgress::SetProgress(float amount) {
    fillAmount = std::clamp(amount, 0.f, 1.f);
    SetMask(fillAmount);
}

Tween StoryRewardProgress::PlayProgress(float amount, float time) {
    fillAmount = std::clamp(amount, 0.f, 1.f);
    // The mask covers a share of the track's width: with a width of 200, an amount of 0.25 gives
    // 50, and 1.7 is clamped to the full 200.
    return Resize(mask, {rt->Size().x * fillAmount, rt->Size().y}, time);
}

void StoryRewardProgress::SetProgressMark(RectTransform& mark) {
    mark.GetObject().SetParent(&mask->GetObject(), false);
    mark.SetAnchoredPosition({});
}

void StoryRewardObject::Set(Shared<const StoryRewardData> data) {
    Data = std::move(data);
    milestone->SetText(ToText(Data->Milestone));
    if (ItemReward::IsKnown(Data->ItemId)) item->Set(*GameTable::ItemData(Data->ItemId), Data->ItemCount);
}

void StoryRewardObject::SetProgress(float amount) {
    progress->SetProgress(amount);
    item->SetFill(amount >= 1);
}

void StoryRewardObjectEnd::SetProgress(float amount) {
    StoryRewardObject::SetProgress(amount);
    progressEnd->SetProgress(amount >= 1 ? 1 : 0);
}

Tween StoryRewardObjectEnd::PlayProgress(float amount, float time) {
    // The second bar starts once the first has arrived, and the reward is filled alongside it.
    // Below 1 neither happens. The base class leaves PlayGetItem to its caller, but here it is
    // called as part of the progress.
    auto onCompleted = [=, this] {
        if (amount < 1) return;
        progressEnd->PlayProgress(1, time);
        PlayGetItem();
    };
    return StoryRewardObject::PlayProgress(amount, time).OnComplete({this, onCompleted});
}

}  // namespace game
