/*
 * Owns the GL objects behind the 3D renderer. Access goes through Current(), which starts over
 * with an empty set when the context id differs, so references must not be kept across such a
 * change. UseProgram and BindMesh look in a cache and build on a miss. Destroyed or edited meshes
 * only queue their id; Targets::For empties that queue and also evicts the image set that was
 * unused for longest.
 */
#include "runtime/draw/stage/stage_gl.h"

#include "runtime/draw/gl.h"
#include "runtime/draw/mipmaps.h"
#include "runtime/draw/stage/effect_quads.h"
#include "runtime/draw/stage/mesh.h"
#include "runtime/draw/stage/stage_shaders.h"

#include <GLES3/gl3.h>
#include <list>
#include <mutex>
#include <numbers>

namespace rt::stage {
namespace {

struct MeshBuffers {
    GLuint array, buffers[2];
};

struct Objects {
    int context = -1;
    bool software = false;
    std::map<std::pair<Shader, unsigned>, Program> programs;
    std::unordered_map<std::uint64_t, MeshBuffers> meshes;  // by version
    // A list, so that references handed out by For survive the insertion or removal of other
    // sizes.
    std::list<Targets> targets;
    ShadowMap shadowMaps[2];
    GLuint quadArray = 0, quadBuffer = 0, emptyArray = 0, shapes = 0;
};

// Leaked: meshes may be destroyed during static destruction.
struct Released {
    std::mutex lock;
    std::vector<std::uint64_t> versions;
}& released = *new Released;

// A smooth step from 0 to 1 that also falls if from > to: Ramp(1, 0, 0.25) has t = 0.75 and gives
// 0.84. The two ends must differ, as their distance is the divisor.
float Ramp(float from, float to, float x) {
    float t = std::clamp((x - from) / (to - from), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

// The coverage of a shape and of its white core, for x and y in [-1, 1].
Vector2 SampleShape(EffectShape shape, float x, float y) {
    constexpr float pi = std::numbers::pi_v<float>;
    float r = std::hypot(x, y), angle = std::atan2(y, x), glow = Ramp(1, 0, r) * Ramp(1, 0, r);
    // Full up to `width` from the line's middle, then fades out over another 0.02.
    auto line = [](float distance, float width) { return Ramp(width + 0.02f, width, std::abs(distance)); };
    switch (shape) {
        case EffectShape::Glow: return {glow, Ramp(0.42f, 0.08f, r)};
        case EffectShape::Disc: return {Ramp(1, 0.6f, r), 0};
        case EffectShape::Star: {
            // The sum of roots makes concave sides: it reaches 1 at (1, 0) on an axis, but already
            // at (0.25, 0.25) on the diagonal.
            float star = Ramp(1, 0.75f, std::sqrt(std::abs(x)) + std::sqrt(std::abs(y)));
            return {std::max(star, glow / 2), star * Ramp(0.7f, 0.1f, r)};
        }
        case EffectShape::Ring:
            return {Ramp(0.98f, 0.92f, r) * (Ramp(0.5f, 0.95f, r) + Ramp(0.82f, 0.87f, r)) / 2, line(r - 0.91f, 0.01f) / 2};
        case EffectShape::Runes: {
            auto square = [&](float turn) {
                // Folds the angle into one quarter turn around the middle of a side, so r * cos is
                // the distance along that side's normal. Sides lie at 0.52 and corners at 0.52 /
                // 0.707, about 0.74, on the inner circle below. Adding 4 pi keeps the argument of
                // fmod positive.
                return line(r * std::cos(std::fmod(angle + turn + 4 * pi, pi / 2) - pi / 4) - 0.52f, 0.008f);
            };
            // The sine has 18 periods around the circle, which gives 18 ticks between the radii
            // 0.81 and 0.87.
            float ticks = std::sin(angle * 18) > 0.2f ? line(r - 0.84f, 0.03f) : 0;
            float runes = std::max({line(r - 0.94f, 0.018f), line(r - 0.74f, 0.008f), square(0), square(pi / 4), ticks});
            return {std::max(runes, 0.3f * Ramp(1, 0.9f, r)), runes * 0.45f};
        }
        // A crescent: the disc minus a soft disc shifted left by 0.26. At y = 0, x = 0.9 is 1.16
        // from the shifted center and stays, while x = 0 is 0.26 from it and vanishes.
        case EffectShape::Slash: return {Ramp(0.98f, 0.94f, r) * Ramp(0.72f, 1, std::hypot(x + 0.26f, y)), Ramp(0.78f, 0.92f, r)};
        case EffectShape::Beam: {
            float beam = Ramp(1, 0, std::abs(x));
            return {beam * Ramp(1, -0.7f, y) * Ramp(-1, -0.9f, y), Ramp(0.6f, 1, beam) * 0.8f};
        }
        case EffectShape::Line: return {Ramp(1, 0.5f, std::abs(x)), Ramp(0.5f, 0, std::abs(x)) * 0.25f};
        case EffectShape::Solid: break;
    }
    return {1, 0};
}

GLuint MakeShapeTexture() {
    // The enum value is the layer index, so a shape with a value above Line has no layer here.
    constexpr int side = 128, count = int(EffectShape::Line) + 1;
    GLuint texture = gl::MakeTexture(side, side, count, true);
    std::vector<std::uint8_t> pixels(side * side * 4);
    // Samples pixel centers: pixel 0 maps to -0.996 and pixel 127 to 0.996.
    auto coordinate = [](std::size_t pixel) { return (float(pixel) + 0.5f) / side * 2 - 1; };
    for (int shape = 0; shape < count; ++shape) {
        for (std::size_t i = 0; i < side * side; ++i) {
            Vector2 sample = SampleShape(EffectShape(shape), coordinate(i % side), coordinate(i / side));
            pixels[i * 4] = std::uint8_t(sample.x * 255);
            pixels[i * 4 + 1] = std::uint8_t(sample.y * 255);
        }
        WriteMipmapped(texture, {0, 0, side, side, shape}, pixels);
    }
    return texture;
}

void SetUpContext(Objects& objects) {
    // Names from the previous context are dropped without deleting them, since the same numbers
    // may mean other objects in the new one.
    objects = {.context = gl::Context()};
    std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    for (auto* name : {"llvmpipe", "softpipe", "SwiftShader"}) objects.software |= renderer.find(name) != renderer.npos;

    glGenVertexArrays(1, &objects.emptyArray);
    glGenVertexArrays(1, &objects.quadArray);
    glBindVertexArray(objects.quadArray);
    glGenBuffers(1, &objects.quadBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, objects.quadBuffer);
    // Cuts QuadInstance into Vector4 attributes, so center and cover arrive together, as do right
    // and layer. `unused` fills up the third. The divisor of 1 advances them once per quad instead
    // of once per corner.
    for (GLuint i = 0; i < sizeof(QuadInstance) / sizeof(Vector4); ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
        glVertexAttribPointer(i, 4, GL_FLOAT, false, sizeof(QuadInstance), reinterpret_cast<void*>(i * sizeof(Vector4)));
    }

    GLuint repeating;  // textures are clamped for the UI, but tile on models
    glGenSamplers(1, &repeating);
    glSamplerParameteri(repeating, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    // A sampler object overrides the parameters of textures bound to its unit. Its wrap mode is
    // GL_REPEAT by default, so only the filter needs setting.
    glBindSampler(SurfaceUnit, repeating);
    objects.shapes = MakeShapeTexture();
}

Objects& Current() {
    static Objects objects;
    if (objects.context != gl::Context()) SetUpContext(objects);
    return objects;
}

Program Link(Shader shader, unsigned variant) {
    constexpr const char* sources[] = {meshGlsl, quadGlsl, skyGlsl, edgeGlsl, filterGlsl};
    // The order must match the bits in `variant`, as that of the sources must match Shader:
    // variant 18 defines TOON (bit 1) and SHADOWS (bit 4).
    constexpr const char* macros[] = {"SCENERY", "TOON", "OUTLINE", "FLAT", "SHADOWS", "SKINNED", "TEXTURED", "DISSOLVE"};
    std::string header = "#version 300 es\n";
    for (std::size_t bit = 0; bit < std::size(macros); ++bit)
        if (variant >> bit & 1) header += std::string("#define ") + macros[bit] + "\n";
    std::string body = std::string(commonGlsl) + sources[int(shader)];
    // One source serves both stages, told apart by VERTEX. The body has to begin with a line break
    // to end that #define, and the header comes first because #version must.
    GLuint name = gl::LinkProgram((header + "#define VERTEX" + body).c_str(), (header + body).c_str());

    auto at = [&](const char* uniform) { return glGetUniformLocation(name, uniform); };
    // Sampler units belong to the program and are set just once, while it is in use. A uniform
    // that a variant lacks has location -1, which GL ignores.
    glUseProgram(name);
    glUniform1i(at("surface"), SurfaceUnit);
    glUniform1i(at("shadowMap"), ShadowUnit);
    // Positional: the order must follow the members of Program, with 0 for `pass`.
    return {name,           0,           at("view"),     at("sunView"), at("eye"),
            at("toSun"),    at("sun"),   at("shade"),    at("zenith"),  at("horizon"),
            at("fogColor"), at("range"), at("vignette"), at("outline"), at("bones"),
            at("tint"),     at("rim"),   at("state")};
}

MeshBuffers Upload(const Mesh& mesh) {
    MeshBuffers made;
    glGenVertexArrays(1, &made.array);
    glBindVertexArray(made.array);
    glGenBuffers(2, made.buffers);
    glBindBuffer(GL_ARRAY_BUFFER, made.buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(std::span(mesh.vertices).size_bytes()), mesh.vertices.data(), GL_STATIC_DRAW);
    // Decals share the vertices, and their indices start at triangles.size().
    auto indices = mesh.triangles;
    indices.insert(indices.end(), mesh.decals.begin(), mesh.decals.end());
    // The vertex array records this binding, so it must be bound at this point. The array buffer
    // is recorded by each glVertexAttribPointer call instead.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, made.buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(std::span(indices).size_bytes()), indices.data(), GL_STATIC_DRAW);
    // The position in this table is the attribute location in the shader. Normal and color read 4
    // bytes to take in shine and glow, which must therefore directly follow them in Vertex.
    // Normalized bytes arrive as fractions, so weight 255 becomes 1, while joint indices keep
    // their values.
    constexpr struct {
        int count;
        GLenum type;
        bool normalized;
        std::size_t offset;
    } attributes[] = {
        {3, GL_FLOAT, false, offsetof(Vertex, position)},       {4, GL_BYTE, true, offsetof(Vertex, normal)},
        {4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color)},   {4, GL_UNSIGNED_BYTE, false, offsetof(Vertex, joints)},
        {4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, weights)}, {2, GL_FLOAT, false, offsetof(Vertex, uv)}};
    for (GLuint i = 0; auto& a : attributes) {
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i++, a.count, a.type, a.normalized, sizeof(Vertex), reinterpret_cast<void*>(a.offset));
    }
    return made;
}

void FreeReleasedMeshes(Objects& objects) {
    std::lock_guard lock(released.lock);
    for (auto version : released.versions)
        if (auto node = objects.meshes.extract(version)) {
            glDeleteVertexArrays(1, &node.mapped().array);
            glDeleteBuffers(2, node.mapped().buffers);
        }
    released.versions.clear();
}

// The size of a multisampled target: an illustration may be slightly higher than the window and still fit into its target.
int Padded(int size) { return (size + 63) / 64 * 64; }

}  // namespace

bool IsSoftwareGl() { return Current().software; }

Program& UseProgram(Shader shader, unsigned variant) {
    auto& program = Current().programs[{shader, variant}];
    // Name 0 marks an entry that the lookup has just created. Map entries do not move, so the
    // returned reference survives later insertions.
    if (!program.name) program = Link(shader, variant);
    glUseProgram(program.name);
    return program;
}

void BindMesh(const Mesh& mesh) {
    // An edited mesh has a new id and so misses the cache, which uploads it again.
    auto [entry, isNew] = Current().meshes.try_emplace(mesh.Version());
    if (isNew) entry->second = Upload(mesh);
    glBindVertexArray(entry->second.array);
}

// Only queues the id, because a mesh may be destroyed on a thread without a GL context.
void ReleaseMesh(std::uint64_t version) {
    std::lock_guard lock(released.lock);
    released.versions.push_back(version);
}

void BindTexture(TextureUnit unit, unsigned texture) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(unit == ShadowUnit ? GL_TEXTURE_2D : GL_TEXTURE_2D_ARRAY, texture);
    // Unit 0 is made active again, so that a plain glBindTexture elsewhere does not replace the
    // surface or shadow texture.
    glActiveTexture(GL_TEXTURE0);
}

unsigned ShapeTexture() { return Current().shapes; }

void DrawQuadInstances(std::span<const QuadInstance> quads) {
    glBindVertexArray(Current().quadArray);
    glBindBuffer(GL_ARRAY_BUFFER, Current().quadBuffer);
    // New storage for each call lets the driver keep the old data for draws still in progress.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(quads.size_bytes()), quads.data(), GL_STREAM_DRAW);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(quads.size()));
}

void DrawFullScreen() {
    glBindVertexArray(Current().emptyArray);
    // No attributes are enabled, so the vertex shader has only gl_VertexID to place the 4 corners.
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

// Finds or adds the set for this exact size. Adding a ninth size frees the least recently used
// set, which ends references to it.
Targets& Targets::For(int width, int height) {
    constexpr std::size_t maxSizes = 8;
    static std::uint64_t uses = 0;
    FreeReleasedMeshes(Current());
    auto& all = Current().targets;
    auto found = std::ranges::find_if(all, [&](auto& one) { return one.width == width && one.height == height; });
    if (found == all.end()) {
        if (all.size() == maxSizes) {
            auto oldest = std::ranges::min_element(all, {}, &Targets::lastUse);
            oldest->Free();
            all.erase(oldest);
        }
        found = all.insert(all.end(), {width, height});
    }
    found->lastUse = ++uses;
    return *found;
}

void Targets::FreeAll() {
    for (auto& one : Current().targets) one.Free();
    Current().targets.clear();
}

Targets& Targets::ForStill(int width, int height) {
    auto& all = Current().targets;
    const Targets* larger = nullptr;
    for (auto& one : all) {
        if (one.width == width && one.height == height) return For(width, height);
        // Compares padded sizes: a 1000 x 600 target has 1024 x 640 pixels, so a 1010 x 620 image
        // fits. Among several, the narrowest is taken.
        if (one.multisampled.framebuffer && Padded(one.width) >= width && Padded(one.height) >= height &&
            (!larger || one.width < larger->width))
            larger = &one;
    }
    if (!larger) return For(width, height);
    static Targets part;
    // Borrows the GL names, which the larger set still owns and frees. The result is overwritten
    // by the next call that borrows.
    part = {.width = width, .height = height, .multisampled = larger->multisampled};
    return part;
}

// Memory is only allocated when it is first written.
void Targets::ReserveStill(int width, int height) {
    auto& targets = ForStill(width, height);
    if (targets.multisampled.framebuffer) return;
    glBindFramebuffer(GL_FRAMEBUFFER, targets.Multisampled().framebuffer);
    // The clear is that first write, so the cost falls here and not on the first still image.
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

// Creates the target on its first request and leaves it bound, but binds nothing if it exists.
// Callers must therefore bind the framebuffer themselves. With 0 samples it gets a texture that
// shaders can read; a multisampled one has only renderbuffers and must be resolved by a blit.
const Target& Targets::Get(Target& target, int samples) {
    if (target.framebuffer) return target;
    glGenFramebuffers(1, &target.framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    auto attach = [&](GLuint& buffer, GLenum attachment, GLenum format) {
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, samples ? Padded(width) : width,
                                         samples ? Padded(height) : height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
    };
    attach(target.renderbuffers[0], GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
    if (samples) {
        attach(target.renderbuffers[1], GL_COLOR_ATTACHMENT0, GL_RGBA8);
    } else {
        target.texture = gl::MakeTexture(width, height, 1, false);
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, target.texture, 0, 0);
    }
    return target;
}

ShadowMap& SharedShadowMap(bool ofWindow) {
    auto& map = Current().shadowMaps[ofWindow];
    auto& target = map.target;
    if (target.framebuffer) return map;
    glGenTextures(1, &target.texture);
    glBindTexture(GL_TEXTURE_2D, target.texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, ShadowMap::size, ShadowMap::size);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    // With comparison on, a lookup returns the lit share instead of a depth, and linear filtering
    // blends neighboring results into softer edges. ES 3 also needs it to filter a depth texture
    // linearly.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glGenFramebuffers(1, &target.framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, target.texture, 0);
    return map;
}

// GL ignores the zeros of targets that were not created. The names are not reset, so the set must
// be discarded afterwards, as For and FreeAll do.
void Targets::Free() {
    for (auto* target : {&plain, &spare, &backdrop, &multisampled}) {
        glDeleteFramebuffers(1, &target->framebuffer);
        glDeleteRenderbuffers(2, target->renderbuffers);
        glDeleteTextures(1, &target->texture);
    }
}

}  // namespace rt::stage
