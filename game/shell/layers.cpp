// The names of the game's own layers.
#include "runtime/object/layers.h"

namespace game {
namespace {

// 16 and 17 are in use too, without a name.
[[maybe_unused]] const bool named = [] {
    rt::layerNames[8] = "PlayerBattleCamp";
    rt::layerNames[9] = "EnemyBattleCamp";
    rt::layerNames[10] = "SkillCutSceneHighlight";
    rt::layerNames[11] = "UITop";
    rt::layerNames[12] = "RenderTextureObject";
    rt::layerNames[13] = "SkillCutSceneHighlight_Ignore";
    rt::layerNames[15] = "FunctionCollider";
    return true;
}();

}  // namespace
}  // namespace game
