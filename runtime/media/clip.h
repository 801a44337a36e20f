// An audio clip. Its length is known immediately; samples are decoded only when there is a device to play them.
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
    virtual Samples Read() const = 0;  // called on a worker thread

    double seconds = 0;
};
using ClipPtr = Shared<Clip>;

// Opens an Ogg or WAV file. Throws if it has no usable audio.
ClipPtr ReadClip(const ContentFile& file);

}  // namespace rt
