// A server group in the server list, with a running light that moves slower the busier the group is.
#pragma once
#include "game/common.h"
#include "runtime/motion/tween.h"

namespace game {

class ServerOption : public Component {
    COMPONENT(ServerOption, Component)
    FIELDS(toggle, trafficBackground, trafficBarBackground, trafficLightBar, trfficLightRect, recommendObj)
    METHODS(OnValueChanged)

public:
    using Callback = Action<bool, const std::string&, const std::string&>;  // isOn, group, name

    void Set(const std::string& group, const std::string& name, float traffic, bool isRecommend, Callback callback);
    bool SetAsDefault();  // false if the group is full
    void OnValueChanged();

protected:
    void OnEnable() override { light.Play(); }
    void OnDisable() override { light.Rewind(); }

private:
    static constexpr float TrafficStartPosition = -100, TrafficEndPosition = 570;

    Ref<NorvaneToggle> toggle;
    Ref<NorvaneMultiStateImage> trafficBackground, trafficBarBackground, trafficLightBar;
    Ref<RectTransform> trfficLightRect;  // i.e. traffic
    Ref<Object> recommendObj;

    std::string serverGroup, serverName;
    float traffic = 1;
    Callback callback;
    Sequence light;
};

}  // namespace game
