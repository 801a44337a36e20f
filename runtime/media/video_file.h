// Sequential decoder for the frames and audio of an MP4 or WebM file.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>
#include "runtime/media/clip.h"

namespace rt {

class VideoFile {
public:
    explicit VideoFile(const std::string& path);  // throws if the file has no usable video
    ~VideoFile();

    int width = 0, height = 0;
    double seconds = 0;
    // Advances to the next frame; false at the end.
    bool Next();
    double At() const;                   // timestamp in seconds
    std::vector<std::uint8_t> Pixels();  // RGBA, bottom row first
    void Rewind();                       // seeks to before the first frame
    bool HasSound() const;
    Samples Sound();  // decodes the whole audio track and rewinds

private:
    struct Codecs;
    std::unique_ptr<Codecs> codecs;
};

}  // namespace rt
