// The OpenGL backend. Every texture is a texture array, so one shader can sample any of them.
// Colors have premultiplied alpha.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include "runtime/base/math.h"
#include "runtime/draw/quad.h"

namespace rt::gl {

bool Ready();
// Changes when the context is replaced, which invalidates all GL objects.
int Context();

// Its contents are undefined.
unsigned MakeTexture(int width, int height, int layers, bool mipmaps);
// An image of the window, to draw into and to copy from. Its rows are stored as in the window's memory, so that software GL
// copies it 50 times as fast as a texture.
unsigned MakeWindowImage(int width, int height);
void FreeTexture(unsigned texture, int context);  // thread-safe
// Identifies the texture's contents: each write results in a new number.
std::uint64_t ContentsOf(unsigned texture);
// Whether its contents are known to have no transparent pixel. A write resets it.
bool IsOpaque(unsigned texture);
void SetOpaque(unsigned texture);
struct Area {
    int x, y, width, height, layer = 0, level = 0;  // level: of the mipmaps
};
void Write(unsigned texture, Area to, const std::uint8_t* pixels);
void Read(unsigned texture, Area from, std::uint8_t* pixels);
void CopyLayers(unsigned from, unsigned to, int width, int height, int layers);

struct Call {
    unsigned texture;
    std::size_t first, end;
};
unsigned LinkProgram(const char* vertexSource, const char* fragmentSource);  // throws the compiler's message
// Directs rendering into the texture, or to the window if `target` is 0.
void BindTarget(unsigned target, int width, int height);
// Without a background, the quads are drawn over the target's contents. Only the part is changed.
void Draw(unsigned target, int width, int height, std::optional<Color> background, std::span<const Quad> quads,
          std::span<const Call> calls, const PixelBox& part);
// Between images of this size; 0 is the window.
void Copy(unsigned from, unsigned to, int width, int height, const PixelBox& part);

}  // namespace rt::gl
