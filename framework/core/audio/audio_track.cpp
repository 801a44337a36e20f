/*
 * Drives one audio source through plain calls and volume fades. The stored volume is the level to
 * return to, while the source's own volume moves during a fade. Play goes through Replay.
 */
#include "framework/core/audio/audio_track.h"

namespace Norvane {

AudioTrack::AudioTrack(AudioSource& player, std::string trackId, float volume, float duration, bool loopMode,
                       bool dontStopOnSceneLoad)
    : trackId(std::move(trackId)), volume(volume), duration(duration), dontStopOnSceneLoad(dontStopOnSceneLoad), source(&player) {
    player.loop = loopMode;
}

Tween AudioTrack::FadeTo(float to, float seconds) {
    return fade = TweenTo(source.get(), &AudioSource::volume, to, seconds).SetUnscaled();
}

void AudioTrack::Play(ClipPtr clip, float seconds) {
    source->clip = std::move(clip);
    Replay(seconds);
}

void AudioTrack::Replay(float seconds) {
    // A fade-out still under way would otherwise go on to stop the source that is started here.
    fade.Kill();
    source->Play();
    if (seconds <= 0) return;
    source->volume = 0;
    FadeTo(volume, seconds);
}

void AudioTrack::Stop(float seconds) {
    fade.Kill();
    if (seconds > 0) FadeTo(0, seconds).OnComplete({source.get(), &AudioSource::Stop});
    else source->Stop();
}

void AudioTrack::SetVolume(float to, float seconds) {
    // The negative case is settled before the clamp: with 0.6 stored, -1 gives 0.6, and 1.5 gives
    // 1.
    to = std::clamp(to < 0 ? volume : to, 0.f, 1.f);
    fade.Kill();
    // With a fade this runs on completion, so Volume() gives the old value until then.
    auto keep = [=, this] { source->volume = volume = to; };
    if (seconds > 0) FadeTo(to, seconds).OnComplete({this, keep});
    else keep();
}

void AudioTrack::PlayOneShot(ClipPtr clip, float loudness) {
    source->PlayOneShot(std::move(clip), loudness == -1 ? volume : loudness);
}

}  // namespace Norvane
