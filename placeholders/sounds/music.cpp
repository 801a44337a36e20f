/*
 * Turns the description of a tune into a Score. Tune gathers options, chords and parts, following
 * "like" to the tune that is varied; ReadTune derives the meter and the settings of the score from
 * them, and AddPart writes the notes of each part. Pitches are computed from the key, the mode and
 * the chord of the bar, so a variation can change these without new notes. Mistakes are thrown as
 * exceptions.
 */
#include "placeholders/sounds/descriptions.h"
#include "placeholders/sounds/line.h"

namespace rt::sounds {
namespace {

// The values are indices into the steps of ChordHalfTones, so the order must be the same there.
enum Mode { Major, Dorian, Minor };

Mode ModeNamed(std::string_view name) {
    if (name == "major") return Major;
    if (name == "dorian") return Dorian;
    if (name == "minor") return Minor;
    throw std::runtime_error("unknown mode: " + std::string(name));
}

// The pentatonic scale has no semitones, so a melody fits many chords and keeps its shape in every mode.
int MelodyHalfTones(Mode mode, char note) {
    constexpr int major[] = {0, 2, 4, 7, 9}, minor[] = {0, 3, 5, 7, 10};
    // 1 to 5 are the middle octave, a to e the one above and v to z the one below. In major, 'b'
    // gives 2 + 12 = 14 and 'v' gives -12. 'v' is tested first because it also comes after 'a'.
    int octave = note >= 'v' ? -1 : note >= 'a' ? 1 : 0, step = note - (note >= 'v' ? 'v' : note >= 'a' ? 'a' : '1');
    if (step < 0 || step > 4) throw std::runtime_error(std::string("unknown note of a melody: ") + note);
    return (mode == Major ? major : minor)[step] + 12 * octave;
}

// Counts in steps of the scale from the chord's root, where root 0 is the first chord and 'a' is
// the root an octave higher.
int ChordHalfTones(Mode mode, int root, char note) {
    constexpr int steps[3][7] = {{0, 2, 4, 5, 7, 9, 11}, {0, 2, 3, 5, 7, 9, 10}, {0, 2, 3, 5, 7, 8, 10}};
    if (root > 3) root -= 7;  // keeps neighboring chords close
    // The added 7 keeps the degree from being negative for the division, and the -1 below takes
    // that octave away again. The fifth chord has root 4, which becomes -3; its note '1' is degree
    // 4, in major 7 - 12 = -5 half tones.
    int degree = root + (note == 'a' ? 7 : note - '1') + 7;
    if (degree < 0 || degree > 20) throw std::runtime_error(std::string("unknown note of a chord: ") + note);
    return steps[mode][degree % 7] + 12 * (degree / 7 - 1);
}

std::string WithoutSpaces(std::string_view text) {
    std::string kept;
    for (char c : text)
        if (c != ' ') kept += c;
    return kept;
}

const std::string& Referred(const Descriptions& all, std::string_view name) {
    auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error("there is no tune or melody called " + std::string(name));
    return found->second;
}

// A tune's own options come before those of the tune that it varies, so that they are found first.
struct Tune {
    std::string options, chords;
    // Views into the descriptions, which must therefore outlive the Tune.
    std::vector<std::string_view> parts;

    // The first line holds options, and each further line is a part or the chords. Chords are
    // taken from the first tune that has them, so a variation's own win, while the parts of both
    // tunes are played.
    void Add(std::string_view description, const Descriptions& all) {
        auto end = std::min(description.find('\n'), description.size());
        auto own = description.substr(0, end);
        options += " " + std::string(own);
        while (end < description.size()) {
            description.remove_prefix(end + 1);
            end = std::min(description.find('\n'), description.size());
            auto line = description.substr(0, end);
            Line words(line);
            if (words.Next() != "chords") parts.push_back(line);
            else if (chords.empty()) chords = WithoutSpaces(line.substr(line.find("chords") + 6));
        }
        // "like" is looked up in this tune's own line. In the collected options the first "like"
        // would be found again at every level, and the recursion would not end.
        if (auto varied = Line(own).Option("like", ""); !varied.empty()) Add(Referred(all, varied), all);
    }
};

struct Meter {
    int bars, eighths;  // eighth notes in a bar
    double eighth;      // seconds
};

void AddPart(Score& score, const Tune& tune, const Meter& meter, std::string_view text, const Descriptions& all) {
    Line options(tune.options), line(text);
    auto name = line.Next();
    // An option with the name of the instrument replaces it: harp=bell plays the harp's part on a
    // bell, and drum=silent drops the drum's part.
    name = options.Option(name, name);
    if (name == "silent") return;
    auto instrument = InstrumentNamed(name);
    double octave = line.NextNumber();
    auto volume = float(line.NextNumber()), pan = float(line.NextNumber());
    // "from" and "for" count bars, and a part is cut off at the end of the tune.
    int from = int(line.Option("from", 0)), last = std::min(from + int(line.Option("for", meter.bars)), meter.bars);
    auto kind = line.Next();
    std::string notes;
    // Any other kind is the name of a melody in the descriptions, which an option of that name can
    // exchange for another.
    if (kind != "melody" && kind != "chord" && kind != "beat") notes = WithoutSpaces(Referred(all, options.Option(kind, kind)));
    for (auto word = line.Next(); !word.empty() && word.find('=') == word.npos; word = line.Next()) notes += word;
    if (notes.empty()) throw std::runtime_error("a part has no notes: " + std::string(text));

    auto mode = ModeNamed(options.Option("mode", "major"));
    double key = 60 + options.Option("key", 0);
    for (int at = from * meter.eighths; at < last * meter.eighths; ++at) {
        // The notes repeat from the bar where the part starts, not from the start of the tune.
        auto index = std::size_t(at - from * meter.eighths) % notes.size();
        char c = notes[index];
        if (c == '.' || c == '-') continue;
        // Each '-' makes the note before it an eighth longer: "1--." holds 3 eighths and rests for
        // one. A note does not continue into the next repetition.
        std::size_t held = 1;
        while (index + held < notes.size() && notes[index + held] == '-') ++held;
        // Players stress the beat and are never quite exact.
        int inBar = at % meter.eighths, beat = meter.eighths % 3 == 0 ? 3 : 2;
        // With 8 eighths in a bar the first is loudest, then the third, fifth and seventh; with 6
        // the fourth is the one in between.
        float stress = inBar == 0 ? 1 : inBar % beat == 0 ? 0.88f : 0.76f;
        // Up to 16 milliseconds, computed from the position and the instrument instead of at
        // random, so a tune sounds the same each time.
        double late = 0.004 * ((at * 7 + int(instrument) * 3) % 5);
        // Beats ignore the key, so a variation in another key does not retune the drums.
        double pitch = (kind == "beat" ? 60 : key) + 12 * octave;
        if (kind == "chord")
            pitch += ChordHalfTones(mode, tune.chords[std::size_t(at / meter.eighths) % tune.chords.size()] - '1', c);
        else if (kind != "beat") pitch += MelodyHalfTones(mode, c);
        score.events.push_back(
            Note{instrument, at * meter.eighth + late, double(held) * meter.eighth * 0.95, pitch, volume * stress, pan});
    }
}

}  // namespace

Score ReadTune(std::string_view description, const Descriptions& all) {
    Tune tune;
    tune.Add(description, all);
    // AddPart takes the bar's chord modulo the number of chords, which must not be zero.
    if (tune.chords.empty()) tune.chords = "1";
    Line options(tune.options);
    // The tempo counts quarter notes in a minute, so an eighth lasts 60 / tempo / 2 seconds: 0.3
    // at tempo 100.
    Meter meter{int(options.Option("bars", 8)), int(options.Option("eighths", 8)), 30 / options.Option("tempo", 100)};
    double tail = options.Option("tail", 0);
    Score score;
    score.seconds = meter.bars * meter.eighths * meter.eighth + tail;
    // A tail is extra time after the last bar for the sound to die away, so a tune with one ends
    // with a fade and does not loop.
    score.loops = tail == 0;
    score.reverb = float(options.Option("reverb", 0.4));
    score.reverbSeconds = 1.8f;
    score.fadeOut = score.loops ? 0 : 1;
    score.loudness = options.Option("loudness", -23);
    score.loudnessSpan = 10;
    for (auto part : tune.parts) AddPart(score, tune, meter, part, all);
    return score;
}

}  // namespace rt::sounds
