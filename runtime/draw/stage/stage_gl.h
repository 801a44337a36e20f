// The GL objects of the 3D renderer: programs, mesh buffers and render targets. All are created on first use and recreated
// after the context has changed.
#pragma once
#include <cstdint>
#include <span>
#include "runtime/base/math.h"
#include "runtime/forward.h"

namespace rt::stage {

enum class Shader { Mesh, Quad, Sky, Edge, Filter };
// Bits that select a variant of a shader.
namespace variant {
enum : unsigned { Scenery = 1, Toon = 2, Outline = 4, Flat = 8, Shadows = 16, Skinned = 32, Textured = 64, Dissolve = 128 };
}
enum TextureUnit { ImageUnit, SurfaceUnit, ShadowUnit };

struct Program {
    unsigned name = 0;
    std::uint64_t pass = 0;  // the pass whose camera and light are in its uniforms
    int view, sunView, eye, toSun, sun, shade, zenith, horizon, fogColor, range, vignette, outline;
    int bones, tint, rim, state;
};
Program& UseProgram(Shader shader, unsigned variant = 0);

void BindMesh(const Mesh& mesh);          // its index buffer holds the triangles, then the decals
void ReleaseMesh(std::uint64_t version);  // thread-safe
void BindTexture(TextureUnit unit, unsigned texture);
unsigned ShapeTexture();  // one layer per EffectShape

struct QuadInstance {
    Vector3 center;
    float cover;
    Vector3 right;
    float layer;
    Vector3 up;
    float unused;
    Color color;
    Rect area;
};
void DrawQuadInstances(std::span<const QuadInstance> quads);
void DrawFullScreen();

struct Target {
    unsigned framebuffer = 0, texture = 0, renderbuffers[2] = {};
};

// The intermediate images for one output size.
struct Targets {
    static Targets& For(int width, int height);
    // For a single image, which may be rendered into a part of a larger target. Then only Multisampled() is available.
    static Targets& ForStill(int width, int height);
    const Target& Plain() { return Get(plain, 0); }
    const Target& Spare() { return Get(spare, 0); }
    const Target& Backdrop() { return Get(backdrop, 0); }
    const Target& Multisampled() { return Get(multisampled, 4); }
    static void ReserveStill(int width, int height);  // also for smaller images
    // After the window has been resized: it and the images in it will need others.
    static void FreeAll();

    int width, height;
    std::uint64_t lastUse = 0;
    // Hashes of what the cached images show, and of the previous frame's scenery.
    std::uint64_t backdropKey = 0, previousKey = 0;
    std::uint64_t stillKey = 0;  // identifies the views if the backdrop is their whole image
    int restingFrames = 0;
    Target plain, spare, backdrop, multisampled;

private:
    const Target& Get(Target& target, int samples);
    void Free();
};

struct ShadowMap {
    static constexpr int size = 2048;
    Target target;
    std::uint64_t key = 0;  // a hash of what it shows
};
// Shared by all sizes. Single images have one of their own, so that they leave that of the window alone.
ShadowMap& SharedShadowMap(bool ofWindow);

bool IsSoftwareGl();

}  // namespace rt::stage
