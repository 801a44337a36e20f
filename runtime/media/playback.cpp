#include "runtime/media/playback.h"

#include "runtime/base/log.h"
#include "runtime/base/random.h"
#include "runtime/content/load.h"
#include "runtime/frame/clock.h"
#include "runtime/media/prepare_music.h"
#include "runtime/media/recording.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <alsa/asoundlib.h>
#include <deque>
#include <future>

namespace rt {
namespace {

constexpr double retrySeconds = 3;
// A sound that is decoded within this time plays from its start: a slight delay is less audible than a cut attack.
constexpr double lateEffect = 0.3, lateMusic = 2, longestEffect = 3;
// A copy that starts this soon after another adds volume, but no sound.
constexpr double copyDistance = 0.05;
// Decoding a tune takes up to two seconds, and most tunes return soon.
constexpr double keptMusic = 480;           // seconds, some 60 MB
constexpr double longestVaried = 0.45;      // longer sounds may be melodies
constexpr double silencingSeconds = 0.1;    // longer than the device takes to apply a volume
constexpr double longestRecordedFrame = 1;  // leaves out the time during which the game was suspended

Random variation(1);  // of its own, so that no effect looks different because of a sound

void IgnoreAlsaError(const char*, int, const char*, int, const char*, ...) {}

// A clip's samples on the device.
struct Buffer {
    std::future<ALuint> pending;
    ALuint id = 0;
    ALuint lastSource = 0;
    double lastStart = 0;
};

struct EndingSource {
    ALuint source;
    double deleteAt;
};

// Hits and clicks repeat often. Like real ones, they never sound quite the same.
struct Variation {
    float volume, pitch;
};

struct AudioDevice {
    bool wanted = false, reported = false;
    double retryAt = 0;
    std::future<ALCdevice*> pendingDevice;
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    unsigned opening = 0;  // incremented each time a device is opened
    std::map<std::weak_ptr<Clip>, Buffer, std::owner_less<>> buffers;
    std::unique_ptr<Recording> recording;  // replaces a real device
    std::vector<EndingSource> endingSources;
    std::vector<Load<Clip>> prepared;
    std::deque<ClipPtr> recentMusic;         // stays decoded; the latest is first
    std::map<ALuint, Variation> variations;  // by source
} audio;

ALuint Upload(const ClipPtr& clip) {
    Samples s;
    try {
        s = clip->Read();
    } catch (const std::exception& e) { LogError(clip->name + ": " + e.what()); }
    if (s.data.empty()) return 0;
    ALuint id = 0;
    alGenBuffers(1, &id);
    alBufferData(id, s.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, s.data.data(), ALsizei(s.data.size() * 2), s.rate);
    return id;
}

// Its id is 0 until a worker has decoded the samples.
Buffer& BufferOf(const ClipPtr& clip) {
    auto [found, fresh] = audio.buffers.try_emplace(clip);
    Buffer& b = found->second;
    if (fresh) b.pending = std::async(std::launch::async, Upload, clip);
    bool ready =
        audio.recording || (b.pending.valid() && b.pending.wait_for(std::chrono::seconds(0)) == std::future_status::ready);
    if (ready && b.pending.valid()) b.id = b.pending.get();
    return b;
}

void Keep(const ClipPtr& music) {
    auto& recent = audio.recentMusic;
    if (!recent.empty() && recent.front() == music) return;
    std::erase(recent, music);
    recent.push_front(music);
    double total = 0;
    for (auto& clip : recent) total += clip->seconds;
    for (; total > keptMusic && recent.size() > 1; recent.pop_back()) total -= recent.back()->seconds;
}

bool HasJustStarted(const Buffer& buffer) {
    if (!buffer.lastSource || Clock::Real() - buffer.lastStart >= copyDistance) return false;
    return alIsSource(buffer.lastSource);
}

void Delete(ALuint source) {
    audio.variations.erase(source);
    alSourceStop(source);
    alDeleteSources(1, &source);
}

void KeepPrepared() {
    std::erase_if(audio.prepared, [](auto& load) {
        if (!load.Done()) return false;
        if (auto clip = load.Result()) {
            BufferOf(clip);
            Keep(clip);
        }
        return true;
    });
}

void FreeUnused() {
    std::erase_if(audio.endingSources, [](EndingSource& ending) {
        ALint state;
        alGetSourcei(ending.source, AL_SOURCE_STATE, &state);
        if (state == AL_PLAYING && Clock::Real() < ending.deleteAt) return false;
        Delete(ending.source);
        return true;
    });
    std::erase_if(audio.buffers, [](auto& entry) {
        auto& [clip, b] = entry;
        if (!clip.expired() || b.pending.valid()) return false;
        if (!b.id) return true;
        alGetError();
        alDeleteBuffers(1, &b.id);  // fails while a source still uses it; retried next frame
        return alGetError() == AL_NO_ERROR;
    });
}

void Release() {
    if (!audio.device) return;
    for (auto& [clip, b] : audio.buffers)
        if (b.pending.valid()) b.pending.wait();
    audio.buffers.clear();
    audio.endingSources.clear();
    audio.variations.clear();
    audio.prepared.clear();
    audio.recentMusic.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(audio.context);  // frees its sources too
    alcCloseDevice(audio.device);
    audio.device = nullptr;
}

void Begin(ALCdevice* device) {
    audio.retryAt = Clock::Real() + retrySeconds;
    if (!device && !std::exchange(audio.reported, true)) LogInfo("There is no audio device: playing silently.");
    if (!device) return;
    audio.device = device;
    audio.context = alcCreateContext(device, audio.recording ? Recording::ContextAttributes() : nullptr);
    alcMakeContextCurrent(audio.context);
    ++audio.opening;
}

bool Connected() {
    ALCint connected = 1;
    alcGetIntegerv(audio.device, ALC_CONNECTED, 1, &connected);
    return connected;
}

}  // namespace

void OpenAudioDevice() {
    // Without a device both libraries print a dozen warnings.
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    snd_lib_error_set_handler(&IgnoreAlsaError);
    audio.wanted = true;
}

void RecordAudio(const std::string& file) {
    audio.recording = std::make_unique<Recording>(file);
    audio.wanted = true;
    Begin(Recording::OpenDevice());
}

void CloseAudioDevice() {
    audio.wanted = false;
    if (audio.pendingDevice.valid()) Begin(audio.pendingDevice.get());
    Release();
    audio.recording.reset();
}

void PrepareMusic(const std::string& address) {
    if (audio.device) audio.prepared.emplace_back(address);
}

void StepAudioDevice(bool heard) {
    if (!audio.wanted) return;
    if (audio.device && !Connected()) Release();  // unplugged: after reconnecting, sounds resume at the clock's position
    if (!audio.device) {
        if (!audio.pendingDevice.valid() && Clock::Real() >= audio.retryAt)
            audio.pendingDevice = std::async(std::launch::async, [] { return alcOpenDevice(nullptr); });
        if (audio.pendingDevice.valid() && audio.pendingDevice.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
            Begin(audio.pendingDevice.get());
    }
    if (!audio.device) return;
    if (audio.recording) audio.recording->Render(audio.device, std::min(Clock::RealDelta(), longestRecordedFrame));
    alListenerf(AL_GAIN, heard ? 1 : 0);
    KeepPrepared();
    FreeUnused();
}

Playback& Playback::operator=(Playback&& o) noexcept {
    std::swap(clip, o.clip);
    std::swap(at, o.at);
    std::swap(paused, o.paused);
    std::swap(source, o.source);
    std::swap(opening, o.opening);
    return *this;
}

void Playback::Advance(double seconds, float volume, float pitch, bool loop) {
    if (!clip) return;
    pitch = std::max(pitch, 0.f);
    Follow(volume, pitch, loop);
    if (paused) return;
    at += seconds * pitch;
    if (at < clip->seconds) return;
    if (loop && clip->seconds > 0) {
        at = std::fmod(at, clip->seconds);
        return;
    }
    FadeOut();
    clip.reset();
    at = 0;
}

void Playback::Follow(float volume, float pitch, bool loop) {
    if (!audio.device) return;
    if (opening != audio.opening) {
        Buffer& buffer = BufferOf(clip);
        if (!buffer.id) return;
        source = 0;
        bool isCopy = HasJustStarted(buffer);
        if (!isCopy) alGenSources(1, &source);
        if (!isCopy && !source) return;  // out of voices
        opening = audio.opening;
        if (isCopy) return;
        if (clip->seconds > longestEffect) Keep(clip);
        if (clip->seconds <= longestVaried)
            audio.variations[source] = {variation.Range(0.8f, 1.1f), variation.Range(0.95f, 1.05f)};
        buffer.lastSource = source;
        buffer.lastStart = Clock::Real();
        alSourcei(source, AL_BUFFER, ALint(buffer.id));
        if (audio.recording) audio.recording->List(clip->name, clip->seconds, volume);
        if (at > (clip->seconds > longestEffect ? lateMusic : lateEffect)) alSourcef(source, AL_SEC_OFFSET, float(at));
    }
    if (!source) return;
    if (auto varied = audio.variations.find(source); varied != audio.variations.end()) {
        volume *= varied->second.volume;
        pitch *= varied->second.pitch;
    }
    alSourcei(source, AL_LOOPING, loop);
    alSourcef(source, AL_GAIN, std::max(volume, 0.f));
    alSourcef(source, AL_PITCH, std::max(pitch, 0.01f));
    ALint state;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    if (paused && state == AL_PLAYING) alSourcePause(source);
    if (!paused && (state == AL_PAUSED || state == AL_INITIAL)) alSourcePlay(source);
}

// The mixer moves to a new volume gradually; a source that is deleted at once ends in the middle of a wave.
void Playback::Silence() {
    if (source && audio.device && opening == audio.opening) {
        alSourcef(source, AL_GAIN, 0);
        audio.endingSources.push_back({source, Clock::Real() + silencingSeconds});
    }
    source = 0;
}

void Playback::FadeOut() {
    if (source && audio.device && opening == audio.opening)
        audio.endingSources.push_back({source, std::numeric_limits<double>::infinity()});
    source = 0;
}

}  // namespace rt
