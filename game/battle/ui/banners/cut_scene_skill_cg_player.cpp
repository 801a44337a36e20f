/*
 * Launch prepares one cut-in and starts it: it chooses the illustration, fills in the texts and
 * replaces the previous sequence with one from GenerateSequence. That sequence's start and
 * completion handlers switch isCgTweening and the background effect on and off. The title and
 * description get their texts at launch but stay hidden until a caller shows them through the
 * setters. The skip action is kept for SkipCutSceneCG.
 */
#include "game/battle/ui/banners/cut_scene_skill_cg_player.h"

#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/effects/visual_effects.h"
#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER_SCREEN(CutSceneSkillCGPlayer, CutSceneSkillCGPlayer::AssetName)

void CutSceneSkillCGPlayer::Launch(const BattleUnitData& unitData, const PlayerCardData* cardData, std::string_view titleMsg,
                                   std::string_view contentMsg, Action<> skipAction) {
    // Without a card, with skin 0, or with a skin that the table lacks, the unit's own
    // illustration is used.
    auto costume = cardData && cardData->skin > 0 ? GameTable::HeroSkin->Find(cardData->skin) : nullptr;
    ShowIllustration(costume ? costume->CgName : unitData.CgName);
    flyingText->SetText(MessageOf(GameTable::SkillData(unitData.SpecialSkillIndex)->Name));
    Game::PlayOneShotSFX("sou_052");
    // The old sequence has to go first, as both would move and fade the same image and text.
    sequence.Kill(true);
    sequence = GenerateSequence({}, unitData.Weapon);
    skillTitleText->SetText(titleMsg);
    skillContentText->SetText(contentMsg);
    SetSkillTitleActive(false);
    SetSkillContentActive(false);
    skipCallback = std::move(skipAction);
}

// A repeated name keeps the sprite already set. The name is stored before loading, so a failed
// load leaves the sprite null and isn't tried again until a different name has been requested.
void CutSceneSkillCGPlayer::ShowIllustration(const std::string& name) {
    if (std::exchange(cgName, name) == name) return;
    SpritePtr sprite;
    try {
        sprite = Game::BattleResourceLibrary->GetBattleUnitCGSprite(name);
    } catch (const std::exception& error) { LogError(error.what()); }
    SetSpriteOrDisable(*cg, sprite);
}

Sequence CutSceneSkillCGPlayer::GenerateSequence(Action<> onComplete, EWeapon weaponType) {
    auto effect = weaponType == EWeapon::Ranged  ? rangedBgParticle
                  : weaponType == EWeapon::Magic ? magicBgParticle
                                                 : meleeBgParticle;
    Ref<CanvasGroup> textGroup = flyingText->Get<CanvasGroup>();
    TransformRef image = &cg->GetTransform(), text = &flyingText->GetTransform();
    float speed = Game::BattleInfo->BattleSpeed();

    flyingText->SetTextColor(ETextColor::White);
    cgCanvasGroup->SetAlpha(0);
    UIUtils::SetAlpha(*cg, 0);
    textGroup->SetAlpha(0);
    image->SetLocalPosition({cgStartPosX, cgStartPosY, 0});
    text->SetLocalPosition({textStartPosX, textStartPosY, 0});

    auto slide = [this](const TransformRef& part, float x, float y, Ease ease) {
        return MoveLocal(part, {x, y, 0}, slideDuration).SetEase(ease);
    };
    auto steps = NewSequence();
    steps.Append(FadeTo(cgCanvasGroup, 1, fadeInDuration))
        .Join(FadeTo(cg, 1, fadeInDuration).SetEase(Ease::OutExpo))
        .Join(slide(image, cgMidPosX, cgMidPosY, Ease::OutExpo))
        .Join(FadeTo(textGroup, 1, fadeInDuration).SetEase(Ease::OutExpo))
        .Join(slide(text, textMidPosX, textMidPosY, Ease::OutExpo))
        .AppendGap(stayDuration)
        .Append(FadeTo(cgCanvasGroup, 0, fadeOutDuration).SetEase(Ease::OutQuart))
        .Join(slide(image, cgEndPosX, cgEndPosY, Ease::OutQuart))
        .Join(slide(text, textEndPosX, textEndPosY, Ease::OutQuart));
    steps.SetUnscaled().SetSpeed(speed).SetOwner(this);
    // The handlers run after this method has returned, so they capture the effect, speed and
    // callback by value.
    auto onStarted = [=, this] {
        isCgTweening = true;
        SetShown(effect, true);
        effect->IgnoreTimeScale(true);
        effect->LaunchEffect(speed);
    };
    steps.OnStart({this, onStarted});
    auto onCompleted = [=, this] {
        isCgTweening = false;
        SetShown(effect, false);
        onComplete();
    };
    steps.OnComplete({this, onCompleted});
    return steps;
}

void CutSceneSkillCGPlayer::SetSkip(bool canSkip) { SetShown(skipButton, canSkip); }

void CutSceneSkillCGPlayer::SetSkillTitleActive(bool active) { SetShown(skillTitleText, active); }

void CutSceneSkillCGPlayer::SetSkillContentActive(bool active) { SetShown(skillContentText, active); }

void CutSceneSkillCGPlayer::SetSkillContent(std::string_view contentMessage) {
    skillContentText->SetText(contentMessage);
    SetSkillContentActive(true);
}

}  // namespace game
