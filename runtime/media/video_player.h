// Plays an MP4 or WebM video. Like audio it is driven by the clock: headless, or with no file at all, it still prepares,
// plays for its length and ends.
#pragma once
#include "runtime/base/action.h"
#include "runtime/base/shared.h"
#include "runtime/forward.h"
#include "runtime/media/playback.h"
#include "runtime/object/component.h"

namespace rt {

class VideoPlayer : public Component {
    COMPONENT(VideoPlayer, Component)
    FIELDS(source, loop, volume, surface)
    METHODS(Play, Pause, Stop)

public:
    VideoPlayer();
    ~VideoPlayer() override;

    // Opens the source. onPrepared is raised in a later frame, after onError if the file is unusable.
    void Prepare();
    void Play();  // starts or resumes; prepares the source first if necessary
    void Pause();
    void Stop();
    bool IsPrepared() const { return state > State::Preparing; }
    bool IsPlaying() const { return state == State::Playing; }
    double Time() const { return time; }
    double Length() const { return length; }

    std::string source;  // an address or a file path
    bool loop = false;
    float volume = 1;
    Ref<RawImage> surface;  // if null, the RawImage on the same object
    Event<> onPrepared;
    Event<> onEnd;  // after every loop
    Event<std::string> onError;

protected:
    void OnDisable() override { Stop(); }

private:
    friend void StepVideos();
    enum class State { Empty, Preparing, Prepared, Playing, Paused, Ended };
    struct Opening;
    void Step(double seconds);
    void Begin();
    void Show();

    State state = State::Empty;
    std::string prepared;  // the source last prepared
    bool playWhenPrepared = false;
    double time = 0, length = 0;
    int pass = 0;
    Shared<Opening> opening;
    Shared<VideoFile> videoFile;
    Shared<Sprite> landscape;  // placeholder for a missing video
    std::unique_ptr<VideoDecoder> decoder;
    Shared<Texture> texture;
    ClipPtr soundtrack;
    Playback sound;
};

// Called once per frame.
void StepVideos();

}  // namespace rt
