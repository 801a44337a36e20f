// One playing clip. The clock determines its position and end; the audio device, if there is one, follows.
#pragma once
#include "runtime/media/clip.h"

namespace rt {

class Playback {
public:
    Playback() = default;
    explicit Playback(ClipPtr clip, double from = 0) : clip(std::move(clip)), at(from) {}
    Playback(Playback&& o) noexcept { *this = std::move(o); }
    Playback& operator=(Playback&& o) noexcept;
    ~Playback() { Silence(); }

    void Advance(double seconds, float volume, float pitch = 1, bool loop = false);
    explicit operator bool() const { return clip != nullptr; }  // true until it ends
    double Time() const { return at; }

    bool paused = false;

private:
    void Follow(float volume, float pitch, bool loop);
    void Silence();
    void FadeOut();

    ClipPtr clip;
    double at = 0;
    unsigned source = 0, opening = 0;  // OpenAL source, and the device generation it belongs to
};

// Starts looking for an audio device, and keeps retrying or reconnecting. Without this call playback is silent.
void OpenAudioDevice();
void CloseAudioDevice();
// Called once per frame, before playbacks advance.
void StepAudioDevice(bool heard);

}  // namespace rt
