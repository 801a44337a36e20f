/*
 * Runs the loading screen, with its progress bar, its static image and a skippable opening video
 * with subtitles. StartPlayVideo clears the flags and starts the video in a loop, and StartWaiting
 * later ends the loop and waits. The end of the video and a confirmed skip each set a flag, and
 * StartWaiting polls both.
 */
#include "game/shell/boot/ui_loading.h"

#include "framework/core/utils/localization_utils.h"
#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/screen_names.h"
#include "game/shell/boot/subtitle_displayer.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/ui/common/message_box_arguments.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/media/video_player.h"
#include "runtime/object/object.h"
#include "runtime/ui/raw_image.h"

namespace game {

REGISTER_SCREEN(UILoading, UILoading::AssetName)

namespace {

constexpr double videoTimeout = 10;  // seconds to wait for the video to start

}  // namespace

void UILoading::Awake() {
    UICanvasBase::Awake();
    videoPlayer->onEnd += {this, &UILoading::OnVideoEnd};
    // Errors are only logged; a video that never becomes ready is handled by the timeout in
    // StartPlayVideo.
    videoPlayer->onError += [](const std::string& error) { LogError("video error: " + error); };
}

void UILoading::Open(Action<> closed) {
    SetProgressActive(false);
    // Black until StartPlayVideo tints it white, so the image shows nothing before playback.
    imageVideo->SetColor(Color{0, 0, 0, 1});
    UICanvasBase::Open(std::move(closed));
}

void UILoading::Close() {
    videoPlayer->Stop();
    UICanvasBase::Close();
}

void UILoading::GetBackButtonClick() {
    // The back button acts as the skip button, and only while that button is shown.
    if (btnSkip->GetObject().ActiveSelf()) OnClickImageVideo();
}

void UILoading::SetProgress(float fraction) {
    SetProgressActive(fraction >= 0);
    if (fraction < 0) return;
    sliderProgress->SetValue(fraction);
    // A text given to SetFormatString becomes visible only here, at the next call that is not
    // negative.
    textProgress->SetText(formatString + ToText(fraction, "P2"));
}

void UILoading::SetProgressActive(bool on) { sliderProgress->GetObject().SetActive(on); }
void UILoading::SetStaticImageActive(bool on) {
    staticImage->SetActive(on);
    imageVideo->GetObject().SetActive(!on);  // the static image would cover it
}
void UILoading::SetBtnSkip(bool on) { btnSkip->GetObject().SetActive(on); }

Routine UILoading::StartPlayVideo() {
    LogInfo("StartPlayVideo");
    isVideoPlayed = isSkipPopup = isSkipVideo = false;
    auto& settings = Game::Settings();
    videoPlayer->source = StreamingFolder() + "/video/opening.mp4";
    videoPlayer->loop = true;
    videoPlayer->volume = settings.BgmVolume();
    videoPlayer->Prepare();
    if (subtitleDisplayer) {
        auto language = std::string(LocalizationUtils::GetCountryCode(settings.GameLanguage()));
        co_await subtitleDisplayer->Begin("video/opening_" + language + ".srt", videoPlayer);
    }
    // The deadline is fixed once, when the lambda is created after the subtitles are loaded, so
    // their loading does not use up the ten seconds.
    co_await Until([this, end = Clock::Real() + videoTimeout] { return videoPlayer->IsPrepared() || Clock::Real() > end; });
    if (!videoPlayer->IsPrepared()) {
        // Counts as played, so StartWaiting returns at once instead of waiting for a video that
        // never started.
        isVideoPlayed = true;
        co_return;
    }
    videoPlayer->Play();
    imageVideo->SetColor(Color{1, 1, 1, 1});
}

Routine UILoading::StartWaiting() {
    // The current pass now runs to its end. If a pass has already ended, isVideoPlayed is set and
    // the wait is over immediately.
    videoPlayer->loop = false;
    co_await Until([this] { return isSkipVideo || isVideoPlayed; });
}

void UILoading::OnClickImageVideo() {
    // Ignores further clicks while the question is open; either answer clears the flag.
    if (isSkipPopup) return;
    isSkipPopup = true;
    videoPlayer->Pause();
    // "Notice", "Skip the video?"
    Game::ShowMessageBox(MessageBoxDefaultResString("1648", "3738", {this, &UILoading::Skip}, {this, &UILoading::ResumeVideo}));
}

// Leaves the video paused; StartWaiting sees the flag and ends, and Close stops the player.
void UILoading::Skip() {
    isSkipPopup = false;
    isSkipVideo = true;
}
void UILoading::ResumeVideo() {
    isSkipPopup = false;
    videoPlayer->Play();
}

}  // namespace game
