/*
 * Passes pictures from a decoder thread to the caller of Take through a short queue. The mutex
 * guards the queue, the wanted time and the end flag; one condition tells the decoder of room, the
 * other tells Take of a new picture or the end.
 */
#include "runtime/media/film_reel.h"

namespace rt {
namespace {

constexpr std::size_t picturesAhead = 4;
constexpr double lateness = 0.25;  // a picture that should have shown so long ago is skipped

}  // namespace

FilmReel::FilmReel(Shared<FilmFile> f)
    : film(std::move(f)), decoder([this](std::stop_token stop) { Run(std::move(stop)); }) {}

void FilmReel::Run(std::stop_token stop) {
    bool any = true;
    // Adds up the finished passes: in the second pass of a film of 10 seconds, the picture at 2
    // gets the time 12. A pass without a picture ends the loop, which would otherwise spin
    // forever.
    for (double passed = 0; any && !stop.stop_requested(); passed += film->seconds) {
        film->Rewind();
        any = false;
        while (!stop.stop_requested() && film->Next()) {
            any = true;
            double at = passed + film->At();
            std::unique_lock lock(changing);
            // Skipped before its pixels are fetched, which saves that work when the decoder lags.
            if (at < wanted - lateness) continue;
            // A stop request ends this wait too; otherwise the thread could not be joined while
            // the queue is full.
            room.wait(lock, stop, [&] { return ready.size() < picturesAhead; });
            // Fetching pixels may take long, so Take must not be blocked by it.
            lock.unlock();
            auto pixels = film->Pixels();
            lock.lock();
            ready.push_back({at, std::move(pixels)});
            arrival.notify_one();
        }
    }
    std::lock_guard lock(changing);
    over = true;
    arrival.notify_one();
}

std::optional<FilmPicture> FilmReel::Take(double at, bool wait) {
    std::optional<FilmPicture> shown;
    std::unique_lock lock(changing);
    wanted = at;
    for (;;) {
        while (!ready.empty() && ready.front().at <= at) {
            // Each due picture replaces the one before, so only the latest is returned.
            shown = std::move(ready.front());
            ready.pop_front();
        }
        room.notify_one();
        // A picture left in the queue lies after the asked moment, so the decoder has come far
        // enough.
        if (!wait || !ready.empty() || over) return shown;
        arrival.wait(lock);
    }
}

}  // namespace rt
