/*
 * Turns the description of a sound effect into a Score. The part before the first '|' gives the
 * length, loudness class, reverb and an optional "loop"; each part after it is a step that AddStep
 * turns into slides, noise or notes. Mistakes are thrown as exceptions, for the caller to report
 * with the address.
 */
#include "placeholders/sounds/descriptions.h"
#include "placeholders/sounds/line.h"

namespace rt::sounds {
namespace {

// LUFS. Sounds that are heard often belong to a quiet class.
double LoudnessOf(std::string_view loudnessClass) {
    constexpr std::pair<std::string_view, double> classes[] = {{"whisper", -42}, {"fight", -30},  {"touch", -31},
                                                               {"strike", -26},  {"notice", -25}, {"fanfare", -21}};
    for (auto& [name, loudness] : classes)
        if (name == loudnessClass) return loudness;
    throw std::runtime_error("unknown class of loudness: " + std::string(loudnessClass));
}

std::pair<double, double> ReadRange(std::string_view text) {
    auto middle = text.find('>');
    if (middle == text.npos) throw std::runtime_error("two frequencies such as 400>200 were expected: " + std::string(text));
    return {Line::ToNumber(text.substr(0, middle)), Line::ToNumber(text.substr(middle + 1))};
}

// Digits 1 to 7 are a major scale from pitch 72, and A to G the same scale an octave higher: '5'
// is 72 + 7 = 79 and 'E' is 91.
double PitchOf(char note) {
    constexpr int scale[] = {0, 2, 4, 5, 7, 9, 11};
    bool high = note >= 'A' && note <= 'G';
    if (!high && (note < '1' || note > '7')) throw std::runtime_error(std::string("unknown note: ") + note);
    return 72 + scale[note - (high ? 'A' : '1')] + 12 * high;
}

// Reads the words in a fixed order: kind, notes or frequencies, length, volume. A kind other than
// "slide" or "noise" has to be the name of an instrument.
void AddStep(Score& score, std::string_view step, double start) {
    Line line(step);
    auto kind = line.Next(), what = line.Next();
    double length = line.NextNumber();
    auto volume = float(line.NextNumber()), pan = float(line.Option("pan", 0));
    if (kind == "slide") {
        auto [from, to] = ReadRange(what);
        score.events.push_back(Slide{start, length, from, to, volume, float(line.Option("grit", 0))});
    } else if (kind == "noise") {
        auto [from, to] = ReadRange(what);
        score.events.push_back(
            Noise{start, length, from, to, line.Option("width", 0.8), line.Option("attack", 0.002), volume, pan});
    } else {
        auto instrument = InstrumentNamed(kind);
        // Without a gap all the notes start together, as a chord; with one they follow each other.
        // A '.' adds no note but still takes up its gap. An 'x' plays the pitch option instead of
        // a note of the scale.
        for (char note : what) {
            if (note != '.')
                score.events.push_back(
                    Note{instrument, start, length, note == 'x' ? line.Option("pitch", 60) : PitchOf(note), volume, pan});
            start += line.Option("gap", 0);
        }
    }
}

}  // namespace

Score ReadEffect(std::string_view description) {
    auto bar = description.find('|');
    Line head(description.substr(0, bar));
    Score score;
    score.seconds = head.NextNumber();
    score.loudness = LoudnessOf(head.Next());
    score.reverb = float(head.NextNumber());
    score.loops = head.Next() == "loop";
    // A sound that loops must not fade, or each round would end in a dip. Others fade out over
    // their last 30 percent.
    if (!score.loops) score.fadeOut = score.seconds * 0.3;
    // After the last '|', next is npos. The count for substr is then huge and gets cut to the rest
    // of the text, and the loop ends.
    while (bar != description.npos) {
        auto next = description.find('|', bar + 1);
        auto step = description.substr(bar + 1, next - bar - 1);
        Line options(step);
        // Repeats the whole step: at=.1 every=.2 times=3 starts it at 0.1, 0.3 and 0.5 seconds.
        for (int i = 0; i < int(options.Option("times", 1)); ++i)
            AddStep(score, step, options.Option("at", 0) + i * options.Option("every", 0));
        bar = next;
    }
    return score;
}

}  // namespace rt::sounds
