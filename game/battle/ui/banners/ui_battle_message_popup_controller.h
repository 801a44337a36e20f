// The large banner that announces the start of a battle, and the winner of a watched one.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

class UIBattleMessagePopupController : public Component {
    COMPONENT(UIBattleMessagePopupController, Component)
    FIELDS(SummonReminderCanvasGroup, tweenPlayer, reminderText1, reminderText2, blueBgEffect, redBgEffect, purpleBgEffect,
           battleStatusCanvasGroup, battleStatusText, battlStatusTextMaterials)

public:
    void Init(EQuestType questType);
    void PlayBattleStartEffect();
    void PlayBattleResultEffect(EBetType winCamp);

    void HideSummonReminder() { FadeTo(SummonReminderCanvasGroup, 0, 0.6); }

private:
    void SetWinner(ParticleSystem& effect, std::string_view messageId, std::size_t material);
    void PlayBanner();

    Ref<CanvasGroup> SummonReminderCanvasGroup, battleStatusCanvasGroup;
    Ref<TweenPlayer> tweenPlayer;
    Ref<NorvaneText> reminderText1, reminderText2, battleStatusText;
    Ref<ParticleSystem> blueBgEffect, redBgEffect, purpleBgEffect;
    std::vector<MaterialPtr> battlStatusTextMaterials;  // blue side, red side, draw; i.e. battle

public:
    // Unused interface (docs/architecture.md)
    void ShowSummonReminder();
    void SetReminderText(bool isAutoPlay);
};

}  // namespace game
