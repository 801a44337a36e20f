/*
 * Mixes through an OpenAL loopback device and appends the result to a float WAV, with a
 * tab-separated list of sounds beside it. The context must use ContextAttributes, since Render's
 * buffer and the WAV header rely on the same stereo float format and rate. List stamps lines with
 * the time that Render advances, so a sound listed before a Render call gets the start of that
 * block.
 */
#include "runtime/media/recording.h"

#include <AL/alc.h>
#include <AL/alext.h>
#include <sndfile.h>
#include <stdexcept>

namespace rt {
namespace {

constexpr int recordingRate = 48000;

template <class Function> Function FunctionNamed(const char* name) {
    return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

SNDFILE* CreateWave(const std::string& file) {
    // Floating-point samples show by how much the mix exceeds full scale.
    SF_INFO info{.samplerate = recordingRate, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_FLOAT};
    return sf_open(file.c_str(), SFM_WRITE, &info);
}

}  // namespace

Recording::Recording(const std::string& file)
    : wave(CreateWave(file), sf_close), list(std::fopen((file + ".txt").c_str(), "w"), std::fclose) {
    if (!wave || !list) throw std::runtime_error(file + " cannot be written");
}

ALCdevice* Recording::OpenDevice() { return FunctionNamed<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr); }

const int* Recording::ContextAttributes() {
    static constexpr int attributes[] = {
        ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, recordingRate, 0};
    return attributes;
}

void Recording::Render(ALCdevice* device, double seconds) {
    time += seconds;
    // Counting from the total time keeps rounding from adding up: two steps of 1/70 s give 685
    // frames, then 1371 - 685 = 686.
    auto frames = std::size_t(time * recordingRate) - written;
    samples.resize(frames * 2);
    static const auto render = FunctionNamed<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    render(device, samples.data(), int(frames));
    sf_writef_float(wave.get(), samples.data(), sf_count_t(frames));
    written += frames;
}

void Recording::List(const std::string& address, double length, float volume) {
    std::fprintf(list.get(), "%.3f\t%.3f\t%.3f\t%s\n", time, length, double(volume), address.c_str());
}

}  // namespace rt
