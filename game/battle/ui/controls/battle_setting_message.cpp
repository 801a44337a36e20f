/*
 * Plays one short toast at a time: fade in while sliding up, hold, fade out, deactivate. The
 * overload for a setting only composes the text and passes it on.
 */
#include "game/battle/ui/controls/battle_setting_message.h"

#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(BattleSettingMessage)

void BattleSettingMessage::Show(std::string_view text, bool) {
    constexpr double fade = 0.1;
    Ref<Graphic> label = messageText->targetText, background = bgImg;
    // The previous toast may still be running, and its fade-out and deactivation would hit the new
    // text.
    tweenAnimation.Kill();
    messageText->SetText(text);
    rect->SetAnchoredPosition({0, -30});
    UIUtils::SetAlpha(*label, 0);
    UIUtils::SetAlpha(*background, 0);
    GetObject().SetActive(true);
    tweenAnimation =
        NewSequence().Append(FadeTo(label, 1, fade)).Join(FadeTo(background, 1, fade)).Join(MoveAnchoredY(rect, 0, fade));
    // With 0.1 seconds for each fade and 1 second between them, a toast lasts 1.2 seconds.
    tweenAnimation.AppendGap(1).Append(FadeTo(label, 0, fade)).Join(FadeTo(background, 0, fade));
    tweenAnimation.SetOwner(this).OnComplete({this, [this] { GetObject().SetActive(false); }});
}

void BattleSettingMessage::Show(EBattleSetting battleSetting, bool active) {
    Show(Game::GetEnumMessage(battleSetting, Game::GetMessage(active ? "2622" : "2623")), active);  // on, off
}

}  // namespace game
