// A sprite that shows a still of generated scenery under a daylight sky, for banners and backdrops.
#pragma once
#include <atomic>
#include <functional>
#include <optional>

#include "placeholders/models/mesh_builder.h"
#include "placeholders/models/rendered_sprite.h"

namespace rt::models {

class ScenerySprite : public RenderedSprite {
public:
    struct Shot {
        Vector2 size;
        float pixelsPerUnit;
        Vector3 from, to;
        float fieldOfView;
        std::optional<Color> background;  // instead of the sky, and without shadows
    };
    using Builder = std::function<void(const MeshBuilder&)>;  // thread-safe

    ScenerySprite(const Shot& shot, Builder build)
        : RenderedSprite(shot.size, shot.pixelsPerUnit), shot(shot), build(std::move(build)) {}

private:
    struct Scenery {
        Mesh mesh;
        std::atomic<bool> isBuilt = false;
    };

    bool Prepare() const override;
    void Render(float, Texture& target) const override;

    Shot shot;
    Builder build;
    mutable Shared<Scenery> scenery;  // from Prepare until it is rendered
};

}  // namespace rt::models
