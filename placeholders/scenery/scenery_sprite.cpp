/*
 * Builds generated scenery on a worker ahead of time and draws it into the sprite's texture,
 * building it on the spot if rendering comes first.
 */
#include "placeholders/scenery/scenery_sprite.h"

#include "runtime/base/worker.h"

namespace rt::models {

bool ScenerySprite::Prepare() const {
    if (!scenery) {
        scenery = MakeShared<Scenery>();
        // The task holds its own share of the scenery and its own copy of the builder, so it can
        // outlive this sprite.
        RunOnWorker([scenery = scenery, build = build] {
            build(MeshBuilder(scenery->mesh));
            // Set after the build, so that whoever reads true finds a complete mesh.
            scenery->isBuilt = true;
        });
    }
    return scenery->isBuilt;
}

void ScenerySprite::Render(float, Texture& target) const {
    auto shown = std::exchange(scenery, nullptr);
    // An unfinished mesh is left to the worker, which may still be writing to it, and a new one is
    // built here.
    if (!shown || !shown->isBuilt) {
        shown = MakeShared<Scenery>();
        build(MeshBuilder(shown->mesh));
    }
    StageView view = StudioView(shot.from, shot.to, shot.fieldOfView);
    view.sky = !shot.background;
    view.background = shot.background.value_or(view.background);
    view.shadowRadius = shot.background ? 0 : 40;
    view.meshes.push_back({.mesh = &shown->mesh});
    RenderStage(view, target);
}

}  // namespace rt::models
