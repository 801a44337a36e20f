// Every object is on one of 32 layers, by number; cameras and rays choose among them by a mask of bits.
#pragma once
#include <algorithm>
#include <array>
#include <string_view>

namespace rt {

// The game names those that it uses beside these.
inline std::array<std::string_view, 32> layerNames = {"Default", "", "Ignore Raycast", "", "", "UI"};

// The layer's number, -1 if none has this name.
inline int LayerOf(std::string_view name) {
    auto found = std::ranges::find(layerNames, name);
    return found == layerNames.end() ? -1 : int(found - layerNames.begin());
}

}  // namespace rt
