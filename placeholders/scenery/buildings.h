// Buildings and props. Each stands at the builder's origin, faces -z, and reaches a little below the ground for slopes.
#pragma once
#include "placeholders/models/mesh_builder.h"
#include "placeholders/scenery/biome.h"

namespace rt::models {

void AddFlag(const MeshBuilder& at, Rgb color, float height);
void AddTower(const MeshBuilder& at, Rgb roof, float radius, float height, bool spire);
void AddCastle(const MeshBuilder& at, Rgb roof);  // 5 units wide and 8 tall, with gates towards -x and +x
void AddHouse(const MeshBuilder& at, Rgb roof);
void AddWindmill(const MeshBuilder& at, Rgb roof);
void AddTent(const MeshBuilder& at, Rgb color);
void AddRuin(const MeshBuilder& at, Rgb roof, float radius);  // what is left of a tower or castle of this radius
void AddColumns(const MeshBuilder& at);
void AddSupplies(const MeshBuilder& at);  // crates and a barrel
void AddCampfire(const MeshBuilder& at);
void AddBoat(const MeshBuilder& at, Rgb flag);
void AddFence(const MeshBuilder& builder, Vector3 from, Vector3 to);
void AddBridge(const MeshBuilder& builder, Vector3 from, Vector3 to);

}  // namespace rt::models
