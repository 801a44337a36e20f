// Faceted land and water from a height function, and the vegetation on it.
#pragma once
#include <functional>
#include "placeholders/models/mesh_builder.h"
#include "placeholders/scenery/biome.h"

namespace rt::models {

struct Terrain {
    const Biome& biome;
    std::function<float(Vector3)> height;  // receives points with y = 0
    float waterLevel = -1.3f;

    Vector3 Ground(Vector3 point) const { return {point.x, height({point.x, 0, point.z}), point.z}; }
    // A jittered grid of 2 * cells squares each way around the origin, coarser towards its edge at 4.2 * step * cells. Land
    // above 6.5 is rock and above 10 a peak; water gets a line of foam. In mesh space: ignores the builder's placement.
    void AddSurface(const MeshBuilder& builder, float step, int cells) const;
    // Woods where a noise is high, with rocks and bushes between them, on the dry ground of the area (x and z) that is free.
    void AddVegetation(const MeshBuilder& builder, Rect area, float spacing, float size,
                       const std::function<bool(Vector3)>& isFree) const;
};

// Noise with sharp crests, from 0 to about 1.35, for mountains.
float Ridges(Vector3 point);

// A hexagonal tile with corners on the x axis, its top at the builder's origin, and a bevelled rim above a column of soil.
void AddHexagon(const MeshBuilder& at, float radius, Rgb top, Rgb soil);

}  // namespace rt::models
