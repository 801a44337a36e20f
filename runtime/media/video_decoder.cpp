/*
 * Run decodes on its own thread into a short queue, and Take removes the frames that are due and
 * returns the newest. The mutex guards the queue, the wanted time and the end flag, but is
 * released while pixels are converted, so Take need not wait for that.
 */
#include "runtime/media/video_decoder.h"

namespace rt {
namespace {

constexpr std::size_t framesAhead = 4;
constexpr double lateness = 0.25;  // frames later than this are dropped

}  // namespace

VideoDecoder::VideoDecoder(Shared<VideoFile> f)
    : file(std::move(f)), decoder([this](std::stop_token stop) { Run(std::move(stop)); }) {}

void VideoDecoder::Run(std::stop_token stop) {
    bool any = true;
    // A pass without a single frame ends the loop, which would otherwise rewind forever.
    for (double passed = 0; any && !stop.stop_requested(); passed += file->seconds) {
        file->Rewind();
        any = false;
        while (!stop.stop_requested() && file->Next()) {
            any = true;
            double at = passed + file->At();
            std::unique_lock lock(changing);
            if (at < wanted - lateness) continue;
            room.wait(lock, stop, [&] { return ready.size() < framesAhead; });
            lock.unlock();
            auto pixels = file->Pixels();
            lock.lock();
            ready.push_back({at, std::move(pixels)});
            arrival.notify_one();
        }
    }
    std::lock_guard lock(changing);
    over = true;
    arrival.notify_one();
}

std::optional<VideoFrame> VideoDecoder::Take(double at, bool wait) {
    std::optional<VideoFrame> shown;
    std::unique_lock lock(changing);
    wanted = at;
    for (;;) {
        while (!ready.empty() && ready.front().at <= at) {
            shown = std::move(ready.front());
            ready.pop_front();
        }
        room.notify_one();
        // A queued frame beyond this time proves that no better one will come.
        if (!wait || !ready.empty() || over) return shown;
        arrival.wait(lock);
    }
}

}  // namespace rt
