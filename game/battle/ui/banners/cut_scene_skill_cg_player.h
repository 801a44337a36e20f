// The cut-in of an ultimate: the hero's illustration and the skill's name slide across the screen, followed by the hero's line
// and the skill's description. It is never opened. It is on a layer that the UI camera draws only during a cut-in.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class CutSceneSkillCGPlayer : public UICanvasBase {
    COMPONENT(CutSceneSkillCGPlayer, UICanvasBase)
    FIELDS(fadeInDuration, stayDuration, fadeOutDuration, slideDuration, cgStartPos, cgMidPos, cgEndPos, textStartPos, textMidPos,
           textEndPos, cgCanvasGroup, cg, flyingText, tankBgParticle, meleeBgParticle, rangedBgParticle, magicBgParticle,
           healBgParticle, skillTitleText, skillContentText, skipButton)
    METHODS(SkipCutSceneCG)

public:
    static constexpr const char* AssetName = "ui_skill_cg";
    static constexpr std::uint32_t layerMask = 1u << 16;

    CanvasGroup& BaseCanvasGroup() const { return *canvasGroup; }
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
    Vector2 cgStartPos{-1218.848f, -471.114f}, cgMidPos{-500, -200}, cgEndPos{-228, -145};
    Vector2 textStartPos{453, -197}, textMidPos{-215, -332}, textEndPos{-377, -364};
    Ref<CanvasGroup> cgCanvasGroup;
    Ref<Image> cg;
    Ref<NorvaneText> flyingText, skillTitleText, skillContentText;
    Ref<OneShotVisualEffect> tankBgParticle, meleeBgParticle, rangedBgParticle, magicBgParticle, healBgParticle;
    Ref<NorvaneButton> skipButton;

    std::string cgName;
    Sequence sequence;
    bool isCgTweening = false;
    Action<> skipCallback;
};

}  // namespace game
