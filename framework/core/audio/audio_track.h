// An audio channel with its own volume. Fades use real time, so they also run while the game is paused.
#pragma once
#include <string>
#include "framework/forward.h"
#include "runtime/media/audio_source.h"
#include "runtime/motion/tween.h"

namespace Norvane {

// A track's id is the name of one of these.
ENUM(EAudioTrack, BGM, SFX, ENV, VOCAL, EXTRA)

class AudioTrack : public Entity {
public:
    AudioTrack(AudioSource& source, std::string trackId, float volume, float duration, bool loopMode, bool dontStopOnSceneLoad);
    AudioSource& Source() const { return *source; }
    std::string ClipName() const { return source->clip ? source->clip->name : ""; }
    float Duration() const { return duration; }  // default fade time
    void SetDuration(float seconds) { duration = std::clamp(seconds, 0.f, 5.f); }
    bool DontStopOnSceneLoad() const { return dontStopOnSceneLoad; }

    // Durations are fade times, 0 for no fade. After a stop with a fade the track is silent until it fades in again or its
    // volume is set.
    void Play(ClipPtr clip, float duration);
    void Replay(float duration);
    void Stop(float duration);
    void SetVolume(float volume, float duration);  // negative: restore the stored volume
    void PlayOneShot(ClipPtr clip, float volume);  // -1: the track's volume
    void Pause() { source->Pause(); }
    void Resume() { source->Resume(); }

private:
    Tween FadeTo(float to, float seconds);

    const std::string trackId;
    float volume, duration;
    const bool dontStopOnSceneLoad;
    const Ref<AudioSource> source;
    Tween fade;

public:
    // Unused interface (docs/architecture.md)
    const std::string& TrackId() const { return trackId; }
    float Volume() const { return volume; }
};

}  // namespace Norvane
