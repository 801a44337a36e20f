// Plays a film, an MP4 or WebM. Like a sound it lives by the clock: without pictures to show, or even without a film, it
// becomes prepared, takes its time and ends.
#pragma once
#include "runtime/base/action.h"
#include "runtime/base/shared.h"
#include "runtime/media/playback.h"
#include "runtime/object/component.h"

namespace rt {

class FilmFile;
class FilmReel;
class RawImage;
class Sprite;
class Texture;

class VideoPlayer : public Component {
    COMPONENT(VideoPlayer, Component)
    FIELDS(source, loop, volume, surface)
    METHODS(Play, Pause, Stop)

public:
    VideoPlayer();
    ~VideoPlayer() override;

    // Opens the source. onPrepared comes in a later frame, after onError if there is no film in it.
    void Prepare();
    void Play();  // from the beginning, or on from a pause; as soon as it can if the source is not prepared yet
    void Pause();
    void Stop();
    bool IsPrepared() const { return state > State::Preparing; }
    bool IsPlaying() const { return state == State::Playing; }
    bool IsPaused() const { return state == State::Paused; }
    double Time() const { return time; }
    double Length() const { return length; }

    std::string source;  // an address, or the path of a file
    bool loop = false;
    float volume = 1;
    Ref<RawImage> surface;  // shows the film; none: the one on the same object
    Event<> onPrepared;
    Event<> onEnd;  // after each pass
    Event<std::string> onError;

protected:
    void OnDisable() override { Stop(); }

private:
    friend void StepFilms();
    enum class State { Empty, Preparing, Prepared, Playing, Paused, Ended };
    struct Opening;
    void Step(double seconds);
    void Begin();
    void Show();

    State state = State::Empty;
    std::string prepared;  // the source that was asked for last
    bool playWhenPrepared = false;
    double time = 0, length = 0;
    int pass = 0;
    Shared<Opening> opening;
    Shared<FilmFile> film;
    Shared<Sprite> landscape;  // stands in for a film
    std::unique_ptr<FilmReel> reel;
    Shared<Texture> texture;
    ClipPtr soundtrack;
    Playback sound;
};

// Once a frame.
void StepFilms();

}  // namespace rt
