// Every object is on one of 32 layers. Cameras and physics queries select layers with a bit mask.
#pragma once
#include <algorithm>
#include <array>
#include <string_view>

namespace rt {

// The game adds the names of its own layers.
inline std::array<std::string_view, 32> layerNames = {"Default", "", "Ignore Raycast", "", "", "UI"};

// Returns -1 for an unknown name.
inline int LayerOf(std::string_view name) {
    auto found = std::ranges::find(layerNames, name);
    return found == layerNames.end() ? -1 : int(found - layerNames.begin());
}

}  // namespace rt
