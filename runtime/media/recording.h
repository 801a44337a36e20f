// Writes what a listener would hear into a WAV file, in step with the clock. A headless session is thus recorded faster than
// real time, and identically each time. FILE.txt lists the sounds: start, length, volume and address, separated by tabs.
//
//  RecordAudio("session.wav");  // instead of OpenAudioDevice; until CloseAudioDevice
#pragma once
#include <cstdio>
#include <memory>
#include <string>
#include <vector>

struct ALCdevice_struct;
struct sf_private_tag;

namespace rt {

void RecordAudio(const std::string& file);

class Recording {
public:
    explicit Recording(const std::string& file);  // throws if it cannot be written

    static ALCdevice_struct* OpenDevice();
    static const int* ContextAttributes();
    void Render(ALCdevice_struct* device, double seconds);
    void List(const std::string& address, double length, float volume);

private:
    std::unique_ptr<sf_private_tag, int (*)(sf_private_tag*)> wave;
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> list;
    std::vector<float> samples;
    double time = 0;
    std::size_t written = 0;  // frames
};

}  // namespace rt
