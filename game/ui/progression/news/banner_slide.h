// The home screen's carousel of announcement banners. The layout part is "banner_slide".
#pragma once
#include "game/ui/progression/news/picture_cache.h"

namespace game {

// A page. Tapping it opens its announcement.
class BannerButton : public NorvaneClickableBase {
    COMPONENT(BannerButton, NorvaneClickableBase)
    FIELDS(titleText)

public:
    void OnPointerClick(const PointerEvent& e) override;

    Event<BannerButton&> OnClick;
    Ref<NorvaneText> titleText;
    int Index = 0;  // the banner's position in the sorted list
};

class BannerSlide : public Component, public DragHandler, public EndDragHandler {
    COMPONENT(BannerSlide, Component)
    FIELDS(isLoop, horizenLayout, bannerObjRef, pageSignParentTrans, pageSignObjRef)

public:
    void Init();  // only the first call builds the pages
    void GoNext() { Move(1); }
    void GoBack() { Move(-1); }
    int CurPage() const { return curPage; }
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& e) override;

private:
    static constexpr float DRAG_DISTANCE = 200, DURATION = 0.3f, BOUNCE_DISTANCE = 50, BOUNCE_TIME = 0.3f;
    static constexpr int rotateCycleTime = 8;

    Routine StartRotateCycle();
    void Move(int step);
    void EnsureNeighbour(int step);
    float GetShiftAmount(int index) const;
    int PageCount() const { return int(pageSignList.size()); }
    void UpdatePageObj();

    bool isLoop = true;
    Ref<HorizontalLayoutGroup> horizenLayout;
    Ref<BannerButton> bannerObjRef;
    Ref<Transform> pageSignParentTrans;
    Ref<NorvaneMultiStateImage> pageSignObjRef;

    std::vector<Ref<NorvaneMultiStateImage>> pageSignList;
    PictureCache pictures;
    Tween movement;
    int curPage = 0;
    int curPosition = 0;  // of that page in the row, which rotates in loop mode
    int remainCycleTime = rotateCycleTime;
    bool isInit = false;
};

}  // namespace game
