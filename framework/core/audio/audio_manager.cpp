/*
 * Plays clips by address on named tracks, loading them on demand. PlayAudio() puts the address on
 * the track's history and StartPlayAudio() then continues the current clip, takes a cached one or
 * starts a load. When that load ends, PlayLoaded() plays the clip only if its address is still
 * last in the history, so the history decides what is heard. Loaded clips stay in dicRequest until
 * CleanUp(). One-shot sounds bypass both and come from groups that were loaded beforehand.
 */
#include "framework/core/audio/audio_manager.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(EngineAudioManager)

namespace {

constexpr const char* TRACK_ROOT_NAME = "AudioTracks";

// "Loading failed"
void WarnNotLoaded(const std::string& address) { LogWarning("StartPlayAudio: 載入失敗 keyloadKey=" + address); }

}  // namespace

// All tracks share one object, which has the listener.
IAudioManager* EngineAudioManager::AddAudioTrack(const std::string& trackId, float volume, float duration, bool loopMode,
                                                 bool dontStopOnSceneLoad) {
    if (GetAudioTrack(trackId)) throw std::logic_error("there is an audio track " + trackId + " already");
    auto* root = GetObject().Find(TRACK_ROOT_NAME);
    if (!root) {
        root = &Object::Create(TRACK_ROOT_NAME, &GetObject());
        // Added only when the shared object is created, so further tracks do not add a second
        // listener.
        root->AddComponent<AudioListener>();
    }
    // Map nodes do not move, so a pointer from GetAudioTrack() stays good while more tracks are
    // added, until Restart() clears the map.
    audioTracks.try_emplace(trackId, root->AddComponent<AudioSource>(), trackId, volume, duration, loopMode, dontStopOnSceneLoad);
    return this;
}

AudioTrack* EngineAudioManager::GetAudioTrack(const std::string& trackId) {
    auto found = audioTracks.find(trackId);
    return found == audioTracks.end() ? nullptr : &found->second;
}

AudioTrack& EngineAudioManager::Track(const std::string& trackId) {
    if (auto* track = GetAudioTrack(trackId)) return *track;
    throw std::out_of_range("there is no audio track " + trackId);
}

void EngineAudioManager::PlayAudio(const std::string& trackId, const std::string& address, float duration) {
    if (address.empty()) return;
    Track(trackId);  // throws for an unknown track, before its history is created
    // Must come before StartPlayAudio(), since PlayLoaded() compares the loaded clip with the last
    // entry. Repeated addresses are kept: after "a", "a", going back once leaves "a" playing.
    audioTracksPlayStack[trackId].push_back(address);
    StartPlayAudio(trackId, address, duration);
}

void EngineAudioManager::StartPlayAudio(const std::string& trackId, const std::string& address, float duration) {
    auto& track = Track(trackId);
    if (address == track.ClipName()) {
        // A looping clip that is playing is left alone. One that does not loop, or has ended,
        // starts again.
        if (!track.Source().loop || !track.Source().IsPlaying()) track.Replay(duration);
        return;
    }
    if (auto cached = dicRequest.find(address); cached != dicRequest.end()) {
        track.Play(cached->second->Result(), duration);
        return;
    }
    // Permanent keeps the asset manager from releasing the clip at scene exit; CleanUp() of this
    // class does that itself.
    auto request = AssetLoader::AssetRequest<Clip>(address, CacheMethod::Permanent);
    // Captures copies, because the load can end long after the caller's strings are gone.
    auto onCompleted = [=, this](AssetRequest<Clip>& done) {
        PlayLoaded(trackId, StaticCast<AssetRequest<Clip>>(done.shared_from_this()), duration);
    };
    request->OnCompleted({this, onCompleted})->Load();
}

void EngineAudioManager::PlayLoaded(const std::string& trackId, const ClipRequest& request, float duration) {
    auto clip = request->Result();
    if (!clip) {
        WarnNotLoaded(request->AddressKey());
        return;
    }
    auto& history = audioTracksPlayStack[trackId];
    // Compares an address with a clip name, so a clip must be named like its address. With "a" and
    // then "b" requested, a late "a" does not match the last entry "b" and is released. The same
    // happens if the history was emptied while the clip was loading.
    if (history.empty() || history.back() != clip->name) {
        request->Release();  // superseded by a later request
        return;
    }
    Track(trackId).Play(clip, duration);
    // Two loads of one address can overlap if the second starts before the first is cached. The
    // first one stays cached and the other is released.
    if (!dicRequest.emplace(clip->name, request).second) request->Release();
}

void EngineAudioManager::StopAudio(const std::string& trackId, float duration) {
    // Besides leaving nothing to go back to, this keeps a clip that is still loading from starting
    // after the stop.
    audioTracksPlayStack[trackId].clear();
    Track(trackId).Stop(duration);
}

void EngineAudioManager::PlayPrevAudio(const std::string& trackId, float duration) {
    Track(trackId);  // throws for an unknown track, before its history is created
    auto& history = audioTracksPlayStack[trackId];
    if (history.empty()) return;
    history.pop_back();
    // The duration applies only to a restored clip; with nothing left to restore, the music stops
    // without a fade.
    if (history.empty()) StopAudio(trackId, 0);
    else StartPlayAudio(trackId, history.back(), duration);
}

void EngineAudioManager::ForgetAudio(const std::string& trackId, const std::string& address, float duration) {
    auto& history = audioTracksPlayStack[trackId];
    auto latest = std::ranges::find(history.rbegin(), history.rend(), address);
    // In an empty history rbegin() equals rend(), hence the second check. Otherwise the reverse
    // iterator is turned into a forward one to the same element: forgetting "a" in a, b, a, c
    // leaves a, b, c, and the music does not change.
    if (latest == history.rbegin() && !history.empty()) PlayPrevAudio(trackId, duration);
    else if (latest != history.rend()) history.erase(std::next(latest).base());
}

Routine EngineAudioManager::PreloadAudioClip(std::string address) {
    auto request = AssetLoader::AssetRequest<Clip>(address, CacheMethod::Permanent);
    co_await request->LoadUntilDone();
    if (!request->Result()) WarnNotLoaded(address);
    else if (!dicRequest.emplace(address, request).second) throw std::logic_error(address + " is loaded already");
}

void EngineAudioManager::AddOneShotAudioCache(const std::string& label, Shared<AssetListRequest<Clip>> request) {
    oneShotAudioCaches.Erase(label);
    auto& group = oneShotAudioCaches[label];
    // Result() is read right away, so the list must have finished loading before it is passed in.
    for (auto& clip : request->Result()) group.audioClips[clip->name] = clip;
    group.audioRequests = std::move(request);
}

void EngineAudioManager::RemoveOneShotAudioCache(const std::string& label) {
    auto* group = oneShotAudioCaches.Find(label);
    if (!group) return;
    group->audioRequests->Release();
    oneShotAudioCaches.Erase(label);
}

void EngineAudioManager::PlayOneShot(const std::string& trackId, const std::string& clipName, float volume) {
    if (clipName.empty()) return;
    auto& track = Track(trackId);
    for (auto& [label, group] : oneShotAudioCaches)
        if (auto* clip = group.audioClips.Find(clipName)) {
            track.PlayOneShot(*clip, volume);
            return;
        }
    // Before the first group is loaded, as on the sign-in screen, effects are silent.
    Log(oneShotAudioCaches.empty() ? LogLevel::Warning : LogLevel::Error, "SFX: " + clipName + " not found");
}

// A playing source keeps its own reference to its clip.
void EngineAudioManager::CleanUp() {
    // A duration of -1 means no fade. The history is cleared as well, so the next scene cannot go
    // back to this music.
    for (auto& [id, track] : audioTracks)
        if (!track.DontStopOnSceneLoad()) StopAudio(id, -1);
    for (auto& [address, request] : std::exchange(dicRequest, {})) request->Release();
}

// Tracks must be added again afterwards. The clips are released with all other content.
void EngineAudioManager::Restart() {
    audioTracks.clear();
    audioTracksPlayStack.clear();
    dicRequest.clear();
    oneShotAudioCaches.clear();
    if (auto* root = GetObject().Find(TRACK_ROOT_NAME)) root->Destroy();
}

}  // namespace Norvane
