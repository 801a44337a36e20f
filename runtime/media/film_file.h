// Reads the pictures and the sound of an MP4 or WebM file, one after the other.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>
#include "runtime/media/clip.h"

namespace rt {

class FilmFile {
public:
    explicit FilmFile(const std::string& path);  // throws the reason if there is nothing to see in it
    ~FilmFile();

    int width = 0, height = 0;
    double seconds = 0;
    // On to the next picture; false after the last one.
    bool Next();
    double At() const;                   // seconds from the start
    std::vector<std::uint8_t> Pixels();  // as textures have them
    void Rewind();                       // before the first one
    bool HasSound() const;
    Samples Sound();  // all of it; afterwards the film stands at its beginning

private:
    struct Codecs;
    std::unique_ptr<Codecs> codecs;
};

}  // namespace rt
