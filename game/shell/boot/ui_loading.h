// Shows how far the start-up has come; before a new player enters the world, it plays the opening film.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace rt {
class RawImage;
class VideoPlayer;
}  // namespace rt

namespace Norvane {
class NorvaneBar;
class NorvaneButton;
class NorvaneText;
}  // namespace Norvane

namespace game {

class SubtitleDisplayer;

class UILoading : public UICanvasBase {
    COMPONENT(UILoading, UICanvasBase)
    FIELDS(videoPlayer, imageVideo, subtitleDisplayer, sliderProgress, textProgress, btnSkip, staticImage)
    METHODS(OnClickImageVideo)

public:
    static constexpr const char* AssetName = "ui_loading";

    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;

    void SetProgress(float share);                                          // below 0 there is no bar
    void SetFormatString(std::string to) { formatString = std::move(to); }  // what is being done
    void SetProgressActive(bool on);
    void SetStaticImageActive(bool on);
    void SetBtnSkip(bool on);

    Routine StartPlayVideo();  // until it plays
    Routine StartWaiting();    // until it is over, or the player has seen enough
    void OnClickImageVideo();

protected:
    void Awake() override;

private:
    void OnVideoEnd() { isVideoPlayed = true; }
    void Skip();
    void GoOn();

    Ref<VideoPlayer> videoPlayer;
    Ref<RawImage> imageVideo;
    Ref<SubtitleDisplayer> subtitleDisplayer;
    Ref<NorvaneBar> sliderProgress;
    Ref<NorvaneText> textProgress;
    Ref<NorvaneButton> btnSkip;
    Ref<Object> staticImage;

    std::string formatString;
    bool isSkipPopup = false, isSkipVideo = false, isVideoPlayed = false;
};

}  // namespace game
