// What shows where a film is missing.
#pragma once
#include <string>

namespace rt {

class Texture;

// Lights that wander through the dusk, each film in its own way. Good for any moment.
void PaintStandInFilm(Texture& to, const std::string& address, double at);

}  // namespace rt
