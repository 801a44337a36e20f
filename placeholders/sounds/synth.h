// A small software synthesizer for sounds without a file. A score lists what is played; rendering it has no side effects and may
// run on any thread.
#pragma once
#include <cstdint>
#include <string_view>
#include <variant>
#include <vector>

namespace rt::sounds {

constexpr int sampleRate = 32000;

enum class Instrument { Harp, Bell, Flute, Horn, Strings, Bass, Choir, Drum, Snare, Cymbal, Shaker };
Instrument InstrumentNamed(std::string_view name);  // in lower case; throws if unknown

struct Note {
    Instrument instrument{};
    double start = 0, length = 0.5;  // seconds
    double pitch = 60;               // MIDI note number, may be fractional
    float volume = 0.5f, pan = 0;    // pan -1 to 1
};

// Filtered noise whose band moves from one frequency to another: wind, steps, blades, paper.
struct Noise {
    double start = 0, length = 0.2;
    double from = 1000, to = 1000;  // Hz, the center of the band
    double width = 0.7;             // relative bandwidth; small values whistle
    double attack = 0.005;
    float volume = 0.5f, pan = 0;
};

// A sine wave that slides from one frequency to another: thuds, zaps, bubbles.
struct Slide {
    double start = 0, length = 0.2;
    double from = 400, to = 100;
    float volume = 0.5f;
    float grit = 0;  // adds odd harmonics
};

struct Score {
    double seconds = 1;
    bool loops = false;  // whatever sounds beyond the end continues at the start
    float reverb = 0;
    float reverbSeconds = 1.2f;
    double fadeOut = 0;         // seconds, at the end
    double loudness = -30;      // LUFS of the loudest part
    double loudnessSpan = 0.4;  // length of that part in seconds
    std::vector<std::variant<Note, Noise, Slide>> events;
};

// Interleaved stereo.
std::vector<std::int16_t> Render(const Score& score);

}  // namespace rt::sounds
