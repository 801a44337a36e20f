// The rig of a model file: a hierarchy of nodes, keyframed clips, and joints that follow some of the nodes.
#pragma once
#include "runtime/draw/stage/mesh.h"

namespace rt {

class NodeRig final : public Rig {
public:
    enum Property { Translation, Rotation, Scale };
    struct Node {
        int parent = -1;  // parents precede their children
        std::array<Vector4, 3> properties{{{0, 0, 0, 0}, {0, 0, 0, 1}, {1, 1, 1, 0}}};
        std::optional<AffineTransform> matrix;  // replaces the properties
    };
    struct Joint {
        std::size_t node;
        AffineTransform inverseBind;
    };
    struct Channel {
        std::size_t node;
        Property property;
        bool stepped;
        std::vector<float> times;  // ascending, not empty
        std::vector<Vector4> values;
    };
    struct Clip {
        std::string name;
        float length = 0;
        std::vector<Channel> channels;
    };

    // All in the file's right-handed space. Pose mirrors its results.
    std::vector<Node> nodes;
    std::vector<Joint> joints;
    std::vector<Clip> clips;

    std::size_t JointCount() const override { return joints.size(); }
    void Pose(std::string_view clip, float seconds, std::span<AffineTransform> to) const override;
    float ClipLength(std::string_view clip) const override;
    // The transform of every node to model space. Valid until the next call on this thread.
    std::span<const AffineTransform> EvaluateNodes(std::string_view clip, float seconds) const;

private:
    const Clip* Find(std::string_view name) const;
};

}  // namespace rt
