/*
 * Draws stage views with OpenGL. Render picks a canvas, makes a short-lived ViewRenderer for each
 * view and copies the result to the output, directly or through filters. Hash keys tie the frames
 * together: the shadow map, the cached backdrop and a wholly still image are reused when a freshly
 * computed key equals the one stored beside the target. The shadow key must be computed before the
 * backdrop key, which contains it. The scratch buffers, the list of restless scenery and the pass
 * counter are shared by all calls without locking, so calls must not overlap.
 */
#include "runtime/draw/stage/stage_renderer.h"

#include "runtime/draw/gl.h"
#include "runtime/draw/material.h"
#include "runtime/draw/stage/stage_gl.h"
#include "runtime/draw/texture.h"

#include <GLES3/gl3.h>
#include <bit>
#include <numbers>

namespace rt::stage {
namespace {

using Matrix = std::array<float, 16>;

// Clip space is (x * scale.x, y * scale.y, z * scale.z + offset), divided by z if there is perspective.
Matrix Projection(const AffineTransform& eye, Vector3 scale, float offset, bool perspective) {
    Matrix m{};
    // Each entry is a row of the matrix, but OpenGL stores columns, so row i is spread over m[i],
    // m[4 + i], m[8 + i] and m[12 + i]. The last row yields w: the distance along the forward axis
    // with perspective, otherwise 0 plus the 1 added below.
    Vector3 rows[] = {eye.right * scale.x, eye.up * scale.y, eye.forward * scale.z, perspective ? eye.forward : Vector3()};
    for (std::size_t i = 0; i < 4; ++i) {
        m[i] = rows[i].x;
        m[4 + i] = rows[i].y;
        m[8 + i] = rows[i].z;
        m[12 + i] = -Dot(rows[i], eye.origin);
    }
    m[14] += offset;
    m[15] += perspective ? 0.f : 1.f;
    return m;
}

// Maps the near plane to -1 and the far plane to 1. With perspective and planes at 1 and 3, depth
// is 2 and sum is 4, so z is 2 * d - 3: at d = 1 that is -1 / 1, and at d = 3 it is 3 / 3.
Matrix CameraProjection(const Frustum& frustum) {
    auto& view = frustum.view;
    float depth = view.farPlane - view.nearPlane, sum = view.farPlane + view.nearPlane;
    Vector2 scale{1 / frustum.half.x, 1 / frustum.half.y};
    if (view.orthographicSize > 0) return Projection(view.camera, {scale.x, scale.y, 2 / depth}, -sum / depth, false);
    return Projection(view.camera, {scale.x, scale.y, sum / depth}, -2 * view.farPlane * view.nearPlane / depth, true);
}

// The box is centered on the shadow center and reaches four times as far along the light as across
// it, so that casters well outside the radius still fit. A radius of 20 covers 20 units to each
// side and 80 towards and away from the sun.
Matrix SunProjection(const StageView& view) {
    float scale = 1 / std::max(view.shadowRadius, 1.f);
    return Projection(LookingAt(view.shadowCenter, view.shadowCenter - view.lighting.toSun), {scale, scale, scale / 4}, 0, false);
}

struct Sphere {
    Vector3 center;
    float radius;
};
// The longest axis of the transform scales the radius, so the sphere still encloses a mesh that is
// stretched unevenly. It covers the rest pose only; callers enlarge it by posedSize where poses
// matter.
Sphere BoundingSphere(const MeshDraw& draw) {
    auto& bounds = draw.mesh->GetBounds();
    auto& world = draw.world;
    float scale = std::sqrt(std::max({world.right.SquaredLength(), world.up.SquaredLength(), world.forward.SquaredLength()}));
    return {world.Point(bounds.center), bounds.Radius() * scale};
}

constexpr float posedSize = 2.5f;  // a pose may reach far beyond the rest pose

// Flat meshes count as transparent even at full alpha, because their shader variant passes the
// texture's alpha on to blending.
bool IsTransparent(const MeshDraw& draw) { return draw.surface.color.a < 1 || draw.surface.shading == Shading::Flat; }
// Only static meshes go into the backdrop; the others are drawn again in each frame by
// DrawForeground. BackdropKey relies on these conditions: it leaves out joints and dissolve
// because a static mesh has neither.
bool IsStatic(const MeshDraw& draw) {
    return draw.surface.shading == Shading::Scenery && !draw.moving && draw.joints.empty() && !IsTransparent(draw) &&
           draw.surface.dissolve == 0;
}

// Detects changes of the scenery without anything having to report them.
struct Hasher {
    // The rotation before each word makes the hash depend on the order of the values, not just on
    // the set of them.
    std::uint64_t hash = 1;
    // Each value must consist of 32-bit words without padding.
    template <class... T> void Add(const T&... values) { (AddWords(values), ...); }
    template <class T> void AddWords(const T& value) {
        for (auto word : std::bit_cast<std::array<std::uint32_t, sizeof(T) / 4>>(value))
            hash = (std::rotl(hash, 23) ^ word) * 0x9E3779B97F4A7C15u;
    }
};

// Finds scenery that has changed lately, such as a building that is being hit. Drawn with the figures, it leaves the cached
// backdrop alone.
class RestlessScenery {
public:
    // Returns the view itself, or a copy in which such scenery is marked as moving.
    const StageView& Mark(const StageView& view) {
        constexpr std::uint64_t framesToRest = 300;
        ++frame;
        restless.clear();
        std::size_t next = 0, changed = 0;
        for (auto& draw : view.meshes) {
            if (!IsStatic(draw)) continue;
            // Entries are matched by mesh in view order, and those skipped on the way belong to
            // scenery that is gone. If the mesh is new, the search runs to the end and drops all
            // remaining entries, which the following draws then add afresh.
            auto gone = seen.begin() + std::ptrdiff_t(next), end = gone;
            while (end != seen.end() && end->mesh != draw.mesh) ++end;
            seen.erase(gone, end);
            auto& s = draw.surface;
            Hasher look;
            look.Add(draw.world, s.color, s.grey, s.flash);
            // A new entry starts with the current look, so the comparison below does not report
            // newly added scenery as changed.
            if (next == seen.size()) seen.push_back({draw.mesh, look.hash});
            auto& entry = seen[next++];
            entry.hasChanged = std::exchange(entry.look, look.hash) != look.hash;
            changed += entry.hasChanged;
        }
        seen.resize(next);
        // If all static meshes change at once, marking them would move the entire scenery out of
        // the backdrop. They stay static instead, and the changed backdrop key has the backdrop
        // redrawn.
        bool isDimmed = changed == seen.size();  // or lit again, as in a cut scene
        next = 0;
        for (std::size_t i = 0; i < view.meshes.size(); ++i) {
            if (!IsStatic(view.meshes[i])) continue;
            auto& entry = seen[next++];
            // Each further change extends the period. A change in frame 10 sets restsFrom to 310,
            // so the mesh is restless in frames 10 to 309 and static again from 310.
            if (entry.hasChanged && !isDimmed) entry.restsFrom = frame + framesToRest;
            if (frame < entry.restsFrom) restless.push_back(i);
        }
        if (restless.empty()) return view;
        // The copy leaves the caller's view untouched. It lives in a member, so the returned
        // reference stays valid until the next call.
        marked = view;
        for (auto i : restless) marked.meshes[i].moving = true;
        return marked;
    }
    // Whether a mesh of the returned view was marked. It still casts a shadow, which does not follow every change.
    bool Has(const MeshDraw& draw) const {
        // Compares addresses, so it recognizes only draws taken from the returned view itself, not
        // copies of them or those of the caller's view.
        return std::ranges::any_of(restless, [&](std::size_t i) { return &marked.meshes[i] == &draw; });
    }

private:
    struct Seen {
        const Mesh* mesh = nullptr;
        std::uint64_t look = 0, restsFrom = 0;
        bool hasChanged = false;
    };
    std::vector<Seen> seen;  // in the order of the view
    std::vector<std::size_t> restless;
    std::uint64_t frame = 0;
    StageView marked;
} restlessScenery;

// Restless scenery no longer passes IsStatic, so it has to be included here to keep its shadow.
bool CastsShadow(const MeshDraw& draw) { return IsStatic(draw) || restlessScenery.Has(draw); }

void Aim(const Target& target, int width, int height) {
    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    glViewport(0, 0, width, height);
}

// Copies into the framebuffer that is bound for drawing.
void Blit(const Target& from, const Targets& size, GLbitfield buffers) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.framebuffer);
    // Both rectangles are equal, as OpenGL requires when it resolves a multisampled source.
    glBlitFramebuffer(0, 0, size.width, size.height, 0, 0, size.width, size.height, buffers, GL_NEAREST);
}

void Enable(GLenum capability, bool on) { on ? glEnable(capability) : glDisable(capability); }

void SetBones(const Program& program, const AffineTransform& world, std::span<const AffineTransform> joints) {
    float rows[maxJoints * 12], *to = rows;
    // Without joints, a single matrix holds the world transform. Joints beyond maxJoints are
    // dropped, since neither the buffer nor the shader's array has room for them.
    std::size_t count = std::clamp<std::size_t>(joints.size(), 1, maxJoints);
    for (std::size_t i = 0; i < count; ++i) {
        AffineTransform m = joints.empty() ? world : world * joints[i];
        // Writes x of all four columns, then y, then z. The shader receives this as a mat3x4 and
        // multiplies with the vector on the left, which takes 12 floats per bone instead of 16.
        for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z})
            for (auto* column : {&m.right, &m.up, &m.forward, &m.origin}) *to++ = column->*axis;
    }
    glUniformMatrix3x4fv(program.bones, GLsizei(count), false, rows);
}

// The range counts indices, while OpenGL expects the start as a byte offset into the bound index
// buffer. BindMesh must therefore come first.
void DrawIndices(std::size_t first, std::size_t end) {
    if (end > first)
        glDrawElements(GL_TRIANGLES, GLsizei(end - first), GL_UNSIGNED_INT, reinterpret_cast<void*>(first * sizeof(GLuint)));
}

std::vector<QuadInstance> instances;  // scratch buffer
Grid moving;                          // where the latest image shows more than scenery

// Draws one view. It keeps references to the view and the targets, so both must outlive it. Each
// instance takes a new pass number, by which Use knows whether a program already has this view's
// uniforms.
class ViewRenderer {
public:
    ViewRenderer(const StageView& view, Targets& targets, Mode mode = Mode::Continuous)
        : view(view),
          targets(targets),
          mode(mode),
          frustum(view, float(targets.width) / float(targets.height)),
          projection(CameraProjection(frustum)),
          sunProjection(SunProjection(view)),
          pass(++passes) {}

    // Renders the shadow map if the scenery or the sun has changed.
    void UpdateShadows() {
        // The flag also selects the shader variant of the scenery. Overlays skip this method, so
        // their scenery is drawn without shadows.
        shadows = view.shadowRadius > 0 && std::ranges::any_of(view.meshes, CastsShadow);
        if (!shadows) return;
        Hasher key;
        key.Add(sunProjection);
        // For restless scenery the transform is left out of the key; otherwise a shaking building
        // would have the shadow map rendered in each frame.
        for (auto& draw : view.meshes)
            if (IsStatic(draw)) key.Add(draw.mesh->Version(), draw.world);
            else if (restlessScenery.Has(draw)) key.Add(draw.mesh->Version());
        shadowKey = key.hash;
        // A still image has a map of its own, so that it does not overwrite the one of the running
        // view. It borrows that one if the key shows the same shadows.
        auto& map = SharedShadowMap(mode == Mode::Continuous || SharedShadowMap(true).key == shadowKey);
        if (std::exchange(map.key, shadowKey) != shadowKey) RenderShadowMap(map.target);
        BindTexture(ShadowUnit, map.target.texture);
    }

    // Whether the backdrop shows this very view.
    bool IsSceneryCached() {
        // Has to come first, because BackdropKey contains the shadow key that is set there.
        UpdateShadows();
        return targets.backdropKey == BackdropKey();
    }

    // Starts `target` with the scenery, from the cached backdrop if the view has not changed for a few frames.
    void DrawCachedScenery(const Target& target) {
        constexpr int restBeforeCaching = 2;
        if (!view.sky && std::ranges::none_of(view.meshes, IsStatic)) {
            // Zero stands for no backdrop. Since both keys are equal, Render still treats the view
            // as resting and filters the edges of its figures.
            targets.previousKey = targets.backdropKey = 0;
            DrawScenery(target);  // only clears
            return;
        }
        constexpr GLbitfield both = GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT;
        auto key = BackdropKey();
        // Counts the frames in a row with the same key. A new view gives 0 in its first frame, 1
        // in the second and 2 in the third, which is when the backdrop gets rendered.
        targets.restingFrames = std::exchange(targets.previousKey, key) == key ? targets.restingFrames + 1 : 0;
        if (targets.backdropKey != key && targets.restingFrames >= restBeforeCaching) {
            DrawScenery(targets.Multisampled());
            glBindFramebuffer(GL_DRAW_FRAMEBUFFER, targets.Backdrop().framebuffer);
            // Depth is resolved along with color, so that figures drawn over the backdrop later
            // still disappear behind buildings.
            Blit(targets.multisampled, targets, both);
            targets.backdropKey = key;
            ++backdropsRendered;
        }
        // While the camera moves, the scenery is drawn straight into the target. The old backdrop
        // keeps its key, so returning to that exact view reuses it at once.
        if (targets.backdropKey != key) {
            DrawScenery(target);
            return;
        }
        Aim(target, targets.width, targets.height);
        Blit(targets.backdrop, targets, both);
    }

    void DrawScenery(const Target& target) {
        Aim(target, targets.width, targets.height);
        Color c = view.sky ? view.lighting.horizon : view.background;
        // Colors are premultiplied by alpha throughout, to match the blend function set in
        // ResetState.
        glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
        Clear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        DrawMeshes(IsStatic);
        // Below the horizon the sky has one color, which the clear has already drawn.
        if (view.sky && (view.camera.forward + view.camera.up * frustum.half.y).y > 0) DrawSky();
    }

    void Clear(GLbitfield buffers) const {
        glEnable(GL_SCISSOR_TEST);  // the target may be larger
        glScissor(0, 0, targets.width, targets.height);
        glClear(buffers);
        glDisable(GL_SCISSOR_TEST);
    }

    // Draws into whatever framebuffer the base view has left bound. Clearing only the depth keeps
    // the image below, while nothing in it can hide the overlay.
    void DrawAsOverlay() {
        Clear(GL_DEPTH_BUFFER_BIT);
        DrawMeshes(IsStatic);
        DrawForeground();
    }

    void DrawForeground() {
        auto isFigure = [](const MeshDraw& draw) { return draw.surface.shading == Shading::Toon && !IsTransparent(draw); };
        // Takes what remains opaque besides the figures: unlit meshes as well as moving, restless
        // or dissolving scenery.
        DrawMeshes([&](const MeshDraw& draw) { return !IsStatic(draw) && !isFigure(draw) && !IsTransparent(draw); });
        // Quads write no depth, so the figures drawn next cover those on the ground. Drawn later,
        // the quads could be blended over feet that touch the ground.
        DrawQuads(view.quads.ground);
        DrawMeshes(isFigure);
        // The outline is the figure itself, swollen along its normals. With front faces culled,
        // only its far side is drawn, and the figure hides all of that but a rim.
        glCullFace(GL_FRONT);
        for (auto& draw : view.meshes)
            if (isFigure(draw) && draw.surface.outline) DrawMesh(draw, variant::Outline);
        glCullFace(GL_BACK);
        for (auto& draw : view.meshes)
            if (IsTransparent(draw) && draw.surface.color.a > 0) DrawTransparent(draw);
        DrawQuads(view.quads.air);
    }

    // The edge filter runs on a coarse grid, so that crowded figures do not filter a pixel twice.
    void MarkFigures(Grid& grid) const {
        for (auto& draw : view.meshes) {
            if (IsStatic(draw)) continue;
            auto [center, radius] = BoundingSphere(draw);
            Mark(grid, center, radius, 0, 0);
        }
    }

    // Marks every cell that may show more than the scenery. An overlay has none.
    void MarkMoving(Grid& grid, bool isOverlay) const {
        for (auto& draw : view.meshes) {
            if (IsStatic(draw) && !isOverlay) continue;
            auto [center, radius] = BoundingSphere(draw);
            // Grid cells must not miss anything that moves, so posed meshes get the larger sphere
            // here. MarkFigures does without it, since a missed cell there only leaves an edge
            // unfiltered.
            if (draw.mesh->rig || !draw.joints.empty()) radius *= posedSize;
            Mark(grid, center, radius, radius, 1);
        }
        for (auto* quads : {&view.quads.ground, &view.quads.air})
            for (auto& quad : *quads) {
                // The corners lie at the center plus or minus right and up, so the longer half
                // diagonal encloses the quad even if it is skewed. Sides of length 3 and 4 at a
                // right angle give 5.
                float radius = std::max((quad.right + quad.up).Length(), (quad.right - quad.up).Length());
                Mark(grid, quad.center, radius, radius, 1);
            }
    }

    // Covers whatever can alter a pixel of the backdrop: the projection, light, background,
    // vignette, shadows and the look of each static mesh. A new property that affects the scenery
    // must be added here, or the cached image goes stale.
    std::uint64_t BackdropKey() const {
        Hasher key;
        key.Add(projection, view.lighting, view.background, view.vignette, int(view.sky), shadowKey);
        for (auto& draw : view.meshes) {
            auto& s = draw.surface;
            if (IsStatic(draw))
                key.Add(draw.mesh->Version(), draw.world, s.color, s.grey, s.flash, s.texture ? s.texture->number : 0);
        }
        return key.hash;
    }

private:
    // `nearer`: how much nearer to the camera than its center the sphere may appear; `more`: additional cells on each side.
    void Mark(Grid& grid, Vector3 center, float radius, float nearer, int more) const {
        Vector3 p = frustum.ToView(center);
        // The view is narrowest at the nearest depth, where the sphere appears largest. The near
        // plane is the limit, as depths of zero or less have no usable size.
        Vector2 half = frustum.HalfSizeAt(std::max(p.z - nearer, view.nearPlane));
        auto cell = [](float at, float halfSize, int count, int aside) {
            // Maps -1 to 1 onto the cells: the middle of the view falls into column 20 of 40.
            // Clamping before the conversion keeps huge values within int, and the limits -1 and
            // count lie just outside the grid, so a sphere beyond an edge marks nothing.
            return int(std::clamp(std::floor((at / halfSize + 1) / 2 * float(count)) + float(aside), -1.f, float(count)));
        };
        int left = cell(p.x - radius, half.x, Grid::columns, -more), right = cell(p.x + radius, half.x, Grid::columns, more);
        int bottom = cell(p.y - radius, half.y, Grid::rows, -more), top = cell(p.y + radius, half.y, Grid::rows, more);
        for (int y = std::max(bottom, 0); y <= std::min(top, Grid::rows - 1); ++y)
            for (int x = std::max(left, 0); x <= std::min(right, Grid::columns - 1); ++x)
                grid.cells[std::size_t(y * Grid::columns + x)] = true;
    }

    Program& Use(Shader shader, unsigned variant = 0) {
        auto& program = UseProgram(shader, variant);
        // The uniforms of a view are uploaded once per program and pass. Whatever differs between
        // draws, such as tint, state and bones, must be set by the caller each time.
        if (std::exchange(program.pass, pass) == pass) return program;
        auto& light = view.lighting;
        Vector3 toSun = light.toSun.Normalized();
        glUniformMatrix4fv(program.view, 1, false, projection.data());
        glUniformMatrix4fv(program.sunView, 1, false, sunProjection.data());
        glUniform3fv(program.eye, 1, &view.camera.origin.x);
        glUniform3fv(program.toSun, 1, &toSun.x);
        glUniform3fv(program.sun, 1, &light.sun.x);
        glUniform3fv(program.shade, 1, &light.shade.x);
        glUniform3fv(program.zenith, 1, &light.zenith.r);
        glUniform3fv(program.horizon, 1, &light.horizon.r);
        glUniform3fv(program.fogColor, 1, &light.fog.r);
        // The last value is the shadow bias. The map spans two radii, so this is the width of two
        // of its texels in world units.
        glUniform3f(program.range, light.fogStart, light.fogEnd, view.shadowRadius * 4 / ShadowMap::size);
        glUniform4fv(program.vignette, 1, &view.vignette.r);
        float outline = 2.1f * frustum.half.y / float(std::min(targets.height, 720));  // a pixel, and more on large targets
        // Without perspective, a pixel covers the same width at any distance, so everything goes
        // into the constant part. With perspective, the second value is multiplied by the distance
        // in the shader.
        if (view.orthographicSize > 0) glUniform2f(program.outline, 0.008f + outline, 0);
        else glUniform2f(program.outline, 0.008f, outline);
        return program;
    }

    void RenderShadowMap(const Target& map) {
        constexpr int size = ShadowMap::size;
        // The map may still be bound for sampling, and OpenGL leaves the result undefined if a
        // texture is read and rendered to at once.
        BindTexture(ShadowUnit, 0);
        Aim(map, size, size);
        // Comes before the scissor is set, so that the border is cleared as well.
        glClear(GL_DEPTH_BUFFER_BIT);
        glEnable(GL_SCISSOR_TEST);
        glScissor(1, 1, size - 2, size - 2);  // the clear border keeps everything beyond the map lit
        auto& program = UseProgram(Shader::Mesh);
        // The sun's matrix replaces the camera's in this program. Pass numbers start at 1, so 0
        // makes the next Use upload all uniforms again.
        program.pass = 0;
        glUniformMatrix4fv(program.view, 1, false, sunProjection.data());
        for (auto& draw : view.meshes) {
            if (!CastsShadow(draw)) continue;
            BindGeometry(program, draw);
            // Stops before the decals, which lie behind the triangles in the index buffer and cast
            // no shadow.
            DrawIndices(0, draw.mesh->triangles.size());
        }
        glDisable(GL_SCISSOR_TEST);
        ++shadowMapsRendered;
    }

    static void BindGeometry(const Program& program, const MeshDraw& draw) {
        // A negative determinant means that the transform mirrors the mesh, which reverses the
        // winding of its triangles. Without the switch, culling would remove the outside and show
        // the inside.
        bool mirrored = Dot(Cross(draw.world.right, draw.world.up), draw.world.forward) < 0;
        glFrontFace(mirrored ? GL_CCW : GL_CW);
        SetBones(program, draw.world, draw.joints);
        BindMesh(*draw.mesh);
    }

    template <class Filter> void DrawMeshes(Filter wanted) {
        for (auto& draw : view.meshes)
            if (wanted(draw) && frustum.Sees(draw)) DrawMesh(draw, VariantOf(draw.surface.shading));
    }

    unsigned VariantOf(Shading shading) const {
        switch (shading) {
            case Shading::Scenery: return variant::Scenery | (shadows ? variant::Shadows : 0u);
            case Shading::Toon: return variant::Toon;
            case Shading::Flat: return variant::Flat;
            case Shading::Unlit: break;
        }
        return 0;
    }

    void DrawMesh(const MeshDraw& draw, unsigned variant) {
        auto& surface = draw.surface;
        auto& mesh = *draw.mesh;
        // The comparison works only while no other flags have been added to the variant, so it has
        // to precede the lines below. Outlines leave out the decals.
        std::size_t end = mesh.triangles.size() + (variant == variant::Outline ? 0 : mesh.decals.size());
        if (!draw.joints.empty()) variant |= variant::Skinned;
        if (surface.dissolve > 0) variant |= variant::Dissolve;
        auto drawRange = [&](std::size_t from, std::size_t to, const Texture* texture) {
            if (to <= from) return;
            if (texture) BindTexture(SurfaceUnit, texture->GlTexture());
            auto& program = Use(Shader::Mesh, variant | (texture ? variant::Textured : 0u));
            glUniform4fv(program.tint, 1, &surface.color.r);
            glUniform4f(program.rim, surface.rimColor.r, surface.rimColor.g, surface.rimColor.b, surface.rim);
            glUniform3f(program.state, surface.grey, surface.flash, surface.dissolve);
            BindGeometry(program, draw);
            DrawIndices(from, to);
        };
        std::size_t first = 0;
        // Sections follow one another, each with its own texture, unless the surface brings a
        // texture for the whole mesh. With sections ending at 300 and 900, 1200 triangle indices
        // and 60 decal indices, the ranges are 0 to 300, 300 to 900 and 900 to 1260.
        if (!surface.texture)
            for (auto& section : mesh.sections) drawRange(std::exchange(first, section.end), section.end, section.texture.get());
        drawRange(first, end, surface.texture);
    }

    // A solid mesh gets a depth pass first, so that its inner parts do not show through.
    void DrawTransparent(const MeshDraw& draw) {
        bool flat = draw.surface.shading == Shading::Flat;
        unsigned variant = VariantOf(draw.surface.shading);
        if (!flat) {
            glColorMask(false, false, false, false);
            // Writes only depth. The blended pass then draws just the nearest surface, which
            // passes the depth test because GL_LEQUAL accepts equal values.
            DrawMesh(draw, variant);
            glColorMask(true, true, true, true);
        }
        SetBlended(true);
        // SetBlended has just switched culling off, so this must follow it. Solid meshes need
        // culling again, while flat ones show both sides.
        Enable(GL_CULL_FACE, !flat);
        DrawMesh(draw, variant);
        SetBlended(false);
    }

    // Blended surfaces are tested against depth but do not write it. Each call with true needs one
    // with false afterwards, or later passes and depth clears would leave the depth buffer
    // unchanged.
    static void SetBlended(bool on) {
        glDepthMask(!on);
        Enable(GL_BLEND, on);
        Enable(GL_CULL_FACE, !on);
    }

    void DrawSky() {
        auto& camera = view.camera;
        // The bone matrix carries the scaled camera axes instead of a transform; the sky shader
        // builds its view rays from them.
        SetBones(Use(Shader::Sky), {camera.right * frustum.half.x, camera.up * frustum.half.y, camera.forward}, {});
        // Culling is on here, and the full-screen quad is wound the other way round than
        // unmirrored meshes.
        glFrontFace(GL_CCW);
        DrawFullScreen();
    }

    void DrawQuads(const std::vector<EffectQuad>& quads) {
        static std::vector<const EffectQuad*> sorted;
        sorted.clear();
        for (auto& quad : quads) sorted.push_back(&quad);
        // Quads of equal order keep their place in the vector, because their addresses break the
        // tie. The picture thus does not flicker between frames.
        std::ranges::sort(sorted, {}, [](auto* quad) { return std::pair(quad->order, quad); });
        SetBlended(true);
        for (auto next = sorted.begin(); next != sorted.end();) {
            const Texture* texture = (*next)->texture;
            instances.clear();
            // Only neighbors in the sorted order share a draw call, which preserves the order of
            // blending. Textures A, A, B, A make three calls.
            for (; next != sorted.end() && (*next)->texture == texture; ++next) {
                auto& q = **next;
                // Untextured quads take their shape from a layer of the shared shape texture;
                // textured ones use layer 0.
                instances.push_back({q.center, q.cover, q.right, texture ? 0 : float(q.shape), q.up, 0, q.color, q.area});
            }
            BindTexture(ImageUnit, texture ? texture->GlTexture() : ShapeTexture());
            Use(Shader::Quad, texture ? variant::Textured : 0u);
            DrawQuadInstances(instances);
        }
        SetBlended(false);
    }

    static inline std::uint64_t passes = 0;
    const StageView& view;
    Targets& targets;
    const Mode mode;
    const Frustum frustum;
    const Matrix projection, sunProjection;
    const std::uint64_t pass;
    bool shadows = false;
    std::uint64_t shadowKey = 0;
};

// Draws one quad in clip space per marked cell, reading the canvas and overwriting what has been
// copied to the output. Cell 41 is column 1, row 1, with its center at 3 / 40 - 1 = -0.925 and 3 /
// 24 - 1 = -0.875.
void FilterEdges(const Grid& grid, unsigned image) {
    constexpr int columns = Grid::columns;
    Vector3 half{1.f / columns, 1.f / Grid::rows};
    instances.clear();
    for (int i = 0; i < int(grid.cells.size()); ++i)
        if (grid.cells[std::size_t(i)])
            instances.push_back(
                {.center = {float(i % columns * 2 + 1) * half.x - 1, float(i / columns * 2 + 1) * half.y - 1}, .right = half});
    // Without figures, an empty quad has the shader compiled while the loading image is still up.
    if (instances.empty()) instances.emplace_back();
    BindTexture(ImageUnit, image);
    UseProgram(Shader::Edge);
    DrawQuadInstances(instances);
}

// At least one filter is needed for anything to reach the output, since only the last one draws
// there.
void ApplyFilters(unsigned image, std::span<const Material* const> filters, Targets& targets, Output output, bool blend) {
    for (auto& filter : filters) {
        // Compares positions rather than materials, so the same material may occur twice.
        bool last = &filter == &filters.back();
        unsigned source = image;
        if (last) {
            gl::BindTarget(output.texture, output.width, output.height);
        } else {
            // Alternates between two targets so that no filter reads the texture it writes. Three
            // filters on the plain image go from plain to spare, to plain, to the output.
            auto& next = image == targets.Spare().texture ? targets.Plain() : targets.Spare();
            Aim(next, output.width, output.height);
            image = next.texture;
        }
        Color color = filter->GetColor("_Color");
        bool additive = filter->GetKeyword("ADDITIVE");
        // The color's alpha is the strength of the effect; at 0 neither kind changes the image. An
        // additive red with alpha 0.25 adds 0.25 to the red channel.
        Color multiplied = additive ? Color() : Lerp(Color(), color, color.a),
              added = Lerp({0, 0, 0}, color, additive ? color.a : 0);
        auto& program = UseProgram(Shader::Filter);
        glUniform4fv(program.tint, 1, &multiplied.r);
        glUniform4fv(program.rim, 1, &added.r);
        glUniform3f(program.state, filter->GetNumber("_GreyScale"), filter->GetNumber("_Gamma", 1), 0);
        // Intermediate results replace the old content of their target; only the final one may be
        // blended onto the output.
        Enable(GL_BLEND, last && blend);
        BindTexture(ImageUnit, source);
        DrawFullScreen();
    }
}

// Identifies the views if they show only scenery, else 0.
std::uint64_t StillKey(std::span<const StageView> views, Targets& targets) {
    auto hasQuads = [](const StageView& view) { return !view.quads.ground.empty() || !view.quads.air.empty(); };
    auto isEmpty = [&](const StageView& view) { return view.meshes.empty() && !hasQuads(view); };
    if (views.empty() || hasQuads(views[0]) || !std::ranges::all_of(views[0].meshes, IsStatic) ||
        !std::ranges::all_of(views.subspan(1), isEmpty))
        return 0;
    Hasher key;
    // This renderer has not run UpdateShadows, so its shadow key is 0. The shadow's center and
    // radius stand in for it, which spares rendering a map just for a comparison.
    key.Add(ViewRenderer(views[0], targets).BackdropKey(), views[0].shadowCenter, views[0].shadowRadius);
    return key.hash;
}

void ResetState(bool depth) {
    Enable(GL_DEPTH_TEST, depth);
    Enable(GL_CULL_FACE, depth);
    glDisable(GL_BLEND);
    // Accepting equal depth is essential for the sky, which lies exactly on the far plane, and for
    // the second pass of transparent meshes.
    glDepthFunc(GL_LEQUAL);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

}  // namespace

Frustum::Frustum(const StageView& view, float aspect) : view(view) {
    // The field of view is the full vertical angle in degrees, hence 360 for its half in radians:
    // 60 degrees give tan 30° = 0.577. The orthographic size is already half the height.
    float height =
        view.orthographicSize > 0 ? view.orthographicSize : std::tan(view.fieldOfView * std::numbers::pi_v<float> / 360);
    half = {height * aspect, height};
}

Vector3 Frustum::ToView(Vector3 point) const {
    Vector3 d = point - view.camera.origin;
    return {Dot(d, view.camera.right), Dot(d, view.camera.up), Dot(d, view.camera.forward)};
}

bool Frustum::Sees(const MeshDraw& draw) const {
    auto [center, radius] = BoundingSphere(draw);
    if (draw.mesh->rig || !draw.joints.empty()) radius *= posedSize;
    Vector3 p = ToView(center);
    Vector2 size = HalfSizeAt(p.z);
    // The factor turns the sideways offset into a distance from the slanted side plane. With a
    // half size of 1 and a sphere of radius 1 at depth 10, x = 11 is seen (1 < 1.41) and x = 11.5
    // is not. The far plane is not tested.
    return p.z + radius > view.nearPlane && std::abs(p.x) - size.x < radius * std::hypot(1.f, half.x) &&
           std::abs(p.y) - size.y < radius * std::hypot(1.f, half.y);
}

void Render(std::span<const StageView> views, std::span<const Material* const> filters, Output output, Mode mode) {
    // Such an image gets targets of its own size and kind, apart from those whose keys describe
    // the running view.
    bool isStill = mode == Mode::Still && filters.empty() && output.texture;
    auto& targets = isStill ? Targets::ForStill(output.width, output.height) : Targets::For(output.width, output.height);
    ResetState(true);
    bool reusesBackdrop =
        mode == Mode::Continuous || (!views.empty() && ViewRenderer(views.front(), targets, mode).IsSceneryCached());
    // Only software GL goes without multisampling, and only if the view is continuous or its
    // backdrop can be reused.
    bool multisample = !IsSoftwareGl() || !reusesBackdrop;
    auto& canvas = multisample ? targets.Multisampled() : targets.Plain();
    Grid figures;
    moving = {};
    bool isMarked = false;
    for (auto& next : views) {
        bool isBase = &next == &views.front();
        // Marking counts frames and remembers a single list of scenery, so just the base view of
        // continuous rendering may pass through it.
        auto& view = isBase && mode == Mode::Continuous ? restlessScenery.Mark(next) : next;
        isMarked |= &view != &next;
        ViewRenderer renderer(view, targets, mode);
        if (isBase) {
            renderer.UpdateShadows();
            if (multisample) renderer.DrawScenery(canvas);
            else renderer.DrawCachedScenery(canvas);
            renderer.DrawForeground();
        } else {
            renderer.DrawAsOverlay();
        }
        if (!multisample && targets.backdropKey == targets.previousKey) renderer.MarkFigures(figures);  // not in motion
        renderer.MarkMoving(moving, !isBase);
    }
    ResetState(false);
    if (!multisample) {
        // Marked scenery is not part of the backdrop, so the backdrop alone would not be the whole
        // image.
        bool isCached = targets.backdropKey && targets.backdropKey == targets.previousKey && !isMarked;
        targets.stillKey = isCached ? StillKey(views, targets) : 0;
    }

    if (filters.empty() && (output.texture || !multisample)) {
        gl::BindTarget(output.texture, output.width, output.height);
        Blit(canvas, targets, GL_COLOR_BUFFER_BIT);
        if (!multisample) FilterEdges(figures, canvas.texture);
        return;
    }
    auto& plain = targets.Plain();
    if (multisample) {  // filters need a texture, and the window's format may not allow a direct resolve
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, plain.framebuffer);
        Blit(canvas, targets, GL_COLOR_BUFFER_BIT);
    }
    if (!filters.empty()) {
        ApplyFilters(plain.texture, filters, targets, output, false);
        return;
    }
    gl::BindTarget(output.texture, output.width, output.height);
    Blit(plain, targets, GL_COLOR_BUFFER_BIT);
}

Backdrop FindBackdrop(std::span<const StageView> views, int width, int height) {
    auto& targets = Targets::For(width, height);
    // The key is computed again from the given views, so a backdrop is handed out only if they
    // still match the latest image.
    if (!targets.stillKey || targets.stillKey != StillKey(views, targets)) return {};
    return {targets.Backdrop().texture, targets.stillKey, {}};
}

bool IsSceneryAtRest(int width, int height) {
    auto& targets = Targets::For(width, height);
    // The backdrop may be left from an earlier view, so a key alone is not enough; it must also be
    // the key of the latest frame.
    return targets.backdropKey && targets.backdropKey == targets.previousKey;
}

Backdrop RenderBackdrop(std::span<const StageView> views, Texture& into) {
    unsigned texture = into.DrawInto();
    Render(views, {}, {texture, into.width, into.height}, Mode::Continuous);
    auto& targets = Targets::For(into.width, into.height);
    // While the scenery is not at rest, the key is 0. The grid is the one that the call to Render
    // has just filled.
    return {texture, IsSceneryAtRest(into.width, into.height) ? targets.backdropKey : 0, moving};
}

void Blend(const Texture& image, std::span<const Material* const> filters, Output output) {
    ResetState(false);
    ApplyFilters(image.GlTexture(), filters, Targets::For(output.width, output.height), output, true);
}

}  // namespace rt::stage
