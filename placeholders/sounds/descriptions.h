// Sounds described by lines of text. content/sounds/effects.txt and music.txt explain their formats at the top.
#pragma once
#include <functional>
#include <map>
#include <string>
#include "placeholders/sounds/synth.h"

namespace rt::sounds {

// By address. Indented lines continue a description.
using Descriptions = std::map<std::string, std::string, std::less<>>;
Descriptions ReadDescriptions(std::string_view text);

// The description of this address, or of the longest pattern that matches it, such as "sfx_*_ult_0". Null if there is none.
const std::string* FindDescription(const Descriptions& all, std::string_view address);

// Both throw if the description has a mistake. A tune may refer to others.
Score ReadEffect(std::string_view description);
Score ReadTune(std::string_view description, const Descriptions& all);

}  // namespace rt::sounds
