// A picture that a template names by its atlas and its own name, so that it need not hold the whole atlas itself.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/object/component.h"

namespace rt {
class Image;
class Sprite;
}  // namespace rt

namespace game {

struct DynamicSpriteSetting {
    std::string m_Key = "head_worldwar", m_Index;
    FIELDS(m_Key, m_Index)

    Shared<Sprite> DynamicSprite() const;  // or none
};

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
