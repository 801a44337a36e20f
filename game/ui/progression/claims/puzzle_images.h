// The images of a window with daily and weekly missions. Each is a banner under puzzle pieces that the chests uncover.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Piece i (from 1) has the address "<banner's address>_<i>".
struct PuzzleImage {
    std::string address;
    Ref<Image> banner;
    std::vector<Ref<Image>> pieces;
};

// Loads all sprites with one request and puts them into the images.
Routine LoadPuzzleImages(PuzzleImage daily, PuzzleImage weekly);

}  // namespace game
