// All that talks to OpenGL. Every texture is an array of layers, so that one shader draws from any of them.
// Colours are stored multiplied by their alpha.
#pragma once
#include <cstdint>
#include <span>
#include "runtime/base/math.h"
#include "runtime/draw/quad.h"

namespace rt::gl {

bool Ready();
// Another one means another context: what the last one held is gone.
int Context();

unsigned MakeTexture(int width, int height, int layers, bool smaller);  // smaller: with copies for drawing it small
void FreeTexture(unsigned texture, int context);                        // from any thread
struct Area {
    int x, y, width, height, layer = 0;
};
void Write(unsigned texture, Area to, const std::uint8_t* pixels);
void MakeSmaller(unsigned texture);
void Read(unsigned texture, Area from, std::uint8_t* pixels);
void CopyLayers(unsigned from, unsigned to, int width, int height, int layers);

struct Call {
    unsigned texture;
    std::size_t first, end;
};
// Into the texture, or onto the window if it is 0.
void Draw(unsigned target, int width, int height, Color background, std::span<const Quad> quads, std::span<const Call> calls);

}  // namespace rt::gl
