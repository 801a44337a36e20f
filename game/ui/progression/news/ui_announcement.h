// The server's announcements: their list, and the selected one's text, images and a button to its feature. Call Set or
// SetPriority, then Open.
#pragma once
#include "game/shell/components/ui_canvas_base_blur.h"
#include "game/ui/common/forward.h"
#include "game/ui/progression/news/image_cache.h"

namespace game {

class AnnouncementBriefItem : public Component {
    COMPONENT(AnnouncementBriefItem, Component)
    FIELDS(titleText, dateText, briefText, titleBgImage, briefBgImage, toggle, titleBgRefArray, contentBgRefArray, promptContain)

public:
    void Set(const Shared<BannerData>& bannerData, Action<const BannerData&> onClickToggle);
    NorvaneToggle& Toggle() const { return *toggle; }

private:
    Ref<NorvaneText> titleText, dateText, briefText;
    Ref<Image> titleBgImage, briefBgImage;
    Ref<NorvaneToggle> toggle;
    std::vector<SpritePtr> titleBgRefArray, contentBgRefArray;  // by style
    Ref<Object> promptContain;
};

// Opens the link under a tap.
class AnnouncementLinkText : public Component, public PointerClickHandler {
    COMPONENT(AnnouncementLinkText, Component)
    FIELDS(linkText)

public:
    static std::string WithLinks(std::string text);  // turns underlined https addresses into links
    void OnPointerClick(const PointerEvent& e) override;

private:
    Ref<Label> linkText;
};

class UIAnnouncement : public UICanvasBaseBlur {
    COMPONENT(UIAnnouncement, UICanvasBaseBlur)
    FIELDS(briefScroll, briefItemRef, closeBtn, indicatorGroup, titleBg, titleText, titleBgRefArray, alignRect, infoScroll,
           infoTextRef, infoImageRef, guildObj, guildBtn)

public:
    static constexpr const char* AssetName = "ui_announcement";

    bool Set(int index, bool viewOnly);  // false if there are no announcements
    bool SetPriority();                  // selects the first featured announcement

protected:
    void Awake() override;

private:
    void ShowAnnouncement(const BannerData& banner);
    void ShowGoToButton(bool show);

    Ref<ScrollView> briefScroll, infoScroll;
    Ref<AnnouncementBriefItem> briefItemRef;
    Ref<NorvaneButton> closeBtn, guildBtn;
    Ref<DragIndicatorGroup> indicatorGroup;
    Ref<Image> titleBg, infoImageRef;
    Ref<NorvaneText> titleText, infoTextRef;
    std::vector<SpritePtr> titleBgRefArray;  // by style
    Ref<RectTransform> alignRect;            // holds the body and the button
    Ref<Object> guildObj;
    ImageCache images;
    bool isViewOnly = false;
};

}  // namespace game
