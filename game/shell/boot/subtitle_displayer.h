// Shows the subtitles of a film, or of whatever else takes time. Two lines take turns: one fades out while the next comes.
#pragma once
#include "game/common.h"
#include "runtime/frame/routine.h"
#include "runtime/object/component.h"

namespace rt {
class CanvasGroup;
class Label;
class RectTransform;
class VideoPlayer;
}  // namespace rt

namespace game {

class SRTParser;

struct SubtitleText {
    Ref<Label> text;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> bg;
    float initFontSpacing = 0;
    FIELDS(text, canvasGroup, bg, initFontSpacing)

    void Reset();
    void SetText(const std::string& to);
    void PopUp();  // above the other one
    void FadeIn(float seconds, bool usebgScaleTween);
    void FadeOut(float seconds);
    bool IsHidden() const;

private:
    void Fade(float alpha, float seconds, bool in);
};

class SubtitleDisplayer : public Component {
    COMPONENT(SubtitleDisplayer, Component)
    FIELDS(source, subtitleText, subtitleText2, fadeTime, rect)

public:
    // From a file that comes with the program; from the source in the template if the path is empty. The routine ends when
    // they are read. With a film they follow it, and begin anew when it does.
    Routine Begin(std::string filePath, Ref<VideoPlayer> film);
    void Stop();

    bool isPaused = false;  // without a film

private:
    void OnPlay();
    Routine Play();
    Routine Read(std::string filePath);
    double Now();

    std::string source;
    SubtitleText subtitleText, subtitleText2;
    float fadeTime = 0.3f;
    Ref<RectTransform> rect;

    Shared<SRTParser> parser;
    Ref<VideoPlayer> film;
    double time = 0;  // without a film
};

}  // namespace game
