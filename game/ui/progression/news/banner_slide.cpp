#include "game/ui/progression/news/banner_slide.h"

#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/news/ui_announcement.h"

namespace Norvane::UI {

REGISTER(BannerButton)

void BannerButton::OnPointerClick(const PointerEvent& e) {
    NorvaneClickableBase::OnPointerClick(e);
    OnClick(*this);
    game::WithScreen<game::UIAnnouncement>([index = Index](game::UIAnnouncement& window) {
        window.Set(index, false);
        window.Open();
    });
}

}  // namespace Norvane::UI

namespace game {

REGISTER(BannerSlide)

void BannerSlide::Init() {
    if (std::exchange(isInit, true)) return;
    auto banners = Game::ServerGeneralData()->announcement.GetSortedData();
    for (int i = 0; i < std::ssize(banners); ++i)
        if (auto& banner = *banners[std::size_t(i)]; !banner.CheckExpireTime()) AddPage(i, banner);
    GetObject().SetActive(PageCount() > 0);
    UpdatePageObj();
    if (PageCount() > 1) StartRoutine(this, "rotate", IfRunning::Replace, StopWhen::DestroyedPauseInactive, StartRotateCycle());
    else isLoop = false;
}

void BannerSlide::AddPage(int index, const BannerData& banner) {
    auto& page = AddEntry(bannerObjRef, *horizenLayout);
    page.GetObject().name = Format("bannerBtn_{0}", index);
    page.OnClick += {this, &BannerSlide::OnBannerClicked};
    page.Index = page.handlerId = index;
    page.titleText->SetText(banner.title);
    images.Show(banner.mainImg, page.targetImage);
    bannerPageList.push_back(&page);

    pageSignList.push_back(&AddEntry(pageSignObjRef, *pageSignParentTrans));
    pageSignList.back()->GetObject().name = Format("pageSign_{0}", index);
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
    TweenRow(-GetShiftAmount(curPosition), DURATION, Ease::OutQuad, 1);
    UpdatePageObj();
}

void BannerSlide::TweenRow(float x, float seconds, Ease ease, int loops) {
    tweeningPages = PageCount();
    movement = MoveAnchoredX(&RectTransform::Of(*horizenLayout), x, seconds).SetEase(ease).SetLoops(loops, Loops::PingPong);
    movement.OnComplete({this, [this] { tweeningPages = 0; }});
}

// In loop mode, moves the page at the far end of the row next to the current one if that is at an end.
void BannerSlide::EnsureNeighbour(int step) {
    int wanted = curPosition + step;
    if (!isLoop || (wanted >= 0 && wanted < PageCount())) return;
    std::ranges::rotate(bannerPageList, step > 0 ? bannerPageList.begin() + 1 : bannerPageList.end() - 1);
    for (auto& page : bannerPageList) page->GetObject().SetAsLast();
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
    if (IsTweening() || std::abs(drag.y) > std::abs(drag.x) || !hasPage) return;
    if (drag.Length() > DRAG_DISTANCE) {
        Move(step);
        return;
    }
    EnsureNeighbour(step);
    TweenRow(-GetShiftAmount(curPosition) - float(step) * BOUNCE_DISTANCE, BOUNCE_TIME, Ease::OutSine, 2);
}

}  // namespace game
