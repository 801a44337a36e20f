// Corrupted video and audio files must be decoded partially or rejected.
#include "runtime/files/damaged_file.h"
#include "runtime/files/files.h"
#include "runtime/media/video_file.h"

#include <sndfile.h>

namespace {

// Writes 2000 stereo frames of a constant level in the given format and returns the bytes of the
// file, as an intact sample to damage.
std::string Sound(int format) {
    SF_INFO info{.samplerate = 8000, .channels = 2, .format = format};
    std::string path = "build/fuzz/sound";
    SNDFILE* out = sf_open(path.c_str(), SFM_WRITE, &info);
    std::vector<short> wave(4000, 1000);
    sf_writef_short(out, wave.data(), 2000);
    sf_close(out);
    return *rt::ReadFile(path);
}

}  // namespace

// The libraries themselves leak on corrupted input.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libvorbis\nleak:libsndfile\nleak:libavformat\nleak:libavcodec";
}

// The first byte chooses the file and the rest tells Damage what to do to it. Kinds 0 and 1 are
// films, 2 is Ogg and 3 is WAV: a first byte of 6 gives 6 % 4 = 2, the Ogg file.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    // Static, so the intact files are read or written once and not for each input.
    static const std::string whole[] = {*rt::ReadFile("runtime/media/test_film.mp4"),
                                        *rt::ReadFile("runtime/media/test_film.webm"), Sound(SF_FORMAT_OGG | SF_FORMAT_VORBIS),
                                        Sound(SF_FORMAT_WAV | SF_FORMAT_PCM_16)};
    if (size == 0) return 0;
    int kind = data[0] % 4;
    auto path = rt::Damage(whole[kind], data + 1, size - 1);
    // Only a std::runtime_error counts as a rejection; another exception leaves the function and
    // ends the run.
    try {
        if (kind < 2) {
            rt::VideoFile film(path);
            // A few pictures are enough to reach the decoder and keep each input short.
            for (int i = 0; i < 3 && film.Next(); ++i) film.Pixels();
            film.Sound();
        } else {
            // Reads the header first and then decodes all samples, so both steps meet the damage.
            rt::ReadClip({"sound", path})->Read();
        }
    } catch (const std::runtime_error&) {}
    return 0;
}
