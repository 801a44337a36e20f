// A unit's speech bubble, for its lines when it is summoned and when it casts a skill.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattleSpeakBubble : public Component {
    COMPONENT(UIBattleSpeakBubble, Component)
    FIELDS(normalBubble, mainText, normalPlayerBg, normalEnemyBg, ultBubble, ultText, ultPlayerBg, ultEnemyBg,
           normalDecoPlayerTweenPlayer, normalDecoEnemyTweenPlayer, ultDecoPlayerTweenPlayer, ultDecoEnemyTweenPlayer, maxSize,
           idleSize, canvasGroup, rectTransform)

public:
    void Init(BattleUnitBase& unit);
    void SetVisible(bool isVisible, bool useTween);

    void ShowHeroSummonSpeakBubble();
    void ShowAdvanceSkillSpeakBubble();
    void ShowAssignSkillSpeakBubble(int skillId);
    void ShowUltSkillSpeakBubble(bool isPlayerCamp);
    void Show(bool ignoreTimeScale);

private:
    void StopListening();
    void Say(std::string_view messageId, bool isUltimate, TweenPlayer& decoration);
    std::string LineOf(ESkillFlag skill) const;

    Ref<Object> normalBubble, normalPlayerBg, normalEnemyBg, ultBubble, ultPlayerBg, ultEnemyBg;
    Ref<NorvaneText> mainText, ultText;
    Ref<TweenPlayer> normalDecoPlayerTweenPlayer, normalDecoEnemyTweenPlayer, ultDecoPlayerTweenPlayer, ultDecoEnemyTweenPlayer;
    float maxSize = 1, idleSize = 0.9f;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> rectTransform;

    UnitRef battleUnit;
    std::optional<Vector2> templatePosition;
    Sequence mainSequence;
};

}  // namespace game
