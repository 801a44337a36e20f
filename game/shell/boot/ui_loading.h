// Shows start-up progress, and plays the opening video for a new player.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

class UILoading : public UICanvasBase {
    COMPONENT(UILoading, UICanvasBase)
    FIELDS(videoPlayer, imageVideo, subtitleDisplayer, sliderProgress, textProgress, btnSkip, staticImage)
    METHODS(OnClickImageVideo)

public:
    static constexpr const char* AssetName = "ui_loading";

    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;

    void SetProgress(float fraction);                                       // a negative value hides the bar
    void SetFormatString(std::string to) { formatString = std::move(to); }  // text before the percentage
    void SetProgressActive(bool on);
    void SetStaticImageActive(bool on);
    void SetBtnSkip(bool on);

    Routine StartPlayVideo();  // ends when playback starts
    Routine StartWaiting();    // ends when the video finishes or is skipped
    void OnClickImageVideo();

protected:
    void Awake() override;

private:
    void OnVideoEnd() { isVideoPlayed = true; }
    void Skip();
    void ResumeVideo();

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
