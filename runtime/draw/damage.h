// Finds the parts of an image that differ from the previous one, so that only they need to be rendered.
#pragma once
#include <cstdint>
#include <span>
#include <vector>
#include "runtime/draw/quad.h"

namespace rt {

class Damage {
public:
    // Starts the description of the next image, of the same size. `base` identifies what the quads are drawn over.
    void Begin(int width, int height, std::uint64_t base);
    void AddMoving(const PixelBox& box);  // below the quads, something has changed
    void Add(const QuadLook& quad);       // in drawing order
    // Compares the image with the previous one. The parts are few and may overlap.
    std::span<const PixelBox> FindParts();

private:
    template <class F> void ForTiles(const PixelBox& box, F change);
    void AddRun(const PixelBox& run);  // of changed tiles in a row
    void JoinParts();
    PixelBox BoxOf(int column, int row) const;  // of a tile

    static constexpr int tileSize = 64;          // pixels
    std::vector<std::uint64_t> tiles, previous;  // a hash of what each tile shows, in rows
    std::vector<PixelBox> parts;
    int width = 0, height = 0, columns = 0;
    std::uint64_t movements = 0;
};

}  // namespace rt
