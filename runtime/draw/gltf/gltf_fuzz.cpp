// Any model file either loads, with all indices in range, or throws DataError. The first byte selects between a raw file and
// edits to a valid model, which the fuzzer would not find by itself.
#include "runtime/base/json.h"
#include "runtime/draw/gltf/gltf_reader.h"

namespace {

// Its two nodes, one skin and one clip reach the rig code. Positions, joints, indices and key
// times all read the zeros at the start of the 64-byte buffer; the weights start at byte 48, since
// their sum must be above 0.
constexpr std::string_view skinnedTriangle = R"({"asset":{"version":"2.0"},
"nodes":[{"mesh":0,"skin":0,"children":[1]},{"translation":[0,1,0],"rotation":[0,0,0,1]}],
"meshes":[{"primitives":[{"attributes":{"POSITION":0,"JOINTS_0":1,"WEIGHTS_0":2},"indices":3}]}],"skins":[{"joints":[0,1]}],
"animations":[{"channels":[{"sampler":0,"target":{"node":1,"path":"scale"}}],"samplers":[{"input":3,"output":0}]}],
"buffers":[{"uri":"b","byteLength":64}],"bufferViews":[{"buffer":0,"byteOffset":0,"byteLength":64}],
"accessors":[{"bufferView":0,"byteOffset":0,"componentType":5126,"count":3,"type":"VEC3"},
{"bufferView":0,"byteOffset":0,"componentType":5121,"count":3,"type":"VEC4"},
{"bufferView":0,"byteOffset":48,"componentType":5121,"normalized":true,"count":3,"type":"VEC4"},
{"bufferView":0,"byteOffset":0,"componentType":5123,"count":3,"type":"SCALAR"}]})";

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    std::string file(reinterpret_cast<const char*>(data) + 1, size - 1);
    std::string buffer = std::string(48, 0) + std::string(16, 64);
    if (data[0] % 4) {
        file = skinnedTriangle;
        // An edit takes three bytes: two for the place and one for the new value. The top bit of
        // the first picks the buffer. The bytes 128, 5, 7 give 32773 % 64 = 5, so byte 5 of the
        // buffer becomes 7.
        for (std::size_t i = 1; i + 2 < size; i += 3) {
            auto& target = data[i] & 128 ? buffer : file;
            target[std::size_t(data[i] << 8 | data[i + 1]) % target.size()] = char(data[i + 2]);
        }
    }
    // Any exception other than DataError leaves the function, which the fuzzer reports as a crash.
    try {
        auto mesh = rt::ReadGltf(file, "model", [&](auto&) { return buffer; });
        for (auto index : mesh->triangles)
            if (index >= mesh->vertices.size()) std::abort();
        if (!mesh->rig) return 0;
        std::vector<rt::AffineTransform> joints(mesh->rig->JointCount());
        // ReadClips gives this name to an unnamed first animation.
        mesh->rig->Pose("clip0", 0.5f, joints);
        for (auto& vertex : mesh->vertices)
            if (std::ranges::max(vertex.joints) >= joints.size()) std::abort();
    } catch (const rt::DataError&) {}
    return 0;
}
