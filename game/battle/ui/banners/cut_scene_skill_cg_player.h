// The cut-in of an ultimate: the hero's illustration and the skill's name slide across the screen, followed by the hero's line
// and the skill's description. It is never opened. It is on a layer that the UI camera draws only during a cut-in.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class CutSceneSkillCGPlayer : public UICanvasBase {
    COMPONENT(CutSceneSkillCGPlayer, UICanvasBase)
    FIELDS(fadeInDuration, stayDuration, fadeOutDuration, slideDuration, cgStartPosX, cgStartPosY, cgMidPosX, cgMidPosY,
           cgEndPosX, cgEndPosY, textStartPosX, textStartPosY, textMidPosX, textMidPosY, textEndPosX, textEndPosY, cgCanvasGroup,
           cg, flyingText, tankBgParticle, meleeBgParticle, rangedBgParticle, magicBgParticle, healBgParticle, skillTitleText,
           skillContentText, skipButton)
    METHODS(SkipCutSceneCG)

public:
    static constexpr const char* AssetName = "ui_skill_cg";
    static constexpr std::uint32_t layerMask = 1u << 16;

    bool IsCgTweening() const { return isCgTweening; }

    // The card, which selects the costume, may be null.
    void Launch(const BattleUnitData& unitData, const PlayerCardData* cardData, std::string_view titleMsg,
                std::string_view contentMsg, Action<> skipAction);
    void SetSkip(bool canSkip);
    void SetSkillTitleActive(bool active);
    void SetSkillContentActive(bool active);
    void SetSkillContent(std::string_view contentMessage);
    void SkipCutSceneCG() { skipCallback(); }

private:
    void ShowIllustration(const std::string& name);
    Sequence GenerateSequence(Action<> onComplete, EWeapon weaponType);

    float fadeInDuration = 0.15f, stayDuration = 0.3f, fadeOutDuration = 0.2f, slideDuration = 0.35f;
    float cgStartPosX = -1218.848f, cgStartPosY = -471.114f, cgMidPosX = -500, cgMidPosY = -200, cgEndPosX = -228,
          cgEndPosY = -145;
    float textStartPosX = 453, textStartPosY = -197, textMidPosX = -215, textMidPosY = -332, textEndPosX = -377,
          textEndPosY = -364;
    Ref<CanvasGroup> cgCanvasGroup;
    Ref<Image> cg;
    Ref<NorvaneText> flyingText, skillTitleText, skillContentText;
    Ref<OneShotVisualEffect> tankBgParticle, meleeBgParticle, rangedBgParticle, magicBgParticle, healBgParticle;
    Ref<NorvaneButton> skipButton;

    std::string cgName;
    Sequence sequence;
    bool isCgTweening = false;
    Action<> skipCallback;

public:
    // Unused interface (docs/architecture.md)
    CanvasGroup& BaseCanvasGroup() const { return *canvasGroup; }
};

}  // namespace game
