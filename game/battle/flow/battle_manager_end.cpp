// BattleManager from the end of the fight on: the wait, the result command and the way out.
#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_manager.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/ui/ui_battle_main_base.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/shell/bootup_scene_argument.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/media/prepare_music.h"

namespace game {

namespace {

// The quest types fought with a saved boss deck. An empty result sends SendResultDataToServer down
// the ordinary path.
std::optional<EDeckType> BossDeckOf(EQuestType type) {
    switch (type) {
        case EQuestType::WorldBossA: return EDeckType::WorldBoss_A;
        case EQuestType::WorldBossB: return EDeckType::WorldBoss_B;
        case EQuestType::WorldBossC: return EDeckType::WorldBoss_C;
        case EQuestType::ClanBoss: return EDeckType::ClanBoss;
        default: return std::nullopt;
    }
}

}  // namespace

void BattleManager::EndBattle(Shared<BattleResultData> data) {
    if (battleResultData) return;
    // Stored here and in the battle info before the status changes, so that status callbacks can
    // already read the result and a pending start sees that the battle is over.
    battleResultData = data;
    battleInfo->SetBattleResultData(data);
    battleInfo->ChangeBattleStatus(EBattleStatus::End);
    auto& simulation = battleInfo->SceneArguments()->Simulation;
    if (!simulation) PlayEnding(data->PlayerWin);
    battleUIManager->SpeedUp(1);
    buffManager->EndBattle();
    // A simulation hands its result to the caller and stops here: no wait, no request and no
    // result screen.
    if (simulation) {
        simulation->onEnded(data);
        return;
    }
    if (TutorialManager::CheckExist()) EnableInput();
    // This quest type opens the result screen straight away, without the wait or a request to the
    // server.
    if (battleInfo->QuestType() == EQuestType::ARPG) OpenResult();
    else StartRoutine(this, "result", IfRunning::Refuse, StopWhen::Destroyed, SendResultDataToServer());
}

// A lost tutorial battle gets no defeat tune; the battle music just stops.
void BattleManager::PlayEnding(bool isVictory) {
    Game::StopBGM(1);
    if (isVictory) {
        Game::PlayExtra("bgm_ui_01", 0);
        battleFieldManager->PlayBattleVictoryAnimation();
    } else if (!battleInfo->IsTutorialStage()) {
        Game::PlayExtra("bgm_ui_02", 0);
        PrepareMusic("bgm_ui_05");
    }
    PrepareMusic("bgm_ui_04");  // even a lost boss fight can end with a reward
}

// The quest type is tested before the status, so an EvE battle waits 2 seconds even when won. Any
// status other than Lost and Won, such as a surrender, falls through to the last line: 0 in the
// tutorial, otherwise 2.
float BattleManager::EndBattleWaitTime(int status) const {
    if (Game::IsEvEBattle(battleInfo->QuestType())) return 2;
    if (status == BattleResultData::Lost) return 3;
    if (status == BattleResultData::Won) return 5;
    return battleInfo->IsTutorialStage() ? 0 : 2;
}

Routine BattleManager::SendResultDataToServer() {
    co_await OnError(&Game::ShowFatalError);
    // After the first second, a tap ends the wait.
    for (float waitTime = EndBattleWaitTime(battleResultData->Status), skipTime = 1; waitTime > 0;) {
        // skipTime runs from 1 down to 0, so of the 5 seconds after an ordinary victory roughly
        // the last 4 can be cut short. With a wait of 0 the loop is not entered at all.
        if (skipTime <= 0 && (Input::PrimaryDown() || Input::TouchCount() > 0)) break;
        co_await NextFrame();
        waitTime -= float(Clock::Delta());
        skipTime -= float(Clock::Delta());
    }
    auto bossDeck = BossDeckOf(battleInfo->QuestType());
    // The order of these cases matters: the tutorial and friendly battles are picked out first,
    // and neither sends a result.
    if (battleInfo->IsTutorialStage()) {
        EndTutorialStage();
    } else if (battleInfo->IsFriendBattle()) {
        CloseBattleUI();
        OpenResult();
    } else if (!bossDeck) {
        SendResult();
    } else if (battleResultData->Status == BattleResultData::Surrendered) {
        // A surrendered boss battle sends no result and leaves the saved deck as it was.
        GoToWorldMap();
    } else {
        ClearDeckThenSendResult(std::to_string(EDeckTypeExtension::ToId(*bossDeck)));
    }
}

void BattleManager::EndTutorialStage() {
    // A defeat counts as having no tutorial and leaves at once. After a victory the tutorial's
    // callback does the leaving, or the call below if it does not start.
    auto tutorial = battleResultData->PlayerWin ? PendingTutorial(TutorialTriggerType::OnDestroyMainCastle) : nullptr;
    if (tutorial) Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialBattleEnd);
    if (!tutorial || !TutorialManager::instance().StartTutorial(tutorial, {this, &BattleManager::DirectLeaveBattle}))
        DirectLeaveBattle();
}

void BattleManager::DirectLeaveBattle() {
    auto arguments = MakeShared<BootupSceneArgument>(battleInfo->IsTutorialStage());
    // The follow-up tutorial is looked up by the finished quest and travels with the arguments,
    // since this scene is about to be replaced.
    arguments->TutorialId = GameTable::Tutorial->FindAfterBattleTutorial(battleInfo->QuestData()->Index);
    Game::LoadScene(arguments);
}

void BattleManager::ClearDeckThenSendResult(const std::string& deckId) {
    auto* saved = Game::PlayerData()->cards->deckMap.Find(deckId);
    // Without a saved deck there is nothing to clear, and the result goes out directly.
    if (!saved) {
        SendResult();
        return;
    }
    auto& deck = **saved;
    // Changes the player's stored deck itself, and must precede the request, which is filled from
    // the cleared card map.
    deck.ClearHero();
    UChgDeckCard request;
    request.DeckMapId(deckId);
    request.CardMap(deck.cardMap);
    request.LockMap(deck.lockMap);
    // The result is sent from this request's callback, which keeps the order: first the deck, then
    // the result.
    ServerAPI::RequestChgDeckCard(request, {this, &BattleManager::SendResult});
}

void BattleManager::SendResult() {
    ServerAPI::RequestQuestResult(UQuestResult(*battleResultData), {this, &BattleManager::ProcessBattleResultResponse});
}

void BattleManager::ProcessBattleResultResponse(DQuestResult& response) {
    // On failure the result data stays without a response and no result screen opens. The player
    // goes back to the previous scene, or to the world map if there is none.
    if (!response.Succeeded()) {
        if (auto& previous = battleInfo->PrevSceneArgs()) Game::LoadScene(previous);
        else GoToWorldMap();
        return;
    }
    // The response must be stored before OpenResult passes the data on, and before IsClear is
    // asked below.
    battleResultData->SetResponseData(response);
    CloseBattleUI();
    // EvE battles go straight to the map, past the dialogue, the result screen and the prompts.
    if (Game::IsEvEBattle(battleInfo->QuestType())) {
        GoToWorldMap();
        return;
    }
    // An uncleared quest passes 0, so the result screen opens at once. The prompts below are
    // refreshed without waiting for the dialogue to end.
    PlayDialogueOnce(battleResultData->IsClear() ? battleInfo->QuestData()->WinDialogueIndex : 0,
                     {this, &BattleManager::OpenResult});
    RefreshPrompts(response);
}

void BattleManager::RefreshPrompts(const DQuestResult& response) const {
    auto& quest = *battleInfo->QuestData();
    if (quest.QuestType == EQuestType::WorldWar) {
        Game::WorldWarData().UpdateBossMap(quest.Index, response.QuestOwner, response.CampScore);
    } else if (quest.QuestType == EQuestType::VipBoss) {
        if (Game::IsCollabQuest(quest.QuestGroup)) Game::UpdateAllCollabNode();
        else Game::PromptMainstoryVipBoss.UpdateAllNodes(false);
    } else if (quest.QuestType == EQuestType::AreaMapStage) {
        auto chapters = Game::GetMainStoryData(EMainStoryDifficulty::Level1);
        // The main story prompt is refreshed just when the quest is the last of some Level1
        // chapter; other stages leave it alone.
        if (std::ranges::any_of(chapters, [&](auto& chapter) { return chapter->EndQuest == quest.Index; }))
            Game::PromptMainstoryHasQuest.UpdateAllNodes(false);
    }
}

void BattleManager::CloseBattleUI() { battleUIManager->UIBattleMain()->Close(); }

void BattleManager::OpenResult() { battleUIManager->OnBattleEnd(battleResultData, false); }

void BattleManager::GoToWorldMap() const {
    auto arguments = MakeShared<WorldMapSceneArgument>(BattleSceneArguments::SceneName, "");
    // The earlier scene's commands are carried over to the map; without an earlier scene the new
    // arguments keep their own.
    if (auto& previous = battleInfo->PrevSceneArgs()) arguments->UiCommands = previous->UiCommands;
    Game::LoadScene(arguments);
}

}  // namespace game
