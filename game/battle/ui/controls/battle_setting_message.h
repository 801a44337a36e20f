// The toast that confirms a changed setting. The layout part is "setting_message".
#pragma once
#include "game/ui/screen.h"

namespace game {

// The number attached to a value is the message that Show looks up for it, so a new value needs an
// entry in the attribute list too.
ENUM(EBattleSetting, AutoPlay, AutoUltimate, SkipUltimate, BattleSpeedUp, AutoPlayLock, BattleSpeedUpLock, SkipUltimateLock,
     AutoUltimateLock, AutoPlayDisable, ForceAutoUltimate)
ATTRIBUTES(EBattleSetting, StringAttribute, {AutoPlay, "2615"}, {AutoUltimate, "2614"}, {SkipUltimate, "2617"},
           {BattleSpeedUp, "2616"}, {AutoPlayLock, "2624"}, {BattleSpeedUpLock, "2625"}, {SkipUltimateLock, "2632"},
           {AutoUltimateLock, "3629"}, {AutoPlayDisable, "3630"}, {ForceAutoUltimate, "3631"})

class BattleSettingMessage : public Component {
    COMPONENT(BattleSettingMessage, Component)
    FIELDS(rect, messageText, bgImg)

public:
    void Show(std::string_view text, bool active = false);  // the flag has no effect
    // The flag selects the word for on or off that is passed to the setting's message.
    void Show(EBattleSetting battleSetting, bool active = false);

private:
    Ref<RectTransform> rect;
    Ref<NorvaneText> messageText;
    Ref<Image> bgImg;
    // Kept so that the next Show can kill a toast that is still playing.
    Sequence tweenAnimation;
};

}  // namespace game
