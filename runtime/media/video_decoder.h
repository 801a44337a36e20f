// Decodes a video on its own thread, a few frames ahead of playback.
#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include "runtime/base/shared.h"
#include "runtime/media/video_file.h"

namespace rt {

struct VideoFrame {
    double at = 0;  // timestamp, accumulated over loops
    std::vector<std::uint8_t> pixels;
};

class VideoDecoder {
public:
    explicit VideoDecoder(Shared<VideoFile> file);
    // The frame to show at this time, or empty if the previous one is still current. Optionally waits for the decoder.
    std::optional<VideoFrame> Take(double at, bool wait);

private:
    void Run(std::stop_token stop);

    Shared<VideoFile> file;
    std::mutex changing;
    std::condition_variable_any room, arrival;
    std::deque<VideoFrame> ready;
    double wanted = 0;
    bool over = false;
    std::jthread decoder;  // last member, so it is joined first
};

}  // namespace rt
