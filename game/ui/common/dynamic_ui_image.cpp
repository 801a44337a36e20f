#include "game/ui/common/dynamic_ui_image.h"

#include "game/shell/facade/game_sprites.h"
#include "runtime/base/type.h"
#include "runtime/ui/image.h"

namespace game {

REGISTER(DynamicSpriteSetting)
REGISTER(DynamicUIImage)

SpritePtr DynamicSpriteSetting::DynamicSprite() const { return GameSprites::GetDynamicSprite(m_Key, m_Index); }

void DynamicUIImage::Start() { m_Image->SetSprite(m_DynamicSpriteSetting.DynamicSprite()); }

}  // namespace game
