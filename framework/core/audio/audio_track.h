// One player of many sounds in turn, with a volume of its own. Fades take real time: a paused game goes quiet all the same.
#pragma once
#include <string>
#include "runtime/media/audio_source.h"
#include "runtime/motion/tween.h"

namespace Norvane {

using namespace rt;

// A track's id is the name of one of these.
ENUM(EAudioTrack, BGM, SFX, ENV, VOCAL, EXTRA)

class AudioTrack : public Entity {
public:
    AudioTrack(AudioSource& source, std::string trackId, float volume, float duration, bool loopMode, bool dontStopOnSceneLoad);
    const std::string& TrackId() const { return trackId; }
    AudioSource& Source() const { return *source; }
    std::string ClipName() const { return source->clip ? source->clip->name : ""; }
    float Volume() const { return volume; }
    float Duration() const { return duration; }  // of a fade, for callers that have no better idea
    void SetDuration(float seconds) { duration = std::clamp(seconds, 0.f, 5.f); }
    bool DontStopOnSceneLoad() const { return dontStopOnSceneLoad; }

    // Each duration is that of a fade, 0 for none. What was stopped with a fade is silent until it is faded in again, or
    // gets a volume.
    void Play(ClipPtr clip, float duration);
    void Replay(float duration);
    void Stop(float duration);
    void SetVolume(float volume, float duration);  // below 0: the one that it had
    void PlayOneShot(ClipPtr clip, float volume);  // -1: as loud as the track
    void Pause() { source->Pause(); }
    void Resume() { source->Resume(); }

private:
    Tween FadeTo(float to, float seconds);

    const std::string trackId;
    float volume, duration;
    const bool dontStopOnSceneLoad;
    const Ref<AudioSource> source;
    Tween fade;
};

}  // namespace Norvane
