// The appearance of a placeholder hero.
#pragma once
#include "placeholders/images/palette.h"

namespace rt {

class Painter;

struct Person {
    explicit Person(const Seed& seed);
    Color hair, cloth, skin, eyes;
    bool longHair;
    int fringe;
};

void PaintBust(Painter& painter, Rect to, const Person& who, Color tint);

}  // namespace rt
