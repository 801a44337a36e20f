// A sound. Its length is known at once; its samples are made only when a device is there to play them.
#pragma once
#include <cstdint>
#include <vector>
#include "runtime/base/shared.h"
#include "runtime/content/content.h"

namespace rt {

struct Samples {
    std::vector<std::int16_t> data;  // interleaved
    int channels = 1, rate = 22050;
};

class Clip : public Content {
public:
    static const ContentKind rtContent;
    virtual Samples Read() const = 0;  // called on a worker

    double seconds = 0;
};
using ClipPtr = Shared<Clip>;

// The sound of an Ogg or WAV file. Throws the reason if there is nothing to hear in it.
ClipPtr ReadClip(const ContentFile& file);
// A chime, or a tune if the address speaks of music: the same every time.
ClipPtr StandInClip(const std::string& address);

}  // namespace rt
