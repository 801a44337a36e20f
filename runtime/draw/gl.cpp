/*
 * Renders batches of quads with OpenGL ES 3 and manages the textures that they use. StartDrawing
 * adopts or creates a context, which the functions that call GL need, and builds a program per
 * Variant. Draw uploads the quads once and splits each call into runs, which FindRun gives the
 * cheapest program that can render them. Textures passed to FreeTexture wait in `dropped`, where
 * MakeTexture looks for one of equal Storage; BindTarget deletes what exceeds the limit.
 * `contents` numbers the writes, so that a caller can tell whether a texture has changed.
 */
#include "runtime/draw/gl.h"

#include "runtime/base/log.h"
#include "runtime/draw/device.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <cstddef>
#include <cstdlib>
#include <mutex>
#include <unordered_map>

namespace rt {
namespace {

constexpr const char* vertexCode = R"(#version 300 es
layout(location = 0) in vec4 place;
layout(location = 1) in vec4 directions;
layout(location = 2) in vec3 lengths;
layout(location = 3) in vec2 kindAndLayer;
layout(location = 4) in vec4 top;
layout(location = 5) in vec4 bottom;
layout(location = 6) in vec4 edge;
layout(location = 7) in vec4 part;
layout(location = 8) in vec4 clip;
uniform vec2 view;  // with a negative height, the image is upside down
out vec2 local;
out vec2 spot;
out vec4 color;
flat out vec4 rim;
flat out vec4 form;     // radius, border, softness, kind
flat out vec3 halfSize;  // and the layer
flat out vec4 bounds;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.;
    form = vec4(kindAndLayer.x == 3. ? vec3(lengths.x / 16., lengths.yz / 65535.) : lengths / 16., kindAndLayer.x);
    halfSize = vec3(place.zw, kindAndLayer.y);
    bool upright = directions.y == 0. && directions.z == 0.;
    float more = kindAndLayer.x == 2. ? 0. : kindAndLayer.x == 3. ? (upright ? 0. : .75) : form.z + .75;
    local = corner * (place.zw + more);
    vec2 at = place.xy + directions.xy * local.x + directions.zw * local.y;
    bounds = vec4(-1e6, -1e6, 1e6, 1e6);
    if (upright) {  // clip the geometry; rotated quads are clipped per fragment
        at = clamp(at, clip.xy, clip.zw);
        local = (at - place.xy) / vec2(directions.x, directions.w);
    } else {
        bounds = view.y > 0. ? clip : vec4(clip.x, -view.y - clip.w, clip.z, -view.y - clip.y);
    }
    vec2 share = local / max(place.zw * 2., vec2(.001)) + .5;
    spot = mix(part.xy, part.zw, share);
    color = kindAndLayer.x == 3. ? top : mix(bottom, top, clamp(share.y, 0., 1.));
    rim = kindAndLayer.x == 3. ? bottom : edge;
    gl_Position = vec4((at / abs(view) * 2. - 1.) * sign(view), 0., 1.);
})";

// Software GL runs both sides of every branch. So large quads of the most common kinds have a variant that renders nothing else.
enum class Variant { AllKinds, Plain, Shapes, Images };
// Indexed by Variant, so both must keep the same order. BuildProgram puts the macro after the
// #version line, which GLSL requires to come first.
constexpr const char* variantMacros[] = {"", "#define PLAIN\n", "#define SHAPES\n", "#define IMAGES\n"};

// Writes premultiplied colors, as the blending in Draw expects. `outside` is negative within a
// shape, and a sharp shape covers .5 - outside, so an edge through a pixel's center covers half of
// it. A border of 2 pixels turns from `color` to `rim` around outside = -2. For kind 3, form.z is
// where a sector starts and form.y its share of the turn: 0 and .25 show the quarter from the top
// to the right, while a share of 0 shows the whole image. PLAIN and IMAGES lack the clip test, so
// they suit only upright quads.
constexpr const char* pixelCode = R"(precision highp float;
precision highp sampler2DArray;
in vec2 local;
in vec2 spot;
in vec4 color;
flat in vec4 rim;
flat in vec4 form;
flat in vec3 halfSize;
flat in vec4 bounds;
uniform sampler2DArray images;
out vec4 result;

bool isClipped() { return any(lessThan(gl_FragCoord.xy, bounds.xy)) || any(greaterThan(gl_FragCoord.xy, bounds.zw)); }

float distanceToBox() {
    vec2 q = abs(local) - halfSize.xy + form.x;
    return min(max(q.x, q.y), 0.) + length(max(q, 0.)) - form.x;
}

// Dithers by half a step: removes banding and leaves flat colors unchanged.
vec4 dithered(vec4 c, float cover) {
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(.06711056, .00583715)))) - .5;
    return vec4(c.rgb + noise * .9 / 255., 1.) * (c.a * cover);
}

vec4 shape(float outside) {
    float cover = form.z > 0. ? 1. - smoothstep(-form.z, form.z, outside) : clamp(.5 - outside, 0., 1.);
    return dithered(form.y > 0. ? mix(color, rim, clamp(outside + form.y + .5, 0., 1.)) : color, cover);
}

vec4 image(float cover) {
    vec4 c = texture(images, vec3(spot, halfSize.z), -.5);  // sharp until half its size, as in the atlas
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(.299, .587, .114))), rim.r);
    return c * vec4(color.rgb, 1.) * (color.a * cover);
}

#if defined(PLAIN)
void main() {
    vec2 q = abs(local) - halfSize.xy;
    result = dithered(color, clamp(.5 - max(q.x, q.y), 0., 1.));
}
#elif defined(SHAPES)
void main() {
    if (isClipped()) discard;
    result = shape(distanceToBox());
}
#elif defined(IMAGES)
void main() { result = image(1.); }
#else
void main() {
    if (isClipped()) discard;
    if (form.w == 2.) {
        result = vec4(color.rgb, 1.) * (color.a * texture(images, vec3(spot, halfSize.z)).a);
        return;
    }
    float outside;  // signed distance in pixels
    if (form.w == 1.) {
        float squash = halfSize.x * .8660254 / halfSize.y;
        vec2 p = abs(vec2(local.x, local.y * squash));
        outside = max(dot(p, vec2(.8660254, .5)), p.y) - halfSize.x * .8660254;
    } else {
        outside = distanceToBox();
    }
    if (form.w == 3.) {
        float cover = clamp(.5 - outside, 0., 1.);
        if (form.y > 0.) {  // a sector, clockwise
            float turn = fract(atan(local.x, local.y) / 6.2831853 - form.z), around = 6.2831853 * length(local);
            cover *= clamp((form.y - turn) * around + .5, 0., 1.);
        }
        result = image(cover);
        return;
    }
    result = shape(outside);
}
#endif
)";

// Number of the present context, raised whenever StartDrawing builds its objects anew. FreeTexture
// uses it to ignore textures of an earlier one, whose names may mean something else now.
int context = 0;
SDL_GLContext current = nullptr;
bool ready = false, own = false;
struct Program {
    GLuint name;
    GLint view;
} programs[std::size(variantMacros)];
GLuint quadArray, quadBuffer, frame, source;  // the last two are framebuffers

struct Contents {
    std::uint64_t number = 0;
    bool isOpaque = false;
};
std::unordered_map<GLuint, Contents> contents;  // by texture
std::uint64_t writes = 0;

struct Storage {
    int width, height, layers;
    bool mipmaps, isWindowImage = false;
    // Counts level 0 only, at four bytes per pixel; mipmaps add about a third.
    std::size_t Bytes() const { return std::size_t(width) * std::size_t(height) * std::size_t(layers) * 4; }
    friend bool operator==(const Storage&, const Storage&) = default;
};
std::unordered_map<GLuint, Storage> storages;  // by texture

std::mutex droppedLock;
std::vector<GLuint> dropped;  // unused textures, the latest last

GLuint Compile(GLenum kind, const char* code) {
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &code, nullptr);
    glCompileShader(shader);
    GLint good;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char reason[1000];
        glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        throw std::runtime_error(reason);
    }
    return shader;
}

void BuildProgram() {
    for (std::size_t i = 0; i < std::size(programs); ++i) {
        GLuint name = gl::LinkProgram(vertexCode, (std::string("#version 300 es\n") + variantMacros[i] + pixelCode).c_str());
        programs[i] = {name, glGetUniformLocation(name, "view")};
    }
    glGenVertexArrays(1, &quadArray);
    glBindVertexArray(quadArray);
    glGenBuffers(1, &quadBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, quadBuffer);
    glGenFramebuffers(1, &frame);
    glGenFramebuffers(1, &source);
}

// Points the attributes at quad `first`, since ES 3 has no base instance.
void PointTo(std::size_t first) {
    // The position in this list is the attribute's location in vertexCode, so the two must change
    // together. Normalized signed values arrive as -1 to 1, unsigned ones as 0 to 1.
    struct {
        int count;
        GLenum type;
        bool normalized;
        std::size_t offset;
    } attributes[] = {{4, GL_FLOAT, false, offsetof(Quad, x)},
                      {4, GL_SHORT, true, offsetof(Quad, right)},
                      {3, GL_UNSIGNED_SHORT, false, offsetof(Quad, radius)},
                      {2, GL_UNSIGNED_BYTE, false, offsetof(Quad, kind)},
                      {4, GL_UNSIGNED_BYTE, true, offsetof(Quad, top)},
                      {4, GL_UNSIGNED_BYTE, true, offsetof(Quad, bottom)},
                      {4, GL_UNSIGNED_BYTE, true, offsetof(Quad, edge)},
                      {4, GL_UNSIGNED_SHORT, true, offsetof(Quad, part)},
                      {4, GL_SHORT, false, offsetof(Quad, clip)}};
    GLuint i = 0;
    for (auto& a : attributes) {
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i, a.count, a.type, a.normalized, sizeof(Quad),
                              reinterpret_cast<const void*>(first * sizeof(Quad) + a.offset));
        // Moves on once per quad, not per corner.
        glVertexAttribDivisor(i++, 1);
    }
}

// The variant with the least work that can render the quad.
Variant VariantFor(const Quad& q) {
    bool upright = !q.right[1] && !q.up[0];
    // A rotated rectangle needs Shapes, since Plain does not test the clip.
    if (q.kind == Quad::Shape) return !upright || q.radius || q.border || q.softness ? Variant::Shapes : Variant::Plain;
    return q.kind == Quad::Image && upright && !q.radius && !q.border ? Variant::Images : Variant::AllKinds;
}

bool IsLarge(const Quad& q) {
    constexpr float leastArea = 10'000;  // below that, another draw call costs more than it saves
    // Counts what the clip can leave: a quad of 200x200 in a clip of 100x50 has 5000 and is not
    // large.
    return std::min(q.halfWidth * 2, float(q.clip[2] - q.clip[0])) * std::min(q.halfHeight * 2, float(q.clip[3] - q.clip[1])) >
           leastArea;
}

struct Run {
    Variant variant;
    std::size_t end;
};

// The quads from `first` that are rendered by one draw call.
Run FindRun(std::span<const Quad> quads, std::size_t first) {
    Variant variant = IsLarge(quads[first]) ? VariantFor(quads[first]) : Variant::AllKinds;
    std::size_t end = first + 1;
    for (; end < quads.size(); ++end) {
        Variant own = VariantFor(quads[end]);
        // A run of AllKinds takes in small quads of any kind and ends at a large one that has a
        // cheaper variant. A run of another variant takes only quads of that variant, small ones
        // too. Quads are not reordered, as they blend over each other.
        if (own != variant && (variant != Variant::AllKinds || (own != Variant::AllKinds && IsLarge(quads[end])))) break;
    }
    return {variant, end};
}

SDL_GLContext offscreenContext = nullptr;  // outlives StopDrawing, and is reused by the next start

bool MakeOwnContext() {
    // The last argument keeps a value that is already set.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    // A context needs a window, but this one stays hidden. Creating the context also makes it
    // current, which StartDrawing relies on.
    auto* window = SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    offscreenContext = window ? SDL_GL_CreateContext(window) : nullptr;
    return offscreenContext;
}

// Keeps the latest large ones: software GL takes up to 30 ms to allocate a full-screen image.
void FreeDropped(std::size_t keptBytes = 24 << 20) {
    constexpr std::size_t large = 1 << 20;
    std::lock_guard lock(droppedLock);
    // Goes from the latest to the oldest, so that erasing does not shift what is still to be
    // visited. Of full-screen images of 1920x1080, with 8,294,400 bytes each, three fit in the
    // default limit and older ones are deleted.
    for (auto i = dropped.size(); i-- > 0;) {
        auto bytes = storages[dropped[i]].Bytes();
        if (bytes >= large && bytes <= keptBytes) {
            keptBytes -= bytes;
        } else {
            glDeleteTextures(1, &dropped[i]);
            dropped.erase(dropped.begin() + std::ptrdiff_t(i));
        }
    }
}

// Returns 0 if none fits.
GLuint ReuseDropped(const Storage& wanted) {
    std::lock_guard lock(droppedLock);
    auto found = std::ranges::find_if(dropped, [&](GLuint texture) { return storages[texture] == wanted; });
    if (found == dropped.end()) return 0;
    GLuint texture = *found;
    dropped.erase(found);
    return texture;
}

// Replaces the whole entry and so also clears isOpaque: SetOpaque must come after the write.
// Numbers start at 1, which leaves 0 for a texture not yet written.
void NoteWrite(GLuint texture) { contents[texture] = {++writes}; }

// Window images are upside down.
bool IsWindowImage(GLuint texture) { return texture && storages[texture].isWindowImage; }

void Attach(GLenum target, GLuint texture, int layer = 0) {
    // A window image is a plain 2D texture and the others are arrays, so they are attached by
    // different calls.
    if (IsWindowImage(texture)) glFramebufferTexture2D(target, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    else glFramebufferTextureLayer(target, GL_COLOR_ATTACHMENT0, texture, 0, layer);
}

void Target(GLuint texture, int layer) {
    // Binds for both reading and drawing; Read and CopyLayers rely on the former. Texture 0 stands
    // for the window.
    glBindFramebuffer(GL_FRAMEBUFFER, texture ? frame : 0);
    if (texture) Attach(GL_FRAMEBUFFER, texture, layer);
}

}  // namespace

bool StartDrawing() {
    // A repeated call in the same context does nothing.
    if (ready && SDL_GL_GetCurrentContext() == current) return true;
    ready = false;  // the previous context's objects are gone
    try {
        if (!SDL_GL_GetCurrentContext() && !MakeOwnContext()) throw std::runtime_error(SDL_GetError());
        own = SDL_GL_GetCurrentContext() == offscreenContext;
        BuildProgram();
    } catch (const std::runtime_error& e) {
        LogError(std::string("Nothing can be drawn: ") + e.what());
        return false;
    }
    current = SDL_GL_GetCurrentContext();
    std::lock_guard lock(droppedLock);
    // These names belonged to the previous context and must not be deleted or reused in this one.
    dropped.clear();
    ++context;
    return ready = true;
}

void StopDrawing() {
    if (!std::exchange(ready, false)) return;
    // Calls GL, as do the lines below, so the context must still be current.
    FreeDropped(0);
    for (auto& program : programs) glDeleteProgram(program.name);
    glDeleteBuffers(1, &quadBuffer);
    glDeleteVertexArrays(1, &quadArray);
    glDeleteFramebuffers(1, &frame);
    glDeleteFramebuffers(1, &source);
}

bool CanDraw() { return ready; }
static bool isWindowVisible = true;
void SetWindowVisible(bool visible) { isWindowVisible = visible; }
bool DrawsOnWindow() { return isWindowVisible && ready && !own; }

namespace gl {

bool Ready() { return ready; }
int Context() { return context; }

unsigned MakeTexture(int width, int height, int layers, bool mipmaps) {
    Storage storage{width, height, layers, mipmaps};
    // A reused texture still has its old pixels, so the caller must fill or clear it.
    if (GLuint texture = ReuseDropped(storage)) return texture;
    GLuint texture;
    glGenTextures(1, &texture);
    storages[texture] = storage;
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    // Halves the longer side until nothing is left: 1920 gives 11 levels, from 1920 down to 1.
    int levels = 1;
    if (mipmaps)
        while (std::max(width, height) >> levels) ++levels;
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, width, height, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, mipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

unsigned MakeWindowImage(int width, int height) {
    Storage storage{width, height, 1, false, true};
    if (GLuint texture = ReuseDropped(storage)) return texture;
    GLuint texture;
    glGenTextures(1, &texture);
    storages[texture] = storage;
    glBindTexture(GL_TEXTURE_2D, texture);
    constexpr GLenum bgra = 0x80E1;  // of the extension
    GLenum format = SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888") ? bgra : GL_RGBA;
    // ES needs the same value as internal format and as data format here.
    glTexImage2D(GL_TEXTURE_2D, 0, GLint(format), width, height, 0, format, GL_UNSIGNED_BYTE, nullptr);
    return texture;
}

void FreeTexture(unsigned texture, int from) {
    std::lock_guard lock(droppedLock);
    // Makes no GL call: the texture is deleted later by BindTarget or StopDrawing, or reused.
    if (texture && ready && from == context) dropped.push_back(texture);
}

std::uint64_t ContentsOf(unsigned texture) { return contents[texture].number; }
bool IsOpaque(unsigned texture) { return contents[texture].isOpaque; }
void SetOpaque(unsigned texture) { contents[texture].isOpaque = true; }

void Write(unsigned texture, Area to, const std::uint8_t* pixels) {
    NoteWrite(texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    // Only this level is written; the other mipmap levels keep what they had.
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, to.level, to.x, to.y, to.layer, to.width, to.height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels);
}

void Read(unsigned texture, Area from, std::uint8_t* pixels) {
    Target(texture, from.layer);
    glReadPixels(from.x, from.y, from.width, from.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

void CopyLayers(unsigned from, unsigned to, int width, int height, int layers) {
    for (int i = 0; i < layers; ++i) {
        Target(from, i);
        glBindTexture(GL_TEXTURE_2D_ARRAY, to);
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, i, 0, 0, width, height);
    }
}

unsigned LinkProgram(const char* vertexSource, const char* fragmentSource) {
    GLuint linked = glCreateProgram();
    for (auto shader : {Compile(GL_VERTEX_SHADER, vertexSource), Compile(GL_FRAGMENT_SHADER, fragmentSource)}) {
        glAttachShader(linked, shader);
        // The shader stays alive while attached, and goes with the program.
        glDeleteShader(shader);
    }
    glLinkProgram(linked);
    GLint good;
    glGetProgramiv(linked, GL_LINK_STATUS, &good);
    if (good) return linked;
    char reason[1000];
    glGetProgramInfoLog(linked, sizeof reason, nullptr, reason);
    throw std::runtime_error(reason);
}

void BindTarget(unsigned target, int width, int height) {
    FreeDropped();
    if (target) NoteWrite(target);
    Target(target, 0);
    glViewport(0, 0, width, height);
}

void Draw(unsigned target, int width, int height, std::optional<Color> background, std::span<const Quad> quads,
          std::span<const Call> calls, const PixelBox& part) {
    bool isUpsideDown = IsWindowImage(target);
    BindTarget(target, width, height);
    glEnable(GL_SCISSOR_TEST);
    // A window image is flipped: with a height of 720, rows 100 to 150 are at 570 to 620.
    glScissor(part.left, isUpsideDown ? height - part.top : part.bottom, part.right - part.left, part.top - part.bottom);
    if (auto c = background) {
        // Premultiplied like the shaders' output. The clear obeys the scissor, so the rest of the
        // image is kept.
        glClearColor(c->r * c->a, c->g * c->a, c->b * c->a, c->a);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindVertexArray(quadArray);
    glBindBuffer(GL_ARRAY_BUFFER, quadBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(quads.size_bytes()), quads.data(), GL_STREAM_DRAW);
    glActiveTexture(GL_TEXTURE0);
    for (auto& call : calls) {
        glBindTexture(GL_TEXTURE_2D_ARRAY, call.texture);
        for (std::size_t first = call.first; first < call.end;) {
            // The run must end with the call, since the next one may have another texture.
            auto [variant, end] = FindRun(quads.first(call.end), first);
            auto& program = programs[std::size_t(variant)];
            glUseProgram(program.name);
            glUniform2f(program.view, float(width), float(isUpsideDown ? -height : height));
            PointTo(first);
            glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(end - first));
            first = end;
        }
    }
    // Left on, it would also cut later clears and blits.
    glDisable(GL_SCISSOR_TEST);
}

void Copy(unsigned from, unsigned to, int width, int height, const PixelBox& part) {
    BindTarget(to, width, height);
    // After BindTarget, which sets the read framebuffer too and would undo this.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
    Attach(GL_READ_FRAMEBUFFER, from);
    auto row = [&](unsigned image, int y) { return IsWindowImage(image) ? height - y : y; };
    // Where just one of the images is upside down, its rows run the other way and the blit
    // mirrors: at height 720, rows 100 to 150 go to 620 to 570.
    glBlitFramebuffer(part.left, row(from, part.bottom), part.right, row(from, part.top), part.left, row(to, part.bottom),
                      part.right, row(to, part.top), GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace gl
}  // namespace rt
