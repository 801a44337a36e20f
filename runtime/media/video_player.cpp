/*
 * Plays a film as a component, or a painted placeholder where none can be opened. Prepare starts
 * the opening, a later Step finds it done and calls Begin, which builds the texture and sound and
 * raises the events. While playing, Step moves the time, handles loops and the end, and lets Show
 * bring the texture up to date. Picture and sound both follow that time, and nothing moves unless
 * StepVideos runs each frame.
 */
#include "runtime/media/video_player.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/base/worker.h"
#include "runtime/draw/device.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"
#include "runtime/frame/clock.h"
#include "runtime/media/video_decoder.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"
#include "runtime/ui/raw_image.h"

#include <atomic>
#include <filesystem>

namespace rt {

REGISTER(VideoPlayer)

// Opens the file and decodes the first frame on a worker thread.
struct VideoPlayer::Opening {
    std::string path;
    Shared<VideoFile> videoFile;
    std::vector<std::uint8_t> first;
    std::string fault;
    std::atomic<bool> done = false;

    void Run() {
        try {
            auto file = MakeShared<VideoFile>(path);
            if (!file->Next()) throw std::runtime_error("the video has no frames");
            first = file->Pixels();
            videoFile = std::move(file);
        } catch (const std::exception& e) { fault = e.what(); }
        // Set last, since Step lets Begin read the results as soon as it sees this flag; the
        // atomic store makes them visible to its thread.
        done = true;
    }
};

namespace {

constexpr double placeholderSeconds = 6;
std::vector<Ref<VideoPlayer>> players;  // those with a prepared source

// Holds only the path: every VideoPlayer has its own decoder.
class VideoAsset : public Content {
public:
    static const ContentKind rtContent;
    std::string path;
};
constinit const ContentKind VideoAsset::rtContent =
    KindOf<VideoAsset>("video", ".mp4 .webm", [](const ContentFile& file) -> Shared<Content> {
        auto asset = MakeShared<VideoAsset>();
        asset->path = file.path;
        return asset;
    });

// An existing file takes precedence over content with the same address. An empty result means that
// neither was found and leads to the placeholder.
std::string PathOf(std::string_view source) {
    if (source.starts_with("file://")) source.remove_prefix(7);
    if (std::error_code ignored; std::filesystem::is_regular_file(source, ignored)) return std::string(source);
    auto asset = GetContent<VideoAsset>(std::string(source));
    return asset ? asset->path : "";
}

// Decoded from the file only when an audio device needs it.
class Soundtrack : public Clip {
public:
    Soundtrack(std::string path, double length) : path(std::move(path)) { seconds = length; }
    Samples Read() const override { return VideoFile(path).Sound(); }

private:
    std::string path;
};

// The placeholder video: a slow zoom into a landscape.
void PaintPlaceholder(Texture& to, const Sprite& landscape, double at) {
    if (!CanDraw()) return;
    Vector2 size{float(to.width), float(to.height)};
    Painter painter(size);
    painter.SetSpace({});
    // The picture is 2 % larger than the texture at 0 s and 26 % larger at 6 s, so its edges stay
    // outside.
    Vector2 near = size * (1.02f + 0.04f * float(at));
    landscape.Paint(painter, {-near.x / 2, -near.y / 2, near.x, near.y}, {});
    painter.Draw({0, 0, 0, 1}, &to);
    ++World::changes;
}

}  // namespace

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::Prepare() {
    Stop();
    state = State::Preparing;
    prepared = source;
    opening = MakeShared<Opening>();
    opening->path = PathOf(source);
    // With no path there is nothing to open, and a stepped clock opens the file right here, so the
    // result does not depend on a worker's timing. In each case Begin waits for the next Step.
    if (opening->path.empty()) opening->done = true;
    else if (Clock::Stepped()) opening->Run();
    else RunOnWorker([opening = opening] { opening->Run(); });
    if (std::ranges::find(players, Ref<VideoPlayer>(this)) == players.end()) players.push_back(this);
}

void VideoPlayer::Begin() {
    auto opened = std::exchange(opening, nullptr);
    videoFile = opened->videoFile;
    length = videoFile ? videoFile->seconds : placeholderSeconds;
    soundtrack = videoFile && videoFile->HasSound() ? MakeShared<Soundtrack>(opened->path, length) : nullptr;
    sound = Playback(soundtrack);
    sound.paused = true;  // lets the samples decode in the meantime
    if (videoFile) {
        texture = MakeShared<Texture>(videoFile->width, videoFile->height, std::move(opened->first));
    } else {
        texture = MakeShared<Texture>(960, 540);
        landscape = GetContent<Sprite>("landscape_" + std::filesystem::path(source).stem().string());
        PaintPlaceholder(*texture, *landscape, 0);
    }
    if (auto* image = surface ? surface.get() : Get<RawImage>()) image->SetTexture(texture);
    // The state changes before the events are raised, so that a handler can already call Play.
    state = State::Prepared;
    // A source that was not found leaves no fault: it gets the placeholder without an error.
    if (!opened->fault.empty()) {
        LogError(source + ": " + opened->fault);
        onError(opened->fault);
    }
    onPrepared();
    if (std::exchange(playWhenPrepared, false)) Play();
}

void VideoPlayer::Play() {
    if (state == State::Empty || source != prepared) Prepare();
    if (state == State::Preparing) playWhenPrepared = true;
    if (state == State::Prepared || state == State::Ended) {
        time = 0;
        pass = 0;
        // A sound that is still paused here has not started, so it is kept along with any decoding
        // already under way.
        if (!sound.paused) sound = Playback(soundtrack);
        // A decoder only moves forward, so starting over takes a new one.
        decoder.reset();
    }
    if (state < State::Prepared) return;
    sound.paused = false;
    state = State::Playing;
}

void VideoPlayer::Pause() {
    playWhenPrepared = false;
    if (state != State::Playing) return;
    sound.paused = true;
    state = State::Paused;
}

void VideoPlayer::Stop() {
    playWhenPrepared = false;
    // During preparation only the wish to play is withdrawn; the opening goes on.
    if (state < State::Prepared) return;
    decoder.reset();
    time = 0;
    sound = Playback(soundtrack);
    sound.paused = true;
    state = State::Prepared;
}

void VideoPlayer::Step(double seconds) {
    if (state == State::Preparing && opening->done) {
        Begin();
        return;
    }
    sound.Advance(seconds, volume);
    if (state != State::Playing) return;
    time += seconds;
    // A long step can cover several loops: with a length of 1, a step of 2.5 from 0 raises onEnd
    // twice and leaves 0.5. The state is tested again because a handler may pause or stop the
    // player.
    while (state == State::Playing && time >= length) {
        if (loop) {
            time -= length;
            ++pass;
            sound = Playback(soundtrack, time);
        } else {
            time = length;
            state = State::Ended;
        }
        onEnd();
    }
    if (state == State::Playing) Show();
}

void VideoPlayer::Show() {
    if (videoFile && !decoder && CanDraw()) decoder = std::make_unique<VideoDecoder>(videoFile);
    if (decoder) {
        // The decoder's timestamps run on over loops, so the passes are added: in pass 2 of a 1 s
        // film, 0.5 asks for 2.5. An empty result leaves the texture as it is.
        if (auto frame = decoder->Take(pass * length + time, Clock::Stepped()))
            std::ranges::copy(frame->pixels, texture->Change().begin());
    } else if (!videoFile) {
        PaintPlaceholder(*texture, *landscape, time);
    }
}

void StepVideos() {
    std::erase_if(players, [](auto& player) { return !player; });
    // Indexing survives a reallocation of the list, and the count taken beforehand leaves added
    // players for the next frame.
    for (std::size_t i = 0, n = players.size(); i < n; ++i)  // handlers may add players
        if (auto* player = players[i].get()) try {
                player->Step(Clock::RealDelta());
            } catch (const std::exception& e) { LogError(player->source + ": " + e.what()); }
}

}  // namespace rt
