/*
 * Takes the battle scene from entry to the first moment of the fight, and tears it down on exit.
 * Entry starts one routine that adds the services, initialises them in order, preloads the assets
 * and then prepares screen, units, music and tutorial. The countdown polls three flags that
 * separate callbacks set, and then changes the status to Start. A simulation leaves this path
 * early and starts at once. A stored battle result means that the battle is already over, so the
 * late steps of the start check for it and give up.
 */
#include "game/battle/flow/battle_manager.h"

#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/camps/battle_eve_arena_unit_manager.h"
#include "game/battle/camps/battle_unit_manager.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_manager.h"
#include "game/battle/ui/dialogue/ui_dialog_bubble.h"
#include "game/battle/ui/ui_battle_main_base.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/waits.h"
#include "runtime/media/prepare_music.h"

namespace game {

REGISTER(BattleManager)

namespace {

constexpr float musicFade = 1;
constexpr std::int64_t ticksPerMillisecond = 10'000;

// Keeps the first occurrence and its order: adding 7, 9 and 7 leaves 7, 9.
void AddOnce(std::vector<int>& list, int value) {
    if (std::ranges::find(list, value) == list.end()) list.push_back(value);
}

// Collects the ids to preload: the player's cards with their equipped soldiers, if they have one,
// then the scene's enemies and buildings.
std::vector<int> UnitsInPlay(const BattleSceneArguments& arguments) {
    std::vector<int> ids;
    for (auto& card : arguments.BattleCards) {
        AddOnce(ids, card->cardId);
        if (auto soldier = card->GetEquipmentSoldier()) AddOnce(ids, soldier->cardId);
    }
    for (int id : arguments.SceneData->GetEnemyBattleUnitIndices()) AddOnce(ids, id);
    for (int id : arguments.SceneData->GetBuildingBattleUnitIndices()) AddOnce(ids, id);
    return ids;
}

// Skins are grouped by the unit's GroupIndex, not by card id. Two cards of one group with skins 0
// and 2 give a single entry that holds both. Enemies without card data add nothing.
BattleResourceLibrary::Skins SkinsInPlay(const BattleSceneArguments& arguments) {
    BattleResourceLibrary::Skins skins;
    auto add = [&](const PlayerCardData& card) { AddOnce(skins[card.UnitData()->GroupIndex], card.skin); };
    for (auto& card : arguments.BattleCards) add(*card);
    for (auto& enemy : arguments.SceneData->EnemyGenerationData)
        if (enemy->CardData) add(*enemy->CardData);
    return skins;
}

// True when the last canvas lies on a layer other than Screen. With no canvas at all it is false,
// so the countdown is not held up.
bool IsBoxOpen() {
    auto* top = Game::UIManager().GetLastUICanvas();
    return top && top->Layer() != ScreenLayer::Screen;
}

}  // namespace

void BattleManager::OnEnterScene(SceneArguments arguments, Action<> onSceneReady) {
    StartRoutine(this, "prepare", IfRunning::Refuse, StopWhen::Destroyed,
                 LoadBattle(DynamicCast<BattleSceneArguments>(arguments), std::move(onSceneReady)));
}

void BattleManager::AddServices(const BattleSceneArguments& arguments) {
    auto& root = GetObject();
    battleInfo = &root.AddComponent<BattleInfo>();
    battleUIManager = &root.AddComponent<BattleUIManager>();
    battleFieldManager = &root.AddComponent<BattleFieldManager>();
    assetPool = &root.AddComponent<BattleResourceLibrary>();
    buffManager = &root.AddComponent<BattleBuffManager>();
    skillManager = &root.AddComponent<SkillManager>();
    // The quest type decides which unit service runs the fight; the rest of this class sees it
    // through IBattleUnitManager alone.
    if (Game::IsEvEBattle(arguments.QuestData->QuestType)) battleUnitManager = &root.AddComponent<BattleEvEArenaUnitManager>();
    else battleUnitManager = &root.AddComponent<BattleUnitManager>();
    Game::SetupBattleServices();
}

Routine BattleManager::LoadBattle(Shared<BattleSceneArguments> arguments, Action<> onSceneReady) {
    // The scene manager waits for onSceneReady, and a restart waits for the scene manager.
    auto onError = [=] {
        onSceneReady();
        Game::ShowFatalError();
    };
    co_await OnError({this, onError});
    delayNotice = ScopedDelayNotice();
    AddServices(*arguments);
    // Must finish before the next line, because BattleFieldData() dereferences the record that
    // Init loads.
    co_await battleInfo->Init(arguments);
    co_await battleFieldManager->Init(battleInfo->BattleFieldData(), {});
    buffManager->Init();
    assetPool->LoadExtraAsset(battleInfo->QuestType());
    co_await assetPool->PreloadAllBattleAssets(UnitsInPlay(*arguments), SkinsInPlay(*arguments), arguments->SceneData, {});
    co_await PrepareBattle(onSceneReady);
}

Routine BattleManager::PrepareBattle(Action<> onSceneReady) {
    auto& arguments = *battleInfo->SceneArguments();
    // A given seed makes the random sequence repeatable. This has to come before the units are
    // initialised and the battle starts, or their draws would not follow from the seed.
    Random::battle.Seed(arguments.Seed.value_or(std::uint32_t(Clock::DeviceTime() * ticksPerMillisecond)));
    Completion loaded;
    // Two separate signals: loaded lets this routine go on, while isUIReady is read later by the
    // countdown.
    battleUIManager->Init(arguments.BattleCards, loaded.Callback(), {this, [this] { isUIReady = true; }});
    co_await loaded.Wait();
    // The wait can return without the signal having been set, hence this check before the screen
    // is used.
    if (!loaded.IsSet()) throw std::runtime_error("the battle's screen could not be opened");
    // The unit service receives EndBattle here, before the countdown, so a result can arrive while
    // the start is still under way.
    battleUnitManager->Init(*battleInfo, {this, &BattleManager::StartBattle}, {this, &BattleManager::EndBattle});
    // Leaves before the music, the pause handlers, the tutorial and the camera flight are set up,
    // and starts the fight without a countdown.
    if (arguments.Simulation) {
        onSceneReady();
        StartBattle();
        co_return;
    }
    // The two fixed tunes are the ones PlayEnding plays for a victory and a defeat, so they are
    // prepared well ahead.
    for (auto& tune : {battleInfo->SceneData()->Bgm.c_str(), "bgm_ui_01", "bgm_ui_02"}) PrepareMusic(tune);
    Application::onPause += {this, &BattleManager::OnApplicationPause};
    Application::onFocus += {this, &BattleManager::OnApplicationFocus};

    auto tutorial = PendingTutorial(TutorialTriggerType::OnBattleStart);
    if (tutorial) Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialBattleStart);
    // The flag must be set on each path: by the tutorial's callback, or right here if there is
    // none or it does not start. Otherwise the countdown would wait forever.
    if (!tutorial || !TutorialManager::instance().StartTutorial(tutorial, {this, [this] { isTutorialEnd = true; }}))
        isTutorialEnd = true;
    tutorialWait = ScopedTutorialWait();
    auto onCompleted = [this] {
        EnableBattleUI();
        // The opening dialogue may still be showing at this point; the countdown waits for its
        // flag.
        StartRoutine(this, "countdown", IfRunning::Refuse, StopWhen::Destroyed, BattleStartCountDown());
        tutorialWait.Release();
    };
    battleFieldManager->PlayCameraAnimation({this, onCompleted});
    // Reported once the flight has been launched, not when it ends; the rest of the start hangs on
    // onCompleted.
    onSceneReady();
}

void BattleManager::EnableBattleUI() {
    battleUIManager->UIBattleMain()->Open();
    auto onCompleted = [this] {
        isDialogueEnd = true;
        Game::PlayBGM("bgm_027_battle_unready", musicFade);
    };
    // A review passes 0, which PlayDialogueOnce answers by calling back at once, so the flag and
    // the music follow without a dialogue.
    PlayDialogueOnce(battleInfo->IsReview() ? 0 : battleInfo->QuestData()->DialogueIndex, {this, onCompleted});
}

// The player can surrender, or skip the tutorial battle, before it has started.
Routine BattleManager::BattleStartCountDown() {
    // All the conditions must hold in the same check, so a box opened late still delays the start.
    co_await Until([this] { return isUIReady && isDialogueEnd && isTutorialEnd && !IsBoxOpen(); });
    co_await Seconds(0.5);
    // Looked up after the pauses above, so that an early end shows no start effect. StartBattle
    // checks again, because the result can also arrive during the two seconds of the effect.
    if (battleResultData) co_return;
    Game::PlayOneShotSFX("sou_051");
    battleUIManager->UIBattleMain()->PlayBattleStartEffect();
    co_await Seconds(2);
    StartBattle();
}

void BattleManager::StartBattle() {
    if (battleResultData) return;
    // The buffs are started before the status callbacks learn that the fight is on.
    buffManager->StartBattle(*battleInfo);
    battleInfo->ChangeBattleStatus(EBattleStatus::Start);
    if (battleInfo->IsSimulation()) return;
    if (auto tutorial = PendingTutorial(TutorialTriggerType::OnSummonComplete))
        TutorialManager::instance().StartTutorial(tutorial, {});
    Game::PlayBGM(battleInfo->SceneData()->Bgm, musicFade);
}

void BattleManager::OnApplicationPause(bool isPaused) {
    // Acts on the return from a pause, whereas the focus handler acts on the loss of focus.
    if (!isPaused) ShowPausePanel();
}

void BattleManager::OnApplicationFocus(bool hasFocus) {
    if (!hasFocus) ShowPausePanel();
}

void BattleManager::ShowPausePanel() {
    auto& screen = battleUIManager->UIBattleMain();
    // During the countdown and after the end the status is not Start, so no panel appears then.
    if (!screen || battleInfo->BattleStatus() != EBattleStatus::Start) return;
    if (battleInfo->IsTutorialStage() && TutorialManager::instance().IsUiTutorialOpen()) return;
    screen->ShowPausePanel();
}

void BattleManager::OnExitScene(Action<> onCompleted) {
    // Comes first, so that a running countdown or result wait cannot touch the screen disposed of
    // below.
    StopRoutines(this);
    Application::onPause -= {this, &BattleManager::OnApplicationPause};
    Application::onFocus -= {this, &BattleManager::OnApplicationFocus};
    tutorialWait.Release();
    delayNotice.Release();
    if (battleInfo) {  // null if the scene was entered without battle arguments
        if (auto& screen = battleUIManager->UIBattleMain()) screen->Dispose();
        if (auto& tiles = battleFieldManager->TileController()) tiles->Dispose();
        // Goes through ChangeBattleStatus rather than a plain reset, after the screen and the
        // tiles are disposed of.
        battleInfo->ChangeBattleStatus(EBattleStatus::None);
        battleUIManager->ResetTime();
    }
    onCompleted();
}

Shared<const TutorialData> BattleManager::PendingTutorial(TutorialTriggerType trigger) const {
    auto tutorial = GameTable::Tutorial->GetInBattleData(battleInfo->QuestData()->Index, trigger);
    return tutorial && !Game::PlayerData()->records->IsTutorialDone(tutorial->Index) ? tutorial : nullptr;
}

void BattleManager::PlayDialogueOnce(int dialogueId, Action<> onEnded) {
    auto row =
        dialogueId > 0 && !Game::IsStoryPlayed(dialogueId) ? GameTable::Dialog->Get(dialogueId, IfMissing::LogError) : nullptr;
    auto play = [=](UIDialogBubble& dialogue) {
        dialogue.Set(row, /*isTutorial=*/false, /*clearCache=*/true, /*forceHideSkip=*/false);
        dialogue.Open(onEnded);
        // Saved when the dialogue opens, not when it ends, so one that is broken off still counts
        // as seen.
        Game::SavePlayedStory(dialogueId);
    };
    // onEnded also runs if the dialogue's canvas cannot be had; the callers rely on it to go on to
    // the countdown or the result screen.
    if (!row || !Game::UIManager().GetUICanvas<UIDialogBubble>(UIDialogBubble::AssetName, {this, play})) onEnded();
}

}  // namespace game
