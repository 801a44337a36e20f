// Plays sounds. They follow real time, whatever the game's time scale.
#pragma once
#include "runtime/media/playback.h"
#include "runtime/object/component.h"

namespace rt {

// Sounds are heard while one of these works.
class AudioListener : public Component {
    COMPONENT(AudioListener, Component)
    FIELDS()

protected:
    void OnEnable() override;
    void OnDisable() override;
};

// Silent while it does not work: switching it off stops all that it plays.
class AudioSource : public Component {
    COMPONENT(AudioSource, Component)
    FIELDS(clip, loop, volume, pitch, playOnEnable)
    METHODS(Play, Stop, Pause, Resume)

public:
    void Play();                                       // the clip, from its beginning
    void PlayOneShot(ClipPtr clip, float volume = 1);  // over whatever plays
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;  // the clip or a one-shot
    double Time() const { return main.Time(); }

    ClipPtr clip;
    bool loop = false;
    float volume = 1;  // of the clip; a one-shot has its own
    float pitch = 1;   // of everything: 2 is an octave higher and ends in half the time
    bool playOnEnable = false;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend void StepSounds();
    struct Shot {
        Playback playback;
        float volume;
    };
    void Advance(double seconds);

    Playback main;
    std::vector<Shot> shots;
};

// Once a frame.
void StepSounds();

}  // namespace rt
