/*
 * Turns a text or binary glTF model into a Mesh with sections and textures, plus a NodeRig if the
 * file has clips or skins. Parse checks the header and the nesting before tinygltf reads the
 * bytes; ModelBuilder then walks the parsed model. ReadNodes has to run first, because clips and
 * joints translate the file's node indices through `positions`. ReadClips comes next and sets
 * `rigged`, which decides whether a primitive is moved by joints or has its node's rest transform
 * baked in. Failed checks throw a bare reason, to which ReadGltf adds the model's address.
 */
#include "runtime/draw/gltf/gltf_reader.h"

#include "runtime/base/json.h"
#include "runtime/draw/gltf/node_rig.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"

#include <tiny_gltf.h>
#include <cstring>

namespace rt {
namespace {

// Both limits apply to the whole model. An accessor used by several primitives is read and counted
// again each time, so a small file could otherwise expand without bound.
constexpr std::size_t maxModelVertices = 2'000'000, maxModelValues = 60'000'000;

void Require(bool condition, const char* reason) {
    if (!condition) throw std::runtime_error(reason);
}

// The library validates no index and no length.
template <class T> auto& Entry(T& list, int index) {
    // This also rejects -1, the library's mark for an absent reference, so callers must handle
    // optional references before they get here.
    Require(index >= 0 && std::size_t(index) < list.size(), "an index is out of range");
    return list[std::size_t(index)];
}

// The copy is needed because an element may start at an unaligned address. Normalized integers are
// divided by their type's maximum: a byte of 255 becomes 1, and a signed -128 becomes slightly
// less than -1. Floats ignore the flag.
template <class T> float ReadComponent(const unsigned char* at, bool normalized) {
    T value;
    std::memcpy(&value, at, sizeof value);
    return normalized && std::is_integral_v<T> ? float(value) / float(std::numeric_limits<T>::max()) : float(value);
}

// Values beyond this would overflow in the transforms.
float Bounded(double value) {
    // A NaN fails this comparison too, so neither NaN nor infinity gets through.
    Require(std::abs(value) < 1e9, "a number is out of range");
    return float(value);
}

template <class T> Vector3 VectorAt(const T* v) { return {Bounded(v[0]), Bounded(v[1]), Bounded(v[2])}; }
// Reads 16 numbers stored column by column. The last number of each column (3, 7, 11 and 15) is
// skipped, as an affine matrix has 0, 0, 0, 1 there.
template <class T> AffineTransform MatrixAt(const T* m) {
    return {VectorAt(m), VectorAt(m + 4), VectorAt(m + 8), VectorAt(m + 12)};
}

// Color factors and vertex colors are linear; the renderer works in display space.
std::uint8_t DisplayByte(float linear) { return std::uint8_t(std::pow(std::clamp(linear, 0.f, 1.f), 1 / 2.2f) * 255 + 0.5f); }

// The JSON parser and the library's conversion of extras are recursive.
void CheckNesting(std::string_view json) {
    // Brackets count only outside strings. Within a string, a backslash skips the next character,
    // so an escaped quote does not end it. Kinds of brackets are not matched here, since only the
    // depth matters for the recursion.
    int depth = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < json.size(); ++i) {
        char c = json[i];
        if (c == '"') quoted = !quoted;
        else if (quoted) i += c == '\\';
        else depth += (c == '[' || c == '{') - (c == ']' || c == '}');
        Require(depth < 100, "the JSON is nested too deeply");
    }
}

tinygltf::Model Parse(std::string_view file, const SiblingReader& readSibling) {
    tinygltf::TinyGLTF parser;
    // A missing file and an empty `readSibling` both count as a failed read.
    auto readWhole = [](std::vector<unsigned char>* to, std::string*, const std::string& name, void* user) {
        auto& read = *static_cast<const SiblingReader*>(user);
        auto bytes = read ? read(name) : std::nullopt;
        if (bytes) to->assign(bytes->begin(), bytes->end());
        return bytes.has_value();
    };
    // Every name is said to exist and is passed on unchanged, so that `readSibling` alone decides
    // what can be read. The pointer to it is used only during this call.
    parser.SetFsCallbacks({.FileExists = [](const std::string&, void*) { return true; },
                           .ExpandFilePath = [](const std::string& path, void*) { return path; },
                           .ReadWholeFile = readWhole,
                           .WriteWholeFile = [](auto, auto&, auto&, auto) { return false; },
                           .user_data = const_cast<SiblingReader*>(&readSibling)});
    // Images are kept encoded. Those in a buffer view are copied later, after its range has been checked.
    auto keepEncoded = [](tinygltf::Image* image, int, std::string*, std::string*, int, int, const unsigned char* bytes, int size,
                          void*) {
        // Reporting success without decoding leaves the work to TextureOf, so an image that no
        // primitive uses is not decoded.
        if (image->bufferView < 0) image->image.assign(bytes, bytes + size);
        return true;
    };
    parser.SetImageLoader(keepEncoded, nullptr);

    tinygltf::Model model;
    std::string error, warning;
    bool binary = file.starts_with("glTF");
    std::string_view json = file;
    if (binary) {
        // The file header has 12 bytes and the header of the first chunk 8. The total length is at
        // byte 8 and the chunk's length right after it, at byte 12, so one copy gets both.
        constexpr std::size_t header = 20;
        std::uint32_t lengths[2];  // of the file and of its JSON chunk
        Require(file.size() > header, "the file is truncated");
        std::memcpy(lengths, file.data() + 8, sizeof lengths);
        // With a total length of 100, the JSON may have up to 80 bytes, as 20 + 80 = 100.
        Require(lengths[0] <= file.size() && header + lengths[1] <= lengths[0], "the file is truncated");
        json = file.substr(header, lengths[1]);
    }
    CheckNesting(json);
    auto size = unsigned(file.size());
    bool parsed =
        binary ? parser.LoadBinaryFromMemory(&model, &error, &warning, reinterpret_cast<const unsigned char*>(file.data()), size)
               : parser.LoadASCIIFromString(&model, &error, &warning, file.data(), size, "");
    // Keeps the first line of the library's message, cut to 200 characters. Without a line break,
    // `find` returns the largest value and the 200 applies.
    if (!parsed) throw std::runtime_error(error.substr(0, std::min<std::size_t>(error.find('\n'), 200)));
    return model;
}

// Good for a single Build, since the members accumulate across the model. It keeps a reference to
// the parsed model, which must outlive it.
class ModelBuilder {
public:
    explicit ModelBuilder(const tinygltf::Model& file) : file(file) {}

    MeshPtr Build() {
        ReadNodes();
        ReadClips();
        // `rest` follows the rig's order, like `i` below, and not the file's node indices.
        auto transforms = rig->EvaluateNodes({}, 0);
        rest.assign(transforms.begin(), transforms.end());
        // A mesh used by two nodes is read once for each, as its transform or joint differs.
        // Primitives that are not triangle lists are skipped.
        for (std::size_t i = 0; i < order.size(); ++i)
            if (auto& node = Entry(file.nodes, order[i]); node.mesh >= 0)
                for (auto& primitive : Entry(file.meshes, node.mesh).primitives)
                    if (primitive.mode == TINYGLTF_MODE_TRIANGLES) ReadPrimitive(primitive, i, node.skin);
        Require(!mesh->triangles.empty(), "it has no triangles");
        if (rigged) mesh->rig = rig;
        // Sections are of use only to tell textures apart, so a model without any texture drops
        // them.
        if (textures.empty()) mesh->sections.clear();
        return mesh;
    }

private:
    std::span<const unsigned char> Bytes(int bufferView) const {
        auto& view = Entry(file.bufferViews, bufferView);
        auto& data = Entry(file.buffers, view.buffer).data;
        // The length is compared with what remains after the offset, because the sum of both could
        // overflow. In a buffer of 64 bytes, a view at 48 may have at most 16.
        Require(view.byteOffset <= data.size() && view.byteLength <= data.size() - view.byteOffset, "a view exceeds its buffer");
        return std::span(data).subspan(view.byteOffset, view.byteLength);
    }

    // The elements of an accessor as `width` floats each. Missing components are 1, as for an RGB color.
    std::vector<float> Values(int index, std::size_t width) {
        // The order follows the numeric type codes, from signed byte to float, as `kind` is the
        // index: 5121 gives 1, the unsigned byte, and 5126 gives 6, the float.
        static constexpr float (*readers[])(const unsigned char*, bool) = {
            ReadComponent<std::int8_t>,  ReadComponent<std::uint8_t>,  ReadComponent<std::int16_t>, ReadComponent<std::uint16_t>,
            ReadComponent<std::int32_t>, ReadComponent<std::uint32_t>, ReadComponent<float>};
        auto& accessor = Entry(file.accessors, index);
        // A code below the first one wraps to a huge number, so the one comparison below rejects
        // both ends.
        auto kind = unsigned(accessor.componentType - TINYGLTF_COMPONENT_TYPE_BYTE);
        Require(kind < std::size(readers), "an accessor has an unknown type");
        Require(!accessor.sparse.isSparse, "sparse accessors are not supported");
        auto bytes = Bytes(accessor.bufferView);
        // For an unknown type the library returns -1, which becomes huge here and fails
        // `components <= width`.
        auto components = std::size_t(tinygltf::GetNumComponentsInType(unsigned(accessor.type)));
        auto size = std::size_t(tinygltf::GetComponentSizeInBytes(unsigned(accessor.componentType)));
        // A stride of 0 means tightly packed elements.
        std::size_t stride = std::max(Entry(file.bufferViews, accessor.bufferView).byteStride, components * size);
        // The last element needs room for its components only, not for a full stride: three points
        // of 12 bytes at a stride of 16 take 2 * 16 + 12 = 44 bytes. As a count of 0 is rejected,
        // the result is never empty, and callers can use an empty vector for an absent accessor.
        Require(components <= width && accessor.count > 0 && accessor.count <= bytes.size() &&
                    accessor.byteOffset <= bytes.size() &&
                    accessor.byteOffset + (accessor.count - 1) * stride + components * size <= bytes.size(),
                "an accessor exceeds its view");
        // Counts the floats after widening to `width`, and does so before they are allocated.
        Require((valuesRead += accessor.count * width) <= maxModelValues, "it is too large");
        std::vector<float> values(accessor.count * width, 1);
        for (std::size_t i = 0; i < accessor.count; ++i)
            for (std::size_t k = 0; k < components; ++k)
                values[i * width + k] =
                    Bounded(readers[kind](&bytes[accessor.byteOffset + i * stride + k * size], accessor.normalized));
        return values;
    }

    // Orders the nodes depth first, which puts parents before children and keeps the file's drawing order.
    void ReadNodes() {
        std::vector<int> parents(file.nodes.size(), -1), pending;
        for (int i = 0; i < int(parents.size()); ++i)
            for (int child : Entry(file.nodes, i).children)
                Require(std::exchange(Entry(parents, child), i) < 0, "a node has two parents");
        // `pending` is a stack, so roots, and children below, are pushed in reverse to come off in
        // the file's order.
        for (int i = int(parents.size()) - 1; i >= 0; --i)
            if (Entry(parents, i) < 0) pending.push_back(i);
        positions.resize(parents.size());
        while (!pending.empty()) {
            int index = pending.back(), parent = Entry(parents, index);
            pending.pop_back();
            auto& source = Entry(file.nodes, index);
            pending.insert(pending.end(), source.children.rbegin(), source.children.rend());
            Entry(positions, index) = order.size();
            order.push_back(index);

            // The parent was taken off the stack earlier, so its position is already known.
            auto& node = rig->nodes.emplace_back(parent < 0 ? -1 : int(Entry(positions, parent)));
            if (source.matrix.size() == 16) node.matrix = MatrixAt(source.matrix.data());
            // The order of the three must match `properties` in ReadClips, whose index becomes the
            // NodeRig::Property. The fourth number is w for a rotation; for a vector of three it
            // just repeats z.
            for (auto* property = node.properties.data(); auto* v : {&source.translation, &source.rotation, &source.scale}) {
                if (v->size() >= 3) *property = {Bounded((*v)[0]), Bounded((*v)[1]), Bounded((*v)[2]), Bounded(v->back())};
                ++property;
            }
        }
        // Nodes in a cycle all have a parent, so no root leads to them. Two nodes that are each
        // other's child leave `order` empty, while `parents` has 2 entries.
        Require(order.size() == parents.size(), "the nodes form a cycle");
    }

    void ReadClips() {
        constexpr std::string_view properties[] = {"translation", "rotation", "scale"};
        for (auto& animation : file.animations) {
            // The number is the clip's index, counting named clips too: an unnamed one after two
            // others is "clip2".
            NodeRig::Clip clip{animation.name.empty() ? "clip" + std::to_string(rig->clips.size()) : animation.name};
            for (auto& source : animation.channels) {
                auto* property = std::ranges::find(properties, source.target_path);
                if (property == std::end(properties) || source.target_node < 0) continue;  // morph weights, extensions
                auto& sampler = Entry(animation.samplers, source.sampler);
                NodeRig::Channel channel{Entry(positions, source.target_node), NodeRig::Property(property - properties),
                                         sampler.interpolation == "STEP", Values(sampler.input, 1)};
                // A cubic key is (in-tangent, value, out-tangent). It is played linearly.
                std::size_t perKey = sampler.interpolation == "CUBICSPLINE" ? 3 : 1;
                // Vectors of three are widened to four floats, so all properties share one layout.
                auto values = Values(sampler.output, 4);
                Require(std::ranges::is_sorted(channel.times) && values.size() == channel.times.size() * perKey * 4,
                        "an animation has invalid keys");
                // Two cubic keys have 6 elements, or 24 floats. The loop starts at 3 / 2 * 4 = 4
                // and steps by 12, so it takes those at 4 and 16, the middle of each key. With one
                // element per key it starts at 0 and steps by 4.
                for (std::size_t i = perKey / 2 * 4; i < values.size(); i += perKey * 4)
                    channel.values.push_back({values[i], values[i + 1], values[i + 2], values[i + 3]});
                // The times are sorted and not empty, so the last is the greatest. The clip lasts
                // as long as its longest channel.
                clip.length = std::max(clip.length, channel.times.back());
                clip.channels.push_back(std::move(channel));
            }
            rig->clips.push_back(std::move(clip));
        }
        rigged = !rig->clips.empty() || !file.skins.empty();
    }

    // A node without a skin is a single joint.
    std::span<const NodeRig::Joint> JointsOf(std::size_t node, int skinIndex) {
        // Skins use keys from 0 up and single nodes use negative ones: node 0 is -1, node 3 is -4.
        // The stored value is where their joints start, so later primitives with the same key
        // reuse them.
        auto [entry, isNew] = firstJoints.try_emplace(skinIndex < 0 ? -1 - int(node) : skinIndex, rig->joints.size());
        auto* skin = skinIndex < 0 ? nullptr : &Entry(file.skins, skinIndex);
        if (isNew && !skin) rig->joints.push_back({node, {}});
        if (isNew && skin) {
            // Joints beyond the end of the matrices, or all of them if there are none, get a
            // default transform.
            auto inverses = skin->inverseBindMatrices < 0 ? std::vector<float>() : Values(skin->inverseBindMatrices, 16);
            for (std::size_t i = 0; i < skin->joints.size(); ++i)
                rig->joints.push_back({Entry(positions, skin->joints[i]),
                                       i * 16 < inverses.size() ? MatrixAt(&inverses[i * 16]) : AffineTransform()});
        }
        // The limit also keeps joint indices small enough for the bytes in a vertex.
        Require(rig->joints.size() <= maxJoints, "it has more than 64 joints");
        // The span points into `rig->joints`, so a later call that adds joints can invalidate it.
        return std::span(rig->joints).subspan(entry->second, skin ? skin->joints.size() : 1);
    }

    Shared<const Texture> TextureOf(int index) {
        if (index < 0) return nullptr;
        int source = Entry(file.textures, index).source;
        // The key is the image, not the texture, so textures that share an image decode it once.
        auto& texture = textures[source];
        if (!texture) {
            auto& image = Entry(file.images, source);
            auto bytes = image.bufferView < 0 ? std::span<const unsigned char>(image.image) : Bytes(image.bufferView);
            texture = DecodeImage({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, "image " + std::to_string(source));
        }
        return texture;
    }

    void ReadPrimitive(const tinygltf::Primitive& primitive, std::size_t node, int skin) {
        auto position = primitive.attributes.find("POSITION");
        // A primitive without positions is left out and does not fail the model.
        if (position == primitive.attributes.end()) return;
        auto points = Values(position->second, 3);
        std::size_t count = points.size() / 3;
        Require(mesh->vertices.size() + count <= maxModelVertices, "it is too large");
        // Gives an empty vector if the primitive lacks the attribute; one that is present must
        // have an element for each point.
        auto attribute = [&](const char* name, std::size_t width) {
            auto found = primitive.attributes.find(name);
            auto values = found == primitive.attributes.end() ? std::vector<float>() : Values(found->second, width);
            Require(values.empty() || values.size() == count * width, "attributes differ in length");
            return values;
        };
        auto normals = attribute("NORMAL", 3), colors = attribute("COLOR_0", 4), uvs = attribute("TEXCOORD_0", 2);
        auto joints = attribute("JOINTS_0", 4), weights = attribute("WEIGHTS_0", 4);
        auto material = primitive.material < 0 ? tinygltf::PbrMetallicRoughness()
                                               : Entry(file.materials, primitive.material).pbrMetallicRoughness;
        // Fills up a short factor with 1, as VectorAt reads three numbers.
        material.baseColorFactor.resize(4, 1);
        Vector3 factor = VectorAt(material.baseColorFactor.data());

        Mesh part;
        ReadIndices(primitive, count, part.triangles);
        // Needs the triangles, so the indices have to be read before.
        if (normals.empty()) normals = ComputeNormals(points, part.triangles);
        auto bones = rigged ? JointsOf(node, skin) : std::span<const NodeRig::Joint>();
        // The skin's joint numbers start at 0, while vertices refer to the whole rig's list. If a
        // skin starts at 5, its joint 2 is stored as 7.
        auto firstJoint = std::uint8_t(rigged ? bones.data() - rig->joints.data() : 0);
        Require(skin < 0 || (!joints.empty() && !weights.empty()), "a skinned mesh has no weights");
        for (std::size_t i = 0; i < count; ++i) {
            // Unit length times 127 fits a signed byte.
            Vector3 normal = VectorAt(&normals[i * 3]).Normalized() * 127;
            // The product is formed from linear values and only then converted to display space.
            Vector3 color = colors.empty() ? factor : factor * VectorAt(&colors[i * 4]);
            auto& vertex =
                part.vertices.emplace_back(Vertex{.position = VectorAt(&points[i * 3]),
                                                  .normal = {std::int8_t(normal.x), std::int8_t(normal.y), std::int8_t(normal.z)},
                                                  .color = {DisplayByte(color.x), DisplayByte(color.y), DisplayByte(color.z)},
                                                  .joints = {firstJoint}});
            // Flips v, so 0.25 becomes 0.75.
            if (!uvs.empty()) vertex.uv = {uvs[i * 2], 1 - uvs[i * 2 + 1]};
            // Vertices without a skin keep `firstJoint`, the single joint of their node.
            if (skin >= 0) SetWeights(vertex, &joints[i * 4], &weights[i * 4], firstJoint, bones.size());
        }
        part.sections = {{part.triangles.size(), TextureOf(material.baseColorTexture.index)}};
        const AffineTransform mirror{.right = {-1, 0, 0}};
        // With a rig, the joints place the vertices, so only the mirroring along x is applied.
        // Without one the rig is dropped, and the node's rest transform has to go into the
        // vertices.
        mesh->Append(part, rigged ? mirror : mirror * rest[node]);
    }

    void ReadIndices(const tinygltf::Primitive& primitive, std::size_t vertices, std::vector<std::uint32_t>& to) {
        if (primitive.indices < 0) {
            for (std::uint32_t i = 0; i < vertices; ++i) to.push_back(i);
        } else {
            // Indices pass through floats, which hold whole numbers exactly up to 2^24. The limit
            // of 2,000,000 vertices keeps accepted ones well below that.
            for (float index : Values(primitive.indices, 1)) {
                Require(index >= 0 && index < float(vertices), "a triangle refers to a missing vertex");
                to.push_back(std::uint32_t(index));
            }
        }
        // Drops an incomplete last triangle: 8 indices become 6. ComputeNormals relies on full
        // groups of three.
        to.resize(to.size() / 3 * 3);
    }

    // Adds up the directions of the faces around each vertex; ReadPrimitive normalizes the sums.
    // As the edges have unit length, a face counts by the sine of the angle at its first corner,
    // not by its area.
    static std::vector<float> ComputeNormals(const std::vector<float>& points, const std::vector<std::uint32_t>& triangles) {
        std::vector<float> normals(points.size());
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            auto corner = [&](std::size_t k) { return VectorAt(&points[triangles[i + k] * 3]); };
            Vector3 face = Cross((corner(1) - corner(0)).Normalized(), (corner(2) - corner(0)).Normalized());
            for (auto vertex : std::span(triangles).subspan(i, 3)) {
                normals[vertex * 3] += face.x;
                normals[vertex * 3 + 1] += face.y;
                normals[vertex * 3 + 2] += face.z;
            }
        }
        return normals;
    }

    // The bytes must add up to exactly 255, or the vertex is pulled towards the world's origin.
    static void SetWeights(Vertex& vertex, const float* joints, const float* weights, std::uint8_t first, std::size_t count) {
        float total = weights[0] + weights[1] + weights[2] + weights[3], sum = 0;
        int assigned = 0;
        for (int k = 0; k < 4; ++k) {
            // Joint numbers are checked even where the weight is 0, so that all four stored
            // indices are in range.
            Require(weights[k] >= 0 && total > 0 && joints[k] >= 0 && joints[k] < float(count), "a vertex has invalid weights");
            sum += weights[k];
            // Rounds the running sum, not each weight. Four equal weights reach 64, 128, 191 and
            // 255, which gives the bytes 64, 64, 63 and 64; rounded one by one they would add up
            // to 256. The last sum equals `total`, so it lands on 255.
            int upTo = int(std::lround(sum / total * 255));
            vertex.joints[k] = std::uint8_t(first + int(joints[k]));
            vertex.weights[k] = std::uint8_t(upTo - std::exchange(assigned, upTo));
        }
    }

    const tinygltf::Model& file;
    MeshPtr mesh = MakeShared<Mesh>();
    Shared<NodeRig> rig = MakeShared<NodeRig>();
    bool rigged = false;
    std::vector<int> order;              // the file's node indices in the rig's order
    std::vector<std::size_t> positions;  // the inverse of `order`
    std::vector<AffineTransform> rest;
    std::map<int, std::size_t> firstJoints;  // by skin, or by -1 - node
    std::map<int, Shared<const Texture>> textures;
    std::size_t valuesRead = 0;
};

// A model may only refer to files in its own directory and below.
Shared<Content> ReadMeshFile(const ContentFile& file) {
    // Keeps the final slash. For a path without one, `rfind` gives the largest value, adding 1
    // wraps to 0, and the directory is empty.
    std::string directory = file.path.substr(0, file.path.rfind('/') + 1);
    return ReadGltf(file.Read(), file.address, [&](const std::string& name) -> std::optional<std::string> {
        // Any name containing two dots in a row is refused, even within a file name such as
        // "a..b.png".
        if (name.starts_with('/') || name.find("..") != name.npos) return {};
        return ReadFile(directory + name);
    });
}

}  // namespace

// Turns every standard exception, whether from the checks, the library or a failed allocation,
// into a DataError that names the model. The parsed model lives until the builder is done with it.
MeshPtr ReadGltf(std::string_view file, const std::string& address, const SiblingReader& readSibling) {
    try {
        auto model = Parse(file, readSibling);
        return ModelBuilder(model).Build();
    } catch (const std::exception& e) { throw DataError(address + ": " + e.what()); }
}

// Constant initialization makes this ready before any dynamic initializer runs, in whichever order
// those come.
constinit const ContentKind Mesh::rtContent = KindOf<Mesh>("mesh", ".glb .gltf", ReadMeshFile);

}  // namespace rt
