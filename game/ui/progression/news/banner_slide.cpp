#include "game/ui/progression/news/banner_slide.h"

#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/ui_announcement.h"

namespace game {

REGISTER(BannerButton)
REGISTER(BannerSlide)

void BannerButton::OnPointerClick(const PointerEvent& e) {
    NorvaneClickableBase::OnPointerClick(e);
    OnClick(*this);
    WithScreen<UIAnnouncement>([index = Index](UIAnnouncement& window) {
        window.Set(index, false);
        window.Open();
    });
}

void BannerSlide::Init() {
    if (std::exchange(isInit, true)) return;
    auto banners = Game::ServerGeneralData()->announcement.GetSortedData();
    for (int i = 0; auto& banner : banners) {
        auto& page = AddEntry(bannerObjRef, *horizenLayout);
        page.GetObject().name = Format("bannerBtn_{0}", i);
        page.Index = page.handlerId = i;
        page.titleText->SetText(banner->title);
        pictures.Show(banner->mainImg, page.targetImage);
        pageSignList.push_back(&AddEntry(pageSignObjRef, *pageSignParentTrans));
        pageSignList.back()->GetObject().name = Format("pageSign_{0}", i++);
    }
    GetObject().SetActive(!banners.empty());
    UpdatePageObj();
    if (PageCount() > 1) StartRoutine(this, "rotate", Again::Replace, Tie::PauseInactive, StartRotateCycle());
    else isLoop = false;
}

Routine BannerSlide::StartRotateCycle() {
    while (true) {
        co_await Seconds(1);
        if (remainCycleTime-- < 1) GoNext();
    }
}

void BannerSlide::Move(int step) {
    if (PageCount() < 2) return;
    movement.Complete();
    EnsureNeighbour(step);
    curPage = (curPage + step + PageCount()) % PageCount();
    curPosition = isLoop ? curPosition + step : curPage;
    remainCycleTime = rotateCycleTime;
    movement = MoveAnchoredX(&RectTransform::Of(*horizenLayout), -GetShiftAmount(curPosition), DURATION).SetEase(Ease::OutQuad);
    UpdatePageObj();
}

// In loop mode, moves the page at the far end of the row next to the current one if that is at an end.
void BannerSlide::EnsureNeighbour(int step) {
    int wanted = curPosition + step;
    if (!isLoop || (wanted >= 0 && wanted < PageCount())) return;
    auto& row = horizenLayout->GetObject();
    if (step > 0) row.Children().front()->SetAsLast();
    else row.Children().back()->SetAsFirst();
    curPosition -= step;
    RectTransform::Of(*horizenLayout).SetAnchoredPosition({-GetShiftAmount(curPosition), 0});
}

float BannerSlide::GetShiftAmount(int index) const {
    return float(index) * (RectTransform::Of(*this).Size().x + horizenLayout->Spacing());
}

void BannerSlide::UpdatePageObj() {
    for (int i = 0; auto& sign : pageSignList) sign->SetSpriteState(i++ == curPage);
}

void BannerSlide::OnEndDrag(const PointerEvent& e) {
    Vector2 drag = e.position - e.pressPosition;
    int step = drag.x < 0 ? 1 : -1;
    bool hasPage = isLoop || (curPage + step >= 0 && curPage + step < PageCount());
    if (movement.IsPlaying() || std::abs(drag.y) > std::abs(drag.x) || !hasPage) return;
    if (drag.Length() > DRAG_DISTANCE) {
        Move(step);
        return;
    }
    EnsureNeighbour(step);
    float hint = -GetShiftAmount(curPosition) - float(step) * BOUNCE_DISTANCE;
    movement = MoveAnchoredX(&RectTransform::Of(*horizenLayout), hint, BOUNCE_TIME)
                   .SetEase(Ease::OutSine)
                   .SetLoops(2, Loops::BackAndForth);
}

}  // namespace game
