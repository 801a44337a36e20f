#include "game/platform/native/android_java_bridge.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/services.h"
#include "runtime/object/object.h"

namespace game {

REGISTER(AndroidMessage)
REGISTER(AndroidJavaBridge)

AndroidJavaBridge& AndroidJavaBridge::Instance() {
    if (!instance) Object::Create("AndroidJavaBridge").AddComponent<AndroidJavaBridge>();
    return *instance;
}

void AndroidJavaBridge::Awake() {
    if (instance) {
        LogWarning("Duplicate AndroidJavaBridge may make something wrong, delete...");
        Destroy();
        return;
    }
    instance = this;
    GetObject().MakePersistent();
    PlatformServices().plugin->onResult += {this, &AndroidJavaBridge::OnReceiveSDKResult};
}

void AndroidJavaBridge::SendMessage(const std::string& evtName, const std::string& content) {
    LogInfo("SendMessage");
    PlatformServices().plugin->Send(ToJson(AndroidMessage{evtName, content}));
}

void AndroidJavaBridge::OnReceiveSDKResult(const std::string& result) {
    LogInfo("Norvane OnReceiveSDKResult: " + result);
    AndroidMessage message;
    try {
        FromJson(result, message, "SDK result");
    } catch (const DataError& e) {
        LogError(e.what());
        return;
    }
    onSDKResult(message.Event, message.Content);
}

}  // namespace game
