// Plays music, effects and voices by name, each on its track. Durations are fade times in seconds.
#pragma once
#include "framework/core/audio/audio_track.h"
#include "game/common.h"
#include "runtime/frame/routine.h"

namespace game {

struct GameSounds {
    static void InitAudioTracks();  // at the start, and again after each restart
    static void SetVolume(EAudioTrack track, float volume, float duration);

    // One-shot sounds play only if their group is cached: the clips of a label, or of a list of addresses.
    static Routine AddSFXCache(std::string label, Action<float> onProgress, Action<> onComplete);
    static Routine AddSFXCache(std::string cacheKey, std::vector<std::string> keys, Action<float> onProgress,
                               Action<> onComplete);
    static void RemoveSFXCache(const std::string& label);

    static void PlayBGM(const std::string& clipName, float duration) { PlayAudio(EAudioTrack::BGM, clipName, duration); }
    static void StopBGM(float duration) { StopAudio(EAudioTrack::BGM, duration); }
    static void PlayPrevBGM(float duration);
    static void PlaySFX(const std::string& clipName, float duration) { PlayAudio(EAudioTrack::SFX, clipName, duration); }
    static void StopSFX(float duration) { StopAudio(EAudioTrack::SFX, duration); }
    static void PlayOneShotSFX(const std::string& clipName);
    static void PlayLoopSFX(const std::string& clipName, float duration) { PlayAudio(EAudioTrack::ENV, clipName, duration); }
    static void StopLoopSFX(float duration) { StopAudio(EAudioTrack::ENV, duration); }
    static void PlayExtra(const std::string& clipName, float duration) { PlayAudio(EAudioTrack::EXTRA, clipName, duration); }
    static void StopExtra(float duration) { StopAudio(EAudioTrack::EXTRA, duration); }

    // Voices use the selected voice language, and are silent if no such recording exists.
    static bool IsVoiceClipExist(const std::string& voiceKey);
    static void PlayVoice(const std::string& clipName);
    static void PlayOneShotVoice(const std::string& clipName, float volume);
    static void StopVoice(float duration) { StopAudio(EAudioTrack::VOCAL, duration); }

    static void PlayAudio(EAudioTrack track, const std::string& clipName, float duration);
    static void StopAudio(EAudioTrack track, float duration);
    static void PauseAudio(EAudioTrack track);
    static void ResumeAudio(EAudioTrack track);
    static AudioTrack* GetAudioTrack(EAudioTrack track);  // may be null
    static void SetAudioSpeed(EAudioTrack track, float speed);
    static void SetAudioSpeed(float speed);  // the battle's tracks
};

}  // namespace game
