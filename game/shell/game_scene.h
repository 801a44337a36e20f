// The main scenes. EnumUtils::Description returns a scene's address.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "game/common.h"

namespace game {

ENUM(EGameScene, BattleScene, WorldMapScene, AreaMapScene, ArcheryFieldScene = 7)
ATTRIBUTES(EGameScene, DescriptionAttribute, {BattleScene, "battle_scene"}, {WorldMapScene, "world_map_scene"},
           {AreaMapScene, "area_map_scene"}, {ArcheryFieldScene, "archery_field_scene"})

}  // namespace game
