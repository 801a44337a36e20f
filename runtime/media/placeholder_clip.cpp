/*
 * Synthesizes a clip from its address alone. The hash of the address seeds the length and the
 * notes, so the same address sounds the same each time. If it contains "bgm", it gets a tune of 16
 * seconds, otherwise a few quick notes. Read lets Pluck add the notes to a buffer of floats and
 * converts that to 16 bits at the end.
 */
#include "runtime/base/ordered_map.h"
#include "runtime/media/clip.h"

#include <numbers>

namespace rt {
namespace {

constexpr int rate = 22050;
constexpr double beat = 0.5;
constexpr int beats = 32;  // length of a tune
// A pentatonic scale: any combination of notes is consonant.
constexpr int scale[] = {0, 2, 4, 7, 9, 12, 14, 16, 19, 21};

class GeneratedClip : public Clip {
public:
    explicit GeneratedClip(const std::string& address) : seed(HashOf(address)), music(address.find("bgm") != address.npos) {
        name = address;
        // An effect lasts 0.6 to 1 second, as the remainder is 0 to 4.
        seconds = music ? beats * beat : 0.6 + seed % 5 * 0.1;
    }

    Samples Read() const override {
        Samples samples;
        std::vector<float> wave(std::size_t(seconds * rate));
        // A copy, so that each Read starts from the same state and repeats the same notes.
        std::uint32_t randomState = seed;
        auto roll = [&](int sides) {
            // Takes the upper 16 bits, because the lowest bits of such a generator repeat after a
            // few steps.
            return int(((randomState = randomState * 1664525u + 1013904223u) >> 16) % unsigned(sides));
        };
        // An effect has one to three rising notes. The highest index is 4 + 2 * 2 = 8, within the
        // ten notes of the scale.
        if (music) Tune(wave, roll);
        else
            for (int i = 0, at = roll(5), notes = 1 + roll(3), step = roll(2) ? 1 : 2; i < notes; ++i, at += step)
                Pluck(wave, i * 0.09, 12 + scale[at], 0.5, 0.3f);
        // Overlapping notes can add up to more than 1, so they are clamped before the conversion,
        // which could overflow.
        for (float w : wave) samples.data.push_back(std::int16_t(std::clamp(w, -1.f, 1.f) * 24000));
        return samples;
    }

private:
    // A random-walk melody over a bass note that changes every bar.
    template <class Roll> static void Tune(std::vector<float>& wave, Roll& roll) {
        constexpr int roots[] = {0, 9, 4, 7};
        int at = 3 + roll(4), turn = roll(4);
        for (int i = 0; i < beats; ++i) {
            if (i % 4 == 0) {
                // With a turn of 1, beat 8 begins bar 2 and takes roots[3], so the bass is 7 - 24
                // = -17 half tones from the base note.
                int root = roots[(i / 4 + turn) % 4] - 24;
                Pluck(wave, i * beat, root, 2.2, 0.2f);
                Pluck(wave, (i + 2) * beat, root + 12, 1.2, 0.08f);
            }
            // Moves by up to two notes either way and stays inside the scale.
            at = std::clamp(at + roll(5) - 2, 0, int(std::size(scale)) - 1);
            // The melody note sounds on three of four beats on average, the softer one half a beat
            // later on one of three.
            if (roll(4)) Pluck(wave, i * beat, scale[at], 1.4, 0.16f);
            if (!roll(3)) Pluck(wave, (i + 0.5) * beat, scale[std::max(at - 2, 0)], 0.9, 0.09f);
        }
    }

    // A decaying plucked note. It wraps around the end of the buffer, so loops are seamless.
    static void Pluck(std::vector<float>& wave, double start, int halfTones, double length, float loudness) {
        // The phase step per sample. The base is middle C, and twelve half tones double the
        // frequency.
        double turn = 2 * std::numbers::pi * 261.63 * std::pow(2, halfTones / 12.0) / rate;
        for (std::size_t i = 0, first = std::size_t(start * rate), n = std::size_t(length * rate); i < n; ++i) {
            double t = double(i) / rate, left = 1 - double(i) / double(n);
            // Rises over 4 milliseconds to avoid a click. The exponential alone would still be at
            // about 2 percent at the end, so the linear factor takes it to zero.
            double shape = std::min(t / 0.004, 1.0) * std::exp(-4 * t / length) * left;
            wave[(first + i) % wave.size()] +=
                loudness * float(shape * (std::sin(turn * double(i)) + 0.35 * std::exp(-6 * t) * std::sin(2 * turn * double(i))));
        }
    }

    std::uint32_t seed;
    bool music;
};

}  // namespace

ClipPtr PlaceholderClip(const std::string& address) { return MakeShared<GeneratedClip>(address); }

}  // namespace rt
