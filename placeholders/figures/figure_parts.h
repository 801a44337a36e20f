// What the generators of figure meshes share. Figures stand at the origin and face +z.
#pragma once
#include "placeholders/figures/figure_rig.h"
#include "placeholders/models/mesh_builder.h"

namespace rt::models {

namespace paint {
constexpr Rgb steel = Hex(0xCFD9EC), iron = Hex(0x585470), gold = Hex(0xFFC94F), wood = Hex(0x96603A), leather = Hex(0x6B4436);
constexpr Rgb ink = Hex(0x33203A), ivory = Hex(0xFFF6E6), crimson = Hex(0xD8384A), white{1, 1, 1};
}  // namespace paint

// Every head is built as this ellipsoid; creatures move and scale it with HeadAt.
constexpr Vector3 headCenter{0, 1.83f, 0}, headRadii{.61f, .55f, .56f};

inline Vector3 Outward(float yaw, float pitch) { return {Sin(yaw) * Cos(pitch), Sin(pitch), Cos(yaw) * Cos(pitch)}; }
inline Vector3 OnHead(float yaw, float pitch, float out = 1) { return headCenter + Outward(yaw, pitch) * headRadii * out; }
inline MeshBuilder HeadAt(const MeshBuilder& builder, Vector3 center, float scale) {
    return builder.On(Head).At(Move(center) * Scale(scale) * Move(-headCenter));
}

// Builds the right half, then its mirror image. The second argument tells which is which.
template <class F> void Mirrored(const MeshBuilder& builder, F build) {
    build(builder, false);
    build(builder.At(Scale({-1, 1, 1})), true);
}

// An oval decal on the head, in degrees. Higher layers cover lower ones.
struct FaceSpot {
    float yaw, pitch, width, height;
    int layer = 0;
    float slant = 0, bow = 0;
};
void AddSpot(const MeshBuilder& builder, const FaceSpot& spot);

void AddHumanoid(const MeshBuilder& builder, const Appearance& appearance);
void AddHumanoidHead(const MeshBuilder& builder, const Appearance& appearance);
void AddCreature(const MeshBuilder& builder, const Appearance& appearance);

// The grip is at the origin, and y runs along the weapon. Item icons use them too.
void AddSword(const MeshBuilder& builder, float length, float width, Rgb blade, Rgb trim);
void AddBow(const MeshBuilder& builder, Rgb limbs);
void AddStaff(const MeshBuilder& builder, Rgb shaft, Rgb trim, Rgb crystal);

}  // namespace rt::models
