#include "game/platform/native/vask_push.h"

#include "runtime/base/log.h"
#include "runtime/device/services.h"

namespace game {

void VaskPush::Init() {
    auto& push = *rt::PlatformServices().push;
    push.onToken += [] { rt::LogInfo("Received Registration Token: "); };  // the token is a secret
    push.onMessage += [](const std::string& sender) { rt::LogInfo("Received a new message from: " + sender); };
    push.Start();
}

}  // namespace game
