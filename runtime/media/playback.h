// One clip on its way. The clock alone says where it is and when it ends; the sound card, if there is one, follows.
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
    explicit operator bool() const { return clip != nullptr; }  // not over yet
    double Time() const { return at; }

    bool paused = false;

private:
    void Follow(float volume, float pitch, bool loop);
    void Silence();
    void FadeAway();

    ClipPtr clip;
    double at = 0;
    unsigned source = 0, opening = 0;  // of the sound card, and which of its openings that was
};

// Looks for a sound card from now on, also for one that comes later or comes back. Without this call all is silent.
void OpenSoundCard();
void CloseSoundCard();
// Once a frame, before anything plays on.
void StepSoundCard(bool heard);

}  // namespace rt
