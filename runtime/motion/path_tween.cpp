/*
 * Moves a transform through a list of points at even speed. Prepare measures the path once the
 * start is known, and At turns a fraction of the total length into a place on the path, which
 * Point converts to a position.
 */
#include "runtime/motion/path_tween.h"

#include "runtime/motion/tween_run.h"

namespace rt {
namespace {

constexpr int pieces = 10;  // samples per segment for measuring arc length

struct PathRun final : ValueRun {
    using ValueRun::ValueRun;
    std::vector<Vector3> points;  // includes the start
    PathKind kind = PathKind::Smooth;
    std::vector<float> lengths;  // cumulative arc length at each sample

    void Prepare() override {
        ValueRun::Prepare();
        // Fills the slot that MoveLocalAlong reserved. The start is read from the base run, so
        // ValueRun::Prepare comes first.
        points.front() = from.As<Vector3>();
        float length = 0;
        Vector3 last = points.front();
        for (std::size_t i = 1; i <= (points.size() - 1) * pieces; ++i) {
            Vector3 next = Point(float(i) / pieces);
            lengths.push_back(length += Distance(last, next));
            last = next;
        }
    }
    TweenValue At(double fraction) const override {
        if (lengths.empty() || fraction <= 0) return from;
        float wanted = float(fraction) * lengths.back();
        // Finds the first sample beyond the wanted length. It is strictly longer than the one
        // before, so the division below is never by zero.
        auto piece = std::ranges::upper_bound(lengths, wanted);
        if (piece == lengths.end()) return points.back();
        float before = piece == lengths.begin() ? 0 : piece[-1];
        // With lengths 1 and 3 and 2 wanted, the place is (1 + 1/2) / 10 = 0.15.
        return Point((float(piece - lengths.begin()) + (wanted - before) / (*piece - before)) / pieces);
    }
    // 1.5 is halfway between the second and third points.
    Vector3 Point(float place) const {
        int last = int(points.size()) - 1, i = std::clamp(int(place), 0, last - 1);
        float t = place - float(i);
        Vector3 b = points[std::size_t(i)], c = points[std::size_t(i) + 1];
        if (kind == PathKind::Straight) return Lerp(b, c, t);
        // At either end the missing neighbour is mirrored from the segment itself.
        Vector3 a = i > 0 ? points[std::size_t(i) - 1] : b * 2 - c, d = i + 1 < last ? points[std::size_t(i) + 2] : c * 2 - b;
        // A Catmull-Rom spline: it gives b at t = 0 and c at t = 1, so the path passes through the
        // points.
        return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
    }
};

}  // namespace

Tween MoveLocalAlong(const TransformRef& what, std::vector<Vector3> points, double seconds, PathKind kind) {
    static constexpr TweenProperty property = MethodsProperty<&Transform::LocalPosition, &Transform::SetLocalPosition>();
    // Point needs at least two points, so an empty list becomes a path to the current position.
    if (points.empty()) points.push_back(what->LocalPosition());
    auto run = std::make_unique<PathRun>(what, property, nullptr, points.back(), seconds);
    run->points = std::move(points);
    run->points.insert(run->points.begin(), Vector3());
    run->kind = kind;
    return AddTween(std::move(run));
}

}  // namespace rt
