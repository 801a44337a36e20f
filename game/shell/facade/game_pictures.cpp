/*
 * Finds a sprite by name in one of three icon atlases, each fetched as content under a fixed name.
 * The lookups share GetSprite, which logs and returns null both when the atlas is missing and when
 * it lacks the sprite, so callers must expect null.
 */
#include "game/shell/facade/game_pictures.h"
#include "runtime/base/log.h"

namespace game {
namespace {

SpritePtr GetSprite(const SpriteAtlas* atlas, const std::string& index) {
    if (!atlas) {
        LogError("Game.UI.GetSprite(),index:" + index + ", atlas不存在，無法讀取sprite。");
        return nullptr;
    }
    auto sprite = atlas->Get(index);
    if (!sprite) LogError("找不到sprite, index=" + index);
    return sprite;
}

}  // namespace

SpritePtr GamePictures::GetWeaponIcon(const std::string& index) {
    return GetSprite(GetContent<SpriteAtlas>("icon_weapon").get(), index);
}

SpritePtr GamePictures::GetWorldWarSprite(const std::string& index) {
    return GetSprite(GetContent<SpriteAtlas>("icon_worldwar").get(), index);
}

SpritePtr GamePictures::GetWorldWarBoss(const std::string& index) {
    return GetSprite(GetContent<SpriteAtlas>("icon_worldwar_boss").get(), index);
}

}  // namespace game
