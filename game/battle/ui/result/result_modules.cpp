/*
 * Colors and animates the frame parts of a battle's result screen. Each SetModule turns a mode
 * into sprite states, texts, effects or positions, often by using the enum's value directly as an
 * index, so the order of enums, sprites and effects has to agree. ShowPerform then slides a part
 * in and finishes after its own waits, which lets the caller chain parts with co_await. SetModule
 * has to run first, because the entrances rely on what it left behind: the active effects, whether
 * the star was earned, and where the heading strip stops.
 */
#include "game/battle/ui/result/result_modules.h"

#include "game/battle/ui/battle_ui_utils.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(BattleResultBgModule)
REGISTER(BattleResultLeftBannerModule)
REGISTER(BattleResultStarModule)
REGISTER(BattleResultDecoModule)
REGISTER(BattleReport)

namespace {

void PlayActiveEffects(const std::vector<Ref<Object>>& effects) {
    for (auto& effect : effects) {
        // Inactive effects belong to variants that were not chosen, so callers can pass the whole
        // list.
        if (!effect->ActiveSelf()) continue;
        // Particle systems are looked up on the direct children, not on the effect object itself.
        for (auto& child : effect->Children())
            if (auto* particles = child->Get<ParticleSystem>()) particles->Play();
    }
}

struct BannerLayout {
    int variant;  // of the background, the title's material and the effect
    const char* title;
    ETextColor titleColor;
    float backgroundX, titleX;
    int decoration = -1;  // negative hides it
    Vector2 decorationPosition = {};
};

using Banner = BattleResultLeftBannerModule;

// By Banner::EModuleMode.
const BannerLayout bannerLayouts[] = {{0, Banner::VICTORY, ETextColor::GradientVictory, 365, 110, 0, {117, 153}},
                                      {1, Banner::DEFEAT, ETextColor::GradientDefeat, 340, 100},
                                      {2, Banner::RESULT, ETextColor::GradientPurpleVictory, 310, 25, 1, {194, 188}},
                                      {2, Banner::RESULT, ETextColor::GradientPurpleVictory, 310, 25}};

}  // namespace

void BattleResultBgModule::SetModule(EModuleMode mode) {
    // The base has two states, 1 for purple and 0 for both yellow and blue, while the main image
    // has one per mode.
    backgroundBase->SetSpriteState(mode == EModuleMode::Purple);
    backgroundMain->SetSpriteState(int(mode));
    ShowOnly(bgEffects, std::size_t(mode));
}

void BattleResultLeftBannerModule::SetModule(EModuleMode mode) {
    // The mode is the row number, so a new mode needs a row at the same position. PurpleNoDeco is
    // row 3 but still uses variant 2, hence the lookups below go by variant.
    auto& layout = bannerLayouts[int(mode)];
    backgroundImage->SetSpriteState(layout.variant);
    backgroundRT->SetAnchoredPosition({layout.backgroundX, 0});
    SetShown(bgDecoImage, layout.decoration >= 0);
    if (layout.decoration >= 0) {
        bgDecoImage->SetSpriteState(layout.decoration);
        bgDecoImage->baseImage->SetNativeSize();
        bgDecoRT->SetAnchoredPosition(layout.decorationPosition);
    }
    SetTitle(layout.title);
    titleText->SetTextColor(layout.titleColor);
    titleText->SetMaterial(titleMaterials.at(std::size_t(layout.variant)));
    titleRT->SetAnchoredPosition({layout.titleX, 320});
    ShowOnly(titleEffects, std::size_t(layout.variant));
}

Routine BattleResultLeftBannerModule::ShowPerform() {
    mainRT->SetAnchoredPosition({-2000, 0});
    titleText->Label().SetCharacterSpacing(initTitleCharacterSpace);
    co_await Seconds(0.175);
    // The effects start only once the banner has landed at x = 0.
    MoveAnchoredX(mainRT, 0, 0.175).SetEase(Ease::Linear).OnComplete({this, [this] { PlayActiveEffects(titleEffects); }});
    co_await Seconds(0.175);
    CharacterSpacingTo(titleText->targetText, finalTitleCharacterSpace, 0.14);
    // Outlasts the 0.14 second spacing animation by 0.07 seconds; the whole entrance takes 0.56
    // seconds.
    co_await Seconds(0.21);
}

void BattleResultStarModule::SetModule(EModuleMode mode, bool isEarned, std::string_view description) {
    bool isPurple = mode == EModuleMode::Purple;
    isStarGet = isEarned;
    // Mix uses the same icon as Purple but keeps the yellow pair of backgrounds below.
    starIcon->SetSpriteState(mode != EModuleMode::Yellow);
    // States come in pairs, unearned then earned: 0 and 1 for yellow and mixed, 2 and 3 for
    // purple. An earned purple star gets 2 + 1 = 3.
    starBgImgs->SetSpriteState((isPurple ? 2 : 0) + isEarned);
    ShowOnly(starEffects, isPurple);
    starDescriptionText->SetText(description);
}

Routine BattleResultStarModule::ShowPerform(float starFinalPos) {
    // The icon stays at zero size unless PopStar runs for an earned star.
    SetUniformScale(*starIcon, 0);
    MoveAnchoredX(mainRT, starFinalPos, 0.14).SetEase(Ease::Linear).OnComplete({this, &BattleResultStarModule::PopStar});
    // Ends 0.07 seconds after the slide, while the pop of 2 x 0.175 seconds is still running, so
    // the next star can overlap it.
    co_await Seconds(0.21);
}

void BattleResultStarModule::PopStar() {
    if (!isStarGet) return;
    Game::PlayOneShotSFX("sou_022");
    PlayActiveEffects(starEffects);
    auto scaleTo = [this](float scale) { return ScaleTo(&starIcon->GetTransform(), scale, 0.175).SetEase(Ease::OutQuint); };
    NewSequence().Append(scaleTo(1.3f)).Append(scaleTo(1));
}

void BattleResultDecoModule::SetModule(EModuleMode mode, EModulePosition pos) {
    bool isTop = pos == EModulePosition::Top;
    // Kept for ShowPerform, which has no position argument of its own.
    targetPosX = isTop ? finalPosXTop : finalPosXBottom;
    mainRT->SetAnchoredPosition({initPosX, isTop ? initPosYTop : initPosTBottom});
    decoBg->SetSpriteState(int(mode));
}

void BattleResultDecoModule::SetDecoText(std::string_view message) {
    for (auto& text : decoText)
        if (text->Label().Enabled()) text->SetText(message);
}

Routine BattleResultDecoModule::ShowPerform() {
    MoveAnchoredX(mainRT, targetPosX, 0.35).SetEase(Ease::Linear);
    co_await Seconds(0.35);
}

void BattleReport::SetModule(EModuleMode mode) {
    auto shown = std::size_t(mode);
    // Exactly one label is enabled, the one whose index equals the mode; at() below throws if the
    // list has no such entry.
    for (std::size_t i = 0; i < reportTexts.size(); ++i) reportTexts[i]->Label().SetEnabled(i == shown);
    ShowOnly(effects, shown);
    reportTexts.at(shown)->SetText(Game::GetMessage("1458"));  // battle report
}

}  // namespace game
