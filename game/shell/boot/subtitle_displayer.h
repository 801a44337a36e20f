// Shows subtitles for a video or on a timer. Two labels alternate so that one can fade out while the next appears.
#pragma once
#include "game/common.h"
#include "runtime/frame/routine.h"
#include "runtime/object/component.h"

namespace game {

struct SubtitleText {
    Ref<Label> text;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> bg;
    float initFontSpacing = 0;
    FIELDS(text, canvasGroup, bg, initFontSpacing)

    void Reset();
    void SetText(const std::string& to);
    void PopUp();  // draws above the other label
    void FadeIn(float seconds, bool usebgScaleTween);
    void FadeOut(float seconds);
    void DirectHide() { FadeOut(0); }
    bool IsHidden() const;

private:
    void Fade(float alpha, float seconds, bool in);

public:
    // Unused interface (docs/architecture.md)
    void DirectShow() { FadeIn(0, false); }
};

class SubtitleDisplayer : public Component {
    COMPONENT(SubtitleDisplayer, Component)
    FIELDS(source, subtitleText, subtitleText2, fadeTime, rect)

public:
    // Loads a streaming file, or the template's source if the path is empty; the coroutine ends once it is parsed. With a video
    // the subtitles follow its time and restart when it loops.
    Routine Begin(std::string filePath, Ref<VideoPlayer> video);
    void Stop();

    bool isPaused = false;  // only without a video

private:
    void OnPlay();
    Routine Play();
    Routine Read(std::string filePath);
    double AdvanceTime();  // returns the position; without a video, its own clock moves on by a frame

    std::string source;
    SubtitleText subtitleText, subtitleText2;
    float fadeTime = 0.3f;
    Ref<RectTransform> rect;

    Shared<SRTParser> parser;
    Ref<VideoPlayer> video;
    double time = 0;  // only without a video
};

}  // namespace game
