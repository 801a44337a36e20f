// A game server in the server list, with its status badges.
#pragma once
#include "game/common.h"
#include "game/ui/common/text_presets.h"
#include "runtime/base/action.h"
#include "runtime/object/component.h"

namespace game {

class ServerTagOption : public Component {
    COMPONENT(ServerTagOption, Component)
    FIELDS(toggle, hasCharacterImage, lastLoginImage, lastLoginRect, recommendImage, serverFullImage, nameText)
    METHODS(OnValueChanged)

public:
    using Callback = Action<bool, const std::string&, const std::string&>;  // isOn, id, name

    void Set(const std::string& id, const std::string& name, float traffic, Callback callback, bool hasCharacter,
             bool isLastLogin, bool isRecommend);
    void OnValueChanged();

private:
    static constexpr float AnchorX1 = -50, AnchorX2 = -120;  // at the edge, or next to another badge

    Ref<NorvaneToggle> toggle;
    Ref<Object> hasCharacterImage, lastLoginImage, recommendImage, serverFullImage;
    Ref<RectTransform> lastLoginRect;
    Ref<NorvaneText> nameText;

    std::string serverId, serverName;
    ETextColor notSelectColor = ETextColor::Blue;
    Callback callback;
};

}  // namespace game
