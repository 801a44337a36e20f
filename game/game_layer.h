// The game's scene layers as mask bits. Each layer has the name of its enumerator.
#pragma once
#include <bit>
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(EGameLayer, Default = 1, UI = 32, PlayerBattleCamp = 256, EnemyBattleCamp = 512, SkillCutSceneHighlight = 1024, UITop = 2048,
     RenderTextureObject = 4096, SkillCutSceneHighlight_Ignore = 8192, FunctionCollider = 32768)

// The value of Object::layer.
constexpr int LayerIndex(EGameLayer layer) { return std::countr_zero(unsigned(layer)); }

template <class... Layers> constexpr std::uint32_t LayerMaskOf(Layers... layers) { return (std::uint32_t(layers) | ...); }

}  // namespace game
