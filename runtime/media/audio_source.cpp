/*
 * Ties playback to the life cycle of components. Enabled sources stand in a shared list, and once
 * per frame StepSounds steps the audio device, telling it whether a listener is enabled, and then
 * advances the listed sources by real time. A source has one main playback for its clip and a list
 * of one-shots beside it.
 */
#include "runtime/media/audio_source.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"

namespace rt {

REGISTER(AudioListener)
REGISTER(AudioSource)

namespace {

int listeners = 0;
std::vector<AudioSource*> sources;

}  // namespace

void AudioListener::OnEnable() { ++listeners; }
void AudioListener::OnDisable() { --listeners; }

void AudioSource::OnEnable() {
    sources.push_back(this);
    if (playOnEnable) Play();
}

void AudioSource::OnDisable() {
    std::erase(sources, this);
    Stop();
}

void AudioSource::Play() {
    if (IsWorking()) main = Playback(clip);
}

void AudioSource::PlayOneShot(ClipPtr once, float loudness) {
    if (once && IsWorking()) shots.push_back({Playback(std::move(once)), loudness});
}

void AudioSource::Stop() {
    main = {};
    shots.clear();
}

// Marks only the sounds that exist now: a one-shot added later is heard although the clip stays
// paused.
void AudioSource::Pause() {
    main.paused = true;
    for (auto& shot : shots) shot.playback.paused = true;
}

void AudioSource::Resume() {
    main.paused = false;
    for (auto& shot : shots) shot.playback.paused = false;
}

bool AudioSource::IsPlaying() const {
    return (main && !main.paused) || std::ranges::any_of(shots, [](auto& shot) { return !shot.playback.paused; });
}

void AudioSource::Advance(double seconds) {
    main.Advance(seconds, volume, pitch, loop);
    // One-shots follow the source's pitch, but neither its volume nor its loop flag, so they come
    // to an end.
    for (auto& shot : shots) shot.playback.Advance(seconds, shot.volume, pitch);
    std::erase_if(shots, [](auto& shot) { return !shot.playback; });
}

void StepSounds() {
    StepAudioDevice(listeners > 0);
    for (auto* source : sources) source->Advance(Clock::RealDelta());
}

}  // namespace rt
