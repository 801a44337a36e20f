// An image that a template references by atlas key and sprite name, so that the template does not hold the atlas.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/object/component.h"

namespace game {

struct DynamicSpriteSetting {
    std::string m_Key = "head_worldwar", m_Index;
    FIELDS(m_Key, m_Index)

    Shared<Sprite> DynamicSprite() const;  // may be null
};

// Unused interface (docs/architecture.md)
class DynamicUIImage : public Component {
    COMPONENT(DynamicUIImage, Component)
    FIELDS(m_Image, m_DynamicSpriteSetting)

protected:
    void Start() override;

private:
    Ref<Image> m_Image;
    DynamicSpriteSetting m_DynamicSpriteSetting;
};

}  // namespace game
