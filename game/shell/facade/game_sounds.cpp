/*
 * Passes sound requests to the engine's audio manager, turning each EAudioTrack into the name
 * under which its track is registered. InitAudioTracks has to run first, since it adds the tracks
 * and ties their volumes to the settings. Voice requests are also checked against the chosen
 * language and the existing recordings before they reach a track.
 */
#include "game/shell/facade/game_sounds.h"

#include "framework/core/audio/audio_manager.h"
#include "framework/core/engine.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/shell/text/voice_audio_utils.h"

namespace game {
namespace {

IAudioManager& Audio() { return *Engine::AudioManager(); }
// The audio manager knows a track by its enumerator's name, so renaming an enumerator also renames
// its track.
std::string Id(EAudioTrack track) { return std::string(NameOf(track)); }

// Turns a group of tracks into one function that takes only a volume, the form the settings
// callbacks need. The duration of 0 leaves out the fade.
template <EAudioTrack... tracks> void Set(float volume) { (GameSounds::SetVolume(tracks, volume, 0), ...); }

}  // namespace

void GameSounds::InitAudioTracks() {
    using enum EAudioTrack;
    struct {
        EAudioTrack track;
        bool loops, lasts;
    } constexpr tracks[] = {
        {BGM, true, false}, {SFX, false, true}, {ENV, true, false}, {VOCAL, false, false}, {EXTRA, false, false}};
    for (auto& [track, loops, lasts] : tracks) Audio().AddAudioTrack(Id(track), 1, 1, loops, lasts);
    GameSettings::OnBgmVolumeChanged = &Set<BGM, EXTRA>;
    GameSettings::OnSfxVolumeChanged = &Set<SFX, ENV>;
    GameSettings::OnVoiceVolumeChanged = &Set<VOCAL>;
    auto& settings = Game::Settings();
    // The callbacks serve later changes, so the stored volumes are applied once by hand, after the
    // tracks have been added.
    Set<BGM, EXTRA>(settings.BgmVolume());
    Set<SFX, ENV>(settings.SfxVolume());
    Set<VOCAL>(settings.VoiceVolume());
}

void GameSounds::SetVolume(EAudioTrack track, float volume, float duration) { Audio().SetVolume(Id(track), volume, duration); }

Routine GameSounds::AddSFXCache(std::string label, Action<float> onProgress, Action<> onComplete) {
    // The label is both the cache key and the only key to load, so RemoveSFXCache takes the same
    // label.
    return AddSFXCache(label, std::vector{label}, std::move(onProgress), std::move(onComplete));
}

Routine GameSounds::AddSFXCache(std::string cacheKey, std::vector<std::string> keys, Action<float> onProgress,
                                Action<> onComplete) {
    auto request = AssetLoader::AssetListRequest<Clip>(std::move(keys), EMergeMode::Union, CacheMethod::Permanent);
    // Loading counts as the first half of the progress: a percent of 1 is passed on as 0.5.
    request->OnUpdate({request.get(), [=](float percent) { onProgress(percent * 0.5f); }});
    co_await request->LoadUntilDone();
    Audio().AddOneShotAudioCache(cacheKey, request);
    onComplete();
}

void GameSounds::RemoveSFXCache(const std::string& label) { Audio().RemoveOneShotAudioCache(label); }
void GameSounds::PlayPrevBGM(float duration) { Audio().PlayPrevAudio(Id(EAudioTrack::BGM), duration); }
void GameSounds::PlayOneShotSFX(const std::string& clipName) { Audio().PlayOneShot(Id(EAudioTrack::SFX), clipName); }

// Takes the key without its language suffix. With the voice language set to None it is false for
// every key, which silences PlayVoice and PlayOneShotVoice.
bool GameSounds::IsVoiceClipExist(const std::string& voiceKey) {
    return Game::Settings().VoiceLanguage() != EVoiceLanguage::None && !voiceKey.empty() &&
           ContentExists(VoiceAudioUtils::AppendVoiceLangSuffix(voiceKey));
}

void GameSounds::PlayVoice(const std::string& clipName) {
    if (IsVoiceClipExist(clipName)) PlayAudio(EAudioTrack::VOCAL, VoiceAudioUtils::AppendVoiceLangSuffix(clipName), 0);
}

void GameSounds::PlayOneShotVoice(const std::string& clipName, float volume) {
    if (IsVoiceClipExist(clipName))
        Audio().PlayOneShot(Id(EAudioTrack::VOCAL), VoiceAudioUtils::AppendVoiceLangSuffix(clipName), volume);
}

void GameSounds::PlayAudio(EAudioTrack track, const std::string& clipName, float duration) {
    Audio().PlayAudio(Id(track), clipName, duration);
}
void GameSounds::StopAudio(EAudioTrack track, float duration) { Audio().StopAudio(Id(track), duration); }
void GameSounds::PauseAudio(EAudioTrack track) { Audio().PauseAudio(Id(track)); }
void GameSounds::ResumeAudio(EAudioTrack track) { Audio().ResumeAudio(Id(track)); }
AudioTrack* GameSounds::GetAudioTrack(EAudioTrack track) { return Audio().GetAudioTrack(Id(track)); }

void GameSounds::SetAudioSpeed(EAudioTrack track, float speed) {
    // Speed is set through the source's pitch, so the sound also gets higher or lower; a track
    // that does not exist is skipped.
    if (auto* found = GetAudioTrack(track)) found->Source().pitch = speed;
}

// Music, looped effects and voices keep their own speed.
void GameSounds::SetAudioSpeed(float speed) {
    SetAudioSpeed(EAudioTrack::SFX, speed);
    SetAudioSpeed(EAudioTrack::EXTRA, speed);
}

}  // namespace game
