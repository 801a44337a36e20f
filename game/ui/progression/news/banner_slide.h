// The home screen's carousel of announcement banners. The layout part is "banner_slide".
#pragma once
#include <deque>

#include "game/ui/progression/news/image_cache.h"

namespace Norvane::UI {

// A page. Tapping it opens its announcement.
class BannerButton : public NorvaneClickableBase {
    COMPONENT(BannerButton, NorvaneClickableBase)
    FIELDS(titleText)

public:
    using ButtonEvent = Event<BannerButton&>;

    void OnPointerClick(const PointerEvent& e) override;

    ButtonEvent OnClick;
    Ref<NorvaneText> titleText;
    int Index = 0;  // the banner's position in the sorted list

    // Unused interface (docs/architecture.md)
    rt::RectTransform& Rect() const { return RectTransform(); }
};

}  // namespace Norvane::UI

namespace game {

class BannerSlide : public Component, public DragHandler, public EndDragHandler {
    COMPONENT(BannerSlide, Component)
    FIELDS(isLoop, leftArrow, rightArrow, horizenLayout, bannerObjRef, pageSignParentTrans, pageSignObjRef)

public:
    void Init();  // only the first call builds the pages
    void GoNext() { Move(1); }
    bool IsTweening() const { return tweeningPages > 0; }
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& e) override;

private:
    static constexpr float DRAG_DISTANCE = 200, DURATION = 0.3f, BOUNCE_DISTANCE = 50, BOUNCE_TIME = 0.3f;
    static constexpr int rotateCycleTime = 8;

    void AddPage(int index, const BannerData& banner);
    void OnBannerClicked(UI::BannerButton&) {}  // the page opens its announcement itself
    Routine StartRotateCycle();
    void Move(int step);
    void TweenRow(float x, float seconds, Ease ease, int loops);
    void EnsureNeighbour(int step);
    float GetShiftAmount(int index) const;
    int PageCount() const { return int(pageSignList.size()); }
    void UpdatePageObj();

    bool isLoop = true;
    Ref<HorizontalLayoutGroup> horizenLayout;  // i.e. horizontal
    Ref<Object> leftArrow, rightArrow;         // decoration
    Ref<UI::BannerButton> bannerObjRef;
    Ref<Transform> pageSignParentTrans;
    Ref<NorvaneMultiStateImage> pageSignObjRef;

    std::vector<Ref<NorvaneMultiStateImage>> pageSignList;
    std::deque<Ref<UI::BannerButton>> bannerPageList;  // from left to right
    ImageCache images;
    Tween movement;
    int tweeningPages = 0;  // all pages move together, with their row
    int curPage = 0;
    int curPosition = 0;  // of that page in the row, which rotates in loop mode
    int remainCycleTime = rotateCycleTime;
    bool isInit = false;

public:
    // Unused interface (docs/architecture.md)
    void GoBack() { Move(-1); }
};

}  // namespace game
