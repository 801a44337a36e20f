// The walkable area: a flat field of equal hexagons, possibly with holes. Paths on it are exact shortest paths.
//
//  NavField::Build(tileCenters, 3.35f);
//  if (agent->CalculatePath(target, path) && path.status == NavPathStatus::Complete) cost = path.Length();
#pragma once
#include <optional>
#include <span>
#include <vector>
#include "runtime/base/math.h"

namespace rt {

// Partial: the goal is on another island, and the path ends at the nearest reachable point.
enum class NavPathStatus { Complete, Partial, Invalid };

// Reuse one for many queries: it then allocates nothing.
struct NavPath {
    NavPathStatus status = NavPathStatus::Invalid;
    std::vector<Vector3> corners;  // from the start to the end, both included; empty if invalid
    float Length() const;
};

// There is at most one field at a time.
class NavField {
public:
    // Replaces the field. The hexagons have corners on the x axis, so they form columns along z; the radius is the distance
    // from center to corner. The field lies at the height of the first center.
    static void Build(std::span<const Vector3> tileCenters, float tileRadius);
    static void Remove();

    // The nearest point of the field, if it is within that distance.
    static std::optional<Vector3> Sample(Vector3 point, float maxDistance);
    // Both ends are snapped to the field first. Returns false, with an invalid path, if there is no field.
    static bool CalculatePath(Vector3 from, Vector3 to, NavPath& path);
};

}  // namespace rt
