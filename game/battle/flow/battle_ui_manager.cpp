/*
 * Init picks a screen by quest type and keeps a reference to it once the loader calls back. The
 * forwarding methods test that reference first, so a call that comes before the load does nothing
 * or returns null. Pause requests only set one of two flags, and ApplyPause turns the pair into a
 * paused or running clock.
 */
#include "game/battle/flow/battle_ui_manager.h"

#include "game/battle/flow/battle_info.h"
#include "game/battle/ui/result/ui_battle_result.h"
#include "game/battle/ui/ui_battle_main_base.h"
#include "game/battle/units/hero_battle_unit.h"

namespace game {

REGISTER(BattleUIManager)

namespace {

// The EvE test comes first, so an EvE type takes the arena screen whatever the second test would
// say.
const char* ScreenOf(EQuestType type) {
    if (Game::IsEvEBattle(type)) return "ui_battle_eve_arena";
    return type == EQuestType::ARPG ? "ui_battle_arpg" : "ui_battle_main";
}

}  // namespace

void BattleUIManager::Init(Cards cards, Action<> onCompleted, Action<> onOpened) {
    battleCards = std::move(cards);
    // A simulation completes at once and never calls onOpened. The cards are stored before this
    // exit, so CurBattleCard works there too.
    if (Game::BattleInfo->IsSimulation()) {
        onCompleted();
        return;
    }
    // The screen is stored before its Init, so calls made back into this service during Init reach
    // it.
    auto onLoaded = [=, this](UIBattleMainBase& loaded) {
        screen = &loaded;
        loaded.Init(battleCards, onOpened);
        onCompleted();
    };
    Game::UIManager().GetUICanvas<UIBattleMainBase>(ScreenOf(Game::BattleInfo->QuestType()), {this, onLoaded});
}

void BattleUIManager::OnBattleEnd(Shared<BattleResultData> resultData, bool isForceTutorial) {
    auto open = [=](UIBattleResult& result) {
        result.Init(resultData, isForceTutorial);
        result.Open();
    };
    Game::UIManager().GetUIInstance<UIBattleResult>(UIBattleResult::AssetName, {this, open});
}

void BattleUIManager::SpeedUp(float scale) {
    Engine::TimeManager()->SetGlobalTimeScale(scale);
    Game::SetAudioSpeed(scale);
}

void BattleUIManager::RequestFreezeTime(float delay) {
    // Requests run side by side. One that is still waiting when ResumeSpeed is called pauses the
    // clock again later.
    StartRoutine(this, "freeze", IfRunning::Parallel, StopWhen::Destroyed, FreezeAfter(delay));
}

Routine BattleUIManager::FreezeAfter(float delay) {
    if (delay > 0) co_await Seconds(delay);
    isPausedByPlayer = true;
    ApplyPause();
}

void BattleUIManager::ResumeSpeed() {
    isPausedByPlayer = false;
    ApplyPause();
    // After the end of the battle the audio speed stays as it is.
    if (Game::BattleInfo->BattleStatus() != EBattleStatus::End) Game::SetAudioSpeed(Game::BattleInfo->BattleSpeed());
}

void BattleUIManager::SetCutScenePause(bool paused) {
    isPausedByCutScene = paused;
    ApplyPause();
}

void BattleUIManager::ResetTime() {
    // Stopping the waiting freezes comes first, or one could pause the clock after the reset.
    StopRoutines(this, "freeze");
    isPausedByPlayer = isPausedByCutScene = false;
    ApplyPause();
    SpeedUp(1);
}

void BattleUIManager::ApplyPause() {
    auto& time = *Engine::TimeManager();
    // If a cut scene ends while the player's pause is on, the clock stays paused.
    if (isPausedByPlayer || isPausedByCutScene) time.Pause();
    else if (time.OnPausing()) time.Resume();
}

void BattleUIManager::AppendStatusBoard(BattleUnitBase& unit) {
    if (screen) screen->AppendStatusBoard(unit);
}

void BattleUIManager::AssignHeroSkillButton(HeroBattleUnit& unit) {
    if (screen && unit.campInfo.isPlayerCamp) screen->AddSkillButton(unit);
}

void BattleUIManager::UpdateBuffInfo(BattleUnitBase& unit) {
    if (screen && unit.campInfo.isPlayerCamp && unit.UnitData()->IsNotBuilding()) screen->UpdateBuffInfo(unit);
}

UIBattleOutputPopup* BattleUIManager::GetOutputPopup() { return screen ? screen->GetOutputPopup() : nullptr; }

void BattleUIManager::ShowSearchTargetLine(int invokerId, Vector3 from, Vector3 to, bool isFromPlayer) {
    if (screen) screen->ShowSearchTargetLine(invokerId, from, to, isFromPlayer);
}

void BattleUIManager::StartCutSceneUI(const BattleUnitData& unitData, int skillId, Action<> skipAction) {
    if (screen) screen->StartCutSceneUI(unitData, skillId, std::move(skipAction));
}

void BattleUIManager::OpenSkipSkill() {
    if (screen) screen->OpenSkipSkill();
}

void BattleUIManager::CloseSkipSkill() {
    if (screen) screen->CloseSkipSkill();
}

VJHandler* BattleUIManager::Joystick() const { return screen ? screen->Joystick() : nullptr; }

}  // namespace game
