// Images of units, rendered from their figures: card portraits, avatars, skill images and full illustrations.
#pragma once
#include "placeholders/figures/appearance.h"
#include "runtime/draw/sprite.h"

namespace rt::models {

// A card has a transparent background, an avatar a colored one. An illustration is the whole figure, idling.
enum class PortraitKind { Card, Avatar, Skill, Illustration };

SpritePtr MakePortrait(const Appearance& appearance, PortraitKind kind);
// Null if the address belongs to no unit.
SpritePtr FindPortrait(const std::string& address);

}  // namespace rt::models
