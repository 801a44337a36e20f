// Exchanges named messages with the game's Android plugin.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

// Sent in both directions as a JSON object.
struct AndroidMessage {
    std::string Event, Content;
    FIELDS(Event, Content)
};

class AndroidJavaBridge : public Component {
    COMPONENT(AndroidJavaBridge, Component)
    FIELDS()

public:
    using Listener = Action<const std::string&, const std::string&>;  // event name, content

    static AndroidJavaBridge& Instance();
    void RegisterResultCallback(Listener listener) { onSDKResult += std::move(listener); }
    void SendMessage(const std::string& evtName, const std::string& content);
    void OnReceiveSDKResult(const std::string& result);  // invalid JSON is logged and dropped

protected:
    void Awake() override;

private:
    static inline Ref<AndroidJavaBridge> instance;
    Event<const std::string&, const std::string&> onSDKResult;

public:
    // Unused interface (docs/architecture.md)
    void UnRegisterResultCallback(const Listener& listener) { onSDKResult -= listener; }
};

}  // namespace game
