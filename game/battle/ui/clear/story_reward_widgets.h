// The parts of the star reward track: a milestone with its reward, the bar segment that leads to it, and the marker.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/screen.h"

namespace game {

class StoryRewardItem : public Component {
    COMPONENT(StoryRewardItem, Component)
    FIELDS(itemColor, itemIcon, itemFill, markFill, mark, itemCount, itemName, fillTween, fillEfx)
    METHODS(OnPlayParticle)

public:
    static constexpr double stampSeconds = 0.35;  // the length of fillTween

    void Set(const ItemData& data, int count);
    void SetFill(bool isReceived);
    Sequence PlayFill();
    void OnPlayParticle() { fillEfx->SetActive(true); }

protected:
    void OnDisable() override;

private:
    Ref<Image> itemColor, itemFill, markFill, mark;
    Ref<ItemIcon> itemIcon;
    Ref<NorvaneText> itemCount, itemName;
    Ref<TweenPlayer> fillTween;
    Ref<Object> fillEfx;
};

class StoryRewardProgress : public Component {
    COMPONENT(StoryRewardProgress, Component)
    FIELDS(rt, mask)

public:
    void SetProgress(float amount);
    void SetMask(float amount) { mask->SetSize(Axis::Horizontal, rt->Size().x * amount); }
    Tween PlayProgress(float amount, float time);
    void SetProgressMark(RectTransform& mark);  // it then moves with the end of the fill

private:
    Ref<RectTransform> rt, mask;
    float fillAmount = 0;
};

class StoryRewardProgressMark : public Component {
    COMPONENT(StoryRewardProgressMark, Component)
    FIELDS(rt, Count)

public:
    Ref<RectTransform> rt;
    Ref<NorvaneText> Count;
};

class StoryRewardObject : public Component {
    COMPONENT(StoryRewardObject, Component)
    FIELDS(rt, milestone, item, progress, progressMark)

public:
    void Set(Shared<const StoryRewardData> data);
    virtual void SetProgress(float amount);
    virtual Tween PlayProgress(float amount, float time) { return progress->PlayProgress(amount, time); }
    virtual Sequence PlayGetItem() { return item->PlayFill(); }
    void SetProgressMark() { progress->SetProgressMark(*progressMark->rt); }

    Ref<RectTransform> rt;
    Shared<const StoryRewardData> Data;

private:
    Ref<NorvaneText> milestone;
    Ref<StoryRewardItem> item;
    Ref<StoryRewardProgress> progress;
    Ref<StoryRewardProgressMark> progressMark;
};

// The last milestone. Its bar continues to the end of the track.
class StoryRewardObjectEnd : public StoryRewardObject {
    COMPONENT(StoryRewardObjectEnd, StoryRewardObject)
    FIELDS(progressEnd)

public:
    void SetProgress(float amount) override;
    Tween PlayProgress(float amount, float time) override;

private:
    Ref<StoryRewardProgress> progressEnd;
};

}  // namespace game
