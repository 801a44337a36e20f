/*
 * Reads sample models from an installed package and checks the resulting mesh: its size, winding,
 * texture, joint poses and weights. Damaged variants must end in a DataError that starts with the
 * address, and through GetContent in a logged placeholder. The last test draws a skeleton into a
 * small image and probes single pixels before and after a clip plays.
 */
#include <gtest/gtest.h>

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/gltf/gltf_reader.h"
#include "runtime/draw/texture.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/skeleton.h"
#include "runtime/object/object.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
namespace {

// From the package assimp-testmodels.
std::string Sample(const std::string& path) { return ReadFile("/usr/share/assimp/models/glTF2/" + path).value(); }
// A strip of 1 x 2 units whose upper joint bends by 90 degrees within the first second.
std::string BendingStrip() { return Sample("simple_skin/simple_skin.gltf"); }

TEST(GltfTest, ReadsTexturesFromEveryKindOfFile) {
    for (std::string file : {"BoxTextured-glTF/BoxTextured.gltf", "BoxTextured-glTF-Binary/BoxTextured.glb",
                             "BoxTextured-glTF-Embedded/BoxTextured.gltf"}) {
        // Names of sibling files are looked up in the folder of the text version, whichever of the
        // three files is read.
        auto box = ReadGltf(Sample(file), "box", [](auto& name) { return Sample("BoxTextured-glTF/" + name); });
        // A box has 6 faces of 2 triangles with 3 corners each, so 36 indices.
        ASSERT_EQ(box->triangles.size(), 36u) << file;
        EXPECT_EQ(box->GetBounds().size, Vector3(1, 1, 1));
        EXPECT_GT(box->sections.at(0).texture->width, 100);
        EXPECT_FALSE(box->rig);
        for (std::size_t i = 0; i < 36; i += 3) {
            auto corner = [&](std::size_t k) { return box->vertices[box->triangles[i + k]].position; };
            // The corner itself serves as the outward direction, as the box surrounds the origin.
            // Mirroring x alone would flip the sign of the cross product, so this holds only if
            // the order of the corners is reversed too.
            EXPECT_GT(Dot(Cross(corner(1) - corner(0), corner(2) - corner(0)), corner(0)), 0) << "faces point outwards";
        }
    }
}

TEST(GltfTest, PlaysSkinnedClipsMirrored) {
    auto strip = ReadGltf(BendingStrip(), "strip");
    ASSERT_EQ(strip->rig->JointCount(), 2u);
    EXPECT_EQ(strip->rig->ClipLength("clip0"), 5.5f);
    AffineTransform rest[2], bent[2];
    // No clip has an empty name, so this gives the rest pose.
    strip->rig->Pose("", 0, rest);
    strip->rig->Pose("clip0", 1, bent);
    EXPECT_LT(Distance(rest[1].up, {0, 1, 0}), 0.01f);
    EXPECT_LT(Distance(bent[1].up, {1, 0, 0}), 0.01f) << "the file bends towards its -x";
    // Weights are bytes, and rounding must not make their sum drift from 255, which stands for 1.
    for (auto& v : strip->vertices) EXPECT_EQ(v.weights[0] + v.weights[1] + v.weights[2] + v.weights[3], 255);
}

TEST(GltfTest, RejectsDamagedFiles) {
    auto binary = Sample("BoxTextured-glTF-Binary/BoxTextured.glb");
    auto edited = [](std::string_view from, std::string_view to) {
        auto text = BendingStrip();
        return text.replace(text.find(from), from.size(), to);
    };
    // Each file is paired with a part of the expected message. The empty reason matches any
    // message, so that case checks only the address in front.
    std::pair<std::string, const char*> cases[] = {
        {"", ""},
        {binary.substr(0, binary.size() / 2), "truncated"},
        {std::string(5000, '['), "nested"},
        {R"({"asset": {"version": "2.0"}, "nodes": [{"children": [1]}, {"children": [0]}]})", "cycle"},
        {R"({"asset": {"version": "2.0"}, "nodes": [{"mesh": 7}]})", "out of range"},
        {edited("\"count\" : 24", "\"count\" : 2400"), "exceeds"},
        {Sample("IndexOutOfRange/IndexOutOfRange.gltf"), "missing vertex"},
        {Sample("BoxTextured-glTF/BoxTextured.gltf"), "BoxTextured0.bin"}};
    // The text version of the box asks for a file that this folder does not have, so its error
    // must name that file.
    auto sibling = [](const std::string& name) { return ReadFile("/usr/share/assimp/models/glTF2/IndexOutOfRange/" + name); };
    for (auto& [file, reason] : cases) try {
            ReadGltf(file, "hero", sibling);
            ADD_FAILURE() << "accepted: " << reason;
        } catch (const DataError& e) {
            std::string_view text = e.what();
            EXPECT_TRUE(text.starts_with("hero: ") && text.find(reason) != text.npos) << text;
        }
}

TEST(GltfTest, LogsADamagedModelOnceAndUsesItsPlaceholder) {
    SetTestContent({{"castle_red.glb", "glTF, but no more than that"}});
    LogWatch log;
    EXPECT_FALSE(GetContent<Mesh>("castle_red")->triangles.empty());
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.Has("castle_red: "));
}

TEST(GltfTest, AnimatesA2DSkeleton) {
    ASSERT_TRUE(StartDrawing());
    SetTestContent({{"strip_SkeletonData.gltf", BendingStrip()}});
    auto& graphic = Object::Create("portrait").AddComponent<SkeletonGraphic>();
    graphic.GetRectTransform().SetSize({1000, 1000});
    graphic.SetData(GetContent<Record<SkeletonData>>("strip_SkeletonData"));
    EXPECT_FALSE(graphic.Has("wave"));
    auto covers = [](int x, int y) {
        Texture image(192, 108);
        RenderScreen(image);
        return image.Pixel(x, y).r > 0.5f;
    };
    // Rows count from the bottom, so this pixel is in the upper half of the middle column, where
    // only the upright strip reaches. The bent strip covers the pixel left of the centre instead.
    EXPECT_TRUE(covers(96, 90));
    EXPECT_FALSE(covers(62, 54));
    graphic.Play("clip0");
    StepFrames(1);
    EXPECT_FALSE(covers(96, 90));
    EXPECT_TRUE(covers(62, 54));
}

}  // namespace
}  // namespace rt
