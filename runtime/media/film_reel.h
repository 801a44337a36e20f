// Decodes a film on a thread of its own, a few pictures ahead of the one that shows.
#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include "runtime/base/shared.h"
#include "runtime/media/film_file.h"

namespace rt {

struct FilmPicture {
    double at = 0;  // counted over all passes of a loop
    std::vector<std::uint8_t> pixels;
};

class FilmReel {
public:
    explicit FilmReel(Shared<FilmFile> film);
    // What to show from this moment on; none while the old picture stays. If asked to, it waits for the decoder to come that far.
    std::optional<FilmPicture> Take(double at, bool wait);

private:
    void Run(std::stop_token stop);

    Shared<FilmFile> film;
    std::mutex changing;
    std::condition_variable_any room, arrival;
    std::deque<FilmPicture> ready;
    double wanted = 0;
    bool over = false;
    std::jthread decoder;  // the last member: it ends first
};

}  // namespace rt
