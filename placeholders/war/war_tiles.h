// The models of the world war's hexagons.
#pragma once
#include <string_view>
#include "placeholders/models/mesh_builder.h"

namespace rt::models {

// The map is this much smaller than other scenery. Its grid has a radius of 0.7; see content/war/world_war.xml.
constexpr float warMapScale = 0.2f, warTileRadius = 3.5f;

// Adds the tile with this template name at full size, and returns whether it is tall: the shrine, or a site for a boss.
// The names are:
//   ww_KIND_BIOME_N   land: plain, forest, hill, mountain, farm, lake, ruins; a road, where N has a bit for each exit
//   ww_KIND_COLOR     a camp's home: castle, town, tents, keep
//   ww_lair, ctN01    a boss's site, free or held by the camp with content number N
//   ww20K_0N          a mine, an oil well or a gas vent
//   remains           the shrine in the center
bool AddWarTile(const MeshBuilder& at, std::string_view name);

}  // namespace rt::models
