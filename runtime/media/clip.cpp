/*
 * Registers Ogg and WAV files as sound content and reads them with libsndfile. ReadClip opens a
 * file just to check its header and to take the length from it. The samples are decoded when
 * FileClip::Read opens the same path again, so a clip that is never played costs no decoding.
 */
#include "runtime/media/clip.h"

#include <sndfile.h>

namespace rt {
namespace {

struct Closing {
    void operator()(SNDFILE* in) const { sf_close(in); }
};
using SoundFile = std::unique_ptr<SNDFILE, Closing>;

class FileClip : public Clip {
public:
    explicit FileClip(std::string file) : file(std::move(file)) {}
    Samples Read() const override {
        // Zeroed because libsndfile expects a format of 0 when it opens such a file for reading.
        SF_INFO info{};
        SoundFile in(sf_open(file.c_str(), SFM_READ, &info));
        Samples samples{{}, info.channels, info.samplerate};
        // Without data, Upload creates no buffer, and the clip stays silent.
        if (!in) return samples;
        // Read in chunks: the frame count in the header is untrusted.
        constexpr sf_count_t atOnce = 1 << 16;
        // Counts frames, not single values. With 70000 frames, the rounds get 65536 and 4464, and
        // the short one ends the loop. Each round grows the data by a full chunk and then trims it
        // to what arrived.
        for (sf_count_t had = 0, got = atOnce; got == atOnce; had += got) {
            samples.data.resize(std::size_t((had + atOnce) * info.channels));
            got = std::max<sf_count_t>(sf_readf_short(in.get(), &samples.data[std::size_t(had * info.channels)], atOnce), 0);
            samples.data.resize(std::size_t((had + got) * info.channels));
        }
        return samples;
    }

private:
    std::string file;
};

}  // namespace

constinit const ContentKind Clip::rtContent =
    KindOf<Clip>("sound", ".ogg .wav", [](const ContentFile& file) -> Shared<Content> { return ReadClip(file); });

ClipPtr ReadClip(const ContentFile& file) {
    SF_INFO info{};
    SoundFile in(sf_open(file.path.c_str(), SFM_READ, &info));
    // The first fault found is reported. A failed open comes first, as the header is meaningless
    // then. The lower limit of the rate also keeps the division for the length away from zero.
    const char* fault = !in                      ? sf_strerror(nullptr)
                        : info.channels > 2      ? "more than two channels"
                        : info.frames <= 0       ? "it is empty"
                        : info.samplerate < 1000 ? "its sample rate is too low"
                                                 : nullptr;
    if (fault) throw std::runtime_error(fault);
    auto clip = MakeShared<FileClip>(file.path);
    clip->name = file.address;
    clip->seconds = double(info.frames) / info.samplerate;
    return clip;
}

}  // namespace rt
