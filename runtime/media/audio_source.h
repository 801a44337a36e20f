// Audio playback. It follows real time and ignores the time scale.
#pragma once
#include "runtime/media/playback.h"
#include "runtime/object/component.h"

namespace rt {

// Audio is audible only while a listener is enabled.
class AudioListener : public Component {
    COMPONENT(AudioListener, Component)
    FIELDS()

protected:
    void OnEnable() override;
    void OnDisable() override;
};

// Disabling the source stops everything it plays.
class AudioSource : public Component {
    COMPONENT(AudioSource, Component)
    FIELDS(clip, loop, volume, pitch, playOnEnable)
    METHODS(Play, Stop, Pause, Resume)

public:
    void Play();                                       // plays the clip from the start
    void PlayOneShot(ClipPtr clip, float volume = 1);  // mixes over the current sound
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;  // the clip or any one-shot
    double Time() const { return main.Time(); }

    ClipPtr clip;
    bool loop = false;
    float volume = 1;  // of the clip; one-shots have their own
    float pitch = 1;   // 2 is an octave higher and twice as fast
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

// Called once per frame.
void StepSounds();

}  // namespace rt
