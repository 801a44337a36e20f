// Every object is on one of 32 layers, by number; cameras and rays choose among them by a mask of bits.
#pragma once
#include <array>
#include <string_view>

namespace rt {

// The game names the others.
inline std::array<std::string_view, 32> layerNames = {"Default", "", "Ignore Raycast", "", "", "UI"};

constexpr int LayerOf(std::string_view name, const std::array<std::string_view, 32>& names = layerNames) {
    for (int i = 0; i < 32; ++i)
        if (names[std::size_t(i)] == name) return i;
    return -1;
}

}  // namespace rt
