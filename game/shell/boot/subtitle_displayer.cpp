/*
 * Parses a subtitle source and shows its blocks one after another on two labels. Begin stops the
 * current run, loads the parser and hands over to OnPlay, which resets the labels and the clock
 * and starts Play. Play then asks the parser each frame for the block at the current time, until
 * there is none. With a video, its end event calls OnPlay again, so the subtitles start over with
 * it.
 */
#include "game/shell/boot/subtitle_displayer.h"

#include "game/shell/boot/await_callback.h"
#include "game/shell/game.h"
#include "game/shell/text/srt_parser.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/device.h"
#include "runtime/frame/clock.h"
#include "runtime/media/video_player.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"

#include <utility>

namespace game {

REGISTER(SubtitleText)
REGISTER(SubtitleDisplayer)

namespace {

constexpr float oneLine = 120, twoLines = 200;

}  // namespace

void SubtitleText::Reset() {
    SetText("");
    Fade(0, 0, false);
    bg->SetLocalScale({1, 1, 1});
}

void SubtitleText::SetText(const std::string& to) { text->SetText(to); }
void SubtitleText::PopUp() { canvasGroup->GetObject().SetAsLast(); }
bool SubtitleText::IsHidden() const { return canvasGroup->Alpha() == 0; }

void SubtitleText::Fade(float alpha, float seconds, bool in) {
    // A tween still running would overwrite the alpha set here.
    KillTweens(canvasGroup);
    // An empty label has nothing to fade, so it takes its final alpha at once and a wait on
    // IsHidden does not last for the fade time.
    if (seconds == 0 || text->Text().empty()) canvasGroup->SetAlpha(alpha);
    else FadeTo(canvasGroup, alpha, seconds).SetEase(in ? Ease::OutSine : Ease::InSine).SetUnscaled();
}

void SubtitleText::FadeIn(float seconds, bool usebgScaleTween) {
    canvasGroup->SetAlpha(0);
    Fade(1, seconds, true);
    KillTweens(text);
    KillTweens(bg);
    // The killed tweens may have stopped midway, so spacing and scale are put back before new ones
    // start.
    text->SetCharacterSpacing(initFontSpacing);
    bg->SetLocalScale({1, 1, 1});
    if (text->Text().empty()) return;
    CharacterSpacingTo(text, 8, 4).From(-2).SetEase(Ease::OutSine).SetUnscaled();
    if (usebgScaleTween) ScaleToX(bg, 1, 0.8).From(0.3).SetEase(Ease::InSine).SetUnscaled();
}

void SubtitleText::FadeOut(float seconds) { Fade(0, seconds, false); }

Routine SubtitleDisplayer::Read(std::string filePath) {
    co_await AwaitCallback([&](Action<> done) { parser = MakeShared<SRTParser>(filePath, done); });
}

Routine SubtitleDisplayer::Begin(std::string filePath, Ref<VideoPlayer> follow) {
    Stop();
    video = follow;
    auto fallback = "video/opening_" + Game::GetDefaultLanguageString(ThisDevice().language) + ".srt";
    if (filePath.empty()) {
        parser = MakeShared<SRTParser>(source);
    } else {
        co_await Read(filePath);
        // The fallback follows the device's language, which can differ from the one asked for; it
        // is skipped when it is the file that has just failed.
        if (!parser->IsValid() && filePath != fallback) {
            LogWarning("Can not find " + filePath + ", trying to find " + fallback + " instead.");
            co_await Read(fallback);
        }
    }
    if (!parser->IsValid()) LogWarning("SRTParser is invaild.");
    if (!parser->HasBlocks()) co_return;
    if (video) {
        // Removing the handler first keeps it registered once when Begin is called again with the
        // same video.
        video->onEnd -= {this, &SubtitleDisplayer::OnPlay};
        video->onEnd += {this, &SubtitleDisplayer::OnPlay};
    }
    OnPlay();
}

void SubtitleDisplayer::OnPlay() {
    subtitleText.Reset();
    subtitleText2.Reset();
    // Play switches the object off when it ends, so each run has to switch it on again.
    GetObject().SetActive(true);
    time = 0;
    StartRoutine(this, "subtitles", IfRunning::Replace, StopWhen::Destroyed, Play());
}

void SubtitleDisplayer::Stop() { StopRoutines(this, "subtitles"); }

// Call once a frame: without a video, a second call would add the same delta twice.
double SubtitleDisplayer::AdvanceTime() {
    if (video) return video->Time();
    if (!isPaused) time += Clock::Delta();
    return time;
}

Routine SubtitleDisplayer::Play() {
    // Remembered from the start, so that losing the video ends the run instead of letting it
    // continue on its own clock.
    bool follows = bool(video);
    auto running = [=, this] { return !follows || (video && video->IsPrepared()); };
    if (follows) LogInfo("[SubtitleDisplayer] Wait for videoPlayer.");
    co_await Until(running);
    auto *current = &subtitleText, *other = &subtitleText2;
    const SubtitleBlock* shown = nullptr;
    for (; running(); co_await NextFrame()) {
        auto* block = parser->GetForTime(AdvanceTime());
        // No block means the end of the run, not a pause; pauses come as blocks with empty text,
        // handled below.
        if (!block) {
            current->FadeOut(fadeTime);
            co_await Until([=] { return current->IsHidden() || !running(); });
            break;
        }
        // A block spans many frames, and the labels change only when the parser returns a
        // different one.
        if (block == shown) continue;
        shown = block;
        bool two = block->Text.find_first_of("\r\n") != std::string::npos;
        rect->SetSize(Axis::Vertical, two ? twoLines : oneLine);
        // A line that directly follows another replaces it; a line after a pause fades in.
        bool follow = !current->text->Text().empty();
        // If "B" follows "A", the labels swap, "B" appears at once and "A" is hidden. After an
        // empty block there is no swap, and the next line fades in over fadeTime.
        if (follow) {
            std::swap(current, other);
            current->PopUp();
        }
        current->SetText(block->Text);
        if (block->Text.empty()) {
            // After the swap this label is the emptied one, while the other still holds the
            // previous line and fades out.
            current->DirectHide();
            other->FadeOut(fadeTime);
        } else {
            current->FadeIn(follow ? 0 : fadeTime, !follow);
            other->DirectHide();
        }
    }
    GetObject().SetActive(false);
}

}  // namespace game
