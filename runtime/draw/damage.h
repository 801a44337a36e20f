// Finds the parts of an image that differ from the previous one, so that only they need to be rendered.
#pragma once
#include <cstdint>
#include <initializer_list>
#include <span>
#include <vector>
#include "runtime/draw/quad.h"

namespace rt {

class Damage {
public:
    // Starts the description of the next image, which replaces the previous one in `target`; a new target has other contents.
    // `base` identifies what the quads are drawn over.
    void Begin(int width, int height, std::uint64_t target, std::initializer_list<std::uint64_t> base);
    // In drawing order. `texture` identifies the contents of the texture that the quad samples.
    void Add(const Quad& quad, std::uint64_t texture, bool isTextureOpaque);
    // Compares the image with the previous one. The parts are few and may overlap.
    std::span<const PixelBox> FindParts();

private:
    void AddRun(const PixelBox& run);  // of changed tiles in a row
    void JoinParts();
    PixelBox BoxOf(int column, int row) const;  // of a tile

    static constexpr int tileSize = 64;          // pixels
    std::vector<std::uint64_t> tiles, previous;  // a hash of what each tile shows, in rows
    std::vector<PixelBox> parts;
    std::uint64_t origin = 0;  // the hash of a tile that shows nothing
    int width = 0, height = 0, columns = 0;
};

}  // namespace rt
