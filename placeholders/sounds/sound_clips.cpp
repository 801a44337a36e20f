// Sounds without a file are synthesized from their descriptions when they are first heard.
#include "placeholders/sounds/descriptions.h"
#include "runtime/base/log.h"
#include "runtime/base/static_reset.h"
#include "runtime/content/placeholder_labels.h"
#include "runtime/content/record.h"
#include "runtime/media/clip.h"

namespace rt::sounds {
namespace {

// Stands in for a sound that has no usable description. It is read outside the try block of
// ScoreOf, so it must stay valid.
constexpr std::string_view anyEffect = ".5 touch .2 | bell 5 .2 .4";

// A file that is not found gives an empty map instead of an error.
struct Library {
    Descriptions effects = Read("sounds/effects"), music = Read("sounds/music");

private:
    static Descriptions Read(const std::string& address) {
        auto file = GetBuiltIn<TextAsset>(address);
        return ReadDescriptions(file ? file->text : "");
    }
};
// Filled on first use and emptied by the reset, after which the files are read anew. References
// from GetLibrary do not survive the reset.
std::optional<Library> loadedLibrary;
const StaticReset resetLibrary(Lifetime::Run, [] { loadedLibrary.reset(); });

const Library& GetLibrary() {
    if (!loadedLibrary) loadedLibrary.emplace();
    return *loadedLibrary;
}

// Looks in the music first, so an address described in both files is a tune. Mistakes and missing
// descriptions are logged, and the caller still gets a playable score.
Score ScoreOf(const std::string& address) {
    auto& library = GetLibrary();
    try {
        if (auto* tune = FindDescription(library.music, address)) return ReadTune(*tune, library.music);
        if (auto* effect = FindDescription(library.effects, address)) return ReadEffect(*effect);
        // Without any effects there is nothing to compare with, so a missing description is not
        // reported.
        if (!library.effects.empty()) LogError(address + " has neither a file nor a description in content/sounds");
    } catch (const std::exception& e) { LogError(address + ": " + e.what()); }
    return ReadEffect(anyEffect);
}

// The description is parsed before the clip is made, so its length is known at once. The costly
// rendering waits until Read, and each call of Read repeats it.
class SynthesizedClip : public Clip {
public:
    // The length comes from the member, because played has been moved from by then.
    explicit SynthesizedClip(Score played) : score(std::move(played)) { seconds = score.seconds; }
    Samples Read() const override { return {Render(score), 2, sampleRate}; }

private:
    const Score score;
};

Shared<Content> MakeClip(const std::string& address, const Type*) {
    // This has to come before ScoreOf, which would log an error and return the substitute sound.
    if (address.starts_with("vo_")) return nullptr;  // voices need real files
    return MakeShared<SynthesizedClip>(ScoreOf(address));
}

// A pattern describes the sounds of single units, which a battle loads by address.
std::vector<std::string> Labelled(std::string_view label) {
    std::vector<std::string> addresses;
    for (auto& [address, description] : GetLibrary().effects)
        if (address.find('*') == address.npos && HasLabel(address, label)) addresses.push_back(address);
    return addresses;
}
std::vector<std::string> CommonEffects() { return Labelled("sfx_common"); }
std::vector<std::string> BattleEffects() { return Labelled("sfx_battle"); }

// Each registration runs if the one before it returned true. The pattern "*" takes in every
// address, which is why MakeClip has to turn voices away itself.
[[maybe_unused]] const bool soundsAdded = AddPlaceholders(Clip::rtContent, "*", MakeClip) &&
                                          AddPlaceholderLabel(Clip::rtContent, "sfx_common", CommonEffects) &&
                                          AddPlaceholderLabel(Clip::rtContent, "sfx_battle", BattleEffects);

}  // namespace
}  // namespace rt::sounds
