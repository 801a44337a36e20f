// Plays music and sounds by name on tracks. Each track keeps a history, so that a screen with its own music can restore the
// previous one.
#pragma once
#include "framework/core/asset_request.h"
#include "framework/core/audio/audio_track.h"
#include "framework/forward.h"
#include "runtime/base/ordered_map.h"

namespace Norvane {

// Durations are fade times in real seconds; 0 or less means no fade. An unknown track throws.
class IAudioManager : public IService {
public:
    static constexpr std::string_view Name = "IAudioManager";
    virtual IAudioManager* AddAudioTrack(const std::string& trackId, float volume, float duration, bool loopMode,
                                         bool dontStopOnSceneLoad) = 0;
    virtual AudioTrack* GetAudioTrack(const std::string& trackId) = 0;  // null if unknown

    // Does nothing if the track is already playing this clip. A new clip cuts off the old one.
    virtual void PlayAudio(const std::string& trackId, const std::string& keyloadKey, float duration) = 0;
    virtual void StopAudio(const std::string& trackId, float duration) = 0;
    virtual void PlayPrevAudio(const std::string& trackId, float duration) = 0;
    // Removes the clip's latest entry from the track's history. The previous clip plays only if this one was the last.
    virtual void ForgetAudio(const std::string& trackId, const std::string& keyloadKey, float duration) = 0;
    virtual void PauseAudio(const std::string& trackId) = 0;
    virtual void ResumeAudio(const std::string& trackId) = 0;
    virtual void SetVolume(const std::string& trackId, float volume, float duration) = 0;
    virtual void SetDuration(const std::string& trackId, float duration) = 0;

    // One-shot sounds are looked up in groups of preloaded clips.
    virtual void AddOneShotAudioCache(const std::string& label, Shared<AssetListRequest<Clip>> request) = 0;
    virtual void RemoveOneShotAudioCache(const std::string& label) = 0;
    virtual void PlayOneShot(const std::string& trackId, const std::string& clipName, float volume = -1) = 0;

    // Unused interface (docs/architecture.md)
    virtual Routine PreloadAudioClip(std::string keyloadKey) = 0;
};

class EngineAudioManager : public PermanentService<IAudioManager> {
    COMPONENT(EngineAudioManager, PermanentService<IAudioManager>)
    FIELDS()

public:
    void CleanUp() override;
    IAudioManager* AddAudioTrack(const std::string& trackId, float volume, float duration, bool loopMode,
                                 bool dontStopOnSceneLoad) override;
    AudioTrack* GetAudioTrack(const std::string& trackId) override;
    void PlayAudio(const std::string& trackId, const std::string& keyloadKey, float duration) override;
    void StopAudio(const std::string& trackId, float duration) override;
    void PlayPrevAudio(const std::string& trackId, float duration) override;
    void ForgetAudio(const std::string& trackId, const std::string& keyloadKey, float duration) override;
    void PauseAudio(const std::string& trackId) override { Track(trackId).Pause(); }
    void ResumeAudio(const std::string& trackId) override { Track(trackId).Resume(); }
    void SetVolume(const std::string& trackId, float volume, float duration) override {
        Track(trackId).SetVolume(volume, duration);
    }
    void SetDuration(const std::string& trackId, float duration) override { Track(trackId).SetDuration(duration); }
    void AddOneShotAudioCache(const std::string& label, Shared<AssetListRequest<Clip>> request) override;
    void RemoveOneShotAudioCache(const std::string& label) override;
    void PlayOneShot(const std::string& trackId, const std::string& clipName, float volume) override;
    void Restart();

private:
    using ClipRequest = Shared<AssetRequest<Clip>>;
    struct AudioOneShotGroup {
        Shared<AssetListRequest<Clip>> audioRequests;
        OrderedMap<std::string, ClipPtr> audioClips;
    };
    AudioTrack& Track(const std::string& trackId);
    void StartPlayAudio(const std::string& trackId, const std::string& address, float duration);
    void PlayLoaded(const std::string& trackId, const ClipRequest& request, float duration);

    std::map<std::string, AudioTrack> audioTracks;
    std::map<std::string, std::vector<std::string>> audioTracksPlayStack;  // addresses; the last one should play
    std::map<std::string, ClipRequest> dicRequest;                         // by address
    OrderedMap<std::string, AudioOneShotGroup> oneShotAudioCaches;         // by label

public:
    // Unused interface (docs/architecture.md)
    Routine PreloadAudioClip(std::string keyloadKey) override;
};

}  // namespace Norvane
