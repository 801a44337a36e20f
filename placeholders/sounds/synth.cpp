/*
 * Turns a score into interleaved 16-bit stereo. Render creates a Wave, and the Play overloads add
 * each event to it. Pitched notes read shared waveform tables, while the other instruments are
 * built from bell partials, filtered noise and sliding sines. The finished mix then gets reverb, a
 * fade and a gain, in that order, so that the fade also covers the reverb's tail and the loudness
 * is measured on what is heard. Limiting comes last, because the gain can lift peaks above full
 * scale. A call changes only its own Wave; the tables are built once and then only read.
 */
#include "placeholders/sounds/synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

namespace rt::sounds {
namespace {

constexpr double tau = 2 * std::numbers::pi;
// At 32000 samples a second this is a point every 0.5 ms. Voices draw straight lines between the
// points, noise holds each value until the next.
constexpr int envelopeStep = 16;  // samples between two computed points of an envelope

class Wave {
public:
    // right takes its size from left, which works because left is declared first and members are
    // initialized in that order.
    Wave(double seconds, bool loops) : left(std::size_t(seconds * sampleRate)), right(left.size()), loops(loops) {}

    // Adds to what is already there, so sounds may overlap in any order. In a loop of 32000
    // samples, position 32100 lands on 100; without a loop it is dropped. Pan 0 gives both sides
    // the full value, pan 1 gives the right side double and the left side nothing.
    void Add(std::size_t at, float value, float pan) {
        if (at >= left.size()) {
            if (!loops) return;
            at %= left.size();
        }
        left[at] += value * (1 - pan);
        right[at] += value * (1 + pan);
    }

    std::vector<float> left, right;
    const bool loops;
};

// One period of a sum of harmonics. The phase is a fraction of 2^32.
class Timbre {
public:
    // volumeOf gets the harmonic's number, counted from 1, and returns its strength.
    template <class F> Timbre(int harmonics, F volumeOf) {
        for (int h = 1; h <= harmonics; ++h)
            for (int i = 0; i < size; ++i) table[std::size_t(i)] += float(volumeOf(h) * std::sin(tau * h * i / size));
        float peak = 0;
        for (float t : table) peak = std::max(peak, std::abs(t));
        // Scaling the peak to 1 makes timbres with few and many harmonics comparable in level. At
        // least one harmonic must be audible, or this would divide by zero.
        for (float& t : table) t /= peak;
    }
    // The top 12 bits pick one of 4096 entries: a phase of 2^31, half a period, reads entry 2048.
    // Unsigned overflow is simply the start of the next period, so no range check is needed.
    float At(std::uint32_t phase) const { return table[phase >> (32 - bits)]; }

private:
    static constexpr int bits = 12, size = 1 << bits;
    std::array<float, size> table{};
};

struct Voice {
    const Timbre* bright;  // at full volume; soft notes and tails fade to the dark one
    const Timbre* dark;
    // Seconds. Attack is a straight rise, decay the time in which the level falls to 1/e, and
    // release the time from the note's end to silence.
    double attack, decay, release;  // decay 0 sustains
    double vibrato, detune;         // relative to the frequency
};

// Returns null for the bell and the percussion, which Play builds in other ways. The voices point
// to the timbres, so both are static; they are built on the first call, which the language makes
// safe across threads.
const Voice* VoiceOf(Instrument instrument) {
    static const Timbre sine(1, [](int) { return 1.0; });
    static const Timbre pluck(9, [](int h) { return std::pow(0.52, h - 1); });
    static const Timbre reed(5, [](int h) { return h == 1 ? 1 : 0.22 / h; });
    static const Timbre brass(14, [](int h) { return 1.0 / h * std::exp(-0.08 * h); });
    static const Timbre bow(16, [](int h) { return 1.0 / h * (h % 2 ? 1 : 0.7); });
    static const Timbre round(3, [](int h) { return std::pow(0.3, h - 1); });
    static const Timbre vowel(9, [](int h) { return h < 3 ? 0.8 : h == 4 || h == 5 ? 0.4 : 0.08; });
    static const Voice harp{&pluck, &sine, 0.003, 0.45, 0.35, 0, 0}, flute{&reed, &sine, 0.05, 0, 0.12, 0.004, 0},
        horn{&brass, &round, 0.045, 2.5, 0.15, 0.002, 0.0015}, strings{&bow, &round, 0.12, 0, 0.3, 0.003, 0.004},
        bass{&pluck, &round, 0.006, 0.6, 0.08, 0, 0}, choir{&vowel, &sine, 0.3, 0, 0.6, 0.005, 0.006};
    switch (instrument) {
        case Instrument::Harp: return &harp;
        case Instrument::Flute: return &flute;
        case Instrument::Horn: return &horn;
        case Instrument::Strings: return &strings;
        case Instrument::Bass: return &bass;
        case Instrument::Choir: return &choir;
        default: return nullptr;
    }
}

// Pitch 69 is 440 Hz and each 12 steps double it, so 81 is 880 Hz and 57 is 220 Hz.
double FrequencyOf(double pitch) { return 440 * std::pow(2, (pitch - 69) / 12); }
std::size_t SamplesIn(double seconds) { return std::size_t(seconds * sampleRate); }

// Steps two phase counters through the timbre tables, one of them slightly detuned, and recomputes
// pitch and envelope once per block of envelopeStep samples.
void PlayVoice(Wave& wave, const Voice& voice, const Note& note) {
    constexpr double wholePeriod = 4294967296.0;
    // Phase advance per sample: 440 Hz gives 440 / 32000 * 2^32, about 59 million. It fits 32 bits
    // while the frequency stays below the sample rate.
    double step = FrequencyOf(note.pitch) / sampleRate * wholePeriod;
    std::size_t first = SamplesIn(note.start), count = SamplesIn(note.length + voice.release);
    // The release multiplies the attack and decay instead of replacing them, so a note that ends
    // during its attack fades without a jump. The max matters because the last block can reach
    // past the release, where the square of a negative number would rise again.
    auto envelopeAt = [&](double t) {
        double value = std::min(t / voice.attack, 1.0);
        if (voice.decay > 0) value *= std::exp(-t / voice.decay);
        if (t > note.length) value *= std::pow(std::max(1 - (t - note.length) / voice.release, 0.0), 2);
        return float(value);
    };
    std::uint32_t phase = 0, detunedPhase = std::uint32_t(0.3 * wholePeriod);
    float envelope = 0;
    for (std::size_t i = 0; i < count; i += envelopeStep) {
        // The time at the end of the block, since the slope below leads from the current envelope
        // to its value there.
        double t = double(i + envelopeStep) / sampleRate;
        // The vibrato grows to its full depth over the first half second.
        double bend = 1 + voice.vibrato * std::min(t * 2, 1.0) * std::sin(tau * 5.2 * t);
        auto turn = std::uint32_t(step * bend), detunedTurn = std::uint32_t(step * (bend + voice.detune));
        // An envelope of 0.5 mixes 0.6 bright with 0.4 dark; from about 0.83 up only the bright
        // timbre is heard.
        float slope = (envelopeAt(t) - envelope) / envelopeStep, brightness = std::min(1.f, envelope * 1.2f);
        for (std::size_t k = 0; k < envelopeStep; ++k) {
            phase += turn;
            detunedPhase += detunedTurn;
            envelope += slope;
            float value = brightness * voice.bright->At(phase) + (1 - brightness) * voice.dark->At(phase);
            if (voice.detune > 0) value = 0.5f * (value + voice.bright->At(detunedPhase));
            // The note's volume enters only here, so it changes the level but not the mix of
            // timbres.
            wave.Add(first + i + k, value * envelope * note.volume, note.pan);
        }
    }
}

// Sums up to four sines whose ratios are not whole numbers, which gives the metallic sound. Higher
// partials die away sooner, and a longer note slows the decay of them all.
void PlayBell(Wave& wave, const Note& note) {
    struct {
        double ratio, decay;
        float volume;
    } constexpr partials[] = {{1, 0.9, 0.7f}, {2.76, 0.5, 0.25f}, {5.4, 0.25, 0.12f}, {8.93, 0.12, 0.06f}};
    std::size_t first = SamplesIn(note.start), count = SamplesIn(note.length + 1.2);
    for (auto& partial : partials) {
        double frequency = FrequencyOf(note.pitch) * partial.ratio;
        // Partials are sorted by rising ratio, so the rest would be too high as well. Above half
        // the sample rate they would fold back as false tones.
        if (frequency > sampleRate * 0.45) break;
        // A rotating vector is a cheap decaying sine.
        double angle = tau * frequency / sampleRate;
        // The factor per sample. A note of 0.5 s gives the first partial a time constant of 0.9 *
        // 0.3 = 0.27 s.
        double shrink = std::exp(-1 / (partial.decay * (0.4 * note.length + 0.1) * sampleRate));
        double c = std::cos(angle) * shrink, s = std::sin(angle) * shrink, x = 1, y = 0;
        for (std::size_t i = 0; i < count; ++i) {
            double next = x * c - y * s;
            y = x * s + y * c;
            x = next;
            // An exponential never reaches zero, so the last 0.05 s are faded to avoid a click at
            // the cut.
            float fade = std::min(1.f, float(count - i) / (0.05f * sampleRate));
            wave.Add(first + i, float(y) * partial.volume * note.volume * fade, note.pan);
        }
    }
}

void Play(Wave& wave, const Noise& noise) {
    // Seeded by the noise itself, so that a score always sounds the same.
    auto randomState = std::uint32_t(noise.start * 7919 + noise.from);
    // Unsigned overflow is part of the generator. Its low bits repeat quickly, so the shift drops
    // them; the remaining 24 bits map to -1 up to just below 1.
    auto random = [&] { return float((randomState = randomState * 1664525u + 1013904223u) >> 8) / float(1 << 23) - 1; };
    std::size_t first = SamplesIn(noise.start), count = SamplesIn(noise.length);
    double low = 0, band = 0, f = 0;
    float envelope = 0;
    for (std::size_t i = 0; i < count; ++i) {
        if (i % envelopeStep == 0) {
            double t = double(i) / double(count), seconds = double(i) / sampleRate;
            // Moves by equal ratios, so halfway from 1000 to 4000 Hz is 2000 Hz; both ends must be
            // positive. The cap, about 4923 Hz, keeps this filter stable, which it is only below
            // roughly a sixth of the sample rate.
            double centre = std::min(noise.from * std::pow(noise.to / noise.from, t), sampleRate / 6.5);
            f = 2 * std::sin(std::numbers::pi * centre / sampleRate);
            envelope = float(std::min(seconds / noise.attack, 1.0) * std::pow(1 - t, 2));
        }
        // A state-variable filter; its band-pass output is used.
        low += f * band;
        double high = random() - low - noise.width * band;
        band += f * high;
        wave.Add(first + i, float(band) * envelope * noise.volume, noise.pan);
    }
}

void Play(Wave& wave, const Slide& slide) {
    std::size_t first = SamplesIn(slide.start), count = SamplesIn(slide.length);
    // The ratio is applied during the first third only: from 400 to 100 Hz, a third of the samples
    // multiply up to 1/4.
    double phase = 0, frequency = slide.from, ratio = std::pow(slide.to / slide.from, 3.0 / double(count));
    for (std::size_t i = 0; i < count; ++i) {
        double t = double(i) / double(count);
        if (t < 1.0 / 3) frequency *= ratio;  // a struck skin drops most of its pitch at once
        // Adding up the phase keeps the sine continuous while its frequency changes.
        phase += frequency / sampleRate;
        double sine = std::sin(tau * phase), value = sine + slide.grit * std::tanh(4 * sine);
        double envelope = std::min(double(i) / (0.002 * sampleRate), 1.0) * std::pow(1 - t, 2);
        wave.Add(first + i, float(value * envelope) * slide.volume, 0);
    }
}

// Instruments with a voice go to PlayVoice. For the others, only the bell and the drum use the
// pitch, and only the bell and the cymbal use the length.
void Play(Wave& wave, const Note& note) {
    if (auto* voice = VoiceOf(note.instrument)) {
        PlayVoice(wave, *voice, note);
        return;
    }
    double at = note.start;
    float volume = note.volume, pan = note.pan;
    switch (note.instrument) {
        case Instrument::Bell: PlayBell(wave, note); break;
        case Instrument::Drum: {
            double frequency = FrequencyOf(note.pitch);
            Play(wave, Slide{at, 0.35, frequency * 2.2, frequency, volume, 0.1f});
            Play(wave, Noise{at, 0.05, 900, 300, 1, 0.001, volume * 0.5f, pan});
            break;
        }
        case Instrument::Snare:
            Play(wave, Slide{at, 0.1, 260, 170, volume * 0.5f});
            Play(wave, Noise{at, 0.16, 2600, 1800, 1, 0.001, volume * 0.8f, pan});
            break;
        case Instrument::Cymbal: Play(wave, Noise{at, note.length + 0.9, 7000, 5200, 0.8, 0.004, volume, pan}); break;
        default: Play(wave, Noise{at, 0.07, 6500, 6000, 0.6, 0.015, volume, pan});  // a shaker
    }
}

// Four damped feedback delays per side. A loop runs twice, so that its start already has the tail of its end.
void AddReverb(Wave& wave, float amount, float seconds) {
    // In samples, so 1123 is about 35 ms. All eight differ, which keeps the echoes from coinciding
    // and makes the two sides sound apart.
    constexpr int delays[2][4] = {{1123, 1327, 1559, 1787}, {1181, 1291, 1613, 1741}};
    for (int side = 0; side < 2; ++side) {
        auto& samples = side ? wave.right : wave.left;
        // Collected separately, so that each of the four delays reads the dry samples and not
        // another's echoes.
        std::vector<float> wet(samples.size());
        for (int delay : delays[side]) {
            std::vector<float> line(std::size_t(delay), 0.f);
            // Chosen so that the echoes fall to 0.001, or -60 dB, after the given seconds: a delay
            // of 1123 with 1.2 s gives about 0.82 per round. The damping makes high frequencies
            // fade faster still.
            float feedback = std::pow(0.001f, float(delay) / (seconds * sampleRate)), damped = 0;
            std::size_t at = 0;
            for (int pass = wave.loops ? 0 : 1; pass < 2; ++pass)
                for (std::size_t i = 0; i < samples.size(); ++i) {
                    float out = line[at];
                    damped += 0.55f * (out - damped);
                    line[at] = samples[i] + damped * feedback;
                    at = at + 1 == line.size() ? 0 : at + 1;
                    if (pass) wet[i] += out;
                }
        }
        for (std::size_t i = 0; i < samples.size(); ++i) samples[i] += amount * 0.25f * wet[i];
    }
}

void FadeOut(Wave& wave, double seconds) {
    // Limiting the count to the wave's length keeps first from wrapping below zero. A fade of 0
    // seconds changes nothing.
    std::size_t count = std::min(SamplesIn(seconds), wave.left.size()), first = wave.left.size() - count;
    for (std::size_t i = 0; i < count; ++i) {
        // An S-shaped curve that reaches exactly 0 on the last sample.
        float left = 1 - float(i + 1) / float(count), shape = left * left * (3 - 2 * left);
        wave.left[first + i] *= shape;
        wave.right[first + i] *= shape;
    }
}

// A second-order filter that remembers its past input in z1 and z2, so each signal needs its own
// instance, fed in sample order.
class Biquad {
public:
    Biquad(double b0, double b1, double b2, double a0, double a1, double a2)
        : b0(b0 / a0), b1(b1 / a0), b2(b2 / a0), a1(a1 / a0), a2(a2 / a0) {}
    double operator()(double in) {
        double out = b0 * in + z1;
        // z1 needs the old z2, so these two lines must keep their order.
        z1 = b1 * in - a1 * out + z2;
        z2 = b2 * in - a2 * out;
        return out;
    }

private:
    double b0, b1, b2, a1, a2, z1 = 0, z2 = 0;
};

// The K-weighting of ITU-R BS.1770: a high shelf for the head, then a high pass.
std::vector<float> Weighted(const std::vector<float>& samples) {
    // The standard lists coefficients for 48 kHz; deriving them from frequencies through this
    // tangent fits them to sampleRate.
    auto warped = [](double frequency) { return std::tan(std::numbers::pi * frequency / sampleRate); };
    double k = warped(1681.974), q = 0.7071752, vh = std::pow(10, 3.999844 / 20), vb = std::pow(vh, 0.4996668);
    Biquad shelf(vh + vb * k / q + k * k, 2 * (k * k - vh), vh - vb * k / q + k * k, 1 + k / q + k * k, 2 * (k * k - 1),
                 1 - k / q + k * k);
    k = warped(38.13547), q = 0.5003270;
    double a0 = 1 + k / q + k * k;
    Biquad highPass(a0, -2 * a0, a0, a0, 2 * (k * k - 1), 1 - k / q + k * k);
    std::vector<float> weighted;
    weighted.reserve(samples.size());
    for (float x : samples) weighted.push_back(float(highPass(shelf(x))));
    return weighted;
}

// Scales the wave so that its loudest part has the score's loudness.
void SetLoudness(Wave& wave, const Score& score) {
    // The weighted copies serve only for measuring; the gain is applied to the wave itself.
    auto left = Weighted(wave.left), right = Weighted(wave.right);
    std::size_t span = SamplesIn(score.loudnessSpan);
    auto power = [&](std::size_t i) { return double(left[i]) * left[i] + double(right[i]) * right[i]; };
    // The tiny floor keeps a silent wave from dividing by zero below.
    double sum = 0, loudest = 1e-9;
    for (std::size_t i = 0; i < left.size(); ++i) {
        sum += power(i);
        // A running sum over the last span samples. It is divided by the full span even near the
        // start, so a sound shorter than the span counts as if padded with silence.
        if (i >= span) sum -= power(i - span);
        loudest = std::max(loudest, sum / double(span));
    }
    // Inverts the standard's loudness formula, -0.691 + 10 * log10(power). The root turns a power
    // ratio into one of amplitudes, so a quarter of the wanted power gives a gain of 2.
    auto gain = float(std::sqrt(std::pow(10, (score.loudness + 0.691) / 10) / loudest));
    for (auto* side : {&wave.left, &wave.right})
        for (float& x : *side) x *= gain;
}

// Rounds off peaks below full scale.
float Limited(float x) {
    // Below the knee nothing changes; above it the curve continues with the same slope and
    // approaches 0.95. An input of 1 becomes about 0.885, and the conversion to 16 bits cannot
    // overflow.
    constexpr float knee = 0.6f, room = 0.35f;
    return std::abs(x) < knee ? x : std::copysign(knee + room * std::tanh((std::abs(x) - knee) / room), x);
}

}  // namespace

Instrument InstrumentNamed(std::string_view name) {
    // The position becomes the enum value, so the order must match Instrument.
    static constexpr std::string_view names[] = {"harp",  "bell", "flute", "horn",   "strings", "bass",
                                                 "choir", "drum", "snare", "cymbal", "shaker"};
    auto found = std::ranges::find(names, name);
    if (found == std::end(names)) throw std::runtime_error("unknown instrument: " + std::string(name));
    return Instrument(found - std::begin(names));
}

std::vector<std::int16_t> Render(const Score& score) {
    Wave wave(score.seconds, score.loops);
    for (auto& event : score.events) std::visit([&](auto& one) { Play(wave, one); }, event);
    if (score.reverb > 0) AddReverb(wave, score.reverb, score.reverbSeconds);
    FadeOut(wave, score.fadeOut);
    SetLoudness(wave, score);
    std::vector<std::int16_t> samples;
    samples.reserve(wave.left.size() * 2);
    for (std::size_t i = 0; i < wave.left.size(); ++i)
        for (float x : {wave.left[i], wave.right[i]}) samples.push_back(std::int16_t(Limited(x) * 32767));
    return samples;
}

}  // namespace rt::sounds
