// A sprite that shows a still of generated scenery under a daylight sky, for banners and backdrops.
#pragma once
#include <functional>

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
    };
    using Builder = std::function<void(const MeshBuilder&)>;

    ScenerySprite(const Shot& shot, Builder build)
        : RenderedSprite(shot.size, shot.pixelsPerUnit), shot(shot), build(std::move(build)) {}

private:
    void Render(float, Texture& target) const override {
        Mesh mesh;
        build(MeshBuilder(mesh));
        StageView view = StudioView(shot.from, shot.to, shot.fieldOfView);
        view.sky = true;
        view.shadowRadius = 40;
        view.meshes.push_back({.mesh = &mesh});
        RenderStage(view, target);
    }

    Shot shot;
    Builder build;
};

}  // namespace rt::models
