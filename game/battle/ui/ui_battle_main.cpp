/*
 * Adds the card bar, damage statistics, win dialogue and chapter finale effects to the shared
 * player screen. Most overrides call the base and then do their own part, and where the order
 * differs it matters. Init has to come first, because it looks up the particles and the vignette
 * that later calls use. During a cutscene the screen also blocks taps on the field.
 */
#include "game/battle/ui/ui_battle_main.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/player_battle_raycaster.h"
#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/banners/ui_battle_win_dialogue.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/cards/ui_battle_card_controller.h"
#include "game/battle/ui/cards/ui_battle_mana_controller.h"
#include "game/battle/ui/controls/ui_battle_main_handlers.h"
#include "game/battle/ui/info/damage_statistics.h"
#include "game/battle/units/battle_unit_base.h"
#include "runtime/draw/stage/lighting.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER_SCREEN(UIBattleMain, UIBattleMain::AssetName)
REGISTER(UIBattleMainStatusObj)

namespace {

// Looks at the last two digits of the index: a story quest 1254 gives 54 and is a finale, 1253 is
// not. Other quest types are excluded even if their index ends in 54.
bool IsChapterFinale(const QuestData& quest) {
    constexpr int lastQuestOfChapter = 54;
    bool isStory = quest.QuestType == EQuestType::AreaMapStage || quest.QuestType == EQuestType::Collab;
    return isStory && quest.Index % 100 == lastQuestOfChapter;
}

// Does nothing if the scene has no raycaster.
void SuspendFieldTaps(bool suspend) {
    if (auto* raycaster = PlayerBattleRaycaster::Instance()) raycaster->IsCutScene = suspend;
}

}  // namespace

void UIBattleMain::Init(const Cards& battleCards, Action<> opened) {
    UIBattlePlayerScreen::Init(battleCards, std::move(opened));
    handlers->Init();
    cardController->Init(battleCards);
    uIBattleUnitDamageStatisticsBoard->Init(battleCards);
    shouldShowAreaBossEffect = IsChapterFinale(BattleQuest());
    if (shouldShowAreaBossEffect) SetUpAreaBossEffect();
    winDialogue->Init();
}

// The particle object and the volume are both optional. Whichever is missing is skipped, and its
// pointer stays null for later checks.
void UIBattleMain::SetUpAreaBossEffect() {
    if (auto* effect = World::Main().root.FindAnywhere("areaboss_battlescene_effect"))
        areaBossParticle = effect->Get<ParticleSystem>();
    if (areaBossParticle) areaBossParticle->Play();
    postProcessVignette = World::Main().root.GetInChildren<PostProcessVolume>(false);
    if (postProcessVignette) postProcessVignette->vignette = true;
}

// Both branches have to reach AfterOpen, which reports the screen as opened. Tutorials and PVP
// jump to the end of the tween and call it directly, while other battles call it when the tween
// finishes.
void UIBattleMain::PlayEntrance() {
    if (IsTutorialStage() || Game::IsPVPBattle(BattleQuest().QuestType)) {
        bottomPanelTweener->CompleteTween();
        AfterOpen();
    } else {
        bottomPanelTweener->PlayForward({this, &UIBattleMain::AfterOpen});
    }
}

// Pauses while the battle is running and the clock moves. With the clock at zero the same button
// asks to resume, so back works in both directions.
void UIBattleMain::GetBackButtonClick() {
    if (Closeable() && Clock::Scale() > 0 && Game::BattleInfo->BattleStatus() == EBattleStatus::Start) ShowPausePanel();
    else RequestResumeBattle();
}

void UIBattleMain::OnBattleStart() {
    UIBattlePlayerScreen::OnBattleStart();
    // Tutorial stages leave here, so their statistics board gets no time updates.
    if (IsTutorialStage()) return;
    Game::BattleUnitManager->BattleTimer()->AddUpdateEvent(
        {uIBattleUnitDamageStatisticsBoard.get(), &UIBattleUnitDamageStatisticsBoard::OnTimeUpdate});
}

void UIBattleMain::OnBattleEnd() {
    UIBattlePlayerScreen::OnBattleEnd();
    auto& result = Game::BattleInfo->TryGetBattleResultData();
    // A loss or a missing result shows no dialogue.
    if (result && result->PlayerWin) winDialogue->Show(Game::BattleUnitManager->GetSurvivalHero());
}

void UIBattleMain::AddSkillButton(HeroBattleUnit& hero) {
    cardController->AddSkillButton(hero);
    UIBattlePlayerScreen::AddSkillButton(hero);
}

void UIBattleMain::UpdateBuffInfo(BattleUnitBase& unit) {
    // Summoned units are left out, so their buffs do not reach the card bar.
    if (!unit.IsSummonedUnit()) cardController->UpdateCardBuffInfo(unit);
}

void UIBattleMain::SetAllPanelsVisible(bool isVisible) {
    UIBattlePlayerScreen::SetAllPanelsVisible(isVisible);
    // Null outside chapter finales. UIBattleMainBase::OnBattleEnd hides the panels through this
    // virtual method, which turns the vignette off as well.
    if (postProcessVignette) postProcessVignette->vignette = isVisible;
}

void UIBattleMain::StartCutSceneUI(const BattleUnitData& unitData, int skillId, Action<> skipAction) {
    UIBattlePlayerScreen::StartCutSceneUI(unitData, skillId, std::move(skipAction));
    // Asked after the base call, so that taps follow the state the base has settled on and are not
    // blocked if no cutscene began.
    SuspendFieldTaps(IsInCutScene());
}

void UIBattleMain::EndCutScneUI() {
    // Taps are released first, before the base ends the cutscene.
    SuspendFieldTaps(false);
    UIBattlePlayerScreen::EndCutScneUI();
}

void UIBattleMain::CloseSkipSkill() {
    // With no positive cached skill id the call is dropped.
    if (skillIdCache > 0) UIBattlePlayerScreen::CloseSkipSkill();
}

void UIBattleMainStatusObj::Set(std::string_view tip, int bgType) {
    // A negative bgType turns into a huge index in the cast, so at() throws for it just as for one
    // past the end.
    bg->SetSprite(imageSources.at(std::size_t(bgType)));
    tipText->SetText(tip);
}

}  // namespace game
