/*
 * Divides the image into tiles of 64 pixels, mixes into a tile's hash what is drawn over it, and
 * reports where the hashes differ from those of the previous image. Begin comes first, then
 * AddMoving and Add in drawing order, since a covering quad discards what the tile held before.
 * FindParts comes last, and its span is valid until its next call clears `parts`.
 */
#include "runtime/draw/damage.h"

#include <algorithm>
#include <numeric>

namespace rt {
namespace {

PixelBox Join(const PixelBox& a, const PixelBox& b) {
    return {std::min(a.left, b.left), std::min(a.bottom, b.bottom), std::max(a.right, b.right), std::max(a.top, b.top)};
}

}  // namespace

void Damage::Begin(int w, int h, std::uint64_t base) {
    std::swap(tiles, previous);
    width = w;
    height = h;
    // Rounds up: a width of 1000 gives 16 columns, the last one 40 pixels wide.
    columns = (width + tileSize - 1) / tileSize;
    int rows = (height + tileSize - 1) / tileSize;
    tiles.assign(std::size_t(columns * rows), base);
}

template <class F> void Damage::ForTiles(const PixelBox& box, F change) {
    int left = std::max(box.left, 0) / tileSize, right = std::min(box.right, width), top = std::min(box.top, height);
    for (int y = std::max(box.bottom, 0) / tileSize; y * tileSize < top; ++y)
        for (int x = left; x * tileSize < right; ++x) change(tiles[std::size_t(y * columns + x)], BoxOf(x, y));
}

void Damage::AddMoving(const PixelBox& box) {
    ++movements;
    // The count is not reset between images, so the same box gives another hash in the next image.
    ForTiles(box, [&](std::uint64_t& tile, const PixelBox&) { tile = MixHash(tile, movements); });
}

void Damage::Add(const QuadLook& quad) {
    ForTiles(quad.bounds,
             [&](std::uint64_t& tile, const PixelBox& box) { tile = MixHash(quad.cover.Contains(box) ? 0 : tile, quad.hash); });
}

PixelBox Damage::BoxOf(int x, int y) const {
    return {x * tileSize, y * tileSize, std::min((x + 1) * tileSize, width), std::min((y + 1) * tileSize, height)};
}

std::span<const PixelBox> Damage::FindParts() {
    // Before the first image there are no hashes; zeros fill in so that the comparison stays in
    // range.
    previous.resize(tiles.size());
    parts.clear();
    for (std::size_t row = 0; row < tiles.size(); row += std::size_t(columns))
        for (std::size_t end = 0, first = 0; first < std::size_t(columns); first = end + 1) {
            for (end = first; end < std::size_t(columns) && tiles[row + end] != previous[row + end];) ++end;
            int y = int(row) / columns * tileSize;
            if (end > first)
                AddRun({int(first) * tileSize, y, std::min(int(end) * tileSize, width), std::min(y + tileSize, height)});
        }
    JoinParts();
    return parts;
}

void Damage::AddRun(const PixelBox& run) {
    auto isBelow = [&](const PixelBox& part) {
        // Rows come from the bottom up, so an equally wide run extends the part that ends where it
        // starts.
        return part.left == run.left && part.right == run.right && part.top == run.bottom;
    };
    auto below = std::ranges::find_if(parts, isBelow);
    if (below == parts.end()) parts.push_back(run);
    else below->top = run.top;
}

// Joins parts for as long as that saves time: each part has a cost of its own.
void Damage::JoinParts() {
    constexpr int costOfPart = 4 * tileSize * tileSize;  // in pixels
    constexpr std::size_t most = 64;
    if (parts.size() > most) parts = {std::accumulate(parts.begin(), parts.end(), parts[0], Join)};
    for (;;) {
        int leastWaste = costOfPart;
        std::size_t a = 0, b = 0;
        for (std::size_t i = 0; i < parts.size(); ++i)
            for (std::size_t k = i + 1; k < parts.size(); ++k) {
                // Two tiles that touch at a corner waste 128 * 128 - 2 * 4096 = 8192 pixels, less
                // than the 16384 of a part, so they are joined.
                int waste = Join(parts[i], parts[k]).Area() - parts[i].Area() - parts[k].Area();
                if (waste >= leastWaste) continue;
                leastWaste = waste;
                a = i;
                b = k;
            }
        if (a == b) return;
        parts[a] = Join(parts[a], parts[b]);
        parts.erase(parts.begin() + std::ptrdiff_t(b));
    }
}

}  // namespace rt
