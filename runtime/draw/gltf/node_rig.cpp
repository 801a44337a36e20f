/*
 * Turns a clip and a time into joint transforms. Sampled channels overwrite the properties in a
 * copy of the nodes, each node is then combined with its parent, and Pose joins the results with
 * the inverse bind transforms. Everything stays in the file's right-handed space until Pose
 * mirrors it at the very end.
 */
#include "runtime/draw/gltf/node_rig.h"

namespace rt {
namespace {

// A zero vector has no direction, so it gives the default rotation instead of a division by zero.
Quaternion ToRotation(Vector4 v) {
    float length = std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z + v.w * v.w);
    return length > 0 ? Quaternion{v.x / length, v.y / length, v.z / length, v.w / length} : Quaternion();
}

// Finds the first key after the given time and blends from the one before it. With keys at 0, 1
// and 2, the time 1.5 gives next = 2 and t = 0.5. Times outside the keys hold the first or last
// value.
Vector4 Sample(const NodeRig::Channel& channel, float seconds) {
    auto next = std::size_t(std::ranges::upper_bound(channel.times, seconds) - channel.times.begin());
    if (next == 0) return channel.values.front();
    Vector4 from = channel.values[next - 1];
    if (next == channel.times.size() || channel.stepped) return from;
    float t = (seconds - channel.times[next - 1]) / (channel.times[next] - channel.times[next - 1]);
    if (channel.property != NodeRig::Rotation) return Lerp(from, channel.values[next], t);
    Quaternion q = Slerp(ToRotation(from), ToRotation(channel.values[next]), t);
    return {q.x, q.y, q.z, q.w};
}

AffineTransform Compose(const std::array<Vector4, 3>& properties) {
    auto [position, angles, scale] = properties;
    Quaternion rotation = ToRotation(angles);
    return {rotation * Vector3(scale.x, 0, 0),
            rotation * Vector3(0, scale.y, 0),
            rotation * Vector3(0, 0, scale.z),
            {position.x, position.y, position.z}};
}

}  // namespace

const NodeRig::Clip* NodeRig::Find(std::string_view name) const {
    auto found = std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

float NodeRig::ClipLength(std::string_view name) const {
    auto* clip = Find(name);
    return clip ? clip->length : 0;
}

std::span<const AffineTransform> NodeRig::EvaluateNodes(std::string_view name, float seconds) const {
    thread_local std::vector<Node> posed;
    thread_local std::vector<AffineTransform> transforms;
    posed = nodes;
    if (auto* clip = Find(name))
        for (auto& channel : clip->channels) posed[channel.node].properties[channel.property] = Sample(channel, seconds);
    transforms.clear();
    for (auto& node : posed) {
        AffineTransform local = node.matrix ? *node.matrix : Compose(node.properties);
        // The parent's entry must already exist here, which is why parents have to precede their
        // children.
        transforms.push_back(node.parent < 0 ? local : transforms[std::size_t(node.parent)] * local);
    }
    return transforms;
}

void NodeRig::Pose(std::string_view clip, float seconds, std::span<AffineTransform> to) const {
    const AffineTransform mirror{.right = {-1, 0, 0}};
    auto transforms = EvaluateNodes(clip, seconds);
    // The mirror is its own inverse. The right one takes a mirrored vertex back to the file's
    // space, and the left one mirrors the posed result.
    for (std::size_t i = 0; i < std::min(joints.size(), to.size()); ++i)
        to[i] = mirror * transforms[joints[i].node] * joints[i].inverseBind * mirror;
}

}  // namespace rt
